#include "common/statistics/GameStatistics.h"
#include "framework/core/MsgDispatcher.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/data/Messages.h"
#include "games/parking/helpers/UIShowHelper.h"
#include "games/parking/screens/overlays/TipControl.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

void Look(Vec2 size, const std::string& name) {
    Player player(size);
    ASSERT_TRUE(player.Started());
    const auto shot = [&](const std::string& what) { player.Shot("parking-" + what + "-" + name); };
    ASSERT_TRUE(player.TapWhenReady("Parking"));
    if (name == "720") for (int i = 0; i < 24; ++i) { player.Wait(0.1f); shot("start" + std::to_string(i)); }
    ASSERT_TRUE(player.WaitToPlay());
    player.Wait(1);
    auto& skins = ConfigMgr::Instance().dicSkinMallAfterProcessCheck;
    ISkin snow = *skins.Find(3000);
    snow.skin_id = 3001, snow.skin_unlock_tp = 3, snow.skin_unlock_condition = 100, snow.showResId = snow.skin_showResId = 2;
    skins.Add(3001, snow);
    player.Levels().mlevelDatamanager->data.CumulativeFinish = 40;
    for (bool chinese : {false, true}) {
        const std::string lang = chinese ? "zh-" : "";
        if (chinese) GameFramework::LangModule::I().SetLangType(GameFramework::ELangType::ZH_CN);
        player.Levels().mlevelDatamanager->data.currentid = 28;
        player.Game().limits.Begin(GameMode::Normal, 12, 75);
        GameFramework::UIModule::I().GetUI("tavik_GamePlayNewUI")->Refresh();
        player.Wait(0.5f);
        shot(lang + "play");
        for (const char* window : {"GamePauseNewUI", "GameSettingNewUI", "GetMoreLivesUI", "TryOutUI", "TryOutOverUI", "tavik_GameComplete_01UI", "tavik_GameComplete_02UI", "GameLevelFailUI"}) {
            player.Game().RewardMoney = 20;
            player.Game().EarningSkin.reset();
            if (std::string(window).find("Complete") != std::string::npos) player.Game().EarningSkin = GameSkinData{.skin_id = 3001};
            player.Levels().userDataManager->tryOutSkin = 3001;
            player.Levels().userDataManager->userData.env_Skin = 3001;
            UIModuleHelp::Open(window);
            player.Wait(2.6f);
            shot(lang + window);
            UIModuleHelp::Close(window);
            Clock::I().timeScale = 1;
            player.Wait(0.5f);
        }
        TipControl::I().ShowTipInTavik(GameFramework::LangText("Tavik.GamePlayeUI.RemoveCarTip"));
        GameFramework::MsgDispatcher::SendMessage(Msg::ShowMsg, {"A short text that comes and goes"});
        UIModuleHelp::Open("CollectKeyUI");
        UIModuleHelp::Open("CollisionLimitUI", {false});
        player.Wait(0.6f);
        shot(lang + "tips");
        TipControl::I().CloseTipInTavik();
        UIModuleHelp::Open("GameCompleteBeforeUI", {true});
        player.Wait(0.6f);
        shot(lang + "banner");
        UIModuleHelp::Close("GameCompleteBeforeUI");
        UIModuleHelp::Close("CollectKeyUI");
        UIModuleHelp::Close("CollisionLimitUI");
        player.Wait(1);
    }
    puts(player.Errors().c_str());
}

TEST(ParkingLook, Middle) { Look({720, 1280}, "720"); }
TEST(ParkingLook, Small) { Look({360, 640}, "360"); }
TEST(ParkingLook, Tall) { Look({1080, 2400}, "tall"); }

}  // namespace
}  // namespace Proj_Tavik
