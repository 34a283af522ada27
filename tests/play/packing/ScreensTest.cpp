#include "framework/data/lang/LangModule.h"
#include "framework/ui/UI.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/ranking/RankControl.h"
#include "games/packing/screens/RestartUI.h"
#include "games/packing/screens/RewardCoinUI.h"
#include "games/packing/screens/SettingUI.h"
#include "games/packing/screens/SettleUI.h"
#include "games/packing/screens/ShopUI.h"
#include "games/packing/screens/TransitionUI.h"
#include "tests/play/packing/Player.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

using namespace UI::MainMenu;
using GameFramework::UIModule;

/// Pictures of every window on a small, a usual and a tall phone.
TEST(PackingScreens, Looks) {
    for (auto [screen, chinese] : {std::pair(Vec2(360, 640), false), std::pair(Vec2(720, 1280), true), std::pair(Vec2(720, 1280), false), std::pair(Vec2(1080, 2400), false)}) {
        Player player(screen);
        const std::string kind = chinese ? "zh" : ToText(screen.x);
        const auto shot = [&](const char* name) { player.Shot(Format("packing-{0}-{1}", name, kind)); };
        ASSERT_TRUE(player.Started() && player.TapWhenReady("Packing") && player.WaitFor("LoadingUI"));
        if (chinese) GameFramework::LangModule::I().SetLangType(GameFramework::ELangType::ZH_CN);
        player.Wait(0.12f);
        shot("loading");
        ASSERT_TRUE(player.WaitForBoard());
        player.Levels().InGridBlockCount = player.Levels().AllBlockCount;
        player.Levels().GMSkipLevel(5);
        ASSERT_TRUE(player.WaitFor("SettleUI"));
        player.Wait(1.4f);
        shot("settle-stars");
        player.Wait(0.5f);
        shot("settle-flight");
        player.Wait(0.9f);
        shot("settle-rise");
        ASSERT_TRUE(player.WaitFor("btnCommonGold"));
        player.Wait(0.3f);
        shot("settle");
        ASSERT_TRUE(player.TapUntil("btnCommonGold", [] { return UIModule::I().GetUI<ShopUI>() != nullptr; }));
        player.Wait(0.4f);
        shot("coins");
        player.Wait(0.6f);
        if (player.Find("NewBtnNext")) ASSERT_TRUE(player.TapWhenReady("NewBtnNext"));
        player.Wait(0.6f);
        shot("shop");
        Item::ItemManager::AddGoldCount(400);
        ASSERT_TRUE(player.TapWhenReady("btnLBuy"));
        player.Wait(0.8f);
        shot("bought");
        ASSERT_TRUE(player.TapWhenReady("btnNext") && player.WaitForBoard());
        const auto window = [&](const char* name, auto open) {
            open();
            player.Wait(0.9f);
            shot(name);
        };
        window("settings", [] { UIModule::I().Show<SettingUI>(); });
        ASSERT_TRUE(player.TapWhenReady("SettingUI/btnClose"));
        window("restart", [] { UIModule::I().Show<RestartUI>(); });
        ASSERT_TRUE(player.TapWhenReady("RestartUI/btnContinue"));
        player.Wait(0.5f);
        window("piggy", [] { UIModule::I().Show<RewardCoinUI>(); });
        ASSERT_TRUE(player.TapWhenReady("btnGetCoin") && player.WaitFor("TransitionUI"));
        player.Wait(0.6f);
        shot("transition");
        EXPECT_EQ(player.Errors(), "");
    }
}

}  // namespace
}  // namespace Proj_Sarn
