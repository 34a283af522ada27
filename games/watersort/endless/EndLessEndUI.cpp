#include "games/watersort/endless/EndLessEndUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/endless/EndlessLevelCtrlBase.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"

namespace DrombPuzzle::UI::MainMenu {

// --- both ---

void EndlessPayUI::Refresh() {
    EndlessMode* mode = Endless().Open();
    const int coinsBefore = Purse::I().CurCoinNum(), ratio = mode ? mode->GetRewardCoinRatio(isWindow) : 0;
    paid = mode ? mode->GetInitRewardCoin(isWindow) : 0;
    if (paid > 0) Home::I().ExpectCoins(coinsBefore);
    SetText(texTip, paid > 0 ? Tip() : LangConfigHelper::EndlessGS_TipZ());
    SetText(texCoinNum, ExtesionMethod::GetAddSignStr(paid));
    SetText(texRatio, Format(LangConfigHelper::GameSettleUI_Get(), ratio));
    SetText(texRatioCoin, ExtesionMethod::GetAddSignStr(paid * ratio));
    more = paid * (ratio - 1);
    Show(objbtnRatioCoinAD, paid > 0);
}

void EndlessPayUI::RegisterClickEvents() {
    for (const auto* button : {&btnNext, &btnClose}) AddClick(*button, Clicks([this] { Next(objCoin.Get()); }));
    const auto pay = [](int coins) { LevelControl::I().AddCoin(coins); };
    BindVideoReward(btnRatioCoinAD.Get(), this, {[this] { return more; }, pay},
                    [this] { Next(btnRatioCoinAD.Object()); });
}

void EndlessPayUI::Next(const SceneObject* coinsFrom) {
    if (std::exchange(isLeaving, true)) return;
    if (coinsFrom) Home::I().coinStartPosInGS = coinsFrom->Position();
    Leave();
}

// --- the end ---

void EndLessEndUI::Refresh() {
    AdControl::I().ShowBanner();
    tubes = Endless().CulComCupNum();  // before it is paid
    EndlessPayUI::Refresh();
    AudioCtrl::PlayAudio(SoundId::Win);
}

std::string EndLessEndUI::Tip() const { return Format(LangConfigHelper::EndlessEnd_Tip(), tubes); }

void EndLessEndUI::Leave() {
    if (Endless().curEndlessType() == CurEndlessType::NoLimit) Endless().ExitModel(true, false);
    CloseSelf();
}

void EndLessEndUI::CloseBefore() {
    EndlessPayUI::CloseBefore();
    AdControl::I().HideBanner();
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow, Args::Of(paid < 1));
}

}  // namespace DrombPuzzle::UI::MainMenu
