// The levels. The road lies at y = -5 and the car stands at x = -2.8, unless the idea wants it otherwise.
#include "tools/drawlinelevels/Level.h"

namespace {

/// Road, a gap with water, road.
Plan Gap(std::string name, std::string what, float from, float to, float far = road, float deep = -9) {
    Plan plan(std::move(name), std::move(what));
    plan.Ground({{-12, road}, {from, road}, {from, deep}, {to, deep}, {to, far}, {12, far}})
        .Water(from, to, deep + 1.6f, 1.6f);
    return plan;
}

/// The first ones teach: a line is a road, and what is red is dangerous.
void First(std::vector<LevelPlan>& all) {
    all.push_back(
        Gap("Brook", "a line is a bridge", -0.8f, 1.6f).Yellow().Goal(2.7f).Solve({{-1.5f, -4.85f}, {2.3f, -4.85f}}));
    all.push_back(Plan("Doorstep", "a line is a ramp")
                      .Ground({{-12, road}, {0.9f, road}, {0.9f, -4}, {12, -4}})
                      .Yellow()
                      .Goal(2.5f, -4)
                      .Solve({{-1.3f, -4.9f}, {1.3f, -3.85f}, {2.1f, -3.85f}}));
    all.push_back(Gap("River", "bridge and ramp in one", -0.9f, 1.7f, -4.2f)
                      .Yellow()
                      .Goal(2.8f, -4.2f)
                      .Solve({{-1.5f, -4.85f}, {2.2f, -4.05f}}));
    all.push_back(Plan("Thorns", "a bridge may stand on the road itself")
                      .Ground({{-12, road}, {12, road}})
                      .Thorns(-0.3f, 1.1f, road)
                      .Yellow()
                      .Goal(2.9f)
                      .Solve({{-1.6f, -4.9f}, {-0.5f, -4.25f}, {1.3f, -4.25f}, {2.4f, -4.9f}}));
    all.push_back(Gap("Pins", "a prize at the end", -1, 1.4f)
                      .Crate(2, -4.6f, 0.3f, 0.8f, 0.1f)
                      .Crate(2.5f, -4.6f, 0.3f, 0.8f, 0.1f)
                      .Crate(2.25f, -4.1f, 0.8f, 0.2f, 0.1f)
                      .Yellow(-2.85f)
                      .Goal(3.1f)
                      .Solve({{-1.6f, -4.85f}, {1.75f, -4.85f}}));
}

/// Lines to drive on.
void Roads(std::vector<LevelPlan>& all) {
    all.push_back(Plan("Stairs", "one line smooths many steps")
                      .Ground({{-12, road},
                               {-0.5f, road},
                               {-0.5f, -4.4f},
                               {0.4f, -4.4f},
                               {0.4f, -3.8f},
                               {1.3f, -3.8f},
                               {1.3f, -3.2f},
                               {12, -3.2f}})
                      .Yellow()
                      .Goal(2.7f, -3.2f)
                      .Solve({{-1.5f, -4.9f}, {1.3f, -3.05f}, {2.3f, -3.05f}}));
    all.push_back(Plan("Valley", "too steep to climb")
                      .Ground({{-12, road}, {-1, road}, {-0.1f, -7.2f}, {0.7f, -7.2f}, {1.5f, -4.6f}, {12, -4.6f}})
                      .Yellow()
                      .Goal(2.6f, -4.6f)
                      .Solve({{-1.5f, -4.85f}, {2, -4.45f}}));
    all.push_back(Plan("Cliff", "as steep as the car climbs")
                      .Ground({{-12, road}, {1.9f, road}, {1.9f, -2.7f}, {12, -2.7f}})
                      .Yellow()
                      .Goal(2.8f, -2.7f)
                      .Solve({{-1.5f, -4.9f}, {1.3f, -2.95f}, {2.4f, -2.55f}}));
    all.push_back(Plan("Wall", "up and down again")
                      .Ground({{-12, road}, {0.2f, road}, {0.2f, -3.9f}, {0.7f, -3.9f}, {0.7f, road}, {12, road}})
                      .Yellow()
                      .Goal(3)
                      .Solve({{-1.6f, -4.9f}, {0.1f, -3.75f}, {0.8f, -3.75f}, {2.4f, -4.9f}}));
    all.push_back(Plan("Out of the hole", "the car stands in a pit")
                      .Ground({{-12, -3.6f}, {-3.98f, -3.6f}, {-3.98f, road}, {0.6f, road}, {0.6f, -3.6f}, {12, -3.6f}})
                      .Yellow(-2.7f)
                      .Goal(2.7f, -3.6f)
                      .Solve({{-1.4f, -4.9f}, {0.6f, -3.45f}, {2.3f, -3.45f}}));
    all.push_back(Plan("Pier", "a post carries a long line")
                      .Ground({{-12, road}, {-1, road}, {-1, -10}, {2.6f, -10}, {2.6f, road}, {12, road}})
                      .Ground({{0.65f, -5}, {0.95f, -5}}, -10)
                      .Water(-1, 0.65f, -8.4f, 1.6f)
                      .Water(0.95f, 2.6f, -8.4f, 1.6f)
                      .Yellow()
                      .Goal(3.1f)
                      .Solve({{-1.6f, -4.85f}, {3, -4.85f}}));
    all.push_back(Plan("Tunnel", "little room: draw flat")
                      .Ground({{-12, road}, {-1, road}, {-1, -9}, {1.6f, -9}, {1.6f, road}, {12, road}})
                      .Ground({{-1.2f, -1.2f}, {2.1f, -1.2f}}, -3.4f)
                      .Water(-1, 1.6f, -7.4f, 1.6f)
                      .Yellow()
                      .Goal(2.8f)
                      .Solve({{-1.5f, -4.85f}, {2.3f, -4.85f}}));
    Plan boomerang("Boomerang", "the flag is behind: round the corner out");
    boomerang.Ground({{-12, road}, {3, road}, {3, 0}, {12, 0}}).Yellow(-1.4f).Goal(-3.2f);
    boomerang.land[0].smooth = true;
    all.push_back(boomerang.Solve({{1, -4.92f}, {1.7f, -4.7f}, {2.35f, -4.05f}, {2.75f, -3.05f}, {2.9f, -1.9f}}));
    all.push_back(Plan("Hatch", "up through the hole in the ceiling")
                      .Ground({{-12, road}, {12, road}})
                      .Ground({{-12, -2.6f}, {-1.7f, -2.6f}}, -2.9f)
                      .Ground({{1.8f, -2.6f}, {12, -2.6f}}, -2.9f)
                      .Yellow()
                      .Goal(2.7f, -2.6f)
                      .Solve({{-1.5f, -4.9f}, {1.5f, -2.7f}, {2.2f, -2.45f}}));
    all.push_back(Plan("Window", "up, through, down")
                      .Ground({{-12, road}, {0.3f, road}, {0.3f, -4.1f}, {0.7f, -4.1f}, {0.7f, road}, {12, road}})
                      .Ground({{0.3f, -0.2f}, {0.7f, -0.2f}}, -1.9f)
                      .Yellow()
                      .Goal(3)
                      .Solve({{-1.6f, -4.9f}, {0.2f, -3.95f}, {0.8f, -3.95f}, {2.4f, -4.9f}}));
    all.push_back(Plan("Island", "a peak in the water")
                      .Ground({{-12, road},
                               {-1.1f, road},
                               {-1.1f, -9},
                               {0.3f, -9},
                               {0.3f, -4.3f},
                               {0.8f, -4.3f},
                               {0.8f, -9},
                               {2.2f, -9},
                               {2.2f, road},
                               {12, road}})
                      .Water(-1.1f, 0.3f, -7.4f, 1.6f)
                      .Water(0.8f, 2.2f, -7.4f, 1.6f)
                      .Yellow()
                      .Goal(3.1f)
                      .Solve({{-1.6f, -4.9f}, {0.2f, -4.15f}, {0.9f, -4.15f}, {2.8f, -4.9f}}));
    Plan jump("Jump the rest", "little ink: reach the post, the car leaps on");
    jump.Ground({{-12, road}, {-1, road}, {-1, -10}, {2.6f, -10}, {2.6f, -5.2f}, {12, -5.2f}})
        .Ground({{1, road}, {1.5f, road}}, -10)
        .Water(-1, 1, -8.4f, 1.6f)
        .Water(1.5f, 2.6f, -8.4f, 1.6f)
        .Yellow(-2.85f)
        .Goal(2.9f, -5.2f)
        .ink = 1.18f;
    all.push_back(jump.Solve({{-1.6f, -4.87f}, {1.45f, -4.87f}}));
    all.push_back(Plan("Comb", "many teeth, one line")
                      .Ground({{-12, road},
                               {-0.9f, road},
                               {-0.9f, -5.6f},
                               {-0.1f, -5.6f},
                               {-0.1f, road},
                               {0.1f, road},
                               {0.1f, -5.6f},
                               {0.9f, -5.6f},
                               {0.9f, road},
                               {1.1f, road},
                               {1.1f, -5.6f},
                               {1.9f, -5.6f},
                               {1.9f, road},
                               {12, road}})
                      .Thorns(-0.9f, -0.1f, -5.6f)
                      .Thorns(0.1f, 0.9f, -5.6f)
                      .Thorns(1.1f, 1.9f, -5.6f)
                      .Yellow()
                      .Goal(3)
                      .Solve({{-1.5f, -4.85f}, {2.5f, -4.85f}}));
    all.push_back(Plan("Slide", "down from the roof, over the thorns")
                      .Ground({{-12, -3}, {-1.2f, -3}, {-1.2f, -5.4f}, {12, -5.4f}})
                      .Thorns(-1.1f, 1.7f, -5.4f)
                      .Yellow(-2.8f, -3)
                      .Goal(3, -5.4f)
                      .Solve({{-1.7f, -2.85f}, {-1, -2.9f}, {2, -4.8f}, {2.6f, -5.25f}}));
}

/// Dangers to keep away from.
void Dangers(std::vector<LevelPlan>& all) {
    all.push_back(Plan("Cover", "bombs lie on the road")
                      .Ground({{-12, road}, {12, road}})
                      .Bomb(-0.1f, -4.7f)
                      .Bomb(0.8f, -4.7f)
                      .Yellow()
                      .Goal(3)
                      .Solve({{-1.6f, -4.9f}, {-0.5f, -4.2f}, {1.2f, -4.2f}, {2.4f, -4.9f}}));
    all.push_back(Plan("Minefield", "don't land there")
                      .Ground({{-12, road}, {-1.2f, road}, {-1.2f, -7}, {12, -7}})
                      .Bomb(0.2f, -6.65f, 0.7f)
                      .Bomb(1, -6.65f, 0.7f)
                      .Bomb(1.8f, -6.65f, 0.7f)
                      .Yellow(-2.9f)
                      .Goal(3.1f, -7)
                      .Solve({{-1.8f, -4.85f}, {-0.9f, -4.95f}, {2.1f, -6.1f}, {2.8f, -6.85f}}));
    all.push_back(Plan("Squeeze", "bombs above, thorns below")
                      .Ground({{-12, road}, {12, road}})
                      .Thorns(-0.3f, 1.1f, road)
                      .Bomb(-0.1f, -2.1f)
                      .Bomb(0.9f, -2.1f)
                      .Yellow()
                      .Goal(2.9f)
                      .Solve({{-1.6f, -4.9f}, {-0.5f, -4.4f}, {1.3f, -4.4f}, {2.4f, -4.9f}}));
    all.push_back(Plan("Low flight", "bombs over the river")
                      .Ground({{-12, road}, {-1.1f, road}, {-1.1f, -9}, {1.9f, -9}, {1.9f, -4.6f}, {12, -4.6f}})
                      .Water(-1.1f, 1.9f, -7.4f, 1.6f)
                      .Bomb(-0.4f, -2.5f)
                      .Bomb(0.6f, -2.3f)
                      .Bomb(1.6f, -2.1f)
                      .Yellow()
                      .Goal(2.9f, -4.6f)
                      .Solve({{-1.6f, -4.87f}, {2.5f, -4.45f}}));
    all.push_back(Plan("Let it fall", "no bridge, for once")
                      .Ground({{-12, road}, {-0.9f, road}, {-0.9f, -8}, {1.9f, -8}, {1.9f, road}, {12, road}})
                      .Bomb(2.6f, -4.7f)
                      .Bomb(3.3f, -4.7f)
                      .Yellow()
                      .Goal(1.2f, -8)
                      .Solve({{-1, -2}, {0, -2}}));
    all.push_back(Plan("Bystander", "somebody sleeps on the road")
                      .Ground({{-12, road}, {12, road}})
                      .Put({"Sleeper", {0.4f, road}, {1.3f, 0.5f}})
                      .Yellow()
                      .Goal(3)
                      .Solve({{-1.7f, -4.9f}, {-0.6f, -4.1f}, {1.4f, -4.1f}, {2.4f, -4.9f}}));
}

/// Loose things.
void Loose(std::vector<LevelPlan>& all) {
    all.push_back(Plan("Shaky post", "lay the line down gently")
                      .Ground({{-12, road}, {-1.2f, road}, {-1.2f, -8}, {2.5f, -8}, {2.5f, road}, {12, road}})
                      .Thorns(-1.2f, 0.3f, -8)
                      .Thorns(1, 2.5f, -8)
                      .Crate(0.65f, -6.55f, 0.4f, 2.9f, 0.6f)
                      .Yellow()
                      .Goal(3.1f)
                      .Solve({{-1.6f, -4.85f}, {3, -4.85f}}));
    all.push_back(Plan("Rubble", "a ramp over loose crates")
                      .Ground({{-12, road}, {12, road}})
                      .Crate(0, -4.6f, 0.8f, 0.8f, 8)
                      .Crate(0.85f, -4.6f, 0.8f, 0.8f, 8)
                      .Crate(0.45f, -3.95f, 0.5f, 0.5f, 3)
                      .Yellow()
                      .Goal(3.1f)
                      .Solve({{-1.6f, -4.9f}, {0.1f, -3.6f}, {0.8f, -3.6f}, {2.6f, -4.9f}}));
    Plan balls("Ball pit", "don't sink");
    balls.Ground({{-12, road}, {-1, road}, {-1, -8}, {1.6f, -8}, {1.6f, road}, {12, road}}).Yellow().Goal(2.8f);
    for (int i = 0; i < 6; ++i)
        balls.Ball(-0.55f + 0.85f * static_cast<float>(i % 3), -7.5f + 0.85f * static_cast<float>(i / 3), 0.8f, 0.2f);
    all.push_back(balls.Solve({{-1.5f, -4.85f}, {2.2f, -4.85f}}));
    all.push_back(Plan("Drum", "a line wakes it, and it rolls onto the button")
                      .Ground({{-12, road}, {12, road}})
                      .Ground({{-2.9f, -1.1f}, {-1.3f, -1.24f}}, -1.6f)
                      .Put({"Drum", {-1.7f, -0.7f}, {1, 1}, 1})
                      .Ground({{-0.6f, -2.9f}, {0.9f, -2.9f}}, -3.3f)
                      .Button(0.1f, -2.9f)
                      .Lift(1.7f, -4, 0.4f, 2, 2.2f)
                      .Yellow()
                      .Goal(2.9f)
                      .Solve({{-2.4f, 0.3f}, {-1.6f, 0.3f}}));
}

/// Buttons and lifts.
void Machines(std::vector<LevelPlan>& all) {
    all.push_back(Plan("Doorbell", "the line presses a button")
                      .Ground({{-12, road}, {12, road}})
                      .Ground({{-0.9f, -1.5f}, {0.3f, -1.5f}}, -1.9f)
                      .Button(-0.3f, -1.5f)
                      .Lift(1.5f, -4, 0.4f, 2, 2.2f)
                      .Yellow()
                      .Goal(2.7f)
                      .Solve({{-0.9f, -0.6f}, {0.3f, -0.6f}}));
    all.push_back(Plan("Drawbridge", "the button brings the road")
                      .Ground({{-12, road}, {-0.9f, road}, {-0.9f, -9}, {1.7f, -9}, {1.7f, road}, {12, road}})
                      .Water(-0.9f, 1.7f, -8, 1)
                      .Ground({{1, -0.8f}, {2.2f, -0.8f}}, -1.2f)
                      .Button(1.6f, -0.8f)
                      .Lift(0.4f, -7.6f, 2.58f, 0.3f, 2.45f)
                      .Yellow()
                      .Goal(2.8f)
                      .Solve({{1, 0}, {2.2f, 0}}));
    all.push_back(Plan("Lift", "the button raises the car")
                      .Ground({{-12, -3.6f}, {-3.98f, -3.6f}, {-3.98f, -7}, {-1.4f, -7}, {-1.4f, -4.6f}, {12, -4.6f}})
                      .Lift(-2.69f, -6.5f, 2.5f, 0.4f, 1.7f)
                      .Ground({{0.3f, -2}, {1.5f, -2}}, -2.4f)
                      .Button(0.9f, -2)
                      .Yellow(-2.69f, -6.3f)
                      .Goal(2.7f, -4.6f)
                      .Solve({{0.4f, -1.2f}, {1.4f, -1.2f}}));
    all.push_back(Plan("Do not press", "arch over the button, or the gate closes")
                      .Ground({{-12, road}, {12, road}})
                      .Button(0, road)
                      .Lift(2.1f, -1, 0.4f, 2.4f, -2.8f)
                      .Yellow()
                      .Goal(3)
                      .Solve({{-1.6f, -4.9f}, {-0.5f, -4.4f}, {0.5f, -4.4f}, {1.6f, -4.9f}}));
    all.push_back(Plan("Reach up", "the top of the ramp opens the gate before it")
                      .Ground({{-12, road}, {1.7f, road}, {1.7f, -3}, {12, -3}})
                      .Lift(-1.35f, -4, 0.3f, 2, 2.4f)
                      .Button(2.1f, -3)
                      .Yellow()
                      .Goal(2.9f, -3)
                      .Solve({{-1, -4.9f}, {1.5f, -2.9f}, {2.3f, -2.6f}}));
    all.push_back(Plan("Two at once", "one button, a bridge and a gate")
                      .Ground({{-12, road}, {-1.2f, road}, {-1.2f, -9}, {0.8f, -9}, {0.8f, road}, {12, road}})
                      .Water(-1.2f, 0.8f, -8, 1)
                      .Ground({{-2.6f, -0.9f}, {-1.4f, -0.9f}}, -1.3f)
                      .Button(-2, -0.9f, "Lift1|Lift2")
                      .Lift(-0.2f, -7.6f, 1.98f, 0.3f, 2.45f)
                      .Lift(1.5f, -4, 0.3f, 2, 2.45f, "Lift2")
                      .Yellow()
                      .Goal(2.9f)
                      .Solve({{-2.6f, -0.1f}, {-1.4f, -0.1f}}));
    all.push_back(Plan("Knock", "the crate falls on the button")
                      .Ground({{-12, road}, {12, road}})
                      .Ground({{-1.6f, -0.9f}, {-0.3f, -0.9f}}, -1.3f)
                      .Ground({{-0.4f, -2.7f}, {0.9f, -2.7f}}, -3.1f)
                      .Crate(-0.55f, -0.5f, 0.6f, 0.8f, 0.1f)
                      .Button(0.2f, -2.7f)
                      .Lift(1.6f, -4, 0.4f, 2, 2.2f)
                      .Yellow()
                      .Goal(2.8f)
                      .Solve({{-0.5f, 0.6f}, {0.6f, 0.6f}}));
}

/// Several cars.
void Together(std::vector<LevelPlan>& all) {
    all.push_back(Plan("Upstairs, downstairs", "help the upper car, spare the lower")
                      .Ground({{-12, -6}, {12, -6}})
                      .Ground({{-12, -1.5f}, {-1.3f, -1.5f}}, -2.2f)
                      .Ground({{1, -1.5f}, {12, -1.5f}}, -2.2f)
                      .Yellow(-2.8f, -6)
                      .Blue(2.85f, -1.5f, -1)
                      .Goal(2.8f, -6)
                      .Goal(-2.7f, -1.5f, 'b')
                      .Solve({{1.6f, -1.35f}, {-2, -1.35f}}));
    all.push_back(Plan("Doorman", "the upper car opens the gate for the lower")
                      .Ground({{-12, -6.5f}, {12, -6.5f}})
                      .Ground({{-12, -2}, {-1.2f, -2}}, -2.7f)
                      .Ground({{1, -2}, {12, -2}}, -2.7f)
                      .Button(-2.2f, -2.05f)
                      .Lift(0, -5.6f, 0.3f, 1.8f, 2)
                      .Yellow(-2.8f, -6.5f)
                      .Blue(2.85f, -2, -1)
                      .Goal(2.8f, -6.5f)
                      .Goal(-2.9f, -2, 'b')
                      .Solve({{1.6f, -1.85f}, {-1.7f, -1.85f}}));
    all.push_back(Plan("Convoy", "one bridge for two")
                      .Ground({{-12, -4.6f}, {-0.1f, -4.6f}, {-0.1f, -9}, {1.7f, -9}, {1.7f, -4.6f}, {12, -4.6f}})
                      .Water(-0.1f, 1.7f, -7.4f, 1.6f)
                      .Yellow(-2.1f, -4.6f)
                      .Black(-4.4f, -4.6f, 1)
                      .Goal(2.9f, -4.6f)
                      .Solve({{-0.8f, -4.45f}, {2.3f, -4.45f}}));
    all.push_back(Plan("Looking glass", "in at one mirror, out of the other")
                      .Ground({{-12, road}, {-1, road}, {-1, -9}, {1.2f, -9}, {1.2f, road}, {12, road}})
                      .Water(-1, 1.2f, -7.4f, 1.6f)
                      .Ground({{-12, -2}, {0.5f, -2}}, -2.7f)
                      .Put({"Looking", {3, road}, {0.4f, 1.6f}})
                      .Put({"LookingOut", {-3.2f, -2}, {0.4f, 1.6f}})
                      .Yellow()
                      .Goal(-0.2f, -2)
                      .Solve({{-1.5f, -4.85f}, {1.9f, -4.85f}}));
}

}  // namespace

std::vector<LevelPlan> Ideas() {
    std::vector<LevelPlan> all;
    for (auto part : {&First, &Roads, &Dangers, &Loose, &Machines, &Together}) part(all);
    return all;
}
