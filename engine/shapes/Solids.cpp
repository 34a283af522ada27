/*
 * Turns sizes, profiles, outlines and paths into points and triangles. A builder lays its points
 * down row by row, with equally many in each row of a strip, and `Rows` joins neighbouring rows by
 * index alone, so the order of the `Add` calls defines the surface. Normals are worked out along
 * with the points, except in the loft, which takes them from its finished faces. The winding is
 * otherwise left as it comes, for `Shape::Orient` to settle by the normals.
 */
#include "engine/shapes/Solids.h"

namespace engine {

namespace {

// Because of the square root, four times the radius takes only twice the steps: at `fine` 1 a
// radius of 0.25 gets 17 and one of 1 gets 34.
int StepsAround(float radius, float fine) {
    return std::clamp(int(std::lround(fine * 34 * std::sqrt(radius))), 8, 128);
}

/// A rounding that is too small to be seen at that fineness is none: it would take nine times as many triangles.
float Seen(float round, float fine) { return round * fine < 0.013f ? 0 : round; }

void NeedsBody(bool has) {
    if (!has) throw ShapeFault("the shape has no body");
}

/// From the middle of one edge's rounding to that of the other, closer where it bends.
std::vector<float> CellEdges(float half, float round, int steps, float cells) {
    std::vector<float> edges;
    const float inner = half - round;
    // The tangent spaces the edges at equal angles as seen from the core of the rounding, up to 45
    // degrees; the neighbouring face covers the other 45. Half 1, round 0.2 and 2 steps give -1,
    // -0.883 and -0.8.
    for (int i = 0; i <= steps; ++i) edges.push_back(-inner - round * std::tan(Pi / 4 * (1 - float(i) / float(steps))));
    // Counts the edges between the roundings, which makes one cell more: a flat part 2 long with
    // `cells` 0.5 gets 4 edges and so 5 cells of 0.4.
    const int middle = cells > 0 ? std::min(int(2 * inner / cells), 64) : 0;
    for (int i = 1; i <= middle; ++i) edges.push_back(-inner + 2 * inner * float(i) / float(middle + 1));
    for (int i = 0; i <= steps; ++i) edges.push_back(inner + round * std::tan(Pi / 4 * float(i) / float(steps)));
    return edges;
}

}  // namespace

Shape MakeBox(Vec3 size, float round, float cells, float fine) {
    NeedsBody(size.x > 0 && size.y > 0 && size.z > 0);
    Shape shape;
    const float half[3] = {size.x / 2, size.y / 2, size.z / 2};
    round = std::clamp(Seen(round, fine), 0.f, std::min({half[0], half[1], half[2]}));
    const int steps = round > 0 ? ArcSteps(round, Pi / 2, fine) : 1;
    for (int face = 0; face < 6; ++face) {
        const int out = face / 2, across = (out + 1) % 3, up = (out + 2) % 3;
        const float side = face % 2 ? 1.f : -1.f;
        const auto columns = CellEdges(half[across], round, steps, cells),
                   rows = CellEdges(half[up], round, steps, cells);
        const int first = int(shape.points.size());
        for (const float y : rows)
            for (const float x : columns) {
                float at[3], inner[3], normal[3] = {};
                at[out] = side * half[out], at[across] = x, at[up] = y, normal[out] = side;
                // `inner` is the nearest point of the box shrunk by `round`, and the surface lies
                // `round` away from it. With half 1 and round 0.2, (1, 0.9, 0) has its core at
                // (0.8, 0.8, 0) and moves to about (0.979, 0.889, 0). The limit on `round` above
                // keeps the lower bound here from passing the upper one.
                for (int i = 0; i < 3; ++i) inner[i] = std::clamp(at[i], round - half[i], half[i] - round);
                const Vec3 core(inner[0], inner[1], inner[2]);
                // Without a rounding the point is its own core, and their difference has no
                // direction.
                const Vec3 away =
                    round > 0 ? (Vec3(at[0], at[1], at[2]) - core).Normalized() : Vec3(normal[0], normal[1], normal[2]);
                shape.Add(core + away * round, away);
            }
        shape.Rows(first, int(rows.size()), int(columns.size()), false);
    }
    return shape;
}

Shape MakeBall(Vec3 size, float fine) {
    NeedsBody(size.x > 0 && size.y > 0 && size.z > 0);
    Shape shape;
    const Vec3 half = size / 2;
    const int around = StepsAround(std::max({half.x, half.y, half.z}), fine), rings = around / 2;
    for (int ring = 0; ring <= rings; ++ring)
        for (int i = 0; i < around; ++i) {
            const float up = Pi * float(ring) / float(rings), turn = 2 * Pi * float(i) / float(around);
            const Vec3 out(std::sin(up) * std::cos(turn), -std::cos(up), std::sin(up) * std::sin(turn));
            // Dividing by the half size keeps the normal square to a stretched ball, where the
            // stretched direction itself would lean too far towards the long axis.
            shape.Add(out * half, Divided(out, half).Normalized());
        }
    shape.Rows(0, rings + 1, around, true);
    return shape;
}

Shape MakeLathe(const std::vector<Vec3>& profile, bool smooth, float fine) {
    if (profile.size() < 2) throw ShapeFault("a profile needs two points");
    // The profile with its corners rounded; where one is sharp, both sides keep their own normal. A smooth one has
    // none.
    std::vector<OutlinePoint> line;
    float widest = 0;
    // A quarter turn to the right, which points away from the axis as long as the profile runs
    // upwards: (0, 1) gives (1, 0). A top that runs inwards, (-1, 0), gives (0, 1), straight up.
    const auto outOf = [](Vec2 along) { return Vec2(along.y, -along.x).Normalized(); };
    for (size_t i = 0; i < profile.size(); ++i) {
        const Vec2 at = profile[i];
        if (at.x < 0) throw ShapeFault("a profile has no radius below 0");
        widest = std::max(widest, at.x);
        const Vec2 in = i ? (at - Vec2(profile[i - 1])).Normalized() : Vec2(),
                   on = i + 1 < profile.size() ? (Vec2(profile[i + 1]) - at).Normalized() : Vec2();
        if (i == 0 || i + 1 == profile.size()) {
            line.push_back({at, outOf(i == 0 ? on : in)});
        } else if (smooth) {
            line.push_back({at, (outOf(in) + outOf(on)).Normalized()});
        } else if (profile[i].z <= 0) {
            // Two points in one place keep a normal each; the strip between them has no area, so
            // the crease stays hard.
            line.push_back({at, outOf(in)});
            line.push_back({at, outOf(on)});
        } else {
            const float turn = std::acos(std::clamp(Dot(in, on), -1.f, 1.f));
            // How far from the corner an arc of that radius touches both lines: radius 0.1 and a
            // right angle give 0.1. Half of each neighbouring stretch is the limit, so that two
            // roundings can't overlap, and the angle stops at 3 because the tangent grows without
            // bound towards a half turn.
            const float cut =
                std::min({profile[i].z * std::tan(std::min(turn, 3.f) / 2), Distance(at, Vec2(profile[i - 1])) / 2,
                          Distance(at, Vec2(profile[i + 1])) / 2});
            const Vec2 from = at - in * cut, to = at + on * cut;
            const int steps = ArcSteps(profile[i].z, turn, fine);
            for (int step = 0; step <= steps; ++step) {
                const float t = float(step) / float(steps);
                // A quadratic curve with the corner as its control point, so it leaves `from` and
                // reaches `to` along the straight lines.
                line.push_back({from * ((1 - t) * (1 - t)) + at * (2 * t * (1 - t)) + to * (t * t),
                                (outOf(in) * (1 - t) + outOf(on) * t).Normalized()});
            }
        }
    }
    NeedsBody(widest > 0);
    Shape shape;
    const int around = StepsAround(widest, fine);
    for (const OutlinePoint& point : line)
        for (int i = 0; i < around; ++i) {
            const float turn = 2 * Pi * float(i) / float(around), x = std::cos(turn), z = std::sin(turn);
            shape.Add({point.at.x * x, point.at.y, point.at.x * z},
                      Vec3(point.out.x * x, point.out.y, point.out.x * z));
        }
    shape.Rows(0, int(line.size()), around, true);
    return shape;
}

Shape MakePlate(const Outline& outline, float thick, float bevel, float fine) {
    NeedsBody(thick > 0 && outline.size() > 2);
    Shape shape;
    bevel = std::clamp(Seen(bevel, fine), 0.f, thick / 2);
    const int count = int(outline.size()), steps = bevel > 0 ? ArcSteps(bevel, Pi / 2, fine) : 0;
    int rows = 0;
    const auto ring = [&](float turn, float side) {  // from the front face (side -1) round the rim to the back
        // At `turn` 0 the ring edges the flat face, at a quarter turn it lies on the rim. Thick
        // 0.2 and bevel 0.05 give z = 0.1 with in = 0.05, then z = 0.05 with in = 0, z being
        // multiplied by `side`.
        const float in = bevel * (1 - std::sin(turn)), z = side * (thick / 2 - bevel * (1 - std::cos(turn)));
        for (const OutlinePoint& point : outline)
            shape.Add(Vec3(point.In(in), z), Vec3(point.out * std::sin(turn), side * std::cos(turn)).Normalized());
        ++rows;
    };
    // The front runs from face to rim and the back from rim to face, so the rows follow one
    // another, and the first and the last of them edge the two faces.
    if (steps == 0)
        ring(Pi / 2, -1), ring(Pi / 2, 1);
    else
        for (const float side : {-1.f, 1.f})
            for (int i = 0; i <= steps; ++i) ring(Pi / 2 * float(side < 0 ? i : steps - i) / float(steps), side);
    shape.Rows(0, rows, count, true);
    // Drawn in by `bevel` like the first and last rings, so that its corners can index the points
    // of those rings, whose normals already run along z.
    const auto fill = FillOutline(outline, bevel);
    for (const float side : {-1.f, 1.f}) {
        int first = side < 0 ? 0 : (rows - 1) * count;
        if (steps == 0) {  // a sharp edge needs normals of its own
            first = int(shape.points.size());
            for (const OutlinePoint& point : outline) shape.Add(Vec3(point.at, side * thick / 2), {0, 0, side});
        }
        for (const auto& [a, b, c] : fill) shape.Triangle(first + a, first + b, first + c);
    }
    return shape;
}

Shape MakeTube(const std::vector<Vec3>& path, float from, float to, bool closed, float fine) {
    std::vector<Vec3> points;
    // A repeated point would leave no direction to the next.
    for (const Vec3 point : path)
        if (points.empty() || !(point == points.back())) points.push_back(point);
    if (closed && points.size() > 2 && points.front() == points.back()) points.pop_back();
    if (points.size() < (closed ? 3 : 2)) throw ShapeFault("a path needs two points");
    NeedsBody(std::max(from, to) > 0);
    Shape shape;
    const int count = int(points.size()), around = std::max(6, StepsAround(std::max(from, to), fine) * 3 / 4);
    const auto ahead = [&](int i) {
        const int next = closed ? (i + 1) % count : std::min(i + 1, count - 1),
                  last = closed ? (i + count - 1) % count : std::max(i - 1, 0);
        // The direction runs from the point before to the one after, which shares a bend between
        // both stretches. Where the path turns straight back these two coincide, and the next
        // point alone decides.
        const Vec3 way = points[size_t(next)] - points[size_t(last)];
        return (way.Length() > 1e-6f ? way : points[size_t(next)] - points[size_t(i)]).Normalized();
    };
    // A reference parallel to the path would give a cross product of zero, so a path that starts
    // steeply uses another.
    Vec3 side = std::abs(ahead(0).y) > 0.9f ? Vec3::Right() : Vec3::Up();
    int rows = 0;
    const auto ring = [&](Vec3 at, Vec3 way, float radius, float lean) {
        // Each ring takes its bearings from the `up` of the one before, so points with the same
        // index stay in line and the tube doesn't twist. The rings must therefore be laid in the
        // order of the path.
        const Vec3 right = Cross(way, side).Normalized(), up = Cross(right, way);
        for (int i = 0; i < around; ++i) {
            const float turn = 2 * Pi * float(i) / float(around);
            const Vec3 out = right * std::cos(turn) + up * std::sin(turn);
            // `lean` is the part of the normal that runs along the path; the root keeps its length
            // at 1.
            shape.Add(at + out * radius, out * std::sqrt(1 - lean * lean) + way * lean);
        }
        side = up;
        ++rows;
    };
    const int cap = closed ? 0 : ArcSteps(std::max(from, to), Pi / 2, fine) + 1;
    // The start cap begins at its tip, where the radius is 0, and widens towards the path; turn 0
    // is left to the path's own first ring.
    for (int i = cap; i > 0; --i) {
        const float turn = Pi / 2 * float(i) / float(cap);
        ring(points[0] - ahead(0) * (from * std::sin(turn)), ahead(0), from * std::cos(turn), -std::sin(turn));
    }
    for (int i = 0; i < count; ++i)
        ring(points[size_t(i)], ahead(i), Lerp(from, to, float(i) / float(std::max(count - 1, 1))), 0);
    // `Rows` doesn't join the last row to the first, so a ring is shut by laying its first circle
    // once more; the last stretch returns from `to` to `from`.
    if (closed) ring(points[0], ahead(0), from, 0);
    for (int i = 1; i <= cap; ++i) {
        const float turn = Pi / 2 * float(i) / float(cap);
        ring(points.back() + ahead(count - 1) * (to * std::sin(turn)), ahead(count - 1), to * std::cos(turn),
             std::sin(turn));
    }
    shape.Rows(0, rows, around, true);
    return shape;
}

Shape MakeLoft(const std::vector<LoftSlice>& slices, float fine) {
    if (slices.size() < 2) throw ShapeFault("a loft needs two slices");
    Shape shape;
    float widest = 0;
    for (const LoftSlice& slice : slices) {
        NeedsBody(slice.half > 0 && slice.front > slice.back);
        widest = std::max(widest, slice.corner);
    }
    // One step count for all slices, from the largest corner, because rows can only be joined when
    // they have equally many points.
    const int steps = ArcSteps(widest, Pi / 2, fine), around = 4 * (steps + 1);
    for (const LoftSlice& slice : slices) {
        const float deep = (slice.front - slice.back) / 2, corner = std::min({slice.corner, slice.half, deep});
        for (int i = 0; i < around; ++i) {
            const int quarter = i / (steps + 1);
            // Each quarter holds both of its ends, so the angle between two quarters occurs twice,
            // once at either end of a straight side. With 4 steps, i = 4 and i = 5 both get 90
            // degrees, but `right` goes from 1 to -1.
            const float turn = (float(quarter) + float(i % (steps + 1)) / float(steps)) * Pi / 2;
            const float right = quarter == 0 || quarter == 3 ? 1.f : -1.f, front = quarter < 2 ? 1.f : -1.f;
            shape.Add({right * (slice.half - corner) + corner * std::cos(turn), slice.height,
                       slice.back + deep + front * (deep - corner) + corner * std::sin(turn)},
                      {});
        }
    }
    shape.Rows(0, int(slices.size()), around, true);
    // Closed above only: nobody sees the bottom, and its normals would bend those of the sides.
    const LoftSlice& top = slices.back();
    const int center = shape.Add({0, top.height, (top.back + top.front) / 2}, {}),
              first = (int(slices.size()) - 1) * around;
    // Wound to face up, as the sides face outwards when the slices run upwards. MakeNormals adds
    // up faces as they are wound, so with the other winding the top would pull the rim's normals
    // downwards.
    for (int i = 0; i < around; ++i) shape.Triangle(center, first + (i + 1) % around, first + i);
    shape.MakeNormals();
    return shape;
}

Shape MakeFrame(Vec2 size, float corner, Vec2 hole, float holeUp, float holeCorner, float deep, float bevel,
                float fine) {
    // The hole has to stay inside the frame when it is moved as well: 1 high and moved by 0.3, it
    // needs a `size.y` above 1.6.
    NeedsBody(hole.x > 0 && hole.y > 0 && deep > 0 && hole.x < size.x && std::abs(holeUp) + hole.y / 2 < size.y / 2);
    const int quarter = 2 * ArcSteps(std::max(corner, holeCorner), Pi / 2, fine);
    // Both lines with as many points, so that they can be joined.
    const auto line = [&](Vec2 half, float radius, float up) {
        Outline outline;
        for (int i = 0; i < 4 * (quarter + 1); ++i) {
            const int at = i / (quarter + 1);
            const float turn = Pi / 2 * (float(at) + float(i % (quarter + 1)) / float(quarter));
            const Vec2 out(std::cos(turn), std::sin(turn)), core((at == 0 || at == 3 ? 1.f : -1.f) * (half.x - radius),
                                                                 (at < 2 ? 1.f : -1.f) * (half.y - radius) + up);
            outline.push_back({core + out * radius, out});
        }
        return outline;
    };
    const Outline outer = line(size / 2, corner, 0), inner = line(hole / 2, holeCorner, holeUp);
    Shape shape;
    const int count = int(outer.size()), steps = ArcSteps(bevel, Pi / 2, fine) + 1;
    int rows = 0, first = 0;
    const auto ring = [&](const Outline& outline, float way, float turn, float z, int second) {
        // `way` is 1 for the outer line, which moves towards the hole as it rounds, and -1 for the
        // hole's line, which moves away from it, so both stay in the material. A `turn` of 0 faces
        // sideways, a quarter turn faces -z.
        const float in = bevel * (1 - std::cos(turn));
        for (const OutlinePoint& point : outline)
            shape.Add(Vec3(point.at - point.out * (way * in), z),
                      Vec3(point.out * (way * std::cos(turn)), -std::sin(turn)), second);
        ++rows;
    };
    const auto join = [&] { shape.Rows(first, rows, count, true), first = int(shape.points.size()), rows = 0; };
    ring(outer, 1, 0, deep, 0);
    for (int i = 0; i <= steps; ++i)
        ring(outer, 1, Pi / 2 * float(i) / float(steps), bevel * (1 - std::sin(Pi / 2 * float(i) / float(steps))), 0);
    // Joined to the last outer ring this makes the flat front, as both lie at z = 0. The next
    // strip repeats it in the second tone, so the tones part at a line and no triangle mixes them.
    ring(inner, -1, Pi / 2, 0, 0);
    join();
    for (int i = steps; i >= 0; --i)
        ring(inner, -1, Pi / 2 * float(i) / float(steps), bevel * (1 - std::sin(Pi / 2 * float(i) / float(steps))), 1);
    // A depth of a quarter of the hole's shorter side gives 4 rings; from half of it on there are
    // 8.
    const int inward =
        std::clamp(int(std::ceil(deep / std::min(hole.x, hole.y) * 16)), 1, 8);  // shade changes along its depth
    for (int i = 1; i <= inward; ++i) ring(inner, -1, 0, Lerp(bevel, deep, float(i) / float(inward)), 1);
    join();
    return shape;
}

Shape MakeWall(const Outline& outline, float height, WallSides sides) {
    NeedsBody(outline.size() > 2 && height > 0);
    struct Piece {
        Vec2 from, to, out;
    };
    std::vector<Piece> pieces;
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vec2 from = outline[i].at, to = outline[(i + 1) % outline.size()].at, along = to - from;
        if (along.Length() < 1e-5f) continue;
        const Vec2 out = Vec2(along.y, -along.x).Normalized();
        // Front is what faces -y within about 26 degrees; `Others` takes exactly the rest, so that
        // both together make up the wall of `All`.
        if (sides == WallSides::All || (out.y < -0.9f) == (sides == WallSides::Front))
            pieces.push_back({from, to, out});
    }
    // `y` of the outline becomes z; pieces of equal depth keep the outline's order.
    std::stable_sort(pieces.begin(), pieces.end(),
                     [](const Piece& a, const Piece& b) { return a.from.y + a.to.y > b.from.y + b.to.y; });
    Shape shape;
    shape.thin = true;
    for (const Piece& piece : pieces) {
        const int first = int(shape.points.size());
        for (const float up : {0.f, height})
            for (const Vec2 end : {piece.from, piece.to}) shape.Add({end.x, up, end.y}, {piece.out.x, 0, piece.out.y});
        shape.Rows(first, 2, 2, false);
    }
    return shape;
}

