#include "games/watersort/screens/toolkit/BgSkinChange.h"

#include "engine/canvas/Text.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle::UI::MainMenu {

void BgSkinChange::ChangeSkin() {
    const bool dark = NewSkinUIControl::I().bgSkinControl.colorAdjustType() == NewSkinConst::BgColorAdjustType::Dark;
    if (auto* image = isChangeSp ? Owner()->Get<Image>() : nullptr)
        image->SetSprite(dark ? spInDark.Get() : spInSoft.Get());
    if (auto* text = isChangeCol ? Owner()->Get<Text>() : nullptr) text->SetColor(dark ? colInDark : colInSoft);
}

}  // namespace DrombPuzzle::UI::MainMenu
