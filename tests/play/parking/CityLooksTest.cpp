#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/data/UIShowHelper.h"
#include "tests/play/parking/CityVisitor.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

/// Pictures of the city, to look at: build/shots/parking-city-*.
class ParkingCityPictures : public testing::TestWithParam<std::pair<const char*, Vec2>> {};

TEST_P(ParkingCityPictures, EmptyHalfBuiltAndComplete) {
    const auto [name, size] = GetParam();
    CityVisitor player(size);
    ASSERT_TRUE(player.OpenGame() && player.Board(60));
    for (const auto& [id, row] : ConfigMgr::Instance().dicGuide)
        GameFramework::DataManagerPool::GetModel<GuideManager>()->guideDatas.Find(id)->state = EGuideState::Over;
    player.Levels().userDataManager->AddGold(900);
    ASSERT_TRUE(player.GoToCity());
    const auto shot = [&, name = std::string(name)](const std::string& what) {
        player.Shot(Format("parking-city-{0}-{1}", name, what));
    };
    player.Wait(3);
    shot("empty");
    // Built and bought as by taps, but for the price.
    const auto own = [&](int areas, int things) {
        for (const auto& [id, rows] : ConfigMgr::Instance().area_DecorateDic) {
            if (id > 100 + areas) continue;
            BuildAreaItemData& area = *player.Areas().Area(id);
            area.UnlockState = AreaState::AreUnlocked;
            for (int i = 0; i < things; ++i)
                if (!area.Has(rows.Nth(size_t(i)).first)) area.DecorateId.push_back(rows.Nth(size_t(i)).first);
            area.addupMoney = 24;
            GameFramework::MsgDispatcher::SendMessage("Area_AddAddupMoney", {id, 0});
        }
    };
    own(4, 5);
    ASSERT_TRUE(player.GoBack() && player.KillAndRestart() && player.OpenGame() && player.GoToCity());
    for (const bool chinese : {false, true}) {
        using namespace GameFramework;
        LangModule::I().SetLangType(chinese ? ELangType::ZH_CN : ELangType::EN);
        const std::string end = chinese ? "-zh" : "";
        player.Wait(3);
        shot("half" + end);
        for (const auto& [area, button, picture] :
             {std::tuple(105, "toUnLockBtn", "build"), std::tuple(103, "DecorateBtn", "shop")}) {
            UIModuleHelp::Open(picture == std::string("build") ? "BuildUI" : "DecorateUI", {area});
            MsgDispatcher::SendMessage("GodViewCamera_FocusOn", {area});
            player.Wait(2);
            shot(picture + end);
            ASSERT_TRUE(player.TapWhenReady("btnClose"));
            player.Wait(1.5f);
        }
        ASSERT_TRUE(player.TapWhenReady("btnTask"));
        player.Wait(2);
        shot("tasks" + end);
        ASSERT_TRUE(player.TapWhenReady("btnClose"));
        UIModule::I().Open("Proj_Tavik.UI.MainMenu", "WESKELSettingUI");
        player.Wait(1);
        shot("settings" + end);
        ASSERT_TRUE(player.TapWhenReady("btnClose"));
        player.Wait(1);
    }
    own(8, 10);
    ASSERT_TRUE(player.GoBack() && player.KillAndRestart() && player.OpenGame() && player.GoToCity());
    player.Wait(2);
    shot("full");
    player.Areas().sceneCamera->orthographicSize = 210;
    player.Wait(1);
    shot("full-far");
    EXPECT_EQ(player.Errors(), "");
}

INSTANTIATE_TEST_SUITE_P(Sizes, ParkingCityPictures,
                         testing::Values(std::pair("small", Vec2(360, 640)), std::pair("middle", Vec2(720, 1280)),
                                         std::pair("tall", Vec2(1080, 2400))),
                         [](const auto& which) { return which.param.first; });

}  // namespace
}  // namespace Proj_Tavik
