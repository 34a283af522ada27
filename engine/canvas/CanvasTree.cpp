#include "engine/canvas/CanvasTree.h"

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Groups.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MaterialState.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Shaders.h"
#include "engine/scene/Scenes.h"

namespace engine {

namespace {

/// From an object's local units to those of the root canvas; depth plays no part there.
struct Flat {
    float xx, xy, yx, yy, x, y;

    Flat(const Matrix& toRoot, const Matrix& toWorld) {
        const auto row = [&](int r, const float* column) {
            return toRoot.m[0][r] * column[0] + toRoot.m[1][r] * column[1] + toRoot.m[2][r] * column[2];
        };
        xx = row(0, toWorld.m[0]), xy = row(1, toWorld.m[0]);
        yx = row(0, toWorld.m[1]), yy = row(1, toWorld.m[1]);
        x = row(0, toWorld.m[3]) + toRoot.m[3][0], y = row(1, toWorld.m[3]) + toRoot.m[3][1];
    }
    Vec2 operator*(Vec2 p) const { return {xx * p.x + yx * p.y + x, xy * p.x + yy * p.y + y}; }
    /// Scaled to 0, or seen from its edge.
    bool ShowsNothing() const { return std::abs(xx * yy - xy * yx) < 1e-12f; }
    /// The local point; none where the object has no width or height.
    std::optional<Vec2> Back(Vec2 p) const {
        const float area = xx * yy - xy * yx;
        if (ShowsNothing()) return std::nullopt;
        p = p - Vec2(x, y);
        return Vec2((p.x * yy - p.y * yx) / area, (p.y * xx - p.x * xy) / area);
    }
    Rect Around(const Rect& area) const {
        Vec2 low(1e30f, 1e30f), high(-1e30f, -1e30f);
        for (const Vec2 corner : {Vec2(area.x, area.y), Vec2(area.Right(), area.y), Vec2(area.x, area.Top()),
                                  Vec2(area.Right(), area.Top())}) {
            const Vec2 at = *this * corner;
            low = {std::min(low.x, at.x), std::min(low.y, at.y)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }
};

Rect Padded(const SceneObject& object, const Vec4& padding) {
    const Rect area = object.Area();
    return {area.x + padding.x, area.y + padding.y, std::max(0.f, area.width - padding.x - padding.z),
            std::max(0.f, area.height - padding.y - padding.w)};
}

/// Null where a mesh modifier has switched it off since the tree was flattened.
const Mask* MaskOf(const SceneObject& object) { return object.canvasNode ? object.canvasNode->mask : nullptr; }

/// Whether `a` stands before `b` in the tree.
bool Before(const SceneObject* a, const SceneObject* b) {
    const auto path = [](const SceneObject* object) {
        std::vector<const SceneObject*> from;
        for (; object; object = object->Parent()) from.push_back(object);
        std::reverse(from.begin(), from.end());
        return from;
    };
    const auto pathA = path(a), pathB = path(b);
    for (size_t i = 0; i < std::min(pathA.size(), pathB.size()); ++i)
        if (pathA[i] != pathB[i]) return pathA[i]->Place() < pathB[i]->Place();
    return pathA.size() < pathB.size();
}

std::vector<Canvas*>& Canvases() {
    static auto& all = *new std::vector<Canvas*>;
    return all;
}

}  // namespace

bool CanvasTree::somethingStale = true;

void CanvasTree::Enter(Canvas* canvas) { Canvases().push_back(canvas); }
void CanvasTree::Leave(Canvas* canvas) { std::erase(Canvases(), canvas); }

const std::vector<CanvasTree*>& CanvasTree::All() {
    static auto& trees = *new std::vector<CanvasTree*>;
    static uint64_t scene = ~0ull;
    static uint32_t nodes = 0;
    if (scene == Scenes::Version() && nodes == CanvasNode::changes) return trees;
    scene = Scenes::Version(), nodes = CanvasNode::changes;

    static auto& roots = *new std::vector<Canvas*>;
    roots.clear();
    for (Canvas* canvas : Canvases())
        if (canvas->Enabled() && canvas->IsRoot())
            roots.push_back(canvas);
        else
            canvas->tree = nullptr;
    if (roots.size() > 1)
        std::sort(roots.begin(), roots.end(), [](Canvas* a, Canvas* b) { return Before(a->Owner(), b->Owner()); });
    trees.clear();
    CanvasPicture::All().clear();
    for (Canvas* canvas : roots) {
        if (!canvas->tree) canvas->tree = std::make_unique<CanvasTree>(*canvas);
        trees.push_back(canvas->tree.get());
        CanvasPicture::All().push_back(&canvas->tree->picture);
        canvas->tree->Flatten();
    }
    return trees;
}

// --- from the scene's tree to flat lists ---

void CanvasTree::Flatten() {
    // Kept for their memory, and to see whether anything on this canvas has changed at all.
    static auto& nextScopes = *new std::vector<Scope>;
    static auto& nextItems = *new std::vector<Item>;
    nextScopes.clear();
    nextItems.clear();
    int masks = 0;
    Collect(*root.Owner(), -1, nextScopes, nextItems, masks);
    if (nextScopes == scopes && nextItems == items) return;
    std::swap(scopes, nextScopes);
    std::swap(items, nextItems);
    picture.masks.resize(size_t(masks));
    arranged = false;
}

void CanvasTree::Collect(SceneObject& object, int scope, std::vector<Scope>& scopes, std::vector<Item>& items,
                         int& masks) {
    if (!object.Active()) return;
    if (const CanvasNode* node = object.canvasNode) {
        if (node->canvas && !node->canvas->EnabledSelf()) return;
        const auto enter = [&](const Scope& next) {
            scopes.push_back(next);
            scope = int(scopes.size()) - 1;
        };
        const auto canvas = [&] { return scope < 0 ? &root : scopes[size_t(scope)].canvas; };
        if (node->canvas || node->group)
            enter({.parent = scope,
                   .object = &object,
                   .canvas = node->canvas ? node->canvas : canvas(),
                   .group = node->group});
        int mask = -1;
        for (Graphic* graphic : node->graphics) {
            Item item{.graphic = graphic, .object = &object, .scope = scope};
            if (node->mask && mask < 0) item.mask = mask = masks++, item.hidden = !node->mask->showsItself;
            items.push_back(item);
        }
        if (node->clip || mask >= 0)
            enter({.parent = scope, .object = &object, .canvas = canvas(), .clip = node->clip, .mask = mask});
    }
    for (SceneObject* child : object.Children()) Collect(*child, scope, scopes, items, masks);
}

// --- before each drawing ---

void CanvasTree::UpdateScopes(const Matrix& toRoot) {
    static const Scope outside;
    picture.clips.clear();
    for (Scope& scope : scopes) {
        const Scope& above = scope.parent < 0 ? outside : scopes[size_t(scope.parent)];
        float alpha = above.alpha;
        if (scope.group) alpha = Clamp01(scope.group->alpha) * (scope.group->ignoreParents ? 1 : alpha);
        scope.alphaChanged = scope.alphaChanged || alpha != scope.alpha;
        scope.alpha = alpha;

        int layer = above.layer, order = above.order;
        if (scope.canvas->Owner() == scope.object && (scope.canvas == &root || scope.canvas->overrideSorting))
            layer = SortingLayers::Find(scope.canvas->sortingLayer), order = scope.canvas->order;
        if (layer != scope.layer || order != scope.order) arranged = false;
        scope.layer = layer, scope.order = order;

        scope.clipPlace = above.clipPlace;
        if (scope.clip) {
            Rect clip = Flat(toRoot, scope.object->ToWorld()).Around(Padded(*scope.object, scope.clip->padding));
            if (above.clipPlace >= 0) clip = clip.Clipped(picture.clips[size_t(above.clipPlace)]);
            scope.clipPlace = int(picture.clips.size());
            picture.clips.push_back(clip);
        }
        scope.masks = above.masks;
        if (scope.mask >= 0) {
            auto room = std::find(scope.masks.begin(), scope.masks.end(), -1);
            if (room != scope.masks.end()) *room = scope.mask;
            if (const Mask* mask = MaskOf(*scope.object)) picture.masks[size_t(scope.mask)].inverted = mask->inverted;
        }
    }
}

void CanvasTree::Update(bool moved) {
    SceneObject& object = *root.Owner();
    picture.camera = root.camera;
    picture.inWorld = root.mode == Canvas::Mode::World;
    picture.sceneLayer = object.Layer();
    moved = moved || !placed;
    placed = true;
    if (moved) {
        picture.toWorld = object.ToWorld();
        toRoot = picture.toWorld.Inverse();
    }
    UpdateScopes(toRoot);

    if (somethingStale)
        for (Item& item : items) {
            if (item.graphic->stale) {
                item.graphic->Rebuild();
                item.written = false;
                ++CanvasPicture::rebuilt;
            }
            int layer = scopes[size_t(item.scope)].layer, order = scopes[size_t(item.scope)].order;
            item.graphic->Sort(layer, order);
            if (item.graphic->points.size() > item.room || item.graphic->picture.get() != item.texture ||
                layer != item.layer || order != item.order || item.graphic->look.get() != item.material)
                arranged = false;
        }
    if (!arranged) Arrange();

    bool wrote = false;
    for (Item& item : items) {
        const Scope& scope = scopes[size_t(item.scope)];
        if (const Mask* mask = item.mask >= 0 ? MaskOf(*item.object) : nullptr; mask && item.hidden == mask->showsItself)
            item.hidden = !item.hidden, item.written = false;
        if (item.written && !scope.alphaChanged && !(moved && item.object->Version() != item.placement)) continue;
        wrote = Write(item) || wrote;
    }
    for (Scope& scope : scopes) scope.alphaChanged = false;
    if (wrote) ++picture.version;
    for (const uint32_t i : moving) picture.batches[items[i].batch].moves = false;
    for (const uint32_t i : moving)
        if (items[i].used > 0 && items[i].graphic->Moves()) picture.batches[items[i].batch].moves = true;
}

void CanvasTree::Arrange() {
    arranged = true;
    drawing.resize(items.size());
    std::iota(drawing.begin(), drawing.end(), 0u);
    for (Item& item : items) {
        const Scope& scope = scopes[size_t(item.scope)];
        item.layer = scope.layer, item.order = scope.order;
        item.graphic->Sort(item.layer, item.order);
        item.written = false;
    }
    const auto place = [this](uint32_t i) { return std::make_tuple(items[i].layer, items[i].order, i); };
    std::sort(drawing.begin(), drawing.end(), [&](uint32_t a, uint32_t b) { return place(a) < place(b); });

    picture.batches.clear();
    moving.clear();
    uint32_t next = 0;
    for (const uint32_t index : drawing) {
        Item& item = items[index];
        const Scope& scope = scopes[size_t(item.scope)];
        const auto need = uint32_t(item.graphic->points.size());
        // What has grown once will grow again: typed texts, particles.
        if (need > item.room) item.room = item.room == 0 ? need : need + need / 2 / 6 * 6;
        item.first = next;
        item.used = item.room;
        next += item.room;
        item.texture = item.graphic->picture.get();
        item.material = item.graphic->look.get();
        if (item.room == 0) continue;

        CanvasBatch* batch = picture.batches.empty() ? nullptr : &picture.batches.back();
        const size_t pictures = CanvasPicture::mixes ? CanvasBatch::pictureCount : 1;
        const auto slot = [&]() -> size_t {
            if (!item.texture) return 0;
            for (size_t i = 0; i < pictures; ++i)
                if (!batch->pictures[i] || batch->pictures[i].get() == item.texture) return i;
            return pictures;
        };
        if (!batch || batch->layer != item.layer || batch->order != item.order ||
            batch->material.get() != item.material || batch->clip != scope.clipPlace || batch->masks != scope.masks ||
            batch->outsideMasks != item.graphic->OutsideMasks() || slot() == pictures ||
            (!CanvasPicture::mixes && batch->glyphs != item.graphic->hasGlyphs)) {
            batch = &picture.batches.emplace_back();
            batch->first = item.first;
            batch->layer = item.layer, batch->order = item.order;
            batch->material = item.graphic->look;
            batch->clip = scope.clipPlace;
            batch->masks = scope.masks;
            batch->outsideMasks = item.graphic->OutsideMasks();
        }
        if (item.texture) {
            item.picture = uint8_t(slot());
            batch->pictures[item.picture] = item.graphic->picture;
        }
        item.batch = uint32_t(picture.batches.size() - 1);
        if (item.material && item.material->look->moves) moving.push_back(index);
        batch->glyphs = batch->glyphs || item.graphic->hasGlyphs;
        batch->count = next - batch->first;
    }
    picture.points.resize(next);
}

/// Answers whether anything differs: what turns while it is hidden costs nothing.
bool CanvasTree::Write(Item& item) {
    const std::vector<CanvasPoint>& from = item.graphic->points;
    const Flat flat(toRoot, item.object->ToWorld());
    const float alpha = scopes[size_t(item.scope)].alpha;
    const auto factor = uint32_t(alpha * 256 + 0.5f);
    CanvasPoint* to = picture.points.data() + item.first;
    const auto count = item.hidden || alpha <= 0 || flat.ShowsNothing() ? 0u : uint32_t(from.size());
    bool differs = item.mask >= 0;
    for (uint32_t i = 0; i < count; ++i) {
        CanvasPoint point = from[i];
        const float x = point.x, y = point.y;
        point.x = flat.xx * x + flat.yx * y + flat.x;
        point.y = flat.xy * x + flat.yy * y + flat.y;
        point.color[3] = uint8_t(point.color[3] * factor >> 8);
        if (point.picture == 0) point.picture = item.picture;
        if (std::memcmp(&to[i], &point, sizeof point) == 0) continue;
        to[i] = point;
        differs = true;
    }
    if (item.used > count) {
        std::fill(to + count, to + item.used, CanvasPoint{});  // no area, so nothing is drawn
        differs = true;
    }
    item.used = count;
    item.placement = item.object->Version();
    item.written = true;

    if (item.mask < 0) return differs;
    CanvasMask& mask = picture.masks[size_t(item.mask)];
    mask.picture = item.graphic->picture;
    mask.points = from;
    Vec2 low(1e30f, 1e30f), high(-1e30f, -1e30f);
    for (CanvasPoint& point : mask.points) {
        const Vec2 at = flat * Vec2(point.x, point.y);
        point.x = at.x, point.y = at.y;
        std::fill(std::begin(point.color), std::end(point.color), uint8_t(255));  // its shape counts, not its colour
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    mask.area = mask.points.empty() ? Rect() : Rect{low.x, low.y, high.x - low.x, high.y - low.y};
    return differs;
}

// --- hits ---

void CanvasTree::AddHits(Vec2 screen, std::vector<CanvasHit>& hits) {
    picture.toWorld = root.Owner()->ToWorld();
    toRoot = picture.toWorld.Inverse();
    UpdateScopes(toRoot);
    Camera* camera = root.camera.Get();
    if (!camera && root.mode == Canvas::Mode::World) camera = Camera::Main();
    const Vec2 point = ScreenToLocal(*root.Owner(), screen, camera);

    // Whether taps reach what lies in a scope at all; each is asked once.
    struct Open { bool blocks = true, seen = true; };
    std::vector<Open> open(scopes.size());
    for (size_t i = 0; i < scopes.size(); ++i) {
        const Scope& scope = scopes[i];
        if (scope.parent >= 0) open[i] = open[size_t(scope.parent)];
        if (scope.group) open[i].blocks = scope.group->blocks && (open[i].blocks || scope.group->ignoreParents);
        if (open[i].seen && (scope.clip || (scope.mask >= 0 && !picture.masks[size_t(scope.mask)].inverted))) {
            const auto local = Flat(toRoot, scope.object->ToWorld()).Back(point);
            open[i].seen = local && Padded(*scope.object, scope.clip ? scope.clip->padding : Vec4()).Contains(*local);
        }
    }
    const Vec3 forward = root.Owner()->Forward();
    for (const Item& item : items) {
        const Scope& scope = scopes[size_t(item.scope)];
        if (!item.graphic->touchable || !open[size_t(item.scope)].blocks || !open[size_t(item.scope)].seen) continue;
        const CanvasNode* board = scope.canvas->Owner()->canvasNode;
        if (!board || !board->receiver) continue;
        const auto local = Flat(toRoot, item.object->ToWorld()).Back(point);
        if (!local || !item.object->Area().Contains(*local)) continue;
        if (board->receiver->ignoreReversed && Dot(item.object->Forward(), forward) <= 0) continue;
        if (!item.graphic->HitAt(*local)) continue;
        hits.push_back({item.object, camera, scope.layer, scope.order});
    }
}

std::vector<CanvasHit> CanvasHitsAt(Vec2 screen) {
    std::vector<CanvasHit> hits;
    for (CanvasTree* tree : CanvasTree::All()) tree->AddHits(screen, hits);
    const std::vector<Camera*>& cameras = Camera::InOrder();
    const auto height = [&](const CanvasHit& hit) {
        // Canvases without a camera lie over all others.
        const auto camera = hit.camera ? std::find(cameras.begin(), cameras.end(), hit.camera) - cameras.begin()
                                       : ptrdiff_t(cameras.size()) + 1;
        return std::make_tuple(camera, hit.layer, hit.order);
    };
    std::reverse(hits.begin(), hits.end());
    std::stable_sort(hits.begin(), hits.end(),
                     [&](const CanvasHit& a, const CanvasHit& b) { return height(a) > height(b); });
    return hits;
}

}  // namespace engine
