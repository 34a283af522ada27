#include "games/colourparking/street/SkinLoadHelper.h"

#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/CLog.h"

using namespace GameFramework;

namespace Proj_Pelk {

void SkinLoadHelper::LoadCarModel(const std::string& name, std::function<void(SceneObject*)> callback) {
    const std::string path = "CarPrefabs/" + name;
    if (const auto* known = models.Find(path); known && *known && (*known)->MyAssetBundle())
        return callback((*known)->Instantiate());
    ResLoadHelper::LoadPrefab(path,
                              scope.Guard([this, path, callback = std::move(callback)](Resources::ResourcesInfo* info) {
                                  SceneObject* model = info ? info->Instantiate() : nullptr;
                                  if (!model) return CLog::Error("车辆模型加载出错，请检查:" + path);
                                  models.Put(path, info);
                                  callback(model);
                              }));
}

}  // namespace Proj_Pelk
