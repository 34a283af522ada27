#include "engine/canvas/CanvasTree.h"

#include <array>
#include <bit>

#include "engine/canvas/Flat.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Groups.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MaterialState.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Shaders.h"
#include "engine/scene/Scenes.h"

namespace engine {

namespace {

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

/// In the processor's registers: a call of `memcmp` for each point costs more than all else that moving elements need.
bool Same(const CanvasPoint& a, const CanvasPoint& b) {
    using Words = std::array<uint64_t, sizeof(CanvasPoint) / 8>;
    static_assert(sizeof(Words) == sizeof(CanvasPoint));
    const auto left = std::bit_cast<Words>(a), right = std::bit_cast<Words>(b);
    uint64_t apart = 0;
    for (size_t i = 0; i < left.size(); ++i) apart |= left[i] ^ right[i];
    return apart == 0;
}

Rect AroundAll(const std::vector<CanvasPoint>& points) {
    if (points.empty()) return {};
    Vec2 low(points[0].x, points[0].y), high = low;
    for (const CanvasPoint& point : points) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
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
    for (uint32_t i = 0; i < nextItems.size(); ++i) {
        Item& next = nextItems[i];
        const uint32_t before = std::exchange(next.graphic->place, i);
        if (before >= items.size() || items[before].graphic != next.graphic) continue;
        Item& old = items[before];
        // All but its place in the tree.
        const Item place = next;
        next = std::exchange(old, {});
        next.graphic = place.graphic, next.object = place.object, next.scope = place.scope, next.mask = place.mask;
        next.written = next.written && next.hidden == place.hidden && next.mask < 0;
        next.hidden = place.hidden;
    }
    for (Item& gone : items) LeaveRoom(gone);
    std::swap(scopes, nextScopes);
    std::swap(items, nextItems);
    picture.masks.resize(size_t(masks));
    ordered = batched = false;
    Tidy();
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
        scope.alpha = alpha;

        int layer = above.layer, order = above.order;
        if (scope.canvas->Owner() == scope.object && (scope.canvas == &root || scope.canvas->overrideSorting))
            layer = SortingLayers::Find(scope.canvas->sortingLayer), order = scope.canvas->order;
        if (layer != scope.layer || order != scope.order) ordered = false;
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
            if (layer != item.layer || order != item.order) ordered = false;
            if (item.graphic->picture.get() != item.texture || item.graphic->look.get() != item.material)
                batched = false;
        }
    for (Item& item : items) {
        if (const Mask* mask = item.mask >= 0 ? MaskOf(*item.object) : nullptr;
            mask && item.hidden == mask->showsItself)
            item.hidden = !item.hidden, item.written = false;
        if (item.written && item.alpha == scopes[size_t(item.scope)].alpha &&
            !(moved && item.object->Version() != item.placement) && item.outside == IsOutside(item))
            continue;
        Write(item);
    }
    if (!ordered) Order();
    if (!batched) MakeBatches();

