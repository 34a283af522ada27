#pragma once
#include "common/game/BoardHold.h"
#include "shell/widgets/PopupBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// A popup of this game, in the font of the app's language. Over a level, no button there opens another one.
class UtilityPopUIBase : public PopupBase {
public:
    void InitializeComponent() override;

protected:
    using PopupBase::PopupBase;

private:
    CommonGameModule::BoardHold hold;
};

}  // namespace DrombPuzzle::UI::MainMenu
