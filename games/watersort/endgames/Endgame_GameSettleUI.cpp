#include "games/watersort/endgames/Endgame_GameSettleUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/endgames/EndgameLevelContrl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"

namespace DrombPuzzle::UI::MainMenu {

void Endgame_GameSettleUI::Awake() {
    EndgameLevelContrl::I().ComOneLevel();
    AdControl::I().ReportLevelSucceed();
    LevelControl::I().CloseBgAudio();
    AudioCtrl::PlayAudio(SoundId::Win);
}

void Endgame_GameSettleUI::Refresh() {
    LevelControl& level = LevelControl::I();
    Home::I().ExpectCoins(level.CurCoinNum());
    texCoinNum->SetText(ExtesionMethod::GetAddSignStr(level.curPassLvCoin()));
    level.AddCoin(level.curPassLvCoin());
}

void Endgame_GameSettleUI::RegisterClickEvents() {
    for (const Outlet<Button>* button : {&btnExit, &texBtnNext})
        AddClick(*button, [this] {
            if (isLeaving) return;
            AudioCtrl::PlayAudio(SoundId::Click);
            Leave();
        });
    const auto again = [coins = LevelControl::I().curPassLvCoin()] { return coins; };
    BindVideoReward(btnRatioCoinAD.Get(), this, {again, [](int coins) { LevelControl::I().AddCoin(coins); }},
                    [this] { Leave(); });
}

void Endgame_GameSettleUI::Leave() {
    if (std::exchange(isLeaving, true)) return;
    Home::I().coinStartPosInGS = objCoin->Position();
    EndgameLevelContrl::I().ExitModel(true, false);
    CloseSelf();
}

}  // namespace DrombPuzzle::UI::MainMenu
