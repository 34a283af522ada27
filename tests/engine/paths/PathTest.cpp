/*
 * Checks path finding on small road meshes and a grid, and then the follower that moves a car
 * along such a way. Ways are compared as text, so one literal shows the whole route. The follower
 * tests inherit the graph and the roads, and time passes for them only through FrameLoop::Step, so
 * a test decides exactly how many frames lie between two checks.
 */
#include "engine/app/FrameLoop.h"
#include "engine/paths/PathFollower.h"
#include "engine/scene/Scenes.h"
#include "tests/engine/paths/Roads.h"

namespace {

struct PathTest : testing::Test {
    // The body of a destructor runs before the members go, so the scene is cleared while the mesh
    // in roads still exists.
    ~PathTest() override {
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    // Gives the corners as "x,z " with a space after each one, or "none" when Find fails. Height
    // is dropped, and values are rounded to hundredths so that small float errors don't break the
    // comparison.
    std::string Way(Vec3 from, Vec3 to, PathStyle style = PathStyle::Lane) {
        std::vector<Vec3> corners;
        if (!graph->Find(from, to, corners, style)) return "none";
        std::string text;
        for (const Vec3 corner : corners)
            text += Format("{0},{1} ", std::round(corner.x * 100) / 100, std::round(corner.z * 100) / 100);
        return text;
    }
    PathGraph* graph = SceneObject::Make("paths")->Add<PathGraph>();
    Roads roads;
};

TEST_F(PathTest, LanesRoundABoard) {
    roads.AroundABoard();
    ASSERT_TRUE(graph->Scan(*roads.mesh));
    // 56 + 20 + 26 + 16 squares are laid with two triangles each, so 236 triangles have to be
    // joined in pairs.
    EXPECT_EQ(graph->FaceCount(), 118) << "squares, not triangles";
    // The left road covers x 1 to 2 and z 2.5 to 58.5. A target at 3,62 therefore ends at
    // 1.5,58.5, on the road's middle line and its last edge.
    const struct {
        const char* what;
        Vec3 from, to;
        const char* way;
    } cases[] = {
        {"the end lies beside the mesh", {1.5f, 0, 10}, {3, 0, 62}, "1.5,10 1.5,58.5 "},
        {"out of a lane across the road, then along its middle",
         {8.3f, 0, 3.2f},
         {3, 0, 62},
         "8.3,3.2 8.3,2 1.5,2 1.5,58.5 "},
        {"from the far road the long way round, as it doesn't meet the left one",
         {6, 0, 25},
         {3, 0, 62},
         "6,25 6,27 21.5,27 21.5,2 1.5,2 1.5,58.5 "},
        {"on one square", {1.2f, 0, 20.6f}, {1.8f, 0, 21.2f}, "1.2,20.6 1.8,21.2 "},
        {"far away from everything", {500, 0, 2}, {1.5f, 0, 50}, "500,2 1.5,2 1.5,50 "},
        {"to where it stands", {1.5f, 0, 20}, {1.5f, 0, 20}, "1.5,20 "},
    };
    for (const auto& each : cases) EXPECT_EQ(Way(each.from, each.to), each.way) << each.what;
    // The left road and the near road meet at the inner corner 2,2.5. The straight style bends
    // right there, where the lane style would go through 1.5,2.
    EXPECT_EQ(Way({1.5f, 0, 30}, {10, 0, 2}, PathStyle::Straight), "1.5,30 2,2.5 10,2 ") << "close round the corner";
}

TEST_F(PathTest, EveryLaneIsReachedOverFacesThatLieThereTwice) {
    roads.WithEightLanes();
    ASSERT_TRUE(graph->Scan(*roads.mesh));
    // Four vertices make one square. Laid twice are the corner at 16,-42 and, for each of the
    // eight lanes, the square where it crosses the row at z -3.
    EXPECT_EQ(graph->FaceCount(), int(roads.mesh->vertices.size()) / 4 - 9);
    for (int lane = 0; lane < 8; ++lane) {
        const float x = float(lane * 3) - 9.5f;
        EXPECT_EQ(Way({0, 0, -41.5f}, {x, 0, 5.5f}).substr(0, 8), "0,-41.5 ");
        // The row at z -3 has its middle line at -2.5, so the way leaves the lane there and runs
        // on to the last square.
        EXPECT_EQ(Way({x, 0, 5.5f}, {46.5f, 0, -2.5f}), Format("{0},5.5 {0},-2.5 46.5,-2.5 ", x));
    }
}

TEST_F(PathTest, RescannedAndMoved) {
    roads.Square(0, 0), roads.Square(1, 0), roads.Square(5, 0);
    // The yaw of 90 turns the strip along -z and the scale doubles it: two squares cover z 0 to
    // -4, and the third lies apart at -10 to -12. The start's height of 7 doesn't matter, though
    // the ground is at 3.
    ASSERT_TRUE(graph->Scan(*roads.mesh, Matrix::Place({10, 3, 0}, Quat::Euler(0, 90, 0), {2, 1, 2})));
    EXPECT_EQ(Way({11, 7, -0.5f}, {11, 0, -9}), "none") << "an island";
    // From -5 the strip's edge at -4 is nearer than the island at -10, so the way ends on that
    // edge. From -9 above, the island is nearer, and no way leads there.
    EXPECT_EQ(Way({11, 7, -0.5f}, {11, 0, -5}), "11,-0.5 11,-4 ");
    const int version = graph->Version();
    // Fills the gap between the squares, so the second scan, now without a matrix, finds one strip
    // from x 0 to 6.
    for (int x = 2; x < 5; ++x) roads.Square(float(x), 0);
    ASSERT_TRUE(graph->Scan(*roads.mesh));
    EXPECT_GT(graph->Version(), version);
    EXPECT_EQ(Way({0.5f, 0, 0.5f}, {5.5f, 0, 0.5f}), "0.5,0.5 5.5,0.5 ");
}

TEST_F(PathTest, OverAGrid) {
    // The first string is the row with the lowest z, from -2 to -1. The closed cells leave a way
    // only through that row.
    const char* const map[] = {"....", ".##.", ".#..", ".#.."};
    ASSERT_TRUE(graph->ScanGrid(4, 4, {-2, 0, -2}, 1, [&](int x, int z) { return map[z][x] == '.'; }));
    EXPECT_EQ(Way({-1.5f, 0, 1.5f}, {1.5f, 0, 1.5f}), "-1.5,1.5 -1.5,-1.5 1.5,-1.5 1.5,1.5 ");
    // The bends are the corners of the closed cells themselves, not the middles of the open cells
    // beside them.
    EXPECT_EQ(Way({-1.5f, 0, 1.5f}, {0.5f, 0, 1.5f}, PathStyle::Straight), "-1.5,1.5 -1,-1 1,-1 1,0 0.5,1.5 ");
}

TEST_F(PathTest, GroundThatIsNoneIsNamedAndOthersGoOn) {
    // Empties the mesh, lets the caller fill it, scans it and returns what was logged. It also
    // checks that a way is found exactly when Scan said yes.
    const auto complaint = [&](auto&& change) {
        roads.mesh->vertices.clear(), roads.mesh->parts[0].clear();
        change();
        LogCapture log;
        const bool taken = graph->Scan(*roads.mesh);
        EXPECT_EQ(Way({}, {1, 0, 1}) != "none", taken);
        return log.Text();
    };
    EXPECT_THAT(complaint([] {}), testing::HasSubstr("paths: there is nothing to go on"));
    EXPECT_THAT(complaint([&] {
                    roads.mesh->vertices = {{0, 0, 0}, {1, 0, 0}, {2, 0, 0}}, roads.mesh->parts[0] = {0, 1, 2};
                }),
                testing::HasSubstr("nothing to go on"));
    EXPECT_THAT(complaint([&] { roads.Square(NAN, 0); }), testing::HasSubstr("nothing to go on"));
    EXPECT_THAT(complaint([&] {
                    // Index 77 points past the four vertices. That triangle is dropped without a
                    // log line, and the square still counts as ground.
                    roads.Square(0, 0), roads.mesh->parts[0].insert(roads.mesh->parts[0].end(), {1, 2, 77});
                }),
                "");
    EXPECT_EQ(Way({NAN, 0, 0}, {1, 0, 1}), "none");
}

struct FollowerTest : PathTest {
    // The base and the members below are ready before this body runs. The car starts beside the
    // near road, facing it, as a yaw of 180 looks along -z.
    FollowerTest() {
        roads.AroundABoard();
        graph->Scan(*roads.mesh);
        car->SetPosition({10.4f, 0.2f, 4});
        car->SetEuler({0, 180, 0});
        follower->reached.Add([this] { ++arrivals; });
    }
    /// Steps until it stands, and answers after how many seconds.
    float Drive(float frame = 1 / 60.f) {
        // The limit of 60 stepped seconds keeps a follower that never arrives from hanging the
        // test.
        float time = 0;
        for (; follower->Going() && time < 60; time += frame) {
            const Vec3 before = car->Position();
            FrameLoop::Step(frame);
            fastest = std::max(fastest, Distance(before, car->Position()) / frame);
        }
        return time;
    }
    SceneObject* car = SceneObject::Make("car");
    PathFollower* follower = car->Add<PathFollower>();
    int arrivals = 0;
    float fastest = 0;
};

TEST_F(FollowerTest, DrivesRoundTheCornersAndArrivesOnce) {
    ASSERT_TRUE(follower->GoTo({3, 0, 62}));
    EXPECT_FLOAT_EQ(car->Position().z, 4) << "not before the next frame";
    const float way = follower->DistanceLeft();
    // From z 4 down to 2, from x 10.4 to 1.5, then from z 2 up to 58.5. The tolerance leaves room
    // for the rounded bends, which are shorter than sharp corners.
    EXPECT_NEAR(way, 2 + 8.9f + 56.5f, 0.5f);
    const Vec3 ahead = follower->PointAhead(5);
    // Five units are 2 down and 3 along, which gives x 7.4 with a sharp corner; the bend saves
    // about 0.2.
    EXPECT_NEAR(ahead.x, 7.2f, 0.3f);
    EXPECT_NEAR(Drive(), way / 10, 0.05f);
    EXPECT_EQ(car->Position(), Vec3(1.5f, 0.2f, 58.5f));
    EXPECT_NEAR(car->Euler().y, 0, 0.1f);
    EXPECT_LT(fastest, 10.01f) << "at an even speed, corners too";
    EXPECT_EQ(arrivals, 1);
    FrameLoop::Step(0.1f);
    EXPECT_EQ(arrivals, 1);
    follower->SetEnabled(false);
    follower->SetEnabled(true);
    FrameLoop::Step(0.1f);
    EXPECT_EQ(arrivals, 1) << "a new target only when told";
}

TEST_F(FollowerTest, StandsAndGoesOnWhereItWas) {
    follower->GoTo({3, 0, 62});
    for (int i = 0; i < 30; ++i) FrameLoop::Step(1 / 60.f);
    const Vec3 at = car->Position();
    // Compares the places exactly, so even a tiny creep within the nine frames counts as moving.
    const auto stands = [&] {
        for (int i = 0; i < 9; ++i) FrameLoop::Step(1 / 60.f);
        return car->Position() == at;
    };
    follower->canMove = false;
    EXPECT_TRUE(stands());
    follower->canMove = true, follower->SetEnabled(false);
    EXPECT_TRUE(stands());
    follower->SetEnabled(true), car->SetActive(false);
    EXPECT_TRUE(stands());
    car->SetActive(true);
    // No new GoTo was called, so the old way must have outlived all three kinds of pause.
    EXPECT_FALSE(stands());
    follower->Stop();
    Drive();
    EXPECT_EQ(arrivals, 0);
}

TEST_F(FollowerTest, TurnsSmoothlyAndTheSameAtEachFrameRate) {
    const auto drive = [&](float frame, float axles) {
        car->SetPosition({10.4f, 0.2f, 4});
        car->SetEuler({0, 180, 0});
        follower->axles = axles;
        follower->turningSpeed = 0;
        follower->GoTo({1.5f, 0, 20});
        float most = 0, last = car->Euler().y;
        while (follower->Going()) {
            FrameLoop::Step(frame);
            // The remainder takes the short way round: from 359 to 1 degree counts as 2, not as
            // 358.
            const float turn = std::abs(std::remainder(car->Euler().y - last, 360.f));
            most = std::max(most, turn / frame), last = car->Euler().y;
        }
        return most;
    };
    // 10 units a second on a radius of 0.5 are 20 radians a second, about 1146 degrees.
    EXPECT_NEAR(drive(1 / 120.f, 0), ToDegrees(10 / 0.5f), 250) << "degrees a second, on a bend of that radius";
    EXPECT_LT(drive(1 / 120.f, 1.2f), 850) << "its tail comes after";
    const Vec3 at = car->Position();
    drive(1 / 30.f, 1.2f);
    EXPECT_EQ(car->Position(), at);
}

TEST_F(FollowerTest, ANewGroundOrNoWay) {
    follower->GoTo({10, 0, 27});
    Drive(0.5f);
    EXPECT_EQ(arrivals, 1);
    follower->GoTo({3, 0, 62});
    FrameLoop::Step(0.1f);
    roads.Square(4, 26.5f), roads.Square(3, 26.5f), roads.Square(2, 26.5f);  // now the far road meets the left one
    graph->Scan(*roads.mesh);
    FrameLoop::Step(0.1f);
    // Over the new squares about 40 units are left, the long way round about 113. A value below 45
    // shows that the follower took up the new ground without being told.
    EXPECT_LT(follower->DistanceLeft(), 45);
    Drive();
    EXPECT_EQ(arrivals, 2);

    LogCapture log;
    EXPECT_FALSE(follower->GoTo({NAN, 0, 2}));
    // With the graph gone GoTo has to fail with one log line, and the frame at the end must still
    // run.
    DestroyNow(graph->Owner());
    EXPECT_FALSE(follower->GoTo({3, 0, 2}));
    EXPECT_EQ(log.Lines().size(), 2u) << log.Text();
    EXPECT_TRUE(log.Has("car: no way leads from"));
    FrameLoop::Step(0.1f);
}

TEST_F(FollowerTest, ATargetIsToldOnceWheneverItIsSwitchedOn) {
    auto* target = car->Add<PathTarget>();
    SceneObject* exit = SceneObject::Make("exit");
    exit->SetPosition({1.5f, 0, 40});
    target->SetEnabled(false);
    target->target = exit;
    target->SetEnabled(true);
    EXPECT_EQ(follower->Target(), exit->Position());
    follower->GoTo({1.5f, 0, 10});
    exit->SetPosition({1.5f, 0, 50});
    Drive();
    // Had the moved exit been told again, the car would have gone on to z 50.
    EXPECT_NEAR(car->Position().z, 10, 0.01f);
}

}  // namespace
