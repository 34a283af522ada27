#include "games/colourparking/luckybag/LuckyBagUI.h"

#include "common/statistics/GameStatistics.h"
#include "framework/data/lang/LangModule.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/luckybag/TimerControl.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

using namespace CommonGameModule;

namespace Proj_Pelk::UI::MainMenu {

void LuckyBagUI::Awake() {
    coins->SetAmount(ItemControl::I().GoldCount());
    RefreshLuckyBagState();
    Listen(Msg::DateChange, [this](const Args&) { RefreshLuckyBagState(); });
    ListenShared(GameStatisticsExpansion::MessageKey(StatisticId::Now),
                 [this](const Args&) { RefreshLuckyBagState(); });
    OnTap(Btn_Claim, [this] { Claim(); });
    OnTap(btnClose, [this] { CloseSelf(); });
}

void LuckyBagUI::RefreshLuckyBagState() {
    const TimerControl& day = TimerControl::I();
    const bool waits = day.CheckCanClaimLuckyBagToday(), ready = day.CheckCanClaimLuckyBagNow();
    Show(Btn_Claim, ready);
    Show(Btn_CantClaim, waits && !ready);
    Show(Btn_Claimed, !waits);
    txt_Timer->SetText(ready ? LangText("LuckyBagUI.Ready")
                       : !waits
                           ? LangText("LuckyBagUI.TomorrowTip")
                           : LangText("LuckyBagUI.Timer", MathDefine::ToMMSS(std::max(day.LuckyBagLeftSeconds(), 0))));
}

void LuckyBagUI::Claim() {
    const int reward = TimerControl::I().ClaimLuckyBagReward();
    RefreshLuckyBagState();
    if (reward == 0) return;
    MsgDispatcher::SendMessage(Msg::OpenLuckyBag);
    if (reward == 1) {
        coins->SetAmount();
        FlyItemControl::FlyCurrency(GoldFlyEffect.Get(), Btn_Claim.Object()->Position(), Setting().LuckyBagCoinNum);
        return;
    }
    CloseSelf();
    UIShowHelper::Show("NewSkinUI", {reward, true});
}

}  // namespace Proj_Pelk::UI::MainMenu
