#include "shell/widgets/AsyncEffectNode.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Particles.h"
#include "framework/tools/CLog.h"

namespace Resource {

void AsyncEffectNode::Setup(const std::string& path, Delegate<SceneObject*> callback) {
    Recycle();
    LoadPath = path;
    shown = std::move(callback);
    if (Enabled()) OnEnabled();
}

void AsyncEffectNode::OnEnabled() {
    if (!holder) holder = SceneObject::Make("node", Owner());
    if (LoadPath.empty()) {
        CLog::Error("资源路径为空错误");
        return;
    }
    waiting = AsyncPrefabAssetPool::TakeLater(*this, LoadPath, [this](SceneObject* taken) {
        if (!taken) return;
        copy = taken;
        if (KeepOriTransProp)
            AsyncPrefabAssetPool::Place(taken, holder.Get(), OriLocalPos, Quat::Euler(OriLocalRotation), OriLocalScale);
        else
            AsyncPrefabAssetPool::Place(taken, holder.Get());
        if (IsRelativeOrder) Sort(*taken);
        std::exchange(shown, {})(taken);
    });
}

void AsyncEffectNode::Sort(SceneObject& effect) const {
    const Canvas* canvas = Canvas::Of(Owner());
    if (!canvas) return;
    int above = 0;
    for (Particles* particles : effect.GetAllBelow<Particles>()) {
        particles->sortingLayer = canvas->sortingLayer;
        particles->order = ++above;  // counts from the canvas's own
    }
}

void AsyncEffectNode::Recycle() {
    waiting.Stop();
    if (copy) AsyncPrefabAssetPool::ReturnInstance(LoadPath, copy.Get());
    copy = nullptr;
}

}  // namespace Resource
