#pragma once
#include "engine/scene/Component.h"

namespace DrombPuzzle::UI::MainMenu {

/// Shows the variant of its picture or text that fits a light or dark background.
class BgSkinChange : public Component {
public:
    void ChangeSkin() {}
};

}  // namespace DrombPuzzle::UI::MainMenu
