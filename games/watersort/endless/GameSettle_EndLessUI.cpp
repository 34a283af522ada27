#include "games/watersort/endless/GameSettle_EndLessUI.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/endless/EndlessLevelCtrlBase.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void GameSettle_EndLessUI::Awake() {
    AdControl::I().ReportLevelSucceed();
    GameServices::I().CloseBgAudio();
    AudioCtrl::PlayAudio(SoundId::Win);
}

void GameSettle_EndLessUI::Refresh() {
    PlayerProgress& level = PlayerProgress::I();
    const EndlessMode* mode = EndlessLevelFactory::Instance().Open();
    const int saved = mode ? mode->run.data.curCulSavePortCoin : 0;
    const bool full = level.AddSavePortCoin(saved);
    SetText(texPigCoinNum, full ? LangConfigHelper::GameSettleUI_SavePortFill() : ExtesionMethod::GetAddSignStr(saved));
    Show(imgPig, saved > 0 && level.IsUnlockSavePort());
    EndlessPayUI::Refresh();
}

std::string GameSettle_EndLessUI::Tip() const {
    return Format(LangConfigHelper::EndlessGS_Tip(), EndlessLevelFactory::Instance().curComCupNum());
}

void GameSettle_EndLessUI::Leave() {
    EndlessLevelFactory::Instance().ExitModel(true, false);
    CloseSelf();
}

}  // namespace DrombPuzzle::UI::MainMenu
