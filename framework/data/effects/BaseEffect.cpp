#include "framework/data/effects/BaseEffect.h"

#include "engine/canvas/Canvas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/WorldGraphic.h"
#include "engine/tween/Tween.h"
#include "framework/core/AssetSource.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/resources/ResourcesInfo.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

namespace {
int NextUid() {
    static int last = 0;
    return ++last;
}
}  // namespace

BaseEffect::BaseEffect(const EffectData& config, Vec3 position, Vec3 rotation, SceneObject* parent, bool autoOrder)
    : UID(NextUid()), Config(config), m_parent(parent), m_pos(position), m_rot(rotation), m_autoOrder(autoOrder) {}

void BaseEffect::Start() {
    static constexpr const char* folders[] = {"UI/", "Fly/", "Line/", "Scene/"};
    const auto type = static_cast<size_t>(Config.type);
    const std::string path = "Effect/" + std::string(type < std::size(folders) ? folders[type] : "") + Config.res;
    AssetSource::I().Load<Template>(path + ".prefab", [self = Ref(this), path](Template* model, const Release&) {
        if (!self || self->m_isDispose) return;  // closed while it was loading
        if (model && self->m_parent) return self->OnLoaded(Resources::ResourcesInfo::Copy(model, false));
        if (!model) CLog::Error("特效加载失败:" + path);
        self->End();
    });
}

Routine BaseEffect::Await() {
    co_await Until([self = Ref(this)] { return !self || self->gameObject || self->m_isDispose; });
}

void BaseEffect::OnLoaded(SceneObject* copy) {
    gameObject = copy;
    copy->SetParent(m_parent.Get(), Keep::Local);
    copy->SetLocalPosition(m_pos);
    copy->SetLocalEuler(m_rot);
    if (m_worldPos) copy->SetPosition(*m_worldPos);
    SetComponent();
    scope.Start(Play());
}

Routine BaseEffect::Play() {
    gameObject->SetActive(m_isActive);
    if (Config.duration <= 0) co_return;
    co_await Seconds(Config.duration);
    End();
}

void BaseEffect::End() {
    if (m_isDispose) return;
    Dispose();
    if (onComplete) onComplete(this);
}

void BaseEffect::Dispose() {
    m_isDispose = true;
    Destroy(std::exchange(gameObject, {}));
    Destroy(this);
}

// --- sorting ---

void BaseEffect::SetOrder(const std::string& sortingLayer, int order) {
    m_sortingLayer = sortingLayer;
    m_sortingOrder = order;
    m_orderPending = !gameObject;
    if (!gameObject) return;
    // Things in the world know no layers: one of a higher layer has a higher order than all below it.
    constexpr int ordersInLayer = 1 << 16;
    for (WorldGraphic* thing : gameObject->GetAllBelow<WorldGraphic>(true))
        thing->sortingOrder = SortingLayers::Find(sortingLayer) * ordersInLayer + order;
    for (Canvas* canvas : gameObject->GetAllBelow<Canvas>(true))
        if (canvas != m_canvas) canvas->SetSorting(sortingLayer, canvas->order + order);
    // All that the template shows without a canvas of its own is lifted by one around it.
    if (!m_canvas && !gameObject->Get<Canvas>()) {
        m_canvas = gameObject->Add<Canvas>();
        m_canvas->mode = Canvas::Of(m_parent.Get()) ? Canvas::Mode::Screen : Canvas::Mode::World;
        m_canvas->overrideSorting = true;
    }
    if (m_canvas) m_canvas->SetSorting(sortingLayer, order);
}

namespace {
/// Whose order counts where the object is drawn.
const Canvas* SortedBy(const SceneObject& object) {
    const Canvas* canvas = Canvas::Of(&object);
    while (canvas && !canvas->overrideSorting && !canvas->IsRoot()) canvas = Canvas::Of(canvas->Owner()->Parent());
    return canvas;
}
}  // namespace

void BaseEffect::SetComponent() {
    if (!m_autoOrder) return;
    if (m_sortingOrder == OrderOfCanvas) {
        const Canvas* canvas = SortedBy(*gameObject);
        SetOrder(canvas ? canvas->sortingLayer : "", canvas ? canvas->order + 1 : OrderOfCanvas);
    } else if (m_orderPending) {
        SetOrder(m_sortingLayer, m_sortingOrder);
    }
}

// --- place ---

void BaseEffect::SetPosition(Vec3 local) {
    m_pos = local;
    if (gameObject) gameObject->SetLocalPosition(local);
}

void BaseEffect::SetWorldPosition(Vec3 world) {
    if (gameObject)
        gameObject->SetPosition(world);
    else
        m_worldPos = world;
}

void BaseEffect::SetActive(bool on) {
    m_isActive = on;
    if (gameObject) gameObject->SetActive(on);
}

// --- effects between two points ---

namespace {
/// Turns the object's upward axis towards a point.
void TurnUpTo(SceneObject& object, Vec3 from, Vec3 to) {
    const Vec3 way = to - from;
    if (way.Length() <= 0) return;
    const float flat = std::hypot(way.x, way.y);
    const Quat tilt = Quat::AngleAxis(ToDegrees(std::atan2(way.z, flat)), Vec3(1, 0, 0));  // 0 on the UI
    object.SetRotation(Quat::Euler(0, 0, ToDegrees(std::atan2(-way.x, way.y))) * tilt);
}
}  // namespace

Routine FlyEffect::Play() {
    gameObject->SetActive(m_isActive);
    TurnUpTo(*gameObject, gameObject->Position(), m_target);
    MoveTo(gameObject.Get(), m_target, m_flyTime).Under(this).OnComplete([this] { End(); });
    co_return;
}

Routine LineEffect::Play() {
    TurnUpTo(*gameObject, m_start, m_target);
    auto& module = EffectModule::I();
    const float length = Distance(module.WorldToRectLocalPoint(m_start), module.WorldToRectLocalPoint(m_target));
    const Vec3 scale = gameObject->LocalScale();
    gameObject->SetLocalScale({scale.x, length / 256, scale.z});
    gameObject->SetPosition(m_start);
    return BaseEffect::Play();
}

}  // namespace GameFramework
