// On a monitor the window may be as wide as one likes: what lies behind the game goes on to its edges.
#include "engine/draw/Renderer.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;

namespace {

/// Columns at which most of the screen changes its colour at once.
std::string HardEdges(int width, int height) {
    const std::vector<uint8_t> seen = Renderer::ReadScreen();
    std::string edges;
    for (int x = 0; x + 1 < width; ++x) {
        int changed = 0;
        for (int y = 0; y < height; ++y) {
            const uint8_t* at = seen.data() + (size_t(y) * size_t(width) + size_t(x)) * 4;
            int difference = 0;
            for (int c = 0; c < 3; ++c) difference = std::max(difference, std::abs(at[c] - at[c + 4]));
            changed += difference > 6;
        }
        if (changed > height / 2) edges += std::to_string(x) + " ";
    }
    return edges;
}

TEST(WaterSortWide, NoHardEdges) {
    constexpr int width = 1600, height = 900;
    Player app({width, height});
    ASSERT_TRUE(app.OpenGame()) << app.Errors();
    app.Wait(2);
    app.Shot("wide-home");
    EXPECT_EQ(HardEdges(width, height), "");
    ASSERT_TRUE(app.StartLevel()) << app.Errors();
    app.Wait(2);
    app.Shot("wide-level");
    EXPECT_EQ(HardEdges(width, height), "");
}

}  // namespace
