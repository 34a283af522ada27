#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/ui/UIModule.h"
#include "sdk/managers/AdsManager.h"
#include "tests/play/PlayDriver.h"

#include <gtest/gtest.h>

/// The phone tells that the video was watched.
inline void EndVideo() { ZephSDK::ZephSDKManager::SendMessage("afterVideo", R"({"videoFlag":"0","result":"0"})"); }

/// While the video runs, the player leaves the game.
inline void LeaveGameAndEndVideo(PlayDriver& player) {
    player.Wait(1);
    GameFramework::GameFrameEntry::BackToGameGameMenu();
    player.Wait(3);
    ASSERT_TRUE(player.WaitFor("WaterSort"));
    EndVideo();
}

/// A window with a video that pays.
struct VideoOffer {
    const char *window, *button;
    std::function<void()> open;
    std::function<int64_t()> owned;  // what the video adds to
};

/// Asks for the video and closes the window. The answer comes in the frame in which it goes, and some seconds later:
/// each time the player gets what he has watched it for, once.
inline void ExpectPaidWithoutWindow(PlayDriver& player, const VideoOffer& offer) {
    using namespace GameFramework;
    for (const bool later : {false, true}) {
        SCOPED_TRACE(Format("{0}.{1}, {2}", offer.window, offer.button, later ? "seconds later" : "in its last frame"));
        offer.open();
        Ref<BaseUI> window;
        ASSERT_TRUE(player.WaitUntil([&] {
            window = UIModule::I().GetUI(offer.window);
            return window && window->isInstance;
        })) << player.Errors();
        player.Wait(1.5f);
        ASSERT_TRUE(window && window->gameObject);
        SceneObject* part = nullptr;  // the last one: a list has its template in front
        for (UIVideoBtn* each : window->gameObject->GetAllBelow<UIVideoBtn>(true))
            if (each->Owner()->Name() == offer.button) part = each->Owner();
        ASSERT_TRUE(part);
        for (SceneObject* each = part; each && each != window->gameObject; each = each->Parent())
            each->SetActive(true);  // as after all that is shown before it
        player.Wait(0.1f);
        player.NextVideo("silent");
        part->Get<UIVideoBtn>()->Click();
        ASSERT_TRUE(ZephSDK::AdsManager::Instance().AwaitsVideo());
        player.Wait(0.5f);
        window->CloseSelf();
        ASSERT_TRUE(player.WaitUntil([&] { return !window || (!later && !window->gameObject); }, 5));
        ASSERT_NE(later, static_cast<bool>(window)) << "it goes a frame after what it shows";
        if (later) player.Wait(3);

        const int64_t before = offer.owned();
        EndVideo();
        const int64_t after = offer.owned();
        EXPECT_GT(after, before);
        EndVideo();
        EXPECT_EQ(offer.owned(), after) << "twice";
        EXPECT_EQ(player.Errors(), "");
    }
}
