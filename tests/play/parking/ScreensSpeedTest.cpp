#include "engine/device/Device.h"
#include "engine/draw/CanvasPicture.h"
#include "engine/draw/Renderer.h"
#include "games/parking/travel/TravelControl.h"
#include "tests/play/parking/ScreensPlayer.h"
#include "tests/support/Work.h"

namespace Proj_Tavik {
namespace {

/// Painting is a graphics card's work, but for what the app prepares: here the processor has to do little of it.
struct ParkingScreensSpeed : ScreensPlayer {
    void SetUp() override {
        ScreensPlayer::SetUp();
        Device::SetRenderScale(0.1f);
    }
    void TearDown() override {
        Device::SetRenderScale(1);
        ScreensPlayer::TearDown();
    }
};

/// No screen takes a frame that is felt when it opens, and none is drawn again while nobody does anything.
TEST_F(ParkingScreensSpeed, OpensAtOnceAndRests) {
    ASSERT_TRUE(GoToLevel(70));
    TravelControl::I().UnLockAllPostcard();
    for (const auto& [window, space] :
         std::initializer_list<std::pair<const char*, const char*>>{{"SkinMall_NewUI", UIModuleHelp::MainMenu},
                                                                    {"DailyTaskNewUI", UIModuleHelp::MainMenu},
                                                                    {"RoadTripUI", UIModuleHelp::MainMenu},
                                                                    {"SignInUI", UIModuleHelp::MainMenu},
                                                                    {"ChestUI", UIModuleHelp::MainMenu},
                                                                    {"PostCardUI", UIModuleHelp::MainMenu},
                                                                    {"CActivityUI", "Proj_Tavik.UI.ActivityMenu"}}) {
        // The street behind them is drawn, too, and here the processor does it.
        double street = 1e9;
        for (const float way : {0.02f, -0.02f, 0.02f, -0.02f}) {
            SceneObject* car = Game().Cars().front()->Owner();
            car->SetPosition(car->Position() + Vec3(way, 0, 0));
            street = std::min(street, Cost([&] { Step(), Renderer::DrawDue(); }));
        }
        // One frame is soon held up by other programs, the same one three times hardly ever.
        double longest = 1e9;
        for (int tries = 0; tries < 3; ++tries) {
            if (tries > 0) UIModuleHelp::Close(window), Wait(0.5f);
            UIModuleHelp::Open(window, {}, space);
            double slowest = 0;
            for (int i = 0; i < 15; ++i) slowest = std::max(slowest, Cost([&] { Step(), Renderer::DrawDue(); }));
            longest = std::min(longest, slowest);
        }
        const int draws = Renderer::LastFrame().batches;
        Wait(13);
        const int64_t shown = Renderer::FramesShown();
        Wait(3);
        printf("%-16s longest frame %4.1f ms beside %.1f of the street; %d draws; %d frames in three seconds of rest\n",
               window, longest - street, street, draws, int(Renderer::FramesShown() - shown));
        EXPECT_TRUE(Within(longest - street, 30 * slower)) << window;
        EXPECT_LE(Renderer::FramesShown() - shown, 4) << window << ": its clock may tick";
        UIModuleHelp::Close(window);
        Wait(0.5f);
    }
}

TEST_F(ParkingScreensSpeed, TheGarageScrolls) {
    CanvasPicture::mixes = true;  // counts the calls that a graphics card gets
    ASSERT_TRUE(TapWhenReady("btn_skinMall"));
    ASSERT_TRUE(WaitForWindow("SkinMall_NewUI"));
    Wait(1);
    int draws = 0;
    std::vector<double> frames;
    auto* view = Find("ScrollViewLeft")->Get<ScrollView>();
    for (int i = 0; i <= 20; ++i) {
        view->SetVerticalPart(1 - float(i) / 20);
        ASSERT_NEAR(view->Part().y, 1 - float(i) / 20, 0.01f) << "it scrolls";
        frames.push_back(Cost([&] { Step(), Renderer::DrawDue(); }));
        draws = std::max(draws, Renderer::LastFrame().batches);
    }
    std::sort(frames.begin(), frames.end());
    printf("the garage: %d draws, a frame takes %.2f ms, the longest %.2f\n", draws, frames[10], frames.back());
    EXPECT_LE(draws, 40);
    EXPECT_TRUE(Within(frames[10], 8 * slower));
}

}  // namespace
}  // namespace Proj_Tavik
