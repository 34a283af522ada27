#pragma once
#include "engine/canvas/Button.h"
#include "shell/AudioPlay.h"

/// A button of the menu that starts a game; the game comes back to this scene.
class U3DMineGameEntry : public Component {
public:
    Ref<Button> m_Button;  // the one beside it where it isn't set
    std::string mineGameName;
    Ref<GCFramework::AudioPlay> audioPlay;
    FIELDS(m_Button, mineGameName, audioPlay)
    void OnFirstFrame() override;
    void EnterGame();
};
