#pragma once
#include "shell/widgets/PopupBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// A popup of this game, in the font of the app's language.
class UtilityPopUIBase : public PopupBase {
public:
    void InitializeComponent() override;

protected:
    using PopupBase::PopupBase;
};

}  // namespace DrombPuzzle::UI::MainMenu