Shape MakeCloth(Vec2 size, float tip, float folds) {
    NeedsBody(size.x > 0 && size.y > 0);
    Shape shape;
    shape.thin = true;
    constexpr int steps = 20;
    for (int i = 0; i <= steps; ++i) {
        // The folds grow from nothing at the pole to full strength halfway along.
        const float t = float(i) / steps, swing = std::min(1.f, t * 2);
        // How steeply the depth changes along x, with the growth of `swing` left aside; (slope, 0,
        // -1) is square to that direction.
        const float slope = folds * 7.5f / size.x * std::cos(t * 7.5f) * swing;
        for (const float up : {-1.f, -0.3f, 0.3f, 1.f})
            shape.Add({size.x * t, size.y / 2 * up * Lerp(1, tip, t) + folds / 2 * std::sin(t * 5),
                       folds * std::sin(t * 7.5f) * swing},
                      Vec3(slope, 0, -1).Normalized());
    }
    shape.Rows(0, steps + 1, 4, false);
    return shape;
}

Shape MakeMark(const Outline& corners) {
    Shape shape;
    Outline outline;  // with points along straight edges, so that it can follow what it is laid onto
    float widest = 0;
    for (const OutlinePoint& point : corners) widest = std::max({widest, std::abs(point.at.x), std::abs(point.at.y)});
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vec2 from = corners[i].at, to = corners[(i + 1) % corners.size()].at;
        // A square from -1 to 1 has edges 2 long and `widest` 1, so each is cut into 6.
        const int steps = std::clamp(int(Distance(from, to) / widest * 3), 1, 8);
        for (int step = 0; step < steps; ++step)
            outline.push_back({Lerp(from, to, float(step) / float(steps)), corners[i].out});
    }
    const int count = int(outline.size()), rings = 4;
    Vec2 middle;
    for (const OutlinePoint& point : outline) middle += point.at / float(count);
    const int center = shape.Add({middle.x, 0, middle.y}, Vec3::Up());
    for (int ring = 1; ring <= rings; ++ring)
        for (const OutlinePoint& point : outline) {
            const Vec2 at = Lerp(middle, point.at, float(ring) / float(rings));
            shape.Add({at.x, 0, at.y}, Vec3::Up());
        }
    // Point 0 is the middle, so the rings start at 1; a fan then joins the innermost one to it.
    shape.Rows(1, rings, count, true);
    for (int i = 0; i < count; ++i) shape.Triangle(center, 1 + i, 1 + (i + 1) % count);
    return shape;
}

