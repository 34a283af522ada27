#include "games/watersort/skins/BgSkinChange.h"

#include "engine/canvas/Text.h"
#include "engine/tween/Tween.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle::UI::MainMenu {

void BgSkinChange::OnEnabled() {
    NewSkinUIControl* skins = NewSkinUIControl::TryGet();
    if (!skins) return;
    skins->bgSkinControl.AddRefreshSkinAction(Bind<&BgSkinChange::ChangeSkin>(this));
    ChangeSkin();
}

void BgSkinChange::OnDisabled() {
    if (NewSkinUIControl* skins = NewSkinUIControl::TryGet())
        skins->bgSkinControl.RemoveRefreshSkinAction(Bind<&BgSkinChange::ChangeSkin>(this));
}

void BgSkinChange::ChangeSkin() {
    const bool dark = NewSkinUIControl::I().bgSkinControl.colorAdjustType() == NewSkinConst::BgColorAdjustType::Dark;
    if (auto* image = isChangeSp ? Owner()->Get<Image>() : nullptr)
        image->SetSprite(dark ? spInDark.Get() : spInSoft.Get());
    if (auto* text = isChangeCol ? Owner()->Get<Text>() : nullptr) text->SetColor(dark ? colInDark : colInSoft);
}

void LeaveBehind(SceneObject* background) {
    constexpr float Seconds = 0.25f;
    const SceneObject* windows = GameFramework::UIModule::I().UIRoot.Get();
    if (!background || !windows) return;
    background->SetParent(windows->Parent());
    background->SetPlace(windows->Place());
    Tween::Call([background = Ref(background)] { Destroy(background.Get()); }, Seconds).SetUnscaled().Under(background);
}

}  // namespace DrombPuzzle::UI::MainMenu
