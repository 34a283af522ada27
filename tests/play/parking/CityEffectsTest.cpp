#include "games/parking/city/BuildEffects.h"
#include "games/parking/city/MoneyEffect.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

TEST(ParkingCityEffects, CoinsArriveOneByOneAndTheEffectIsUsedAgain) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    const auto& ui = GameFramework::UIModule::I();
    SceneObject* used = nullptr;
    player.Wait(2);  // the board has built up
    const Vec3 car = player.Game().Cars()[0]->Owner()->Position();
    Clock::I().timeScale = 0;  // also while the game stands still
    for (int round = 0; round < 2; ++round) {
        std::vector<int> arrived;
        CustomEffectControl::CreateMoneyEffect({.orignalPos = car,
                                                .targetPos = ui.canvas->Corners()[2],
                                                .callback = [&](int count) { arrived.push_back(count); },
                                                .renderCamera = player.Game().mainCamera(),
                                                .delayDestroy = 0.5f});
        ASSERT_TRUE(player.WaitFor("GetMoneyEffect", 2));
        SceneObject* effect = player.Find("GetMoneyEffect");
        if (used) EXPECT_EQ(effect, used);
        used = effect;
        player.Wait(0.3f);
        const Vec2 start = ui.UICamera->WorldToScreen(effect->FindDeep("Coins")->Position());
        EXPECT_LT(Distance(start, player.OnScreen(car)), 2) << "they come out of the car";
        player.Shot("parking-coins-burst" + std::to_string(round));
        player.Wait(0.8f);
        player.Shot("parking-coins-fly" + std::to_string(round));
        ASSERT_TRUE(player.WaitUntil([&] { return arrived.size() == 10; }, 3));
        EXPECT_EQ(arrived, (std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10}));
        player.Wait(0.3f);
        EXPECT_TRUE(effect->Active());
        player.Wait(0.3f);
        EXPECT_FALSE(effect->Active());
    }
    Clock::I().timeScale = 1;
    CustomEffectControl::Dispose();
}

TEST(ParkingCityEffects, BuildingsEndWhereTheyWerePut) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    // A building that goes before its effect has come leaves nothing behind.
    SceneObject* gone = SceneObject::Make("Gone");
    gone->Add<BuildDropEffect>()->PlayEffect();
    ASSERT_EQ(gone->Parent(), nullptr);
    DestroyNow(gone);
    player.Wait(0.5f);
    EXPECT_EQ(player.Find("WESKEL_jianzhu_luoxia"), nullptr);

    const Vec3 place{2, 0, 5};
    const auto appears = [&]<class Effect>(Effect*) {
        SceneObject* city = SceneObject::Make("City");
        SceneObject* building = SceneObject::Make("Building", city);
        building->SetLocalPosition(place);
        building->Add<Effect>();
        EXPECT_TRUE(player.WaitUntil([&] { return building->Parent() != city; }, 2));
        player.Wait(0.15f);
        const bool moves = (building->Position() - place).Length() > 1 || building->WorldScale().y < 0.9f;
        EXPECT_TRUE(moves);
        player.Wait(1);
        EXPECT_LT((building->Position() - place).Length(), 0.01f);
        EXPECT_LT((building->WorldScale() - Vec3(1, 1, 1)).Length(), 0.01f);
        DestroyNow(city);
    };
    appears(static_cast<BuildDropEffect*>(nullptr));
    appears(static_cast<BuildScaleInOutEffect*>(nullptr));
    appears(static_cast<BuildScaleInOutDelayEffect*>(nullptr));

    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
