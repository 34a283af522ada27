#pragma once
#include "engine/base/Base.h"

using Points = std::vector<Vec2>;

/// What a level of the draw-a-line game is made of. x from -4 to 4 and y from -10.7 to 3.5 are seen on every phone.
struct LevelPlan {
    std::string name, idea;
    struct Land {
        Points surface;       // from left to right; a wall is two points above each other
        float foot = -15;     // above the surface: a ceiling
        bool smooth = false;  // a car may lie on its roof there
    };
    struct Car {
        char colour;  // y yellow, b blue, k without a goal
        Vec2 at;
        int way;  // 1 to the right, -1 to the left
    };
    struct Flag {
        char colour;
        Vec2 at;
    };
    struct Thing {
        std::string kind;  // a style of content/drawline/style.xml
        Vec2 at, size{1, 1};
        float mass = 1;
        float rise = 0;                    // of a lift
        std::string name = {}, sets = {};  // of a trap, and of a button: which ones it sets off
        std::string tag = {};
    };
    std::vector<Land> land;
    std::vector<Car> cars;
    std::vector<Flag> flags;
    std::vector<Thing> things;
    Points stroke;         // one that wins
    Vec2 enough{0, 1};     // the part of it that wins as well
    bool isShown = false;  // by dots, from the beginning
    // Of a special level: what must be counted, and how often; see `Stat`
    std::vector<std::pair<int, int>> goals;
    bool carDrives = true, lineKills = false, othersDrive = true, inTime = false;
    int seconds = 0;
    float ink = 3;  // where the pencil is empty, in lengths of that stroke
};

/// The height at which the road of most levels lies.
inline constexpr float road = -5;

/// Small words to write levels with; see Ideas.cpp.
struct Plan : LevelPlan {
    Plan(std::string n, std::string what) { name = std::move(n), idea = std::move(what); }
    Plan& Ground(Points surface, float foot = -15) { return land.push_back({std::move(surface), foot}), *this; }
    Plan& Yellow(float x = -2.8f, float y = -5, int way = 1) { return cars.push_back({'y', {x, y}, way}), *this; }
    Plan& Blue(float x, float y, int way) { return cars.push_back({'b', {x, y}, way}), *this; }
    Plan& Black(float x, float y, int way) { return cars.push_back({'k', {x, y}, way}), *this; }
    Plan& Goal(float x = 2.7f, float y = -5, char colour = 'y') { return flags.push_back({colour, {x, y}}), *this; }
    Plan& Put(Thing thing) { return things.push_back(std::move(thing)), *this; }
    Plan& Water(float from, float to, float top, float depth = 1) {
        return Put({"Water", {(from + to) / 2, top - depth / 2}, {to - from, depth}});
    }
    Plan& Thorns(float from, float to, float foot) {
        return Put({"Thorns", {(from + to) / 2, foot + 0.25f}, {to - from, 0.5f}});
    }
    Plan& Bomb(float x, float y, float size = 0.6f) { return Put({"Bomb", {x, y}, {size, size}}); }
    Plan& Crate(float x, float y, float width, float height, float mass) {
        return Put({"Crate", {x, y}, {width, height}, mass});
    }
    Plan& Ball(float x, float y, float size, float mass) { return Put({"Ball", {x, y}, {size, size}, mass}); }
    Plan& Button(float x, float y, std::string sets = "Lift1") {
        return Put({"Knob", {x, y}, {0.7f, 0.2f}, 1, 0, "", std::move(sets)});
    }
    Plan& Lift(float x, float y, float width, float height, float rise, std::string called = "Lift1") {
        return Put({"Lift", {x, y}, {width, height}, 1, rise, std::move(called)});
    }
    Plan& Coin(float x, float y) { return Put({"Coin", {x, y}}); }
    Plan& Falling(float x, float y) { return Put({"FallingBomb", {x, y}, {0.5f, 0.5f}}); }
    /// Thorns that a roller flattens.
    Plan& Hedge(float from, float to, float foot) { return Thorns(from, to, foot), things.back().tag = "Tag2", *this; }
    /// Strokes keep out of it; lines fall through it.
    Plan& NoLine(float x, float y, float width, float height, bool shy = false) {
        return Put({shy ? "ShyNoLine" : "NoLine", {x, y}, {width, height}});
    }
    Plan& Wanted(int counted, int times = 1) { return goals.emplace_back(counted, times), *this; }
    LevelPlan Solve(Points way) { return stroke = std::move(way), *this; }
};

/// The levels, each with its own idea, in the order in which they are numbered as scenes.
std::vector<LevelPlan> Ideas();
/// Levels with a goal of their own, from number 1 on.
std::vector<LevelPlan> SpecialIdeas();
