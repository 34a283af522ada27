#include "games/packing/fridge/ItemEntity.h"

#include "engine/base/Random.h"
#include "games/packing/fridge/Feel.h"
#include "shell/widgets/AsyncGameObject.h"

namespace Proj_Sarn {

namespace {
/// From the middle of a cell down to the tile on its floor.
constexpr float foot = -0.5f + 0.03f;
}  // namespace

void ItemEntity::OnCreated() {
    allLocalPoints.clear(), bottomLocalPoints.clear();
    for (int x = 0; x < SizeX; ++x)
        for (int y = 0; y < SizeY; ++y)
            for (int z = 0; z < SizeZ; ++z) {
                allLocalPoints.push_back({x, y, z});
                if (y == 0) bottomLocalPoints.push_back({x, y, z});
            }
    boxCollider = Owner()->Get<BoxCollider>();
    if (!ModelObjParent) ModelObjParent = Owner();
    asyncModel = ModelObjParent->Get<Resource::IAsyncObj>();
    if (!asyncModel) asyncModel = static_cast<Resource::IAsyncObj*>(ModelObjParent->Add<Resource::AsyncGameObject>());
}

void ItemEntity::LoadModel(const std::string& path, Delegate<> loaded) {
    ResPath = path;
    onLoaded = std::move(loaded);
    asyncModel->Setup(path, Bind<&ItemEntity::OnModelLoaded>(this));
}

void ItemEntity::OnModelLoaded(SceneObject* loaded) {
    modelObj = loaded;
    modelEuler = shakeBaseEuler = loaded->LocalEuler();
    for (auto* part : loaded->GetAllBelow<MeshRenderer>(true)) part->boxed = 0.7f;
    std::exchange(onLoaded, {})();
}

void ItemEntity::ResetLocalPose() {
    Owner()->SetLocalPosition(LocalPosInItemGroup);
    Owner()->SetLocalEuler(LocalRotInItemGroup);
}

bool ItemEntity::Carries(Cell corner, Cell size) const {
    return inGridPos.y + SizeY == corner.y && inGridPos.x < corner.x + size.x && corner.x < inGridPos.x + SizeX &&
           inGridPos.z < corner.z + size.z && corner.z < inGridPos.z + SizeZ;
}

void ItemEntity::SetBoxCollider(bool on) {
    if (boxCollider) boxCollider->SetEnabled(on);
}

void ItemEntity::Shake(bool on) {
    if (!modelObj) return;
    shakeSequence.Stop();
    if (!on) return modelObj->SetLocalEuler(modelEuler);
    Sequence swing;
    swing.Append(RotateLocalTo(modelObj.Get(), shakeBaseEuler + shakeAmplitude, 0.05f));
    swing.Append(RotateLocalTo(modelObj.Get(), shakeBaseEuler - shakeAmplitude, 0.05f));
    swing.SetDelay(Random::I().Range(0.f, 0.1f)).SetLoops(-1, Loop::Yoyo).Under(this);
    shakeSequence = swing;
}

void ItemEntity::SetPlaceScale() {
    if (!modelObj) return;
    Tween::StopAll(modelObj.Get());
    modelObj->SetLocalScale(0.8f);
    Sequence pop;
    pop.Append(ScaleTo(modelObj.Get(), 1.2f, 0.2f)).Append(ScaleTo(modelObj.Get(), 1.f, 0.2f)).Under(this);
}

// --- the model ---

void ItemEntity::Rest(Vec3 position, float size) {
    hop.Stop();
    sway.Stop();
    restPosition = position;
    restSize = size;
    ModelObjParent->SetLocalPosition(position);
    ModelObjParent->SetLocalScale(size);
    ModelObjParent->SetLocalEuler({});
}

void ItemEntity::RestInGroup() {
    lift = 0;
    Rest({}, waitingSize);
}

void ItemEntity::RestInDrawer(float lifted) {
    lift = lifted;
    const Vec3 middle(static_cast<float>(SizeX - 1) / 2, foot - static_cast<float>(inGridPos.y) + lift,
                      static_cast<float>(SizeZ - 1) / 2);
    Rest(middle, 1);
}

float ItemEntity::Height() const {
    float height = 0;
    if (modelObj)
        if (const auto* part = modelObj->Get<MeshRenderer>(); part && part->mesh)
            height = part->mesh->Bounds().middle.y + part->mesh->Bounds().half.y;
    return height > 0 ? std::min(height, static_cast<float>(SizeY)) : static_cast<float>(SizeY) * 0.9f;
}

void ItemEntity::HopFrom(Vec3 world, float height, bool proud, float wait) {
    constexpr float way = 0.22f, flight = 0.26f, whole = 0.6f, proudFlight = 0.38f;
    const float pace = proud ? flight / proudFlight : 1;
    hop.Stop();
    const Vec3 from = Owner()->ToLocal(world);
    const float startSize = restSize * 0.76f;
    const auto step = [this, from, startSize, height, proud, pace, wait](float seconds) {
        const float time = std::max(seconds - wait, 0.f) * pace, part = Clamp01(time / flight);
        const float along = EaseAt(Ease::OutSine, Clamp01(time / way));
        Vec3 at = Lerp(from, restPosition, along);
        at.y += Feel::Arc(height, part) + Feel::Arc(0.07f, (time - 0.31f) / 0.11f);
        const float size = Lerp(startSize, restSize, EaseAt(Ease::OutBack, part));
        const float stretch = part < 1 ? 0.16f * std::abs(1 - 2 * part) : Feel::Wobble(-0.3f, 5, 0.085f, time - flight);
        ModelObjParent->SetLocalPosition(at);
        ModelObjParent->SetLocalScale(Feel::Squash(stretch, size));
        ModelObjParent->SetLocalEuler({part < 1 ? 14 * std::sin(2 * Pi * part) : 0, proud ? 360 * part : 0, 0});
    };
    step(0);
    hop = Feel::Play(this, wait + whole / pace, step).OnComplete([this] { Rest(restPosition, restSize); });
}

void ItemEntity::DropIn(float delay) {
    constexpr float height = 7;
    hop.Stop();
    const auto step = [this, delay](float time) {
        const float part = Clamp01((time - delay) / fallSeconds);
        ModelObjParent->SetLocalPosition(restPosition + Vec3(0, height * (1 - part * part), 0));
        const float squash = Feel::Wobble(-0.25f, 5, 0.085f, time - delay - fallSeconds);
        ModelObjParent->SetLocalScale(Feel::Squash(squash, restSize * Clamp01(part * 3)));
    };
    step(0);
    hop = Feel::Play(this, delay + fallSeconds + 0.35f, step).OnComplete([this] { Rest(restPosition, restSize); });
}

void ItemEntity::Jump(float height) {
    if (hop.Alive()) return;
    hop = Feel::Play(this, 0.45f, [this, height](float time) {
        ModelObjParent->SetLocalPosition(restPosition + Vec3(0, Feel::Arc(height, time / 0.2f), 0));
        ModelObjParent->SetLocalScale(Feel::Squash(Feel::Wobble(-0.2f, 5, 0.085f, time - 0.2f), restSize));
    });
    hop.OnComplete([this] { Rest(restPosition, restSize); });
}

void ItemEntity::Bob(float by) {
    if (!hop.Alive()) ModelObjParent->SetLocalScale(Feel::Squash(by, restSize));
}

void ItemEntity::Refuse() {
    if (hop.Alive()) return;
    hop = Feel::Play(this, 0.5f, [this](float time) {
        ModelObjParent->SetLocalPosition(restPosition + Vec3(0, restSize * Feel::Arc(0.2f, time / 0.16f), 0));
        ModelObjParent->SetLocalEuler({0, Feel::Wobble(30, 5.5f, 0.14f, time), 0});
    });
    hop.OnComplete([this] { Rest(restPosition, restSize); });
}

void ItemEntity::ShowOn(Cell cell) {
    Owner()->SetLocalPosition({static_cast<float>(cell.x), static_cast<float>(cell.y), static_cast<float>(cell.z)});
    Owner()->SetLocalEuler({});
    Rest({static_cast<float>(SizeX) / 2, foot + 0.5f, static_cast<float>(SizeZ) / 2}, 1);
}

void ItemEntity::Paint(Material* material) {
    for (auto& [part, before] : std::exchange(painted, {}))
        if (part) part->materials = before;
    if (!material) return;
    for (auto* part : ModelObjParent->GetAllBelow<MeshRenderer>(true)) {
        painted.emplace_back(part, part->materials);
        part->materials.assign(std::max<size_t>(part->materials.size(), 1), material);
    }
}

void ItemEntity::Sway(float degrees) {
    if (hop.Alive()) return;
    sway.Stop();
    const float most = SizeY > 1 ? degrees : degrees / 2;
    sway = Feel::Play(this, 0.45f, [this, most](float time) {
        ModelObjParent->SetLocalEuler({0, 0, Feel::Wobble(most, 4, 0.1f, time)});
    });
    sway.OnComplete([this] { ModelObjParent->SetLocalEuler({}); });
}

}  // namespace Proj_Sarn
