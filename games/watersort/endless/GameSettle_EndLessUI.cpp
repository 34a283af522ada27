#include "games/watersort/endless/GameSettle_EndLessUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/endless/EndlessLevelCtrlBase.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void GameSettle_EndLessUI::Awake() {
    AdControl::I().ReportLevelSucceed();
    GameServices::I().CloseBgAudio();
    AudioCtrl::PlayAudio(SoundId::Win);
}

void GameSettle_EndLessUI::Refresh() {
    if (const EndlessMode* mode = Endless().Open()) piggyBank.Add(mode->run.data.curCulSavePortCoin);
    EndlessPayUI::Refresh();
}

std::string GameSettle_EndLessUI::Tip() const {
    return Format(LangConfigHelper::EndlessGS_Tip(), Endless().curComCupNum());
}

void GameSettle_EndLessUI::Leave() {
    Endless().ExitModel(true, false);
    CloseSelf();
}

}  // namespace DrombPuzzle::UI::MainMenu
