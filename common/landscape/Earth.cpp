/*
 * Builds the meshes for ground and water and hangs them below an object as children. ShowLand and
 * ShowPool first remove the children of an earlier call, then ask KnownPlaces::Of for the
 * pictures, which runs MakeLand or MakePool only for a place it doesn't hold. Show then makes one
 * child for each picture. Pictures are shared: the list of known places and every child that shows
 * one keep it alive together.
 */
#include "common/landscape/Earth.h"

#include "common/landscape/Turf.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Shaders.h"
#include "engine/scene/SceneObject.h"
#include "engine/shapes/ShapeMesh.h"
#include "engine/shapes/Solids.h"

namespace {

// Layers like those of a cake, by the place in the world; `numbers.x` is the height they are counted from.
const char* earthCode = R"(
    float wave = 0.13 * sin(world.x * 1.1) + 0.07 * sin(world.x * 2.7 + 1.0), deep = numbers.x - world.y + wave;
    vec3 tone = mix(upper.rgb, middle.rgb, smoothstep(1.7, 1.73, deep));
    tone = mix(tone, lower.rgb, smoothstep(3.5, 3.53, deep + wave));
    tone = mix(tone, lower.rgb * vec3(0.89, 0.85, 0.9), smoothstep(6.5, 6.53, deep - 2.2 * wave));
    float edges = smoothstep(1.73, 1.75, deep) - smoothstep(1.78, 1.80, deep) + smoothstep(3.53, 3.55, deep + wave) - smoothstep(3.58, 3.6, deep + wave);
    return Lit(vec4(tone * (1.0 + 0.07 * edges) * (1.0 - 0.12 * smoothstep(2.0, 7.0, deep)), 1.0));
)";

Ref<Material> EarthMaterial(const Land& land) {
    // The shader is registered once under its name, while each land gets a material of its own for
    // its colours.
    if (!Shaders::Find("Earth"))
        Shaders::Add(
            {"Earth", {{"upper", Vec4{}}, {"middle", Vec4{}}, {"lower", Vec4{}}}, earthCode, ShaderLook::For::Mesh});
    auto* material = New<Material>("Earth");
    for (const auto& [name, colour] : {std::pair("upper", land.upper), {"middle", land.middle}, {"lower", land.lower}})
        material->Set(name, colour);
    return material;
}

}  // namespace

/// The mesh and the material go with the last object that shows them.
struct KnownPlaces::Picture {
    const char* name;
    Ref<Mesh> mesh;
    Ref<Material> material;
    float layersFrom = 0;
    bool castsShadow = true;
    Picture(const char* name, Shape shape) : name(name), mesh(MakeMesh(std::move(shape))) {}
    ~Picture() { Destroy(mesh), Destroy(material); }
};

template <class Place, class Make>
KnownPlaces::Pictures KnownPlaces::Of(const Place& place, const Make& make) {
    // Without a KnownPlaces object nothing is kept, and the pictures live only as long as the
    // children that show them.
    if (!current) return make();
    auto& list = std::get<List<Place>>(current->known);
    const auto found = std::find_if(list.begin(), list.end(), [&](const auto& each) { return each.first == place; });
    // A new place is made before the list changes, so a throwing `make` leaves the list as it was.
    // A known one is taken out and put back at the end; thus the first entry is the one not shown
    // for longest, and it goes when a thirteenth place comes.
    auto entry = found == list.end() ? std::pair(place, make()) : std::move(*found);
    if (found != list.end()) list.erase(found);
    constexpr size_t most = 12;  // more than a level has
    if (list.size() == most) list.erase(list.begin());
    list.push_back(std::move(entry));
    return list.back().second;
}

