#include "shell/U3DMineGameEntry.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"

void U3DMineGameEntry::OnFirstFrame() {
    if (!m_Button) m_Button = Owner()->Get<Button>();
    if (!m_Button) {
        Log::Warning("游戏入口的按钮未找到");
        return;
    }
    Log::Info(mineGameName + " " + m_Button->Owner()->Name());
    m_Button->AddClick(Bind<&U3DMineGameEntry::EnterGame>(this));
}

void U3DMineGameEntry::EnterGame() {
    if (audioPlay) audioPlay->PlayButtonClick();
    GameFramework::GameFrameEntry::StartGame(mineGameName, Scenes::ActiveName());
}
