#include "tools/drawlinelevels/Course.h"

namespace {

/// An idea as a level shows it: another height and another side make neighbours look less alike.
struct Stop {
    const char* idea;
    float up = 0;
    bool mirrored = false;
};
constexpr bool mirrored = true;

/// Each idea first comes alone; hard ones are followed by a feast. Jokes and lessons stand before level 31, as what
/// follows comes again and again.
constexpr Stop firstRound[] = {
    {"Brook"},
    {"Doorstep", -0.4f},
    {"River", 0.5f, mirrored},
    {"Thorns", -0.8f},
    {"Doorbell", 0.4f},  // what a line can do, and a first surprise
    {"Stairs", -1, mirrored},
    {"Valley", 0.6f},
    {"Cliff", -1.2f, mirrored},
    {"Shaky post", 0.5f},
    {"Pins", -0.6f},  // steeper, and a prize
    {"Out of the hole", 0.4f, mirrored},
    {"Comb", -0.7f},
    {"Ball pit", 0.6f, mirrored},
    {"Upstairs, downstairs"},
    {"Slide", 0, mirrored},  // two cars
    {"Drawbridge", -0.5f},
    {"Wall", 0.6f, mirrored},
    {"Looking glass"},
    {"Cover", -0.9f, mirrored},
    {"Knock", -0.3f},  // bombs
    {"Minefield", 1, mirrored},
    {"Bystander", -0.9f},
    {"Two at once", -0.3f, mirrored},
    {"Pier", 0.6f},
    {"Do not press", -0.6f},
    {"Let it fall", 0.5f, mirrored},
    {"Rubble", -1},
    {"Drum", 0, mirrored},
    {"Lift"},
    {"Convoy", 0.5f},
    {"Window", -0.6f, mirrored},
    {"Tunnel"},
    {"Boomerang", -0.5f, mirrored},
    {"Low flight", 0.3f},
    {"Hatch", -1, mirrored},
    {"Squeeze", -0.6f},
    {"Jump the rest", 0.6f, mirrored},
    {"Reach up", -0.7f},
    {"Island", 0.5f, mirrored},
    {"Doorman"},
};
/// The second and third round: no two neighbours alike, harder and easier in turn.
constexpr const char* laterRounds[] = {
    "River",  "Squeeze",    "Stairs",          "Doorman",      "Comb",          "Minefield",
    "Pier",   "Knock",      "Valley",          "Cover",        "Island",        "Upstairs, downstairs",
    "Wall",   "Drawbridge", "Thorns",          "Low flight",   "Reach up",      "Shaky post",
    "Cliff",  "Bystander",  "Two at once",     "Slide",        "Window",        "Hatch",
    "Tunnel", "Rubble",     "Out of the hole", "Do not press", "Looking glass", "Doorbell",
};

/// Where a part of the plain line does, found by trying: the third star is for those who see it, too.
constexpr struct {
    std::string_view idea;
    float from, to;
} enough[] = {{"Thorns", 0.1f, 0.6f},     {"Stairs", 0.1f, 0.4f}, {"Valley", 0.2f, 0.8f},         {"Cliff", 0.2f, 0.9f},
              {"Shaky post", 0.2f, 0.5f}, {"Comb", 0.1f, 0.6f},   {"Ball pit", 0.2f, 0.9f},       {"Slide", 0.4f, 0.7f},
              {"Wall", 0, 0.4f},          {"Cover", 0.1f, 0.6f},  {"Minefield", 0.5f, 0.8f},      {"Pier", 0, 0.6f},
              {"Rubble", 0, 0.3f},        {"Convoy", 0, 0.4f},    {"Boomerang", 0.3f, 0.6f},      {"Hatch", 0.3f, 1},
              {"Squeeze", 0.1f, 0.6f},    {"Island", 0, 0.5f},    {"Out of the hole", 0.2f, 0.6f}};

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

/// Right becomes left.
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
    const auto add = [&](const Stop& stop, const char* called) {
        LevelPlan plan = find(stop.idea);
        if (stop.mirrored) Mirror(plan);
        Raise(plan, stop.up);
        plan.name += called;
        for (const auto& [idea, from, to] : enough)
            if (idea == stop.idea) plan.enough = {from, to};
        course.push_back(std::move(plan));
    };
    for (const Stop& stop : firstRound) add(stop, "");
    course.front().isShown = true;                                // nobody has told the player yet what a finger can do
    constexpr size_t count = std::size(laterRounds), shift = 13;  // the last round begins in the middle
    for (size_t i = 0; i < count; ++i) add({laterRounds[i], i % 3 ? -0.5f : 0.3f, i % 2 == 0}, ", once more");
    for (size_t i = 0; i < count; ++i)
        add({laterRounds[(i + shift) % count], i % 3 ? 0.6f : -0.4f, i % 2 == 0}, ", again");
    return course;
}
