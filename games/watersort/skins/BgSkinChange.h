#pragma once
#include "engine/canvas/Image.h"

namespace DrombPuzzle::UI::MainMenu {

/// Shows the variant of its picture or text that fits a light or dark background, and follows the player's choice.
class BgSkinChange : public Component {
public:
    bool isChangeSp = false, isChangeCol = false;
    Ref<Sprite> spInDark, spInSoft;
    Color colInDark, colInSoft;
    FIELDS(isChangeSp, isChangeCol, spInDark, spInSoft, colInDark, colInSoft)
    void OnEnabled() override;
    void OnDisabled() override;
    void ChangeSkin();
};

/// For a screen that closes: its background stays behind all windows until the next screen stands, so that nothing
/// flashes between them.
void LeaveBehind(SceneObject* background);

}  // namespace DrombPuzzle::UI::MainMenu
