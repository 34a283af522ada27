// What a phone pays for: frames, calls and memory on a board at rest, and the way from the menu into the game.
#include <dlfcn.h>
#include <link.h>
#include <malloc.h>

#include "engine/assets/BundleFormat.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/draw/CanvasPicture.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundFile.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "tests/play/watersort/Player.h"
#include "tests/support/Work.h"

using namespace DrombPuzzle;

namespace {

int HeapMb() {
    const auto heap = mallinfo2();
    return int((heap.uordblks + heap.hblkhd) >> 20);
}

TEST(WaterSortEconomy, AFullBoardAtRest) {
    Player app;
    CanvasPicture::mixes = true;  // counts the calls that a graphics card gets
    ASSERT_TRUE(app.OpenGame() && app.StartLevel()) << app.Errors();
    LevelConfig level;
    level.cups = {7, 7};
    level.cupWaterNum = 4;
    level.waters = {"1/2/3/3", "2/1/4/4", "3/4/5/5", "4/3/6/6", "5/6/7/7", "6/5/8/8", "7/8/9/9",
                    "9/3",     "8/4",     "7/5",     "1/6",     "2/7",     "#",       "#"};
    LevelControl::I().curLevelConfig = &level;
    CupCtrl::Instance().LoadLevelCups(CupCtrl::Instance().cupAreaRect.Get(), {});
    ASSERT_TRUE(app.WaitUntil(Player::AtRest, 40)) << app.Errors();
    app.Wait(8);
    app.Shot("economy-board");

    const int batches = Renderer::LastFrame().batches, heap = HeapMb();
    const int64_t before = Renderer::FramesShown();
    app.Wait(10);
    const int64_t drawn = Renderer::FramesShown() - before;
    std::printf("14 tubes at rest: %d frames drawn in 10 s, %d draw calls, %d MB of heap\n", int(drawn), batches, heap);
    EXPECT_EQ(drawn, 0) << "nothing moves";
    EXPECT_LE(batches, 30);
    EXPECT_LE(heap, 90);
    LevelControl::I().curLevelConfig = nullptr;

    app.TapTube(0);
    EXPECT_GT(Renderer::FramesShown(), before) << "a tube that lifts is seen";
}

TEST(WaterSortSpeed, TheWayIntoTheGame) {
    Player app({360, 640});
    ASSERT_TRUE(app.WaitUntil([&] { return app.Find("WaterSort") && app.PointOf(*app.Find("WaterSort")); }));
    app.Wait(1);
    ASSERT_TRUE(app.Tap("WaterSort"));
    double longest = 0, allWork = 0;
    int black = 0, frames = 0, longestAt = 0;
    const auto ready = [&] {
        const SceneObject* start = app.Find("btnStart");
        return start && app.PointOf(*start);
    };
    for (; !ready() && frames < 1200; ++frames) {
        const double begin = Worked();
        app.Step();
        Renderer::DrawDue();
        const double work = Worked() - begin;
        allWork += work;
        if (work > longest) longest = work, longestAt = frames;
        const std::vector<uint8_t> seen = Renderer::ReadScreen();
        const auto isDark = [&](size_t i) { return std::max({seen[i], seen[i + 1], seen[i + 2]}) < 12; };
        size_t dark = 0, looked = 0;
        for (size_t i = 0; i + 4 <= seen.size(); i += 4 * 97) dark += isDark(i), ++looked;
        black += dark > looked * 95 / 100;
        if (frames == 45) app.Shot("economy-cover");
    }
    std::printf(
        "into the game: %.1f s, longest frame %.0f ms of work (frame %d), %.2f s black, %.0f ms of work in all\n",
        double(frames) / 60, longest, longestAt, double(black) / 60, allWork);
    ASSERT_TRUE(ready()) << app.Errors();
    EXPECT_TRUE(Within(longest, 50 * slower));
    EXPECT_LT(double(black) / 60, 0.3);
}

/// What the app has loaded stays: a graphics driver that the processor plays is a hundred megabytes of libraries.
void KeepLibraries() {
    PlayDriver app;
    app.Step();
    std::vector<std::string> names;
    dl_iterate_phdr(
        [](dl_phdr_info* library, size_t, void* all) {
            static_cast<std::vector<std::string>*>(all)->emplace_back(library->dlpi_name);
            return 0;
        },
        &names);
    for (const std::string& name : names) dlopen(name.c_str(), RTLD_LAZY | RTLD_NOLOAD | RTLD_NODELETE);
}

/// From nothing to the first frame and to the menu, against unpacking the file that they are made of. Painting the menu
/// isn't counted: here the processor does it, on a phone the graphics card.
TEST(WaterSortSpeed, TheStart) {
    mallopt(M_PERTURB, 0);  // filling memory that is freed is no work of the app's
    KeepLibraries();
    double firstFrame = 1e9, menu = 1e9, reading = 1e9;
    const auto best = [](double& least, const std::function<void()>& work) {
        least = std::min(least, Cost(work, CLOCK_PROCESS_CPUTIME_ID));
    };
    for (int i = 0; i < 8; ++i) {  // in turn, so that a busy moment of the machine meets all three
        std::optional<PlayDriver> app;
        best(firstFrame, [&] {
            app.emplace();
            app->Step();
        });
        app.reset();
        best(menu, [&] {
            app.emplace();
            ASSERT_TRUE(app->WaitUntil([] { return Scenes::ActiveName() == "SampleScene"; })) << app->Errors();
            app->Step();
        });
        app.reset();
        best(reading, [] {
            const std::string bytes = *Files::Read(Device::ContentFolder() + "builtin.bundle");
            const size_t head = BundleDirectorySize(std::string_view(bytes).substr(0, bundleHeadSize));
            const auto directory =
                ReadBundleDirectory(std::string_view(bytes).substr(bundleHeadSize, head), bytes.size());
            for (const BundleEntry& entry : directory.entries)
                ToWave(UnpackEntry(entry, bytes.substr(entry.offset, entry.stored)));
        });
    }
    std::printf("work until the first frame %.0f ms, until the menu %.0f ms; reading its file %.0f ms\n", firstFrame,
                menu, reading);
    EXPECT_TRUE(Within(firstFrame, reading * 1.5 * slower));
    // The driver clears memory for the menu's pictures, a quarter of this work where new pages are dear.
    EXPECT_TRUE(Within(menu, reading * 2 * slower));
}

}  // namespace
