/*
 * Finds the triangle of a shape that a ray meets first, and lays marks onto a shape with it. The
 * constructor copies the triangles into `faces` and Split sorts them into a tree of boxes, in
 * which each leaf holds a run of neighbours in that list. Nearest walks the tree without changing
 * it. FromBehind and NormalAt go back to the shape by the hit's triangle number, so the shape must
 * outlive the tree and keep its points and triangles as they were.
 */
#include "tools/pack/models/RayTree.h"

#include "engine/shapes/Outline.h"

namespace {

float Axis(Vec3 v, int axis) { return axis == 0 ? v.x : axis == 1 ? v.y : v.z; }
// Within reach of the compiler, as most of the time of packing models goes by here.
inline float DotOf(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vec3 CrossOf(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
Vec3 Lower(Vec3 a, Vec3 b) { return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)}; }
Vec3 Higher(Vec3 a, Vec3 b) { return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)}; }

}  // namespace

RayTree::RayTree(const Shape& shape) : shape(shape) {
    const auto at = [&](int corner) { return shape.points[size_t(corner)].at; };
    for (size_t i = 0; i < shape.triangles.size(); ++i) {
        const auto [a, b, c] = shape.triangles[i].corner;
        // Keeps the number the triangle has in the shape, as leaving some out and sorting the rest
        // moves the faces about.
        const Face face{at(a), at(b) - at(a), at(c) - at(a), int(i)};
        if (Cross(face.toB, face.toC).Length() > 1e-7f)
            faces.push_back(face);  // slivers, as at poles, would be hit anywhere
    }
    // Leaves are never empty once there are faces, so twice their number is room enough for the
    // nodes.
    nodes.reserve(faces.size() * 2 + 1);
    nodes.emplace_back();
    Split(0, 0, int(faces.size()));
}

// Takes the node by index, not by reference, as `nodes` grows meanwhile.
void RayTree::Split(int node, int first, int count) {
    constexpr float far = std::numeric_limits<float>::max();
    // The boxes start inside out, so the first corner replaces both ends.
    Vec3 low(far, far, far), high = -low, lowMiddle = low, highMiddle = high;
    const auto middle = [](const Face& face) { return face.at + (face.toB + face.toC) / 3; };
    for (int i = first; i < first + count; ++i) {
        const Face& face = faces[size_t(i)];
        for (const Vec3 corner : {face.at, face.at + face.toB, face.at + face.toC})
            low = Lower(low, corner), high = Higher(high, corner);
        lowMiddle = Lower(lowMiddle, middle(face)), highMiddle = Higher(highMiddle, middle(face));
    }
    // Starts as a leaf; a node that is split further gets `count` 0 and its children's index
    // below.
    nodes[size_t(node)] = {low, high, first, count, 0};
    if (count <= 4) return;
    const Vec3 size = highMiddle - lowMiddle;
    // Halves along the axis on which the triangles' middles spread the widest.
    const int axis = size.x >= size.y && size.x >= size.z ? 0 : size.y >= size.z ? 1 : 2;
    const auto begin = faces.begin() + first;
    // Only puts the median in its place, with smaller ones before it. Halving by number and not by
    // position keeps the tree shallow even if the middles coincide: 9 faces become 4 and 5, and
    // the 5 become 2 and 3.
    std::nth_element(begin, begin + count / 2, begin + count, [&](const Face& a, const Face& b) {
        const float x = Axis(middle(a), axis), y = Axis(middle(b), axis);
        return x != y ? x < y : a.triangle < b.triangle;  // the same tree everywhere
    });
    // The two children lie side by side, so one index finds both.
    const int children = int(nodes.size());
    nodes.resize(nodes.size() + 2);
    nodes[size_t(node)].first = children, nodes[size_t(node)].count = 0, nodes[size_t(node)].axis = axis;
    Split(children, first, count / 2);
    Split(children + 1, first + count / 2, count - count / 2);
}

