#include "framework/data/effects/EffectModule.h"

#include "engine/canvas/Canvas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "framework/data/ConfigRead.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"

namespace GameFramework {

void EffectModule::Init(const Args&) { InitOver(); }

void EffectModule::Shutdown() {
    CloseAll();
    table.Clear();
    for (Ref<SceneObject>* root : {&uiRoot, &worldRoot, &lineRoot}) Destroy(std::exchange(*root, {}));
    m_Initialized = false;
}

// --- the running effects ---

int EffectModule::Show(int id, Vec3 position, Vec3 rotation, Vec3 target, float seconds, SceneObject* parent, int layer,
                       int order) {
    BaseEffect* effect = Create(id, position, rotation, target, seconds, parent, layer, order);
    if (!effect) return 0;
    effects.Put(effect->UID, effect);
    effect->onComplete = [self = Ref(this)](BaseEffect* ended) {
        if (self) self->effects.Remove(ended->UID);
    };
    effect->Start();
    return effect->UID;
}

BaseEffect* EffectModule::Create(int id, Vec3 position, Vec3 rotation, Vec3 target, float seconds, SceneObject* parent,
                                 int layer, int order) {
    ReadEffectData();
    const EffectData* row = GetEffectDataById(id);
    if (!row) return nullptr;
    const bool autoOrder = order != BaseEffect::OrderOfTemplate;
    BaseEffect* effect = nullptr;
    switch (static_cast<EffectType>(row->type)) {
        case EffectType::Line:
            if (!parent) {
                CLog::Error(Format("特效[{0}]缺少起点", id));
                return nullptr;
            }
            effect = New<LineEffect>(*row, position, rotation, parent->Position(), target, LineEffectRoot(), autoOrder);
            break;
        case EffectType::Fly:
            effect =
                New<FlyEffect>(*row, position, rotation, target, seconds, parent ? parent : UIEffectRoot(), autoOrder);
            break;
        case EffectType::Normal:
            effect = New<UIEffect>(*row, position, rotation, parent ? parent : UIEffectRoot(), autoOrder);
            break;
        default: effect = New<BaseEffect>(*row, position, rotation, parent ? parent : WorldEffectRoot(), autoOrder);
    }
    if (autoOrder && order != BaseEffect::OrderOfCanvas)
        effect->SetOrder(layer == -1 ? "Top" : SortingLayers::Name(layer), order);
    return effect;
}

void EffectModule::Close(int uid) {
    BaseEffect* effect = Get(uid);
    effects.Remove(uid);
    if (effect) effect->Stop();
}

void EffectModule::CloseAll() {
    for (const auto& [uid, effect] : std::exchange(effects, {}))
        if (effect) effect->Stop();
}

BaseEffect* EffectModule::Get(int uid) const {
    const Ref<BaseEffect>* effect = effects.Find(uid);
    return effect ? effect->Get() : nullptr;
}

double EffectModule::GetEffectDuration(int uid) const {
    const BaseEffect* effect = Get(uid);
    return effect ? effect->Config.duration : 0;
}

// --- the table ---

const EffectData* EffectModule::GetEffectDataById(int id) {
    const EffectData* row = table.Find(id);
    if (!row) CLog::Error(Format("未找到ID[{0}]为的特效", id));
    return row;
}

void EffectModule::SetEffectData(OrderedMap<int, EffectData> rows) {
    table = std::move(rows);
    tableLoaded = true;
}

void EffectModule::ReadEffectData() {
    if (tableLoaded || !ConfigRead::CanRead("Effect")) return;
    CLog::EffectLog("Effect:设置特效数据");
    for (const EffectData& row : ConfigRead::ReadConfigList<EffectData>("EffectConfig"))
        if (!table.Add(row.id, row)) CLog::Error(Format("表[EffectConfig]中有相同键({0})", row.id));
    tableLoaded = true;
}

// --- roots, made at their first use ---

SceneObject* EffectModule::UIEffectRoot() {
    if (!uiRoot) uiRoot = SceneObject::Make("_UIEffectRoot", UIModule::I().canvas.Get());
    return uiRoot.Get();
}

SceneObject* EffectModule::WorldEffectRoot() {
    if (!worldRoot) {
        worldRoot = SceneObject::Make("__WorldEffectRoot");
        Scenes::KeepAlways(worldRoot.Get());
    }
    return worldRoot.Get();
}

SceneObject* EffectModule::LineEffectRoot() {
    if (!lineRoot) {
        lineRoot = SceneObject::Make("_LineEffectRoot", UIModule::I().UIRoot.Get());
        auto* canvas = lineRoot->Add<Canvas>();
        canvas->overrideSorting = true;
        canvas->SetSorting("Top", 100);
    }
    return lineRoot.Get();
}

Vec2 EffectModule::WorldToRectLocalPoint(Vec3 world) {
    const auto& camera = UIModule::I().UICamera;
    if (!camera) return {};
    return ScreenToLocal(*LineEffectRoot(), camera->WorldToScreen(world), camera.Get());
}

}  // namespace GameFramework
