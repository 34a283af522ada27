#include "engine/base/Maths.h"

namespace {

void ExpectNear(Vec3 a, Vec3 b, const std::string& shows, float tolerance = 1e-3f) {
    EXPECT_LT(Distance(a, b), tolerance) << shows << ": " << a.x << " " << a.y << " " << a.z << ", not " << b.x << " "
                                         << b.y << " " << b.z;
}

TEST(Maths, EulerAnglesComeBack) {
    for (const Vec3 angles : {Vec3(0, 0, 0), Vec3(30, 0, 0), Vec3(0, 200, 0), Vec3(0, 0, 359), Vec3(10, 20, 30),
                              Vec3(300, 100, 200), Vec3(89, 10, 0)})
        ExpectNear(Quat::Euler(angles).EulerAngles(), angles, "euler", 0.05f);
    const Quat down = Quat::Euler(90, 40, 0);
    EXPECT_LT(AngleBetween(Quat::Euler(down.EulerAngles()), down), 0.1f) << "looking straight down";
}

TEST(Maths, LeftHanded) {
    struct Case {
        const char* shows;
        Quat turn;
        Vec3 forward;
    };
    for (const Case& c : {Case{"yaw 90 looks along x", Quat::Euler(0, 90, 0), {1, 0, 0}},
                          Case{"pitch 90 looks down", Quat::Euler(90, 0, 0), {0, -1, 0}},
                          Case{"look at", Quat::LookRotation({0, 0, -2}), {0, 0, -1}},
                          Case{"look up", Quat::LookRotation({0, 1, 0}), {0, 1, 0}}})
        ExpectNear(c.turn * Vec3::Forward(), c.forward, c.shows);
    ExpectNear(Quat::Euler(0, 0, 90) * Vec3::Right(), {0, 1, 0}, "roll 90 lifts x");
    ExpectNear(Slerp(Quat::Euler(0, 350, 0), Quat::Euler(0, 20, 0), 0.5f).EulerAngles(), {0, 5, 0}, "the short way");
}

TEST(Maths, Matrices) {
    const Matrix place = Matrix::Place({1, 2, 3}, Quat::Euler(10, 20, 30), {2, -3, 0.5f});
    ExpectNear(place.Inverse().Point(place.Point({4, 5, 6})), {4, 5, 6}, "inverse");
    const Matrix flat = Matrix::Place({1, 2, 3}, {}, {0, 1, 1}).Inverse();
    EXPECT_EQ(flat.Point({7, 8, 9}), Vec3()) << "no inverse: zeros, never NaN";
    const Matrix lens = Matrix::Perspective(90, 1, 1, 100);
    ExpectNear(lens.Project({5, 0, 5}), {1, 0, lens.Project({0, 0, 5}).z}, "edge of a 90 degree view");
    EXPECT_EQ(WrapDegrees(-90), 270);
    EXPECT_EQ(WrapDegrees(720), 0);
}

}  // namespace
