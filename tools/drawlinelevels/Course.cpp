#include "tools/drawlinelevels/Course.h"

namespace {

/// Each idea first comes alone; hard ones are followed by a feast. Jokes and lessons stand before level 31, as what
/// follows comes again and again.
constexpr const char* firstRound[] = {
    "Brook",
    "Doorstep",
    "River",
    "Thorns",
    "Pins",  // what a line can do
    "Stairs",
    "Valley",
    "Cliff",
    "Shaky post",
    "Doorbell",  // steeper, and a button
    "Out of the hole",
    "Comb",
    "Ball pit",
    "Upstairs, downstairs",
    "Slide",  // two cars
    "Drawbridge",
    "Wall",
    "Cover",
    "Looking glass",
    "Knock",  // bombs
    "Minefield",
    "Bystander",
    "Two at once",
    "Do not press",
    "Rubble",
    "Pier",
    "Let it fall",
    "Drum",
    "Lift",
    "Convoy",
    "Low flight",
    "Tunnel",
    "Island",
    "Squeeze",
    "Window",
    "Boomerang",
    "Hatch",
    "Reach up",
    "Jump the rest",
    "Doorman",
};
/// The second and third round: no two neighbours alike, harder and easier in turn.
constexpr const char* laterRounds[] = {
    "River",      "Squeeze",    "Stairs",          "Doorman",      "Comb",          "Minefield",
    "Pier",       "Knock",      "Valley",          "Cover",        "Island",        "Upstairs, downstairs",
    "Wall",       "Drawbridge", "Thorns",          "Low flight",   "Reach up",      "Cliff",
    "Shaky post", "Hatch",      "Two at once",     "Slide",        "Window",        "Bystander",
    "Tunnel",     "Rubble",     "Out of the hole", "Do not press", "Looking glass", "Doorbell",
};

void Mirror(LevelPlan& plan) {
    const auto turn = [](Vec2& at) { at.x = -at.x; };
    for (LevelPlan::Land& land : plan.land) {
        std::for_each(land.surface.begin(), land.surface.end(), turn);
        std::reverse(land.surface.begin(), land.surface.end());
    }
    for (LevelPlan::Car& car : plan.cars) turn(car.at), car.way = -car.way;
    for (LevelPlan::Flag& flag : plan.flags) turn(flag.at);
    for (LevelPlan::Thing& thing : plan.things) {
        turn(thing.at);
        if (thing.kind == "Looking" || thing.kind == "LookingOut")
            thing.kind = thing.kind == "Looking" ? "LookingOut" : "Looking";
    }
    std::for_each(plan.stroke.begin(), plan.stroke.end(), turn);
}

void Raise(LevelPlan& plan, float by) {
    for (LevelPlan::Land& land : plan.land) {
        for (Vec2& at : land.surface) at.y += by;
        if (land.foot != -15) land.foot += by;
    }
    for (LevelPlan::Car& car : plan.cars) car.at.y += by;
    for (LevelPlan::Flag& flag : plan.flags) flag.at.y += by;
    for (LevelPlan::Thing& thing : plan.things) thing.at.y += by;
    for (Vec2& at : plan.stroke) at.y += by;
}

}  // namespace

std::vector<LevelPlan> Course() {
    const std::vector<LevelPlan> ideas = Ideas();
    const auto find = [&ideas](std::string_view name) -> const LevelPlan& {
        const auto found =
            std::find_if(ideas.begin(), ideas.end(), [name](const LevelPlan& plan) { return plan.name == name; });
        if (found == ideas.end()) throw std::out_of_range("no idea is called " + std::string(name));
        return *found;
    };
    std::vector<LevelPlan> course;
    for (const char* name : firstRound) course.push_back(find(name));
    for (int round : {0, 1})
        for (const char* name : laterRounds) {
            LevelPlan plan = find(name);
            if (round == 0) Mirror(plan);
            Raise(plan, round == 0 ? -0.5f : 0.6f);
            plan.name += round == 0 ? ", the other way" : ", higher up";
            course.push_back(std::move(plan));
        }
    return course;
}