Shape MakeStroke(const std::vector<Vec2>& path, float width, float fine) {
    if (path.size() < 2) throw ShapeFault("a path needs two points");
    NeedsBody(width > 0);
    Shape shape;
    const float half = width / 2;
    // Made even, so that the half circles at the ends get a whole number of steps.
    const int around = StepsAround(half, fine) / 2 * 2;
    const auto fan = [&](Vec2 joint, float from, int steps) {
        const int center = shape.Add({joint.x, 0, joint.y}, Vec3::Up());
        for (int i = 0; i <= steps; ++i) {
            const float turn = from + 2 * Pi * float(i) / float(around);
            shape.Add({joint.x + std::cos(turn) * half, 0, joint.y + std::sin(turn) * half}, Vec3::Up());
            if (i > 0) shape.Triangle(center, center + i, center + i + 1);
        }
    };
    const auto wayFrom = [&](size_t i) { return (path[i + 1] - path[i]).Normalized(); };
    // Where the line bends a little its pieces share an edge; only at corners they overlap, under a round joint.
    const auto bends = [&](size_t joint) {
        // `overlap` is half * tan(angle / 2), how far the inner edges of two pieces run into each
        // other. At a half width of 0.1, a bend of 20 degrees gives about 0.018, so both pieces
        // must be longer than about 0.035. Bends above some 37 degrees count as corners in any
        // case.
        const float along = Dot(wayFrom(joint - 1), wayFrom(joint)),
                    overlap = half * std::sqrt(std::max(0.f, 1 - along) / std::max(1 + along, 0.01f));
        return along > 0.8f &&
               overlap * 2 < std::min(Distance(path[joint - 1], path[joint]), Distance(path[joint], path[joint + 1]));
    };
    int first = 0, rows = 0;
    const auto row = [&](Vec2 at, Vec2 side) {
        for (const Vec2 edge : {at - side, at, at + side}) shape.Add({edge.x, 0, edge.y}, Vec3::Up());
        ++rows;
    };
    for (size_t i = 0; i + 1 < path.size(); ++i) {
        const Vec2 way = wayFrom(i), side = Vec2(-way.y, way.x) * half;
        // `rows` is 0 only when no strip is open. After a gentle bend the strip goes on, and the
        // shared row serves as the beginning of this piece.
        if (rows == 0) first = int(shape.points.size()), row(path[i], side);
        const int steps = std::clamp(int(Distance(path[i], path[i + 1]) / width * 2), 1, 64);
        for (int step = 1; step < steps; ++step) row(Lerp(path[i], path[i + 1], float(step) / float(steps)), side);
        if (i + 2 < path.size() && bends(i + 1)) {
            const Vec2 next = wayFrom(i + 1), both = side + Vec2(-next.y, next.x) * half;
            // Points halfway between both sides and is longer than `half` by 1 / cos(angle / 2),
            // which keeps the full width of both pieces up to the bend.
            row(path[i + 1], both / (1 + Dot(way, next)));
            continue;
        }
        row(path[i + 1], side);
        // The strip has to be joined before `fan` adds points, as its rows must stand together in
        // the list.
        shape.Rows(first, std::exchange(rows, 0), 3, false);
        if (i + 2 < path.size()) fan(path[i + 1], 0, around);
    }
    // Begins a quarter turn before `outward`: for (1, 0) the half circle runs from -90 to 90
    // degrees.
    const auto cap = [&](Vec2 end, Vec2 outward) { fan(end, std::atan2(outward.y, outward.x) - Pi / 2, around / 2); };
    cap(path.front(), wayFrom(0) * -1);
    cap(path.back(), wayFrom(path.size() - 2));
    return shape;
}

