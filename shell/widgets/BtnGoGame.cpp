#include "shell/widgets/BtnGoGame.h"

#include "engine/canvas/Button.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"

void BtnGoGame::OnFirstFrame() {
    if (Button* button = Owner()->Get<Button>()) button->AddClick(Bind<&BtnGoGame::GotoGame>(this));
}

void BtnGoGame::GotoGame() { GameFramework::GameFrameEntry::StartGame(GameName, Scenes::ActiveName()); }
