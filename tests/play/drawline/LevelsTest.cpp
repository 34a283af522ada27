#include "engine/draw/MeshRenderer.h"
#include "games/drawline/data/ConfigMgr.h"
#include "games/drawline/play/props/Solution.h"
#include "tests/play/drawline/Player.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

TEST(DrawLine, FirstLevel) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Shot("drawline-level1");
    player.Draw({{-1.5f, -4.85f}, {2.3f, -4.85f}}, false);
    player.Shot("drawline-stroke");
    player.Lift({2.3f, -4.85f});
    player.Wait(1);
    player.Shot("drawline-drive");
    EXPECT_TRUE(player.WaitUntil([&] { return player.Levels().CurLevelId() == 2; }, 10));
    player.Wait(1);
    player.Shot("drawline-won");
    EXPECT_EQ(player.Errors(), "");
}

/// From the menu's picture to the level's there is always something to be seen.
TEST(DrawLine, ItsPictureStaysUntilTheLevelStands) {
    Player player({180, 320});
    ASSERT_TRUE(player.Started() && player.TapWhenReady("DrawLine") && player.WaitFor("progressBar"));
    ASSERT_TRUE(player.WaitUntil([&] { return !player.Find("progressBar"); }));
    EXPECT_TRUE(Scenes::Find("Main Camera"));
}

/// Each sky is as large as the screen, so it comes only with its levels: before they are seen, and on a wide screen to
/// both sides.
TEST(DrawLine, SkiesComeWithTheirLevels) {
    Player player({1280, 720});
    ASSERT_TRUE(player.OpenGame());
    const auto& skies = player.Levels().dicMapBgMat;
    EXPECT_EQ(skies.Count(), 1u);
    player.Play(35);
    ASSERT_TRUE(player.WaitUntil([] { return Scenes::ActiveName() == "level35"; }));
    EXPECT_EQ(skies.Count(), 2u);
    const auto parts = Camera::Main()->Owner()->Children();
    EXPECT_GT(parts.size(), 1u);
    for (SceneObject* part : parts)
        EXPECT_THAT(part->Get<MeshRenderer>()->materials, testing::ElementsAre(skies.At("sky3")));
}

/// Some flick their finger from the car to the flag: a few frames, and each a fifth of the way.
TEST(DrawLine, AQuickFingerDrawsTheWholeLine) {
    Player player;
    player.frameSeconds = 1.f / 30;
    ASSERT_TRUE(player.OpenGame());
    player.Draw({{-2.4f, -4.4f}, {2.6f, -4.85f}}, true, 30);
    EXPECT_TRUE(player.WaitUntil([&] { return player.Levels().IsWin || player.Levels().Restarting(); }, 10));
    EXPECT_TRUE(player.Levels().IsWin);
}

/// Draws the stroke that is stored with the level; whether it wins. LEVEL=7 plays only that one, with pictures of the
/// whole way.
bool WinsByItsStroke(Player& player, const std::string& name, float aside = 0) {
    if (!player.WaitToDraw()) return false;
    const auto* solution = Scenes::FindComponent<Solution>();
    if (!solution) return false;
    player.Wait(0.8f);  // loose things come to rest
    const auto& levels = player.Levels();
    const auto over = [&] { return levels.IsWin || levels.Restarting(); };
    if (std::getenv("LEVEL")) player.Shot("drawline-" + name + "-0");
    Player::Stroke stroke = solution->stroke;
    for (Vec2& at : stroke) at.x += aside;
    player.Draw(stroke);
    for (int frame = 0; std::getenv("LEVEL") && frame < 600 && !over(); ++frame) {
        if (frame % 15 == 0) player.Shot("drawline-" + name + "-" + ToText(frame / 15 + 1));
        player.Step();
    }
    player.WaitUntil(over, 12);
    if (std::getenv("LEVEL")) player.Shot("drawline-" + name + "-end");
    return levels.IsWin;
}

bool Wanted(const std::string& name) {
    const char* only = std::getenv("LEVEL");
    return !only || name == only;
}

/// Each level is won by its stroke, drawn by the finger, whatever the frame rate.
class DrawLineLevels : public testing::TestWithParam<int> {
protected:
    DrawLineLevels() { player.frameSeconds = 1.f / static_cast<float>(GetParam()); }
    Player player{{360, 640}};
};