std::vector<Vec3> SmoothPath(const std::vector<Vec3>& points, int each, bool closed) {
    const int count = int(points.size()), parts = closed ? count : count - 1;
    if (count < 3) return points;
    const auto point = [&](int i) {
        // Past its ends an open path repeats the end point and a closed one wraps round; adding
        // `count` keeps -1 from giving a negative remainder.
        return points[size_t(closed ? (i + count) % count : std::clamp(i, 0, count - 1))];
    };
    std::vector<Vec3> path;
    for (int i = 0; i < parts; ++i)
        for (int step = 0; step < each; ++step) {
            const float t = float(step) / float(each), s = 1 - t;
            // A Catmull-Rom curve in Bezier form: the tangent at a point is half the way between
            // its neighbours, and a third of that gives the sixth.
            const Vec3 from = point(i), to = point(i + 1), leave = from + (to - point(i - 1)) / 6,
                       arrive = to - (point(i + 2) - from) / 6;
            path.push_back(from * (s * s * s) + leave * (3 * s * s * t) + arrive * (3 * s * t * t) + to * (t * t * t));
        }
    // Each part leaves its end to the next one, so the last point of an open path is still due: 4
    // points with `each` 5 give 16, or 20 when closed.
    if (!closed) path.push_back(points.back());
    return path;
}

}  // namespace engine
