#include "games/parking/city/ModelCameraHelper.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Layers.h"
#include "engine/tween/Tween.h"
#include "framework/resources/LoadHelper.h"
#include "games/parking/city/GlobalRegisterControl.h"
#include "games/parking/data/ConfigMgr.h"

using GameFramework::LoadHelper;

namespace Proj_Tavik {

namespace {
constexpr int TextureSide = 256;
constexpr float TurnSeconds = 14;
}  // namespace

ModelCameraHelper& ModelCameraHelper::Instance() {
    if (!instance) instance = New<ModelCameraHelper>();
    return *instance;
}

void ModelCameraHelper::Setnull() {
    if (!instance) return;
    instance->Dispose();
    for (const auto& texture : instance->textures) Destroy(texture);
    DestroyNow(std::exchange(instance, nullptr));
}

// --- pictures ---

void ModelCameraHelper::GetIcon(const Object& requester, RawImage* image, const DecorateConfig& row) {
    DisposeBySerId(requester);
    layer = layer + 1 >= FirstLayer + Count ? FirstLayer : layer + 1;
    camera = (camera + 1) % Count;
    const int number = ++asked;
    pictures.Put(requester.Id(), {nullptr, size_t(camera), number});
    LoadHelper::LoadModelPrefab("Decorate/" + row.icon, [id = requester.Id(), number, seen = layer, shown = Ref(image),
                                                         row = &row](int, SceneObject* model) {
        Picture* picture = instance ? instance->pictures.Find(id) : nullptr;
        if (!model) return;
        if (!picture || picture->number != number || !shown) return Destroy(model);  // asked for another one meanwhile
        picture->model = model;
        model->SetLayer(seen, true);
        instance->Show(*model, picture->camera, *shown, *row);
    });
}

void ModelCameraHelper::Show(SceneObject& model, size_t place, RawImage& image, const DecorateConfig& row) {
    FindCameras();
    Camera* eye = place < cameras.size() ? cameras[place].Get() : nullptr;
    if (!eye) return;
    // Around the middle of what is seen, so that it can turn there.
    SceneObject* table = SceneObject::Make("Table");
    model.SetParent(table, Keep::Local);
    const float frame = Centre(model) * model.LocalScale().x;
    if (row.offect.size() == 3)
        table->SetLocalPosition(Vec3(float(row.offect[0]), float(row.offect[1]), float(row.offect[2])) / 10000);
    table->SetLocalScale(float(row.scale) / 10000);
    RotateLocalTo(table, {0, 360, 0}, TurnSeconds, Turn::Full)
        .SetEase(Ease::Linear)
        .SetLoops(-1)
        .SetUnscaled()
        .SetRest(20);
    eye->layers = Layers::Mask(model.Layer());
    eye->orthographicSize = std::max(0.1f, frame);
    eye->target = textures[place];
    eye->Owner()->SetActive(true);
    image.SetTexture(textures[place].Get());
    image.SetAlpha(1);
}

float ModelCameraHelper::Centre(SceneObject& model) {
    const Matrix fromWorld = model.ToWorld().Inverse();
    Vec3 low(1e9f, 1e9f, 1e9f), high = low * -1;
    for (const MeshRenderer* part : model.GetAllBelow<MeshRenderer>()) {
        if (!part->mesh) continue;
        const auto& box = part->mesh->Bounds();
        const Matrix place = fromWorld * part->Owner()->ToWorld();
        for (int corner = 0; corner < 8; ++corner) {
            const Vec3 at = place.Point(box.middle + Vec3(corner & 1 ? box.half.x : -box.half.x,
                                                          corner & 2 ? box.half.y : -box.half.y,
                                                          corner & 4 ? box.half.z : -box.half.z));
            low = {std::min(low.x, at.x), std::min(low.y, at.y), std::min(low.z, at.z)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y), std::max(high.z, at.z)};
        }
    }
    if (low.x > high.x) return 1;
    const Vec3 middle = (low + high) * 0.5f;
    model.SetLocalPosition(model.LocalRotation() * (middle * -model.LocalScale().x));
    return (high - low).Length() / 2;
}

void ModelCameraHelper::FindCameras() {
    if (!cameras.empty() && cameras.front()) return;
    cameras.clear();
    const auto& city = GlobalRegisterControl::weskelUIScene;
    SceneObject* list = city ? city->FindDeep("modelCameraList") : nullptr;
    if (!list) return Log::Error("There is no modelCameraList: what can be bought has no pictures");
    for (Camera* each : list->GetAllBelow<Camera>(true)) cameras.emplace_back(each);
    while (textures.size() < cameras.size()) textures.emplace_back(New<RenderTexture>(TextureSide, TextureSide));
}

// --- letting go ---

void ModelCameraHelper::DisposeBySerId(const Object& requester) {
    const Picture* picture = pictures.Find(requester.Id());
    if (!picture) return;
    if (picture->model) Destroy(picture->model->Parent() ? picture->model->Parent() : picture->model.Get());
    const size_t freed = picture->camera;
    pictures.Remove(requester.Id());
    for (const auto& [id, other] : pictures)
        if (other.camera == freed) return;  // a fourth picture has it
    if (freed < cameras.size() && cameras[freed]) cameras[freed]->Owner()->SetActive(false);
}

void ModelCameraHelper::Dispose() {
    for (const auto& [id, picture] : pictures)
        if (picture.model) Destroy(picture.model->Parent() ? picture.model->Parent() : picture.model.Get());
    pictures.Clear();
    ReleaseCameraRT();
}

void ModelCameraHelper::ReleaseCameraRT() {
    if (!instance) return;
    for (const auto& camera : instance->cameras)
        if (camera) camera->target = nullptr, camera->Owner()->SetActive(false);
}

}  // namespace Proj_Tavik
