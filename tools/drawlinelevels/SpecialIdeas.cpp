// Special levels: each wants something else than the flag alone. Bombs that hang fall when the line does.
#include "games/drawline/data/Stat.h"
#include "tools/drawlinelevels/Level.h"

using Proj_Quib::Stat;

namespace {

/// What a line can do for the yellow car.
void FirstSpecials(std::vector<LevelPlan>& all) {
    all.push_back(Plan("Coins", "the way leads over the money")
                      .Ground({{-12, road}, {12, road}})
                      .Coin(-0.5f, -3.1f)
                      .Coin(0.25f, -2.95f)
                      .Coin(1, -3.1f)
                      .Yellow()
                      .Goal(2.6f)
                      .Wanted(Stat::CoinsTaken, 3)
                      .Wanted(Stat::Arrived)
                      .Solve({{-1.6f, -4.9f}, {-0.3f, -3.95f}, {0.9f, -3.95f}, {2.1f, -4.9f}}));
    all.push_back(Plan("Umbrella", "bombs rain on the road")
                      .Ground({{-12, road}, {12, road}})
                      .Ground({{-1.4f, -2.2f}, {-0.9f, -2.2f}}, -2.6f)
                      .Ground({{1.7f, -2.2f}, {2.2f, -2.2f}}, -2.6f)
                      .Falling(-0.5f, -1.1f)
                      .Falling(0.4f, -0.8f)
                      .Falling(1.3f, -1.1f)
                      .Yellow()
                      .Goal(3)
                      .Wanted(Stat::Arrived)
                      .Solve({{-1.35f, -2.05f}, {-0.8f, -2.1f}, {0.4f, -2.4f}, {1.6f, -2.1f}, {2.15f, -2.05f}}));
    Plan hold("Hold out", "a roof for five seconds");
    hold.Ground({{-12, road}, {12, road}})
        .Ground({{-1.9f, -2.6f}, {-1.5f, -2.6f}}, -3)
        .Ground({{1.5f, -2.6f}, {1.9f, -2.6f}}, -3)
        .Falling(-0.6f, -0.6f)
        .Falling(0.1f, 0.1f)
        .Falling(0.7f, -0.6f)
        .Put({"Clock", {}})
        .Yellow(0)
        .Wanted(Stat::SecondsPassed, 5);
    hold.carDrives = false, hold.seconds = 5;
    all.push_back(hold.Solve({{-1.85f, -2.45f}, {1.85f, -2.45f}}));
    Plan hot("Hot line", "the car must not touch it");
    hot.Ground({{-12, road}, {12, road}})
        .Ground({{-0.9f, -1.5f}, {0.3f, -1.5f}}, -1.9f)
        .Button(-0.3f, -1.5f)
        .Lift(1.5f, -4, 0.4f, 2, 2.2f)
        .Yellow()
        .Goal(2.7f)
        .Wanted(Stat::Arrived)
        .lineKills = true;
    all.push_back(hot.Solve({{-0.9f, -0.6f}, {0.3f, -0.6f}}));
    Plan place("Into the pit", "the bomb has a place of its own");
    place.Ground({{-12, -5.6f}, {0.9f, -5.6f}, {0.9f, -7}, {2.3f, -7}, {2.3f, -5.6f}, {12, -5.6f}})
        .Ground({{-2.2f, -3.6f}, {-1.6f, -3.6f}}, -4)
        .Falling(-1, -1.6f)
        .Put({"BombPlace", {1.6f, -6.7f}, {1.2f, 0.5f}})
        .Yellow(-3, -5.6f)
        .Wanted(Stat::BombPlaced)
        .carDrives = false;
    all.push_back(place.Solve({{-2, -3.4f}, {-1.5f, -3.45f}, {0.7f, -5.2f}, {0.95f, -5.5f}}));
    all.push_back(Plan("Barrel", "knock the drum over on the way")
                      .Ground({{-12, road}, {-0.9f, road}, {-0.9f, -9}, {0.9f, -9}, {0.9f, road}, {12, road}})
                      .Water(-0.9f, 0.9f, -7.4f, 1.6f)
                      .Put({"Drum", {2.2f, -4.5f}, {1, 1}})
                      .Yellow(-2.9f)
                      .Goal(3.3f)
                      .Wanted(Stat::DrumHit)
                      .Wanted(Stat::Arrived)
                      .Solve({{-1.6f, -4.85f}, {1.45f, -4.85f}}));
    all.push_back(Plan("Dive", "the treasure lies in the valley")
                      .Ground({{-12, -4.4f}, {-1.3f, -4.4f}, {-1.3f, -6.4f}, {1.4f, -6.4f}, {1.4f, -4.6f}, {12, -4.6f}})
                      .Coin(-0.3f, -5)
                      .Coin(0.4f, -5)
                      .Yellow(-2.9f, -4.4f)
                      .Goal(3, -4.6f)
                      .Wanted(Stat::CoinsTaken, 2)
                      .Wanted(Stat::Arrived)
                      .Solve({{-1.7f, -4.25f}, {-0.6f, -5.3f}, {0.5f, -5.3f}, {1.9f, -4.4f}}));
    Plan scooter("Scooter", "meet it before it is gone");
    scooter.Ground({{-12, road}, {-0.9f, road}, {-0.9f, -9}, {1.6f, -9}, {1.6f, road}, {12, road}})
        .Water(-0.9f, 1.6f, -7.4f, 1.6f)
        .Put({"Scooter", {3, road}})
        .Yellow(-2.8f)
        .Wanted(Stat::ScooterHit);
    all.push_back(scooter.Solve({{-1.5f, -4.85f}, {2.2f, -4.85f}}));
    Plan clock("Against the clock", "the short way is quick enough");
    clock.Ground({{-12, road}, {-0.8f, road}, {-0.8f, -6.6f}, {1.2f, -6.6f}, {1.2f, road}, {12, road}})
        .Put({"Clock", {}})
        .Yellow()
        .Goal(3)
        .Wanted(Stat::Arrived);
    clock.seconds = 4, clock.inTime = true;
    all.push_back(clock.Solve({{-1.4f, -4.85f}, {1.8f, -4.85f}}));
    all.push_back(Plan("Mirrors", "money on one side, the flag on the other")
                      .Ground({{-12, road}, {-1, road}, {-1, -9}, {1, -9}, {1, road}, {12, road}})
                      .Water(-1, 1, -7.4f, 1.6f)
                      .Ground({{-12, -2}, {0.5f, -2}}, -2.7f)
                      .Coin(0, -4.4f)
                      .Put({"Looking", {3, road}, {0.4f, 1.6f}})
                      .Put({"LookingOut", {-3.2f, -2}, {0.4f, 1.6f}})
                      .Yellow()
                      .Goal(-0.2f, -2)
                      .Wanted(Stat::CoinsTaken)
                      .Wanted(Stat::Arrived)
                      .Solve({{-1.5f, -4.85f}, {1.7f, -4.85f}}));
}

/// What it can do for others, and against them.
void LaterSpecials(std::vector<LevelPlan>& all) {
    all.push_back(Plan("No pencils", "draw above, and let it fall")
                      .Ground({{-12, road}, {0.4f, road}, {0.4f, -9}, {2.1f, -9}, {2.1f, road}, {12, road}})
                      .Water(0.4f, 2.1f, -7.4f, 1.6f)
                      .NoLine(1.55f, -4.47f, 3.2f, 1, true)
                      .Yellow(-3.05f)
                      .Goal(3.4f)
                      .Wanted(Stat::Arrived)
                      .Solve({{-0.2f, -3.7f}, {2.8f, -3.7f}}));
    Plan away("Keep away", "the other one doesn't climb well");
    away.Ground({{-12, road}, {12, road}})
        .Put({"Clock", {}})
        .Yellow(1.4f, road, -1)
        .Black(-3.1f, road, 1)
        .Wanted(Stat::SecondsPassed, 4);
    away.carDrives = false, away.seconds = 4;
    all.push_back(away.Solve({{-1.75f, -4.9f}, {0, -3.5f}, {2.8f, -3.5f}, {3.9f, -4.6f}}));
    Plan fire("Under fire", "a shelter for five seconds");
    fire.Ground({{-12, road}, {12, road}})
        .Put({"Gun", {-3.2f, road}})
        .Put({"Gun", {3.2f, road}})
        .Put({"Clock", {}})
        .Yellow(0)
        .Wanted(Stat::SecondsPassed, 5);
    fire.carDrives = false, fire.seconds = 5;
    all.push_back(fire.Solve({{-1.8f, -4.85f}, {-1.5f, -3.2f}, {1.5f, -3.2f}, {1.8f, -4.85f}}));
    all.push_back(Plan("Roller", "push it across, and it clears the road")
                      .Ground({{-12, road},
                               {-2, road},
                               {-1.8f, -5.16f},
                               {-0.7f, -5.16f},
                               {-0.7f, road},
                               {0.25f, road},
                               {0.25f, -9},
                               {2, -9},
                               {2, road},
                               {12, road}})
                      .Water(0.25f, 2, -7.4f, 1.6f)
                      .Put({"Roller", {-1.15f, -4.46f}, {1.4f, 1.4f}})
                      .Hedge(2.4f, 2.85f, road)
                      .Yellow(-3.05f)
                      .Goal(3.2f)
                      .Wanted(Stat::Arrived)
                      .Solve({{-0.3f, -4.87f}, {2.3f, -4.87f}}));
    Plan neighbour("Good neighbour", "help the other one, or he falls on your head");
    neighbour.Ground({{-12, -6.2f}, {12, -6.2f}})
        .Ground({{-3.6f, -2.6f}, {-1, -2.6f}}, -3.1f)
        .Ground({{1.3f, -2.6f}, {12, -2.6f}}, -3.1f)
        .Put({"StopSign", {-3.2f, -2.6f}})
        .Put({"Clock", {}})
        .Yellow(-0.7f, -6.2f)
        .Black(2.9f, -2.6f, -1)
        .Wanted(Stat::SecondsPassed, 4);
    neighbour.carDrives = false, neighbour.seconds = 4;
    all.push_back(neighbour.Solve({{1.65f, -2.45f}, {-1.5f, -2.45f}}));
    Plan bowling("Bowling", "a bridge for the bomb");
    bowling.Ground({{-12, -6.5f}, {12, -6.5f}})
        .Ground({{-12, -2.2f}, {-1.4f, -2.2f}}, -2.9f)
        .Ground({{1, -2.4f}, {2.2f, -2.4f}, {2.2f, -3}, {3.2f, -3}, {3.2f, -2.4f}, {12, -2.4f}}, -3.4f)
        .Put({"RollingBomb", {-3, -1.84f}, {0.7f, 0.7f}})
        .Put({"BombPlace", {2.7f, -2.75f}, {0.9f, 0.4f}})
        .Yellow(1, -6.5f, -1)
        .Wanted(Stat::BombPlaced)
        .carDrives = false;
    all.push_back(bowling.Solve({{-1.9f, -2.05f}, {1.6f, -2.25f}}));
    all.push_back(Plan("Marble run", "the ball shall ring the bell")
                      .Ground({{-12, -6.4f}, {12, -6.4f}})
                      .Ground({{-12, -0.9f}, {-2.4f, -0.9f}}, -1.4f)
                      .Put({"Mortar", {-3.1f, -0.9f}})
                      .Ground({{-1.5f, -2.1f}, {-0.8f, -2.1f}}, -2.5f)
                      .Ground({{1.5f, -3}, {12, -3}}, -3.4f)
                      .Ground({{2, -1.3f}, {12, -1.3f}}, -1.8f)
                      .NoLine(3.1f, -2.4f, 2, 1.2f)
                      .Button(3, -3)
                      .Lift(1.1f, -5.4f, 0.4f, 2, 2.2f)
                      .Yellow(-2.8f, -6.4f)
                      .Goal(2.9f, -6.4f)
                      .Wanted(Stat::Arrived)
                      .Solve({{-1.25f, -1.95f}, {1.9f, -2.75f}}));
    Plan propeller("Propeller", "lift the bomb into the hoop");
    propeller.Ground({{-12, road}, {12, road}})
        .Put({"FlyingBomb", {-2.9f, road + 1.67f}, {0.5f, 0.5f}})
        .Put({"Hoop", {0.1f, road + 2.4f}})
        .Yellow(3, road, -1)
        .Black(-2.9f, road, 1)
        .Wanted(Stat::BombPlaced)
        .carDrives = false;
    all.push_back(propeller.Solve({{-1.6f, -4.9f}, {0.6f, -4.1f}, {1.6f, -4.9f}}));
    Plan hush("Hush", "over the roof of one who sleeps");
    hush.Ground({{-12, road}, {2.1f, road}, {2.1f, -3.4f}, {12, -3.4f}})
        .Put({"Snore", {1.2f, -3.2f}})
        .Yellow(-3.1f)
        .Black(0.95f, road, 1)
        .Goal(2.9f, -3.4f)
        .Wanted(Stat::Arrived)
        .othersDrive = false;
    all.push_back(hush.Solve({{-1.8f, -4.9f}, {-0.2f, -3.45f}, {2.4f, -3.2f}}));
    all.push_back(Plan("Springboard", "money in the air")
                      .Ground({{-12, -3.6f}, {-3.98f, -3.6f}, {-3.98f, -7}, {-1.4f, -7}, {-1.4f, -4.6f}, {12, -4.6f}})
                      .Lift(-2.69f, -6.5f, 2.5f, 0.4f, 1.7f)
                      .Ground({{1.2f, 0}, {2.4f, 0}}, -0.4f)
                      .Button(1.8f, 0)
                      .Coin(-2.69f, -4.4f)
                      .Coin(-1.8f, -3.05f)
                      .Coin(-0.2f, -3.25f)
                      .Yellow(-2.69f, -6.3f)
                      .Goal(2.9f, -4.6f)
                      .Wanted(Stat::CoinsTaken, 3)
                      .Wanted(Stat::Arrived)
                      .Solve({{1.3f, 0.8f}, {2.3f, 0.8f}}));
}

}  // namespace

std::vector<LevelPlan> SpecialIdeas() {
    std::vector<LevelPlan> all;
    FirstSpecials(all);
    LaterSpecials(all);
    return all;
}
