#pragma once
#include "engine/scene/Component.h"

/// Starts a game from the button beside it; the game comes back to this scene.
class BtnGoGame : public Component {
public:
    std::string GameName;
    FIELDS(GameName)
    void GotoGame();
    void OnFirstFrame() override;
};
