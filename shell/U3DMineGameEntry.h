#pragma once
#include "engine/canvas/Button.h"

/// A button of the menu that starts a game; the game comes back to this scene.
class U3DMineGameEntry : public Component {
public:
    Ref<Button> m_Button;  // the one beside it where it isn't set
    std::string mineGameName;
    FIELDS(m_Button, mineGameName)
    void OnFirstFrame() override;
    void EnterGame();
};
