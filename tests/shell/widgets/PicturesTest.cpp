// Loose pictures of a game, out of bundles as the pack tool writes them.
#include <gtest/gtest.h>

#include "shell/widgets/LoadSpriteCtrl.h"
#include "tests/framework/resources/TestGame.h"

using GameFramework::TestGame;

namespace {

TEST(Pictures, AreLoadedOnceForAllWhoAsk) {
    TestGame game;
    game.AddBytes("textures/coin.png.engine3d",
                  WriteBundle("coin", {{"textures/coin.png", AssetKind::Texture, StoreAtlas({{1, 1, "rgba"}}, {})}}));
    ASSERT_TRUE(game.Start());
    LoadSpriteCtrl pictures;
    std::vector<Sprite*> given;
    const auto ask = [&](const char* path) {
        pictures.SetSprite(path, [&](Sprite* sprite) { given.push_back(sprite); });
    };
    ask("Coin.png");
    ask("Coin.png");
    ASSERT_TRUE(game.Until([&] { return given.size() == 2; }));
    ask("Coin.png");
    ASSERT_EQ(given.size(), 3u) << "at once";
    EXPECT_EQ(given, std::vector(3, given[0]));

    const LogCapture log;
    const auto complaints = [&] {
        const auto lines = log.Lines();
        return std::count_if(lines.begin(), lines.end(),
                             [](const LogLine& line) { return line.level >= LogLevel::Error; });
    };
    ask("Missing.png");
    ASSERT_TRUE(game.Until([&] { return complaints() > 0; }));
    const auto first = complaints();
    ask("Missing.png");
    for (int i = 0; i < 20; ++i) game.Frame();
    EXPECT_EQ(complaints(), first) << "its file is looked for once";
    EXPECT_EQ(given.size(), 3u);
}

}  // namespace
