#include "games/colourparking/luckybag/TimerControl.h"

#include "common/items/GlobalItemManager.h"
#include "common/timers/TimeToRefreshControl.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/DataManagerPool.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/skins/SkinControl.h"
#include "games/colourparking/toolkit/ItemControl.h"

using namespace GameFramework;

namespace Proj_Pelk {

// --- days ---

int64_t TimerControl::Today() {
    return TimeHelper::ToTimestampLong(CommonGameModule::GlobalItemManager::Instance().GetNowDateTime().Date());
}

void TimerControl::OnInit() {
    records = DataManagerPool::GetModel<TimerDataManager>();
    const int64_t today = Today();
    if (std::exchange(todayDT, today) != today) todayOnlineTime = 0;  // the last visit was on another day
    CommonGameModule::TimeToRefreshControl::I().AddRefreshHandle(24, todayDT, Bind<&TimerControl::OnDayPassed>(this),
                                                                 {}, 86400);
}

void TimerControl::OnDispose() {
    if (auto* days = CommonGameModule::TimeToRefreshControl::TryGet())
        days->RemoveRefreshHandle(24, Bind<&TimerControl::OnDayPassed>(this));
    ControlBase::OnDispose();
}

/// By the clock: the phone may have slept for days.
void TimerControl::OnDayPassed(int64_t) {
    todayDT = Today();
    todayOnlineTime = 0;
    MsgDispatcher::SendMessage(Msg::DateChange);
}

// --- lucky bag ---

int TimerControl::LuckyBagLeftSeconds() const {
    return Setting().LuckyBagOnlineTime - static_cast<int>(todayOnlineTime);
}

bool TimerControl::CheckCanClaimLuckyBagToday() const { return GetPreLuckyBagClaimDT() != todayDT; }

bool TimerControl::CheckCanClaimLuckyBagNow() const {
    return CheckCanClaimLuckyBagToday() && todayOnlineTime > static_cast<float>(Setting().LuckyBagOnlineTime);
}

int TimerControl::ClaimLuckyBagReward() {
    if (!CheckCanClaimLuckyBagToday()) return CLog::Warning("尝试再次领取当天的福袋奖励，无法进行该操作"), 0;
    records->SetPreLuckyBagClaimDT(todayDT);
    for (const auto& [id, row] : ConfigMgr::Instance().dicSkinMall) {
        if (!row.Is(SkinUnlockTP::LuckyBag) || SkinControl::I().GetGameSkinDataWithID(id).get_status == 1) continue;
        ItemControl::I().AddItem(row.itemID, id);
        return id;
    }
    ItemControl::I().AddItem(CommonGameModule::ItemConst::ItemId_Gold, Setting().LuckyBagCoinNum);
    return 1;
}

// --- countdowns ---

namespace {
std::string TwoDigits(int64_t number) { return (number < 10 ? "0" : "") + ToText(number); }
}  // namespace

std::string MathDefine::ToMMSS(int seconds) { return ToText(seconds / 60) + ":" + TwoDigits(seconds % 60); }

std::string MathDefine::ToHHMMSS(int64_t milliseconds) {
    const int64_t seconds = milliseconds / 1000;
    return ToText(seconds / 3600) + ":" + TwoDigits(seconds / 60 % 60) + ":" + TwoDigits(seconds % 60);
}

}  // namespace Proj_Pelk