namespace {

using Picture = KnownPlaces::Picture;

// Holds a share of the picture, so that its mesh and material outlast their place in the list
// while the object still shows them.
class ShownPicture : public Component {
public:
    std::shared_ptr<const Picture> picture;
};

void Show(SceneObject& owner, const KnownPlaces::Pictures& pictures) {
    for (const auto& picture : pictures) {
        auto* object = SceneObject::Make(picture->name, &owner);
        object->Add<ShownPicture>()->picture = picture;
        auto* shown = object->Add<MeshRenderer>();
        shown->mesh = picture->mesh;
        if (picture->material) shown->materials = {picture->material};
        shown->numbers.x = picture->layersFrom;
        shown->castsShadow = picture->castsShadow;
    }
}

// One land can have several children called "Grass", so each name is searched until none is left.
// That needs DestroyNow: the loop ends only when Find no longer meets the old child.
void ClearPictures(SceneObject& owner, std::initializer_list<const char*> names) {
    for (const char* name : names)
        while (SceneObject* old = owner.Find(name)) DestroyNow(old);
}

void Paint(Shape& shape, Color colour, float gloss) {
    for (ShapePoint& point : shape.points) point.colour = colour, point.gloss = gloss;
}

KnownPlaces::Pictures MakeLand(const Land& land) {
    KnownPlaces::Pictures made;
    // These names bind to the fields of Land by position, with `bottom` for `foot`; a change of
    // their order there has to be followed here.
    const auto& [surface, bottom, corner, front, back, grassy, layersFrom, grass, grassFront, upper, middle, lower] =
        land;
    float highest = surface.front().y;
    std::vector<Vec3> corners{{surface.front().x, bottom, 0}, {surface.back().x, bottom, 0}};
    // The ring runs along the bottom from left to right and back over the surface from right to
    // left. The bottom corners have radius 0 and stay sharp.
    for (size_t i = surface.size(); i-- > 0;) {
        highest = std::max(highest, surface[i].y);
        corners.emplace_back(surface[i].x, surface[i].y, corner);
    }
    const Outline outline = RoundedOutline(corners, 1);
    Shape body = MakePlate(outline, back - front, 0.12f, 1).Placed({{0, 0, (front + back) / 2}, {}, Vec3::One()});
    // A normal with a sideways part up to 0.6 keeps 1, and from 0.95 on it gets 0.25.
    for (ShapePoint& point : body.points)  // the walls of a gap lie in the shade, which makes it deep
        point.open = 1 - 0.75f * Clamp01((std::abs(point.normal.x) - 0.6f) / 0.35f);
    auto earth = std::make_shared<Picture>("Earth", std::move(body));
    earth->material = EarthMaterial(land);
    earth->layersFrom = layersFrom != 0 ? layersFrom : highest;
    made.push_back(std::move(earth));

    if (!grassy || bottom > highest) return made;  // a ceiling has none
    // All that faces upward, in runs; the outline goes from right to left there.
    const size_t count = outline.size();
    // A run starts where a point faces up and the one before it doesn't. Indices wrap round, as
    // the outline is closed and a run may cross its end; adding count - 1 steps back without going
    // below zero.
    for (size_t i = 0; i < count; ++i) {
        const auto up = [&](size_t at) { return outline[at % count].out.y > 0.05f; };
        if (!up(i) || up(i + count - 1)) continue;
        Outline run;
        size_t end = i;
        while (up(end) && end < i + count) run.push_back(outline[end++ % count]);
        // Between two walls lies a pit: grass would make it look like a way.
        const bool pit =
            outline[(i + count - 1) % count].at.y > run.front().at.y && outline[end % count].at.y > run.back().at.y;
        // MakeTurf wants its line from left to right. This has to come after the pit test, which
        // compares the ends of the run with their neighbours in the outline's order.
        std::reverse(run.begin(), run.end());
        // The grass reaches 0.07 ahead of the earth, so that its drops hang before the front wall
        // and not inside it. A pit, or a run too narrow for MakeTurf, gives an empty shape and no
        // child.
        if (Shape turf = pit ? Shape() : MakeTurf(run, front - 0.07f, back + 0.02f, grass, grassFront);
            !turf.triangles.empty())
            made.push_back(std::make_shared<Picture>("Grass", std::move(turf)));
    }
    return made;
}

KnownPlaces::Pictures MakePool(const Pool& pool) {
    const float left = pool.from, right = pool.to, surface = pool.level, bottom = pool.floor, front = pool.front,
                back = pool.back;
    const auto wave = [surface](float x) { return surface + 0.05f * std::sin(x * 5); };
    std::vector<Vec3> corners{{left, bottom, 0}, {right, bottom, 0}}, foam;
    // 14 steps per unit of width: a pool from -1 to 1 gets 28. The bounds keep a narrow one wavy
    // and limit the points of a wide one.
    const int steps = std::clamp(int((right - left) * 14), 8, 400);
    for (int i = 0; i <= steps; ++i) {
        const float x = Lerp(right, left, float(i) / float(steps));
        corners.emplace_back(x, wave(x), 0);
        foam.emplace_back(x, wave(x) - 0.02f, front);
    }
    Shape all = MakePlate(RoundedOutline(corners, 1), back - front, 0.02f, 1)
                    .Placed({{0, 0, (front + back) / 2}, {}, Vec3::One()});
    // The colour goes by depth: light at the level and above it, halfway at 1.3 below, and fully
    // deep from 2.6 on.
    for (ShapePoint& point : all.points)
        point.colour = Lerp(pool.light, pool.deep, Clamp01((surface - point.at.y) / 2.6f)), point.gloss = 0.6f;
    Shape rim = MakeTube(foam, 0.05f, 0.05f, false, 1);
    // Painted before it is appended, since Paint colours all points of the shape it gets.
    Paint(rim, Color::Hex(0xf4ffff), 0.3f);
    all.Append(rim);
    struct Bubble {
        float across, down, radius;
    };
    for (const Bubble& bubble : {Bubble{0.32f, 0.55f, 0.05f},
                                 {0.38f, 0.8f, 0.035f},
                                 {0.78f, 1.2f, 0.045f},
                                 {0.72f, 0.95f, 0.03f},
                                 {0.14f, 1.3f, 0.03f}}) {
        // A bubble less than 0.1 above the floor is left out: with the level at 0 and the floor at
        // -1, the one at 0.8 stays and the one at 0.95 goes.
        if (surface - bubble.down < bottom + 0.1f) continue;
        Shape ball = MakeBall({2 * bubble.radius, 2 * bubble.radius, 0.04f}, 0.7f)
                         .Placed({{Lerp(left, right, bubble.across), surface - bubble.down, front}, {}, Vec3::One()});
        Paint(ball, Color::Hex(0xc9f4ff), 0.6f);
        all.Append(ball);
    }
    auto water = std::make_shared<Picture>("Water", std::move(all));
    water->castsShadow = false;
    return {std::move(water)};
}

}  // namespace

void ShowLand(SceneObject& owner, const Land& land) {
    ClearPictures(owner, {"Earth", "Grass"});
    // MakeLand reads the first and last surface point, so an empty list must not get there. The
    // old children are gone by then, and nothing is shown.
    if (land.surface.size() < 2) return Log::Warning("earth without a surface: " + owner.Path());
    try {
        Show(owner, KnownPlaces::Of(land, [&] { return MakeLand(land); }));
    } catch (const ShapeFault& fault) {
        Log::Warning(Format("earth of {0}: {1}", owner.Path(), fault.what()));
    }
}

void ShowPool(SceneObject& owner, const Pool& pool) {
    ClearPictures(owner, {"Water"});
    if (pool.to - pool.from < 0.05f || pool.level - pool.floor < 0.1f)
        return Log::Warning("water without a place: " + owner.Path());
    Show(owner, KnownPlaces::Of(pool, [&] { return MakePool(pool); }));
}
