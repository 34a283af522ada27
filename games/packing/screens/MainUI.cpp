#include "games/packing/screens/MainUI.h"

#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/level/LevelControl.h"

namespace Proj_Sarn::UI::MainMenu {

void MainUI::Awake() {
    textLevelCanvas = textLevel->Owner()->GetOrAdd<AlphaGroup>();
    MsgDispatcher::AddEventListener("SetLevelText", Bind<&MainUI::SetLevelText>(this));
    SetLevelText();
    AddClick(btnCloseGrid, &MainUI::CloseGrid);
    AddClick(btnRecall, &MainUI::Recall);
    AddClick(btnReStart, [] { LevelControl::I().ReStartLevel(); });
}

void MainUI::Dispose() {
    MsgDispatcher::RemoveEventListener("SetLevelText", Bind<&MainUI::SetLevelText>(this));
    BaseUI::Dispose();
}

void MainUI::SetLevelText() {
    textLevel->SetText(ToText(LevelControl::I().GetCurrentLevel()));
    textLevelCanvas->alpha = 1;
}

void MainUI::Slide(Button* button, bool in) {
    if (!button) return;
    Tween::StopAll(button->Owner());
    MoveAnchoredAxisTo(button->Owner(), Axis::X, in ? -36 : 200, 0.3f);
}

void MainUI::ShowCloseGrid() {
    if (!LevelControl::I().isGridEntityLimitChallenge) Slide(btnCloseGrid.Get(), true);
}

void MainUI::ShowRecall(bool show) {
    if (!LevelControl::I().isGameOver) Slide(btnRecall.Get(), show);
}

void MainUI::Recall() {
    MoveControl* board = MoveControl::Instance();
    if (!board) return;
    AudioHelp::PlayClickAudio();
    board->IsRecallState = !board->IsRecallState;
    if (!board->IsRecallState) board->isReportRecall = false;
    board->SetItemShake();
}

void MainUI::CloseGrid() {
    if (MoveControl* board = MoveControl::Instance()) {
        board->IsRecallState = board->isReportRecall = false;
        board->SetItemShake();
        board->SetGridEntityDeselect();
    }
    Slide(btnCloseGrid.Get(), false);
    Slide(btnRecall.Get(), false);
}

void MainUI::SetUIHide() {
    Slide(btnCloseGrid.Get(), false);
    Slide(btnRecall.Get(), false);
}

void MainUI::FlyCoin(int count) {
    if (count > 0) Item::ItemManager::AddGoldCount(count);
}

}  // namespace Proj_Sarn::UI::MainMenu
