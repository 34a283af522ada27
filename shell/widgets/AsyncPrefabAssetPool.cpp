#include "shell/widgets/AsyncPrefabAssetPool.h"

#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/CLog.h"

namespace Resource {

AsyncPrefabAssetPool& AsyncPrefabAssetPool::Instance() {
    if (!instance) {
        SceneObject* object = SceneObject::Make("AsyncGameObjectPool");
        object->SetActive(false);
        instance = object->Add<AsyncPrefabAssetPool>();
    }
    return *instance;
}

const AsyncTemplateRequest& AsyncPrefabAssetPool::GetRequest(const std::string& path) {
    const AsyncTemplateRequest* known = requests.Find(path);
    const bool wasClosed = known && known->state == RequestState::LoadFinished && !known->itemTemplate;
    if (known && !wasClosed) return *known;
    AsyncTemplateRequest& request = requests.Put(path, {path, {}, {}});
    Load(request);
    return request;
}

void AsyncPrefabAssetPool::Load(AsyncTemplateRequest& request) {
    if (request.path.empty()) {
        CLog::Error("资源路径为空错误");
        return;
    }
    request.state = RequestState::Loading;
    const auto loaded = [this, &request](GameFramework::Resources::ResourcesInfo* info) {
        const Template* model = info ? info->mainObject<Template>() : nullptr;
        if (!model) CLog::Error("加载错误:" + request.path);
        request.itemTemplate = model ? model->root : SceneObject::Make("error", Owner());
        RegisterTemplate(request.path, request.itemTemplate.Get());
        request.state = RequestState::LoadFinished;
    };
    GameFramework::ResLoadHelper::LoadAsset(request.path, {this, loaded});
}

void AsyncPrefabAssetPool::RegisterTemplate(const std::string& path, SceneObject* itemTemplate) {
    if (Ref<SceneObject>& known = templates[path]; !known) known = itemTemplate;
    spares.Add(path, {});
}

SceneObject* AsyncPrefabAssetPool::TakeInstance(const std::string& path) {
    const Ref<SceneObject>* itemTemplate = templates.Find(path);
    if (!itemTemplate) return nullptr;
    std::vector<Ref<SceneObject>>& spare = spares[path];
    while (!spare.empty()) {
        const Ref<SceneObject> copy = spare.back();
        spare.pop_back();
        if (copy) return copy.Get();
    }
    return *itemTemplate ? (*itemTemplate)->Copy() : nullptr;
}

void AsyncPrefabAssetPool::ReturnInstance(const std::string& path, SceneObject* copy) {
    if (!copy) return;
    if (!instance) return Destroy(copy);
    instance->spares[path].push_back(copy);
    copy->SetParent(instance->Owner());
}

Routine AsyncPrefabAssetPool::Wait(std::string path, std::function<void(SceneObject*)> taken) {
    // Asked anew each time: the pool ends with its scene, the one who waits perhaps doesn't.
    const auto state = [path] { return Instance().GetRequest(path).state; };
    if (state() == RequestState::None) co_return;
    co_await Until([state] { return state() == RequestState::LoadFinished; });
    taken(Instance().TakeInstance(path));
}

RoutineHandle AsyncPrefabAssetPool::TakeLater(Component& owner, const std::string& path,
                                              std::function<void(SceneObject*)> taken) {
    if (SceneObject* copy = Instance().TakeInstance(path)) {
        taken(copy);
        return {};
    }
    return owner.StartRoutine(Wait(path, std::move(taken)));
}

void AsyncPrefabAssetPool::Place(SceneObject* copy, SceneObject* parent, Vec3 position, Quat rotation, Vec3 scale) {
    if (copy->Layer() != parent->Layer()) copy->SetLayer(parent->Layer(), true);
    copy->SetParent(parent, Keep::Local);
    copy->SetLocalPosition(position);
    copy->SetLocalRotation(rotation);
    copy->SetLocalScale(scale);
}

void AsyncAssetUtil::RecycleChildren(SceneObject* root) {
    for (IAsyncObj* each : root->GetAllBelow<IAsyncObj>(true)) each->Recycle();
}

}  // namespace Resource
