#pragma once
#include "sdk/managers/ZephSDKManager.h"
#include "tests/play/PlayDriver.h"

#include <gtest/gtest.h>

/// The phone may say only while a game's settings are open where it is, and with that whether there is consent to ask
/// for: the panel is as high as its pages then, too. `last` is the page above that of the consent.
inline void ExpectSettingsGrow(PlayDriver& player, std::string_view board, const char* last, const char* consent) {
    ASSERT_TRUE(player.WaitFor(last));
    player.Wait(0.9f);
    const auto below = [&](const char* page) {
        return player.Find(page)->Corners()[0].y - player.Find(board)->Corners()[0].y;
    };
    const float edge = below(last);
    EXPECT_GT(edge, 0);
    for (const bool asks : {true, false}) {
        ZephSDK::ZephSDKManager::SendMessage("isRequestLocationInEeaOrUnknownCallback",
                                             asks ? R"({"result":true})" : R"({"result":false})");
        player.Step(2);
        player.Shot(Format("{0}-asks-{1}", consent, asks));
        EXPECT_EQ(player.Find(consent) != nullptr, asks);
        EXPECT_NEAR(below(asks ? consent : last), edge, 0.01f);
    }
    EXPECT_EQ(player.Errors(), "");
}
