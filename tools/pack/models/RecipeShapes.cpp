#include "tools/pack/models/RecipeShapes.h"

namespace {

/// A named one of a given size, or one through corners "x y radius".
Outline ReadOutline(RecipeElement& element, float fine) {
    const std::string text = element.Text("outline", "rect");
    const Vec3 size = element.Vector("size", Vec3::One());
    const float round = element.Number("round", 0);
    const Outline named = NamedOutline(text, {size.x, size.y}, round, fine);
    if (!named.empty()) return named;
    if (text.find_first_of("0123456789") == std::string::npos) throw ShapeFault("there is no outline \"" + text + "\"");
    std::vector<Vec3> corners = element.Vectors("outline", 2, -1);
    if (element.Flag("smooth")) {  // counter-clockwise
        for (Vec3& corner : corners) corner.z = 0;
        const std::vector<Vec3> path = SmoothPath(corners, std::clamp(int(std::lround(6 * fine)), 2, 16), true);
        return SmoothOutline({path.begin(), path.end()});
    }
    for (Vec3& corner : corners)
        if (corner.z < 0) corner.z = round;
    return RoundedOutline(corners, fine);
}

std::vector<float> OneOf(RecipeElement& element, const char* name, size_t numbers) {
    const auto points = element.Points(name, numbers, numbers);
    if (points.size() != 1) throw ShapeFault(Format("{0} needs {1} numbers", name, numbers));
    return points[0];
}

/// A rounded rectangle that lies: width, depth, corner.
Outline ReadRing(RecipeElement& element, float fine) {
    const auto ring = OneOf(element, "ring", 3);
    return NamedOutline("rect", {ring[0], ring[1]}, ring[2], fine * 1.5f);
}

Shape ReadTube(RecipeElement& element, float fine) {
    std::vector<Vec3> path = element.Vectors("path", 3);
    const bool closed = element.Flag("closed");
    if (element.Has("ring"))
        for (const OutlinePoint& point : ReadRing(element, fine)) path.emplace_back(point.at.x, 0, point.at.y);
    if (element.Has("spiral")) {  // turns, radius below and above, height below and above
        const auto spiral = OneOf(element, "spiral", 5);
        const int steps = std::clamp(int(std::abs(spiral[0]) * 16 * fine), 4, 400);
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / float(steps), turn = t * spiral[0] * 2 * Pi,
                        radius = Lerp(spiral[1], spiral[2], t);
            path.emplace_back(std::cos(turn) * radius, Lerp(spiral[3], spiral[4], t), std::sin(turn) * radius);
        }
    }
    if (element.Flag("smooth")) path = SmoothPath(path, std::clamp(int(std::lround(6 * fine)), 2, 16), closed);
    const auto radius = element.Points("radius", 1, 2, -1);
    if (radius.size() != 1) throw ShapeFault("a tube needs a radius");
    return MakeTube(path, radius[0][0], radius[0][1] < 0 ? radius[0][0] : radius[0][1], closed || element.Has("ring"),
                    fine);
}

Shape ReadWall(RecipeElement& element, float fine) {
    const std::string sides = element.Text("sides", "all");
    if (sides != "all" && sides != "front" && sides != "others") throw ShapeFault("sides are all, front or others");
    return MakeWall(ReadRing(element, fine), element.Number("height", 1),
                    sides == "all"     ? WallSides::All
                    : sides == "front" ? WallSides::Front
                                       : WallSides::Others);
}

Shape ReadLathe(RecipeElement& element, float fine) {
    std::vector<Vec3> profile = element.Vectors("profile", 2);
    const bool smooth = element.Flag("smooth");
    if (smooth) {
        for (Vec3& point : profile) point.z = 0;
        profile = SmoothPath(profile, std::clamp(int(std::lround(2 * fine)), 1, 6), false);
        for (Vec3& point : profile) point.x = std::max(point.x, 0.f);
    }
    return MakeLathe(profile, smooth, fine);
}

Shape ReadLoft(RecipeElement& element, float fine) {
    std::vector<LoftSlice> slices;
    for (const auto& slice : element.Points("slices", 5, 5))
        slices.push_back({slice[0], slice[1], slice[2], slice[3], slice[4]});
    return MakeLoft(slices, fine);
}

Shape ReadFrame(RecipeElement& element, const ShapeDefaults& defaults) {
    const Vec3 size = element.Vector("size", Vec3::One()), hole = element.Vector("hole", Vec3::One() * 0.8f);
    return MakeFrame({size.x, size.y}, element.Number("round", 0.1f), {hole.x, hole.y}, hole.z,
                     element.Number("holeRound", 0.1f), size.z, element.Number("bevel", defaults.round), defaults.fine);
}

