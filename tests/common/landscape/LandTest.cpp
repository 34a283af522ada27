/*
 * Checks which stretches of a ground outline get grass, and that damaged outlines and pools are
 * named in the log and make no picture.
 */
#include "common/landscape/Earth.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"

namespace {

/// From where to where grass lies, piece by piece.
std::string GrassOf(const Land& land) {
    SceneObject* owner = SceneObject::Make("Ground");
    ShowLand(*owner, land);
    ShowLand(*owner, land);  // replaces the first picture
    std::string text;
    for (MeshRenderer* shown : owner->GetAllBelow<MeshRenderer>(true)) {
        if (shown->Owner()->Name() != "Grass") continue;
        const Mesh::Box& box = shown->mesh->Bounds();
        text += Format("{0}..{1} ", int(std::lround(box.middle.x - box.half.x)),
                       int(std::lround(box.middle.x + box.half.x)));
    }
    DestroyNow(owner);
    return std::string(Trim(text));
}

}  // namespace

TEST(Land, GrassLiesWhereOneMayDrive) {
    struct Case {
        const char* what;
        std::vector<Vec2> surface;
        float foot;
        const char* grass;
    };
    // `foot` at -9 puts the ground below the line; at 9 it lies above, which makes the line a
    // ceiling. Pieces are listed from right to left. The pit's floor at -3 stays bare, but the
    // island at -2 in it, from -1 to 1, gets a piece of its own.
    for (const Case& c :
         {Case{"level", {{-4, 0}, {4, 0}}, -9, "-4..4"},
          {"a hill without walls", {{-4, 0}, {0, 2}, {4, 0}}, -9, "-4..4"},
          {"not on the floor of a pit", {{-6, 0}, {-2, 0}, {-2, -3}, {2, -3}, {2, 0}, {6, 0}}, -9, "2..6 -6..-2"},
          {"but on an island in it",
           {{-6, 0}, {-3, 0}, {-3, -3}, {-1, -3}, {-1, -2}, {1, -2}, {1, -3}, {3, -3}, {3, 0}, {6, 0}},
           -9,
           "3..6 -1..1 -6..-3"},
          {"on both levels of a step", {{-4, 0}, {0, 0}, {0, -1}, {4, -1}}, -9, "0..4 -4..0"},
          {"not on a ceiling", {{-4, 3}, {4, 3}}, 9, ""}})
        EXPECT_EQ(GrassOf({.surface = c.surface, .foot = c.foot}), c.grass) << c.what;
}

TEST(Land, DamagedGroundIsNamedAndLeftOut) {
    SceneObject* owner = SceneObject::Make("Cliff");
    LogCapture log;
    // A single point has no length to draw.
    ShowLand(*owner, {.surface = {{1, 1}}});
    ShowLand(*owner, {.surface = {{0, 0}, {4, 3}, {0, 3}, {4, 0}}});  // runs back and crosses itself
    ShowPool(*owner, {.from = 2, .to = 1});
    EXPECT_EQ(log.Count("Cliff"), 3) << log.Text();
    EXPECT_EQ(owner->ChildCount(), 0);
    DestroyNow(owner);
}
