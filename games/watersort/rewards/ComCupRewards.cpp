#include "games/watersort/rewards/ComCupRewards.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/managers/AdsManager.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

std::string Praise() { return Format(LangConfigHelper::InsertUI_comCupTip(), Mode().CulComCupNum()); }

ZephSDK::AdsManager& Ads() { return ZephSDK::AdsManager::Instance(); }

void Pay(int coins) { OpenWindow("ComCupRewardGetUI", Args::Of(coins)); }

/// An advertisement, and then the coins: when it has closed, as soon as it turns out that there is none, or after a
/// while in which the phone says nothing.
class CoinsAfterAd : public GameFramework::SingleClass<CoinsAfterAd> {
public:
    void Show(const std::string& ad, int forCoins) {
        PayNow();  // for the one before
        coins = forCoins;
        Ads().InterstPlayCallBack.Add(Bind<&CoinsAfterAd::OnPlayed>(this));
        Ads().InterstCloseCallBack.Add(Bind<&CoinsAfterAd::PayNow>(this));
        patience = scope.Start(PayInTheEnd());
        Ads().ShowTimerInterst(ad, false);
        CLog::Log("弹出完成试管定时插屏：" + ad);
    }

private:
    void OnPlayed(bool opened) {
        CLog::Log(Format("弹出完成试管定时插屏_AfterInsertADCallBack：{0}", opened));
        isOpen = opened;
        if (!opened) PayNow();
    }
    Routine PayInTheEnd() {
        constexpr float untilItOpens = 3, untilItCloses = 60;
        co_await RealSeconds(untilItOpens);
        if (isOpen) co_await RealSeconds(untilItCloses);
        PayNow();
    }
    void PayNow() {
        Ads().InterstPlayCallBack.Remove(Bind<&CoinsAfterAd::OnPlayed>(this));
        Ads().InterstCloseCallBack.Remove(Bind<&CoinsAfterAd::PayNow>(this));
        isOpen = false;
        const int due = std::exchange(coins, 0);
        if (due > 0) Pay(due);
        patience.Stop();
    }
    int coins = 0;  // still to be paid
    bool isOpen = false;
    RoutineHandle patience;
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
    const bool isReady = Ads().IsCanShowTimerInters();
    CLog::Log(Format("弹出完成试管定时插屏_检查是否可以展示：{0}", isReady));
    if (!isReady) return Pay(coins);
    CoinsAfterAd::Instance().Show(ad, coins);
}

// --- coins ---

void TubeCoinsUI::Pay(int coins, std::function<void()> flown) {
    UtilityHelper::ChangeFont(gameObject.Get());
    Purse::I().AddCoin(coins);  // his as soon as he sees them
    texCoinNum->SetText("+" + std::to_string(coins));
    coinFly.Set(objFlyCoins.Get(), MainFunUICtrl::Instance().coinFlyPos, {}, std::move(flown));
}

void TubeCoinsUI::Fly() {
    if (std::exchange(clicked, true)) return;
    closeDelay.AddTimeCount({this, [this] { CloseSelf(); }});
    AudioCtrl::PlayAudio(SoundId::Coins);
    coinFly.StartFlyCoin();
}

void TubeCoinsUI::CloseBefore() {
    BaseUI::CloseBefore();
    AdControl::I().ReportLevelContinue(true);
    closeDelay.RemoveTimeCount();
    coinFly.KillAnimaSqe();
}

void ComCupRewardGetUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    Pay(GetArg<int>(0), [this] { CloseSelf(); });
    AudioCtrl::PlayAudio(SoundId::Reward);
}

void ComCupRewardGetUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(btnContinue, [this] { Fly(); });
}

void ComCupRewardGetUI::CloseBefore() {
    TubeCoinsUI::CloseBefore();
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
}

// --- both, in an endless run ---

void ComCupRewardUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    Pay(GetArg<int>(1), [this] { OnFlown(); });
    texTipCom->SetText(Praise());
    AdControl::I().ReportLevelPause();
}

void ComCupRewardUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(imgMask, [this] { Fly(); });
}

void ComCupRewardUI::OnFlown() {
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
    Ads().ShowTimerInterst(GetArg<std::string>(0), false);
    if (!ProcessControl::I().IsGooglePlatform()) return CloseSelf();
    afterAdDelay.AddTimeCount({this, [this] { CloseSelf(); }});
}

void ComCupRewardUI::CloseBefore() {
    TubeCoinsUI::CloseBefore();
    afterAdDelay.RemoveTimeCount();
}

}  // namespace DrombPuzzle::UI::MainMenu
