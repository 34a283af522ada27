#include "engine/canvas/CanvasHits.h"

#include "engine/canvas/CanvasTree.h"
#include "engine/canvas/Flat.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Groups.h"
#include "engine/draw/Camera.h"

namespace engine {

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