// Distances and `reach` count in lengths of `way`, which are plain units only if it is normalized.
std::optional<RayTree::Hit> RayTree::Nearest(Vec3 from, Vec3 way, float reach) const {
    std::optional<Hit> nearest;
    if (faces.empty()) return nearest;
    // A ray along an axis has zeros in its direction; a tiny number instead avoids dividing by
    // them.
    const auto inverse = [](float x) { return 1 / (std::abs(x) > 1e-12f ? x : 1e-12f); };
    const Vec3 steps(inverse(way.x), inverse(way.y), inverse(way.z));
    // Each step down takes one node and adds two, so one more waits per level. Halving an int's
    // worth of faces ends after some 30 levels, well within 64.
    int waiting[64], count = 0;
    waiting[count++] = 0;
    while (count > 0) {
        const Node& node = nodes[size_t(waiting[--count])];
        const Vec3 a = (node.low - from) * steps, b = (node.high - from) * steps;
        // The ray is inside the box from the last of its entries to the first of its exits. A
        // negative `in` means that it starts inside.
        const float in = std::max(std::max(std::min(a.x, b.x), std::min(a.y, b.y)), std::min(a.z, b.z));
        const float out = std::min(std::min(std::max(a.x, b.x), std::max(a.y, b.y)), std::max(a.z, b.z));
        if (std::max(in, 0.f) > std::min(out, reach)) continue;
        if (node.count == 0) {  // the nearer half first, as its hits spare the other
            const bool forward = Axis(way, node.axis) > 0;
            waiting[count++] = node.first + forward, waiting[count++] = node.first + !forward;
            continue;
        }
        for (int i = node.first; i < node.first + node.count; ++i) {
            const Face& face = faces[size_t(i)];
            const Vec3 side = CrossOf(way, face.toC), off = from - face.at;
            // Near zero when the ray runs along the triangle's plane. Its sign isn't looked at, so
            // both sides can be hit.
            const float size = DotOf(face.toB, side);
            if (std::abs(size) < 1e-12f) continue;
            const float scale = 1 / size, u = DotOf(off, side) * scale;
            // The small margin closes the seams between neighbours, which rounding could otherwise
            // let a ray slip through.
            if (u < -1e-5f || u > 1 + 1e-5f) continue;
            const Vec3 turn = CrossOf(off, face.toB);
            const float v = DotOf(way, turn) * scale;
            if (v < -1e-5f || u + v > 1 + 1e-5f) continue;
            const float distance = DotOf(face.toC, turn) * scale;
            // `reach` shrinks with each hit, so later boxes and faces beyond it drop out. The
            // least distance skips the surface that a ray starts on.
            if (distance > 0.001f && distance < reach) nearest = Hit{reach = distance, face.triangle, u, v};
        }
    }
    return nearest;
}

bool RayTree::FromBehind(const Hit& hit, Vec3 way) const {
    const auto& corner = shape.triangles[size_t(hit.triangle)].corner;
    const auto at = [&](int i) { return shape.points[size_t(corner[i])].at; };
    // The corners' order gives the side that the triangle faces; a ray that goes the same way
    // leaves the shape there.
    return DotOf(CrossOf(at(1) - at(0), at(2) - at(0)), way) > 0;
}

Vec3 RayTree::NormalAt(const Hit& hit) const {
    const auto& corner = shape.triangles[size_t(hit.triangle)].corner;
    const auto normal = [&](int i) { return shape.points[size_t(corner[i])].normal; };
    // The first corner has the weight that the others leave: b and c of 0.25 give it 0.5.
    return (normal(0) * (1 - hit.b - hit.c) + normal(1) * hit.b + normal(2) * hit.c).Normalized();
}

void LayOnto(Shape& mark, const Shape& ground, Vec3 down, float lift) {
    const RayTree tree(ground);
    constexpr float reach = 100;
    for (ShapePoint& point : mark.points) {
        const auto hit = tree.Nearest(point.at, down, reach);
        // Points before this one have been moved already, so after a throw `mark` is only fit to
        // be dropped.
        if (!hit) throw ShapeFault("the mark reaches beyond what it is to lie on");
        const Vec3 normal = tree.NormalAt(*hit);
        // A point at height 2 above ground at 0.5 falls by 1.5, and with a lift of 0.006 ends at
        // 0.506.
        point.at += down * hit->distance + normal * lift;
        point.normal = normal;
    }
}
