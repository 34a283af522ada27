#include "games/colourparking/street/CarLook.h"

#include "engine/anim/BodySprings.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/data/SkinDataManager.h"
#include "games/colourparking/street/ColourMark.h"
#include "games/colourparking/street/Paint.h"
#include "games/colourparking/street/SkinLoadHelper.h"

using GameFramework::MsgDispatcher;

namespace Proj_Pelk {

void CarLook::OnCreated() {
    springs = Owner()->GetOrAdd<BodySprings>();
    MsgDispatcher::AddEventListener(Msg::OnChangeCarSkin, Bind<&CarLook::OnCarSkinChanged>(this));
}

void CarLook::OnDestroyed() {
    MsgDispatcher::RemoveEventListener(Msg::OnChangeCarSkin, Bind<&CarLook::OnCarSkinChanged>(this));
}

std::string CarLook::ModelName(int skinId, int size) {
    static constexpr const char* letters[] = {"", "S", "M", "L"};
    if (size < 1 || size > 3) return {};
    const int number = skinId % 1000;
    return Format("Car{0}{1}_{2}", number < 10 ? "0" : "", number, letters[size]);
}

// --- the model ---

void CarLook::Wear(int newSize, int newColour, bool shown) {
    size = newSize, colour = newColour, colourShown = shown;
    LoadCarModelBySkin(GameFramework::DataManagerPool::GetModel<SkinDataManager>()->CarSkinID());
}

void CarLook::OnCarSkinChanged(const Args& args) {
    if (size != 0) LoadCarModelBySkin(args[0].As<int>());
}

void CarLook::LoadCarModelBySkin(int skinId) {
    wanted = ModelName(skinId, size);
    if (wanted == worn && model) return Refresh();
    SkinLoadHelper::I().LoadCarModel(wanted, [me = Ref(this), name = wanted](SceneObject* loaded) {
        if (me && me->wanted == name && me->worn != name) return me->SetCarModel(loaded);
        Destroy(loaded);
    });
}

void CarLook::SetCarModel(SceneObject* loaded) {
    loaded->SetParent(Owner(), Keep::Local);
    loaded->SetLocalPosition({});
    loaded->SetLocalRotation({});
    SceneObject* seats = loaded->FindDeep("Chairs");
    for (int i = 0; chairs && seats && i < chairs->ChildCount() && i < seats->ChildCount(); ++i)
        for (SceneObject* person : std::vector(chairs->Child(i)->Children()))
            person->SetParent(seats->Child(i), Keep::Local);
    if (model) DestroyNow(model);
    model = loaded, chairs = seats;
    roof = loaded->FindDeep("Roof"), onRoof = loaded->FindDeep("Closed"), inside = loaded->FindDeep("Open");
    worn = wanted;
    springs->length = size == 3 ? 2.6f : size == 2 ? 2.f : 1.6f;
    springs->weight = size == 3 ? 1.5f : size == 2 ? 1.2f : 1.f;
    springs->grip = 0.4f;  // cars are larger here than those that the springs are made for
    springs->OnFieldsSet();
    Refresh();
}

// --- how it is seen ---

void CarLook::SetColour(int newColour, bool shown) {
    colour = newColour, colourShown = shown;
    Refresh();
}

void CarLook::SetOpen(bool nowOpen) {
    open = nowOpen;
    Refresh();
}

void CarLook::Refresh() {
    if (!model) return;
    for (auto* mark : model->GetAllBelow<ColourMark>(true)) mark->Show(colourShown ? colour : 0);
    Paint::Dye(*model, colour, colourShown ? 0.f : 1.f, chairs.Get());
    for (SceneObject* part : {roof.Get(), onRoof.Get()})
        if (part) part->SetActive(!open);
    if (inside) inside->SetActive(open);
}

void CarLook::Reveal(int newColour) {
    SetColour(newColour, true);
    Shine(0.85f, 0.28f);
    springs->Kick({.height = 3.2f});
}

void CarLook::Shine(float strength, float seconds) {
    if (!model) return;
    Tween::Run(
        [me = Ref(this), strength](float part) {
            if (!me || !me->model) return;
            for (auto* renderer : me->model->GetAllBelow<MeshRenderer>()) renderer->flash = strength * (1 - part);
        },
        seconds)
        .Under(this);
}

SceneObject* CarLook::Seat(int place) const { return chairs ? chairs->Child(place) : nullptr; }

}  // namespace Proj_Pelk
