#include "framework/core/UpdateManager.h"

#include "engine/scene/Scenes.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

UpdateManager& UpdateManager::Instance() {
    if (!instance) {
        SceneObject* object = Scenes::Find("UpdateManager");
        if (!object) object = SceneObject::Make("UpdateManager");
        instance = object->GetOrAdd<UpdateManager>();
        Scenes::KeepAlways(object);
    }
    return *instance;
}

UpdateManager* UpdateManager::TryGet() { return instance.Get(); }

void UpdateManager::Drop() {
    if (!instance) return;
    // A new manager may be asked for in this very frame, so the old object must not be found any more.
    instance->Owner()->SetName("UpdateManager (ended)");
    Destroy(instance->Owner());
    instance = nullptr;
}

int UpdateManager::Add(Pass pass, UpdateHandle handle) {
    List(pass).push_back({++lastIndex, std::move(handle)});
    return lastIndex;
}

void UpdateManager::RemoveHandleById(int id) {
    if (!instance) return;
    auto& ids = instance->removeIdList;
    if (std::find(ids.begin(), ids.end(), id) == ids.end()) ids.push_back(id);
}

void UpdateManager::RemoveHandle(const UpdateHandle& handle) {
    if (!instance) return;
    auto& handles = instance->removeHandleList;
    if (std::find(handles.begin(), handles.end(), handle) == handles.end()) handles.push_back(handle);
}

void UpdateManager::AddUpdateData(int id, const std::string& actionName, const std::string& handle) {
    if (!Instance().updateDataDict.try_emplace(id, UpdateData{actionName, handle}).second)
        CLog::Error("重复添加：" + std::to_string(id));
}

void UpdateManager::ApplyRemovals() {
    const auto removeFirst = [this](Pass pass, const auto& isWanted) {
        auto& list = List(pass);
        const auto found = std::find_if(list.begin(), list.end(), isWanted);
        if (found == list.end()) return false;
        updateDataDict.erase(found->id);
        list.erase(found);
        return true;
    };
    for (const int id : std::exchange(removeIdList, {})) {
        const auto isIt = [id](const Entry& entry) { return entry.id == id; };
        removeFirst(Pass::Normal, isIt) || removeFirst(Pass::Force, isIt) || removeFirst(Pass::Fixed, isIt);
    }
    for (const UpdateHandle& handle : std::exchange(removeHandleList, {})) {
        const auto isIt = [&](const Entry& entry) { return entry.handle == handle; };
        removeFirst(Pass::Normal, isIt) || removeFirst(Pass::Force, isIt);
        removeFirst(Pass::Fixed, isIt);
    }
}

void UpdateManager::Run(Pass pass) {
    const size_t count = List(pass).size();
    for (size_t i = 0; i < count; ++i) UpdateHandle(List(pass)[i].handle)();  // the list may grow meanwhile
}

void UpdateManager::OnUpdate() {
    if (isPause) return;
    ApplyRemovals();
    Run(Pass::Force);
    Run(Pass::Normal);
}

void UpdateManager::OnFixedStep() {
    if (!isPause) Run(Pass::Fixed);
}

}  // namespace GameFramework
