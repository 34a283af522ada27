#include "tools/drawlinelevels/SceneFile.h"

#include "tools/drawlinelevels/Scenery.h"

namespace {

/// Hundredths are enough for a level, and read well.
std::string Number(float value) {
    const float rounded = std::round(value * 100) / 100;
    return ToText(rounded == 0 ? 0.f : rounded);
}
std::string Pair(Vec2 value) { return Number(value.x) + " " + Number(value.y); }
std::string Place(Vec2 at) { return " position=\"" + Pair(at) + " 0\""; }

std::string List(const Points& points) {
    std::vector<std::string> parts;
    for (Vec2 point : points) parts.push_back(Pair(point));
    return Join(parts, "|");
}

/// Cones stand side by side, each about one wide.
std::string Spikes(Vec2 size) {
    const int count = std::max(1, static_cast<int>(std::lround(size.x)));
    const float width = size.x / static_cast<float>(count);
    std::string text;
    for (int i = 0; i < count; ++i)
        text += Format("<Model style=\"Hills/Spikes\" position=\"{0} {1} 0\" scale=\"{2} {3} 0.8\"/>",
                       Number((static_cast<float>(i) + 0.5f) * width - size.x / 2), Number(-size.y / 2), Number(width),
                       Number(size.y / 0.55f));
    return text;
}

/// A lift goes between the heights 0 and 0.83 of its own units, which are stretched to the way that it shall go.
std::string LiftText(const LevelPlan::Thing& lift) {
    constexpr float way = 0.83f;
    const float stretch = std::abs(lift.rise) / way;
    const Vec2 foot{lift.at.x, lift.at.y + std::min(lift.rise, 0.f)};
    return Format(
        "<Lift name=\"{0}\" position=\"{1} 0\" scale=\"1 {2} 1\" from=\"0 {3} 0\" squeeze=\"1 {4} 1\" area=\"{5}\" "
        "plank=\"{5} 1.5\" sink=\"0 {6} 0\"/>",
        lift.name, Pair(foot), ToText(stretch), lift.rise < 0 ? "0.83" : "0", ToText(1 / stretch), Pair(lift.size),
        Number(-lift.size.y / 2));
}

std::string ThingText(const LevelPlan::Thing& thing) {
    const std::string open = "<" + thing.kind + Place(thing.at);
    if (thing.kind == "Lift") return LiftText(thing);
    if (thing.kind == "Water") {  // its picture goes by its edges
        const Vec2 half = thing.size / 2;
        const bool fish = thing.size.x > 1.2f && thing.size.y > 1.2f;
        return Format("<River area=\"{0}\" middle=\"{1}\" from=\"{2}\" to=\"{3}\" level=\"{4}\" floor=\"{5}\"{6}/>",
                      Pair(thing.size), Pair(thing.at), Number(thing.at.x - half.x), Number(thing.at.x + half.x),
                      Number(thing.at.y + half.y), Number(thing.at.y - half.y),
                      fish ? " fish=\"" + Pair(thing.at - Vec2(0, 0.15f)) + "\"" : "");
    }
    if (thing.kind == "Thorns")
        return open + (thing.tag.empty() ? "" : " tag=\"" + thing.tag + "\"") + " area=\"" + Pair(thing.size) + "\">" +
               Spikes(thing.size) + "</Thorns>";
    if (thing.kind.ends_with("NoLine")) {
        // Pictures of about one unit; `NoLineMaterial` takes a tenth of their number.
        const Vec2 tiles{std::round(thing.size.x) / 10, std::round(thing.size.y) / 10};
        const char* steps = R"(<with class="Body2D" gravityScale="0" turns="false"/><with class="BlackLine"/>)";
        return Format("<NoLine{0} area=\"{1}\" tiles=\"{2} 1 {3}\">{4}</NoLine>", Place(thing.at), Pair(thing.size),
                      tiles.x, tiles.y, thing.kind == "ShyNoLine" ? steps : "");
    }
    if (thing.kind.ends_with("Bomb") || thing.kind == "Roller")
        return open + " scale=\"" + Number(thing.size.x) + "\"/>";
    if (thing.kind == "Knob") return open + " sets=\"" + thing.sets + "\"/>";
    if (thing.kind == "Gun")  // aims at the middle
        return open + (thing.at.x > 0 ? " turn=\"180\" muzzle=\"-0.78\" aim=\"90\"/>" : "/>");
    if (thing.kind == "Crate" || thing.kind == "Ball")
        return open + " scale=\"" + Pair(thing.size) + " " + Number(thing.kind == "Crate" ? 0.8f : thing.size.x) +
               "\" mass=\"" + Number(thing.mass) + "\"/>";
    if (thing.kind == "Mortar") return "<Gun straight=\"false\"" + Place(thing.at) + "/>";
    for (const char* plain : {"Coin", "Drum", "Scooter", "Clock", "Hoop", "StopSign", "Snore"})
        if (thing.kind == plain) return open + "/>";
    return open + " area=\"" + Pair(thing.size) + "\"/>";
}

}  // namespace

std::string SceneText(const LevelPlan& plan) {
    std::string text = "<!-- " + plan.name + ": " + plan.idea +
                       ". Written by tools/drawlinelevels. -->\n<Scene>\n  <LevelCamera name=\"Main Camera\">" +
                       (plan.goals.empty() ? "" : "<with class=\"SpecialLevel\"/>") +
                       "</LevelCamera>\n  <LevelSun/>\n  <Pencil/>\n";
    const auto line = [&text](const std::string& element) { text += "  " + element + "\n"; };
    for (const LevelPlan::Land& land : plan.land)
        line("<Ground surface=\"" + List(land.surface) + "\"" +
             (land.foot == -15 ? "" : " foot=\"" + Number(land.foot) + "\"") + (land.smooth ? " tag=\"Tag7\"" : "") +
             "/>");
    for (const LevelPlan::Flag& flag : plan.flags)
        line(std::string("<Goal") + (flag.colour == 'b' ? " style=\"blue\"" : "") + Place(flag.at) + "/>");
    for (const LevelPlan::Thing& thing : plan.things) line(ThingText(thing));
    line("<Object name=\"Scenery\">" + SceneryText(plan) + "</Object>");
    const std::string enough =
        plan.enough == Vec2(0, 1) ? "" : Format("\" enough=\"{0} {1}", plan.enough.x, plan.enough.y);
    line("<Solution stroke=\"" + List(plan.stroke) + enough + "\"/>");
    if (plan.isShown) line("<Object name=\"Hint\"><with class=\"GuideDots\"/></Object>");
    if (!plan.goals.empty()) line("<GuideLine name=\"guideLinePar\"/>");
    return text + "</Scene>\n";
}
