#include "games/watersort/diamonds/ComCupRewards.h"

#include "framework/core/MsgDispatcher.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/controllers/MainFunUICtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/screens/toolkit/WindowsByName.h"
#include "games/watersort/services/AdControl.h"
#include "sdk/managers/AdsManager.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

std::string Praise() {
    const bool isRun = LevelMode::Current().RefillsTubes();
    return Format(LangConfigHelper::InsertUI_comCupTip(), isRun ? EndlessLevelFactory::Instance().CulComCupNum()
                                                                : CupCtrl::Instance().itemControl.GetCurComFillCup());
}

ZephSDK::AdsManager& Ads() { return ZephSDK::AdsManager::Instance(); }

void Pay(int coins) { OpenWindow("ComCupRewardGetUI", Args::Of(coins)); }

/// Pays once the advertisement is over, or as soon as it turns out that there is none.
class CoinsAfterAd : public GameFramework::SingleClass<CoinsAfterAd> {
public:
    void Wait(int forCoins) {
        coins = forCoins;
        Ads().InterstPlayCallBack.Add(Bind<&CoinsAfterAd::OnPlayed>(this));
    }

private:
    void OnPlayed(bool opened) {
        Ads().InterstPlayCallBack.Remove(Bind<&CoinsAfterAd::OnPlayed>(this));
        CLog::Log(Format("弹出完成试管定时插屏_AfterInsertADCallBack：{0}", opened));
        if (!opened) return Pay(coins);
        Ads().InterstCloseCallBack.Add(Bind<&CoinsAfterAd::OnClosed>(this));
    }
    void OnClosed() {
        Ads().InterstCloseCallBack.Remove(Bind<&CoinsAfterAd::OnClosed>(this));
        Pay(coins);
    }
    int coins = 0;
};

}  // namespace

// --- praise ---

void NComCupRewardUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    texTipCom->SetText(Praise());
    AdControl::I().ReportLevelPause();
}

void NComCupRewardUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(imgMask, [this] { CloseSelf(); });
}

void NComCupRewardUI::CloseBefore() {
    BaseUI::CloseBefore();
    const std::string ad = GetArg<std::string>(0);
    const int coins = GetArg<int>(1);
    if (ad.empty()) return Pay(coins);
    Ads().ShowTimerInterst(ad, false);
    CLog::Log("弹出完成试管定时插屏：" + ad);
    if (Ads().IsCanShowTimerInters()) return Pay(coins);  // it wasn't shown
    CoinsAfterAd::Instance().Wait(coins);
}

// --- coins ---

void ComCupRewardGetUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    const int coins = GetArg<int>(0);
    LevelControl::I().AddCoin(coins);
    texCoinNum->SetText("+" + std::to_string(coins));
    AudioCtrl::PlayAudio(SoundId::Reward);
    coinFly.Set(objFlyCoins.Get(), MainFunUICtrl::Instance().coinFlyPos, {}, [this] { CloseSelf(); });
}

void ComCupRewardGetUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(btnContinue, [this] {
        if (std::exchange(clicked, true)) return;
        closeDelay.AddTimeCount({this, [this] { CloseSelf(); }});
        AudioCtrl::PlayAudio(SoundId::Coins);
        coinFly.StartFlyCoin();
    });
}

void ComCupRewardGetUI::CloseBefore() {
    BaseUI::CloseBefore();
    GameFramework::MsgDispatcher::SendMessage("RefreshCoinShow");
    AdControl::I().ReportLevelContinue(true);
    closeDelay.RemoveTimeCount();
    coinFly.KillAnimaSqe();
}

// --- both, in an endless run ---

void ComCupRewardUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    texTipCom->SetText(Praise());
    texCoinNum->SetText("+" + std::to_string(GetArg<int>(1)));
    AdControl::I().ReportLevelPause();
    coinFly.Set(objFlyCoins.Get(), MainFunUICtrl::Instance().coinFlyPos, [this] { LevelControl::I().AddCoin(GetArg<int>(1)); },
                [this] { OnFlown(); });
}

void ComCupRewardUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(imgMask, [this] {
        if (std::exchange(clicked, true)) return;
        closeDelay.AddTimeCount({this, [this] { CloseSelf(); }});
        AudioCtrl::PlayAudio(SoundId::Coins);
        coinFly.StartFlyCoin();
    });
}

void ComCupRewardUI::OnFlown() {
    GameFramework::MsgDispatcher::SendMessage("RefreshCoinShow");
    Ads().ShowTimerInterst(GetArg<std::string>(0), false);
    if (!ProcessControl::I().IsGooglePlatform()) return CloseSelf();
    afterAdDelay.AddTimeCount({this, [this] { CloseSelf(); }});
}

void ComCupRewardUI::CloseBefore() {
    BaseUI::CloseBefore();
    AdControl::I().ReportLevelContinue(true);
    closeDelay.RemoveTimeCount();
    afterAdDelay.RemoveTimeCount();
    coinFly.KillAnimaSqe();
}

}  // namespace DrombPuzzle::UI::MainMenu
