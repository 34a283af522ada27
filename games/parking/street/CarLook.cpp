#include "games/parking/street/CarLook.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/resources/ResLoadHelper.h"
#include "games/parking/data/Messages.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/street/SkinLoadHelper.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {
constexpr int FirstCar = 1012;  // every player has it
}

void CarLook::OnEnabled() {
    MsgDispatcher::AddEventListener(Msg::OnChangeCarSkin, Bind<&CarLook::OnChangeCarSkin>(this));
    if (size == 0) return;
    const int skinId = User().GetUseSkinIDWithSkinType(SkinTP::Car);
    if (ModelName(skinId, size) != wanted) ApplyCarSkin(skinId);  // another one was chosen while the car was hidden
}

void CarLook::OnDisabled() {
    MsgDispatcher::RemoveEventListener(Msg::OnChangeCarSkin, Bind<&CarLook::OnChangeCarSkin>(this));
}

std::string CarLook::ModelName(int skinId, int size) {
    static constexpr const char* letters[] = {"", "S", "M", "L"};
    if (size < 1 || size > 3) return {};
    const int number = skinId % 1000 + 1;
    return Format("TAVIK_car{0}{1}_{2}", number < 10 ? "0" : "", number, letters[size]);
}

void CarLook::Wear(int newSize, int newColour) {
    size = newSize, colour = newColour;
    ApplyCarSkin(User().GetUseSkinIDWithSkinType(SkinTP::Car));
}

void CarLook::Keep() { shown = Owner()->Child(0); }

void CarLook::OnChangeCarSkin(const Args& args) {
    if (size != 0) ApplyCarSkin(args[0].As<int>());
}

void CarLook::ApplyCarSkin(int skinId) {
    wanted = ModelName(skinId, size);
    if (wanted.empty()) return Log::Error("car_mesh error");
    if (const auto* known = models.Find(wanted); known && *known) return Show(known->Get());
    const ISkin* skin = Tables().Skin(skinId);
    ResLoadHelper::LoadPrefabOri(
        ModelPath(skinId, size),
        scope.Guard([this, name = wanted, paint = skin ? skin->materialID : 0](Resources::ResourcesInfo* info) {
            if (const auto* known = models.Find(name); known && *known) return;  // asked for twice
            SceneObject* model = info ? info->Instantiate(false) : nullptr;
            if (!model) {
                Log::Error(Format("网格加载出错，请检查配置:{0}", name));
                if (!shown && name != ModelName(FirstCar, size))
                    ApplyCarSkin(FirstCar);  // else the car keeps what it has
                return;
            }
            model->SetParent(Owner(), Keep::Local);
            models.Put(name, model);
            if (paint != 0) Paint(*model, paint);
            if (name == wanted) Show(model);
        }));
}

/// With the material and the picture that all cars of a skin wear; most have none.
void CarLook::Paint(SceneObject& model, int materialId) {
    const auto renderers = [model = Ref(&model)] {
        return model ? model->GetAllBelow<MeshRenderer>(true) : std::vector<MeshRenderer*>();
    };
    ResLoadHelper::LoadMaterial(Format("Scene/car_{0}", materialId), [renderers](Resources::ResourcesInfo* info) {
        if (auto* material = info ? info->mainObject<Material>() : nullptr)
            for (MeshRenderer* each : renderers()) each->materials = {material};
    });
    SkinLoadHelper::I().LoadCarTexture(
        colour,
        [renderers](Texture* picture) {
            for (MeshRenderer* each : renderers()) each->texture = picture;
        },
        materialId);
}

void CarLook::Show(SceneObject* model) {
    if (shown && shown != model) shown->SetActive(false);
    shown = model;
    model->SetActive(true);
    lighting.Stop();
    Dye();
}

const Color& CarLook::OwnColour() const {
    static const Color colours[] = {Color::Hex(0xF2403C), Color::Hex(0xFFC61A), Color::Hex(0x3FC24A),
                                    Color::Hex(0x2A97F5), Color::Hex(0x9556EE), Color::Hex(0xFF7DBB),
                                    Color::Hex(0xFF8A1F)};
    return colours[size_t(std::max(0, colour - 1)) % std::size(colours)];
}

void CarLook::Dye(float light) {
    const Color& own = OwnColour();
    for (auto* renderer : shown->GetAllBelow<MeshRenderer>(true))
        renderer->color = {own.r * light, own.g * light, own.b * light};
}

/// Its own colour grows brighter: white laid over it would look milky.
void CarLook::LightUp() {
    if (!shown) return;
    lighting.Stop();
    lighting = Tween::Run([this](float part) { Dye(Lerp(1.45f, 1, part)); }, 0.18f).SetEase(Ease::InQuad).Under(this);
}

}  // namespace Proj_Tavik
