#include "shell/widgets/AsyncGameObject.h"

#include "framework/tools/CLog.h"

namespace Resource {

void AsyncGameObject::Setup(const std::string& given, Delegate<SceneObject*> callback) {
    shown = std::move(callback);
    Setup(given);
}

void AsyncGameObject::Setup(const std::string& given) {
    const std::string wanted = Lower(given);
    if (wanted != path) Recycle();
    path = wanted;
    if (path.empty())
        CLog::Error("资源路径为空错误");
    else
        Load();
}

void AsyncGameObject::OnEnabled() {
    if (!path.empty()) Load();  // a wait ends when the object is switched off
}

void AsyncGameObject::Load() {
    if (copy) return;
    waiting.Stop();
    waiting = AsyncPrefabAssetPool::TakeLater(*this, path, [this](SceneObject* taken) {
        if (!taken) return;
        copy = taken;
        AsyncPrefabAssetPool::Place(taken, Owner());
        std::exchange(shown, {})(taken);
    });
}

void AsyncGameObject::Recycle() {
    if (!copy) return;
    AsyncPrefabAssetPool::ReturnInstance(path, copy.Get());
    copy = nullptr;
    path.clear();
}

}  // namespace Resource