Shape ReadMark(RecipeElement& element, float fine) {
    if (!element.Has("path")) return MakeMark(ReadOutline(element, fine));
    std::vector<Vec3> path = element.Vectors("path", 2);
    if (element.Flag("smooth")) path = SmoothPath(path, 4, false);
    return MakeStroke({path.begin(), path.end()}, element.Number("width", 0.05f), fine);
}

}  // namespace

Shape MakeRecipeShape(RecipeElement& element, const ShapeDefaults& defaults) {
    const std::string_view kind = element.Kind();
    const float fine = defaults.fine;
    if (kind == "Box")
        return MakeBox(element.Vector("size", Vec3::One()), element.Number("round", defaults.round),
                       element.Number("cells", 0), fine);
    if (kind == "Ball") return MakeBall(element.Vector("size", Vec3::One()), fine);
    if (kind == "Lathe") return ReadLathe(element, fine);
    if (kind == "Tube") return ReadTube(element, fine);
    if (kind == "Loft") return ReadLoft(element, fine);
    if (kind == "Frame") return ReadFrame(element, defaults);
    if (kind == "Wall") return ReadWall(element, fine);
    if (kind == "Cloth") {
        const Vec3 size = element.Vector("size", Vec3::One());
        return MakeCloth({size.x, size.y}, element.Number("tip", 0.06f), element.Number("folds", 0.1f));
    }
    if (kind == "Mark") return ReadMark(element, fine);
    if (kind == "Plate" || kind == "Slab") {
        const Outline outline = ReadOutline(element, fine);
        const Shape plate =
            MakePlate(outline, element.Number("thick", 0.1f), element.Number("bevel", defaults.round), fine);
        return kind == "Plate" ? plate : plate.Placed({{}, Quat::Euler(90, 0, 0), Vec3::One()});  // a slab lies
    }
    throw ShapeFault(Format("there is no shape \"{0}\"", kind));
}

void ShapeBend::Apply(Shape& shape) const {
    for (const Sink& sink : sinks)
        for (ShapePoint& point : shape.points) {
            const float t = Clamp01((point.at.z - sink.from) / (sink.to - sink.from));
            if (point.at.y <= sink.above || t <= 0) continue;
            const float slope = sink.depth * 6 * t * (1 - t) / (sink.to - sink.from);
            point.at.y -= sink.depth * t * t * (3 - 2 * t);
            point.normal = Vec3(point.normal.x, point.normal.y, point.normal.z + slope * point.normal.y).Normalized();
        }
    if (dome.x == 0 && dome.y == 0) return;
    for (ShapePoint& point : shape.points)
        if (point.normal.y > 0.75f)
            point.normal = (point.normal + Vec3(point.at.x * dome.x, 0, point.at.z * dome.y)).Normalized();
}

ShapeBend ReadBend(RecipeElement& element) {
    ShapeBend bend;
    for (const auto& sink : element.Points("sink", 4, 4)) {
        if (sink[0] == sink[1]) element.Fail("sink goes from one place to another");
        bend.sinks.push_back({sink[0], sink[1], sink[2], sink[3]});
    }
    if (const auto dome = element.Points("dome", 2, 2); !dome.empty()) bend.dome = {dome[0][0], dome[0][1]};
    return bend;
}

std::vector<std::vector<ShapePlace>> ReadCopies(RecipeElement& element, int most) {
    const Vec3 at = element.Vector("at", {}), turn = element.Vector("turn", {}),
               scale = element.Vector("scale", Vec3::One());
    if (scale.x == 0 || scale.y == 0 || scale.z == 0) element.Fail("a scale of 0 leaves nothing");
    const int repeat = int(element.Number("repeat", 1));
    if (repeat < 1 || repeat > most) element.Fail(Format("repeat is 1 to {0}", most));
    const Vec3 step = element.Vector("step", {});
    const float spin = element.Number("spin", 0);  // each copy turns further around the origin of what it belongs to
    const std::string mirror = element.Text("mirror");
    std::vector<std::vector<ShapePlace>> copies;
    for (int i = 0; i < repeat; ++i) {
        std::vector<ShapePlace> steps{{at + step * float(i), Quat::Euler(turn), scale}};
        if (spin != 0) steps.push_back({{}, Quat::Euler(0, spin * float(i), 0), Vec3::One()});
        copies.push_back(std::move(steps));
    }
    if (mirror.empty()) return copies;
    if (mirror != "x" && mirror != "z") element.Fail("mirror is x or z");
    for (size_t i = 0, count = copies.size(); i < count; ++i) {
        copies.push_back(copies[i]);
        copies.back().push_back({{}, {}, mirror == "x" ? Vec3(-1, 1, 1) : Vec3(1, 1, -1)});
    }
    return copies;
}