    for (const uint32_t i : moving) picture.batches[items[i].batch].moves = false;
    for (const uint32_t i : moving)
        if (items[i].graphic->Moves()) picture.batches[items[i].batch].moves = true;
}

bool CanvasTree::IsOutside(const Item& item) const {
    const int clip = scopes[size_t(item.scope)].clipPlace;
    return clip >= 0 && !picture.clips[size_t(clip)].Overlaps(item.around);
}

/// What turns while it is hidden costs nothing.
void CanvasTree::Write(Item& item) {
    const std::vector<CanvasPoint>& from = item.graphic->points;
    const Flat flat(toRoot, item.object->ToWorld());
    item.alpha = scopes[size_t(item.scope)].alpha;
    item.placement = item.object->Version();
    if (!std::exchange(item.written, true)) item.own = AroundAll(from);
    item.around = flat.Around(item.own);
    item.outside = IsOutside(item);
    const bool hidden = item.hidden || item.outside || item.graphic->clear || item.alpha <= 0 || flat.ShowsNothing();
    const auto count = hidden ? 0u : uint32_t(from.size());
    if (count != item.used) batched = false;
    bool differs = count > item.room;
    if (differs) TakeRoom(item, count);
    item.used = count;
    const auto factor = uint32_t(item.alpha * 256 + 0.5f);
    CanvasPoint* to = picture.points.data() + item.first;
    for (uint32_t i = 0; i < count; ++i) {
        CanvasPoint point = from[i];
        const float x = point.x, y = point.y;
        point.x = flat.xx * x + flat.yx * y + flat.x;
        point.y = flat.xy * x + flat.yy * y + flat.y;
        point.color[3] = uint8_t(point.color[3] * factor >> 8);
        if (point.picture == 0) point.picture = item.picture;
        differs |= !Same(to[i], point);
        to[i] = point;
    }
    if (differs) picture.Written(item.first, count);

    if (item.mask < 0) return;
    ++picture.version;
    CanvasMask& mask = picture.masks[size_t(item.mask)];
    mask.picture = item.graphic->picture;
    mask.points = from;
    for (CanvasPoint& point : mask.points) {
        const Vec2 at = flat * Vec2(point.x, point.y);
        point.x = at.x, point.y = at.y;
        std::fill(std::begin(point.color), std::end(point.color), uint8_t(255));  // its shape counts, not its colour
    }
    mask.area = AroundAll(mask.points);
}

void CanvasTree::TakeRoom(Item& item, uint32_t size) {
    // What has grown once will grow again: typed texts, particles.
    if (item.room > 0) size += size / 2 / 6 * 6;
    LeaveRoom(item);
    auto fits = std::find_if(spare.begin(), spare.end(),
                             [&](const Room& room) { return room.size >= size && room.size <= size * 2; });
    if (fits != spare.end()) {
        item.first = fits->first, item.room = fits->size;
        *fits = spare.back();
        spare.pop_back();
    } else {
        item.first = uint32_t(picture.points.size()), item.room = size;
        picture.points.resize(item.first + size);
    }
    batched = false;
}

void CanvasTree::LeaveRoom(Item& item) {
    if (item.room > 0) spare.push_back({item.first, item.room});
    item.room = 0;
}

void CanvasTree::Tidy() {
    size_t held = 0;
    for (const Item& item : items) held += item.room;
    if (picture.points.size() <= 2 * held + 4096) return;
    picture.points.clear();
    spare.clear();
    for (Item& item : items) item.room = item.used = 0, item.written = false;
}

void CanvasTree::Order() {
    ordered = true;
    batched = false;
    drawing.resize(items.size());
    std::iota(drawing.begin(), drawing.end(), 0u);
    for (Item& item : items) {
        const Scope& scope = scopes[size_t(item.scope)];
        item.layer = scope.layer, item.order = scope.order;
        item.graphic->Sort(item.layer, item.order);
    }
    const auto place = [this](uint32_t i) { return std::make_tuple(items[i].layer, items[i].order, i); };
    std::sort(drawing.begin(), drawing.end(), [&](uint32_t a, uint32_t b) { return place(a) < place(b); });
}

void CanvasTree::MakeBatches() {
    batched = true;
    picture.batches.clear();
    static auto& before = *new std::vector<uint32_t>;  // kept for its memory
    std::swap(before, picture.corners);
    size_t count = 0;
    for (const Item& item : items) count += item.used;
    picture.corners.resize(count);
    uint32_t next = 0;
    moving.clear();
    for (const uint32_t index : drawing) {
        Item& item = items[index];
        const Graphic& graphic = *item.graphic;
        const Scope& scope = scopes[size_t(item.scope)];
        item.texture = graphic.picture.get();
        item.material = graphic.look.get();
        if (item.used == 0) continue;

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
            batch->outsideMasks != graphic.OutsideMasks() || slot() == pictures ||
            (!CanvasPicture::mixes && batch->glyphs != graphic.hasGlyphs)) {
            batch = &picture.batches.emplace_back();
            batch->first = next;
            batch->layer = item.layer, batch->order = item.order;
            batch->material = graphic.look;
            batch->clip = scope.clipPlace;
            batch->masks = scope.masks;
            batch->outsideMasks = graphic.OutsideMasks();
        }
        if (item.texture) {
            const auto place = uint8_t(slot());
            batch->pictures[place] = graphic.picture;
            if (std::exchange(item.picture, place) != place) {
                for (uint32_t i = 0; i < item.used; ++i)
                    if (graphic.points[i].picture == 0) picture.points[item.first + i].picture = place;
                picture.Written(item.first, item.used);
            }
        }
        item.batch = uint32_t(picture.batches.size() - 1);
        if (item.material && item.material->look->moves) moving.push_back(index);
        batch->glyphs = batch->glyphs || graphic.hasGlyphs;
        std::iota(picture.corners.begin() + next, picture.corners.begin() + next + item.used, item.first);
        next += item.used;
        batch->count = next - batch->first;
    }
    if (picture.corners != before) ++picture.cornersVersion;
}

}  // namespace engine
