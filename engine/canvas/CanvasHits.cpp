#include "engine/canvas/CanvasHits.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasTree.h"
#include "engine/canvas/Flat.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Groups.h"
#include "engine/draw/Camera.h"

namespace engine {

namespace {

/// A fingertip covers a ninth of the width that a canvas is made for.
constexpr float fingertipsAcross = 9;

/// How far a tap lies beside the object: 0 within it, nothing where it is too far away. Small buttons take taps from as
/// far as a fingertip reaches.
std::optional<float> Away(const SceneObject& object, Vec2 point, float fingertip) {
    const Rect area = object.Area();
    if (area.Contains(point)) return 0.f;
    const Vec2 middle(area.x + area.width / 2, area.y + area.height / 2);
    const float x = std::abs(point.x - middle.x), y = std::abs(point.y - middle.y);
    if (x > std::max(area.width, fingertip) / 2 || y > std::max(area.height, fingertip) / 2) return std::nullopt;
    const auto* button = object.Get<Touchable>();
    if (!button || !button->CanInteract()) return std::nullopt;
    return std::max({x - area.width / 2, y - area.height / 2, 0.01f});
}

/// Of the buttons beside the finger only the nearest counts, and only where nothing under it can be tapped.
void KeepNearest(std::vector<CanvasHit>& hits) {
    const auto isHit = [](const CanvasHit& hit) { return hit.away <= 0; };
    const auto first = std::find_if(hits.begin(), hits.end(), isHit);
    const auto nearest = std::min_element(hits.begin(), first, [](auto& a, auto& b) { return a.away < b.away; });
    const bool isTaken = first != hits.end() && first->object->GetAbove<ClickHandler>();
    const SceneObject* button = nearest != first && !isTaken ? nearest->object : nullptr;
    std::erase_if(hits, [&](const CanvasHit& hit) { return !isHit(hit) && hit.object != button; });
}

}  // namespace

void CanvasTree::AddHits(Vec2 screen, std::vector<CanvasHit>& hits) {
    picture.toWorld = root.Owner()->ToWorld();
    toRoot = picture.toWorld.Inverse();
    UpdateScopes(toRoot);
    Camera* camera = root.camera.Get();
    if (!camera && root.mode == Canvas::Mode::World) camera = Camera::Main();
    const Vec2 point = ScreenToLocal(*root.Owner(), screen, camera);

    // Whether taps reach what lies in a scope at all; each is asked once.
    struct Open {
        bool blocks = true, seen = true;
    };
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
    const float fingertip = root.mode == Canvas::Mode::Screen ? root.reference.x / fingertipsAcross : 0;
    for (const Item& item : items) {
        const Scope& scope = scopes[size_t(item.scope)];
        if (!item.graphic->touchable || !open[size_t(item.scope)].blocks || !open[size_t(item.scope)].seen) continue;
        const CanvasNode* board = scope.canvas->Owner()->canvasNode;
        if (!board || !board->receiver) continue;
        const Flat flat(toRoot, item.object->ToWorld());
        const auto local = flat.Back(point);
        const float scale = Vec2(flat.xx, flat.xy).Length();
        const auto away = local ? Away(*item.object, *local, fingertip / scale) : std::nullopt;
        if (!away) continue;
        if (board->receiver->ignoreReversed && Dot(item.object->Forward(), forward) <= 0) continue;
        if (*away <= 0 && !item.graphic->HitAt(*local)) continue;
        hits.push_back({item.object, camera, scope.layer, scope.order, *away});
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
    KeepNearest(hits);
    return hits;
}

}  // namespace engine