TEST_P(DrawLineLevels, AreWonByTheirStrokes) {
    ASSERT_TRUE(player.OpenGame());
    for (const auto& [level, row] : ConfigMgr::Instance().dicLevelOrder) {
        if (!Wanted(ToText(level))) continue;
        player.Play(level);
        EXPECT_TRUE(WinsByItsStroke(player, ToText(level))) << "level " << level;
    }
}

TEST_P(DrawLineLevels, AreWonByTheirStrokesInSpecialOnes) {
    ASSERT_TRUE(player.OpenGame());
    for (const auto& [id, row] : ConfigMgr::Instance().dicSpecialLevel) {
        if (!Wanted("s" + ToText(id))) continue;
        player.PlaySpecial(id);
        EXPECT_TRUE(WinsByItsStroke(player, "s" + ToText(id))) << "special " << id;
        EXPECT_EQ(Scenes::ActiveName(), "Special" + ToText(id));
    }
}

/// Nobody draws to a hair's breadth.
TEST(DrawLine, SpecialLevelsForgiveAFingerThatIsALittleAside) {
    Player player({180, 320});
    ASSERT_TRUE(player.OpenGame());
    for (const auto& [id, row] : ConfigMgr::Instance().dicSpecialLevel) {
        if (!Wanted("s" + ToText(id))) continue;
        for (const float aside : {-0.15f, 0.15f}) {
            player.PlaySpecial(id);
            EXPECT_TRUE(WinsByItsStroke(player, "s" + ToText(id), aside)) << "special " << id << ", " << aside;
        }
    }
}

std::vector<Vec2> PartOf(const std::vector<Vec2>& way, Vec2 part) {
    float length = 0, at = 0;
    for (size_t i = 1; i < way.size(); ++i) length += Distance(way[i - 1], way[i]);
    std::vector<Vec2> cut;
    for (size_t i = 1; i < way.size(); ++i) {
        const float piece = Distance(way[i - 1], way[i]) / length;
        const float from = std::max(part.x, at), to = std::min(part.y, at + piece);
        if (from < to && cut.empty()) cut.push_back(Lerp(way[i - 1], way[i], (from - at) / piece));
        if (from < to) cut.push_back(Lerp(way[i - 1], way[i], (to - at) / piece));
        at += piece;
    }
    return cut;
}

/// Where the plain line doesn't bring all stars, a cleverer one does.
TEST(DrawLine, AllStarsAreWithinReach) {
    Player player({180, 320});
    ASSERT_TRUE(player.OpenGame());
    for (const auto& [level, row] : ConfigMgr::Instance().dicLevelOrder) {
        player.Play(level);
        ASSERT_TRUE(player.WaitToDraw());
        const auto* solution = Scenes::FindComponent<Solution>();
        if (solution->enough == Vec2(0, 1)) continue;
        player.Wait(0.8f);
        player.Draw(PartOf(solution->stroke, solution->enough));
        const auto& levels = player.Levels();
        player.WaitUntil([&] { return levels.IsWin || levels.Restarting(); }, 12);
        EXPECT_TRUE(levels.IsWin) << "level " << level;
        EXPECT_EQ(levels.CurlevelXingCount, 3) << "level " << level;
    }
}

/// A level that is won without a line is no task. The one whose joke it is to leave the line out stands apart.
TEST(DrawLine, ADotWinsNoLevel) {
    Player player({180, 320});
    player.frameSeconds = 1.f / 30;
    ASSERT_TRUE(player.OpenGame());
    const auto wins = [&player] {
        if (!player.WaitToDraw()) return true;
        player.Draw({{-3.9f, 3.2f}, {-3.7f, 3.2f}});
        for (int frame = 0; frame < 180 && !player.Levels().IsWin && !player.Levels().Restarting(); ++frame)
            player.Step();
        return player.Levels().IsWin;
    };
    constexpr int joke = 26;
    for (const auto& [level, row] : ConfigMgr::Instance().dicLevelOrder) {
        player.Play(level);
        EXPECT_EQ(wins(), level == joke) << "level " << level;
    }
    for (const auto& [id, row] : ConfigMgr::Instance().dicSpecialLevel) {
        player.PlaySpecial(id);
        EXPECT_FALSE(wins()) << "special " << id;
    }
}

INSTANTIATE_TEST_SUITE_P(FramesASecond, DrawLineLevels, testing::Values(30, 60, 120));

}  // namespace
}  // namespace Proj_Quib
