#include "games/parking/city/PlayerControl.h"

#include "common/statistics/GameStatistics.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/Utils.h"
#include "framework/ui/UIModule.h"
#include "games/parking/city/CitySound.h"
#include "games/parking/city/MoneyEffect.h"
#include "games/parking/city/PausedSpan.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/player/Reports.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;
using Statistics = CommonGameModule::GameStatisticsExpansion;

namespace Proj_Tavik::Player {

namespace {

constexpr const char *Gained = "Day0_Gold_SumGet_1_", *Spent = "Day0_Gold_SumCost_1_", *Owned = "Day0_Gold_Mag_1_";

/// The largest of the amounts that are reported which isn't above this one; 0 for less than the first.
int Bracket(int amount) {
    constexpr int SectionMoney[] = {100,  200,  300,  500,  1000,  2000,  3000,  4000,  5000,
                                    6000, 7000, 8000, 9000, 10000, 15000, 20000, 25000, 30000};
    const auto above = std::upper_bound(std::begin(SectionMoney), std::end(SectionMoney), amount);
    return above == std::begin(SectionMoney) ? 0 : *(above - 1);
}

}  // namespace

void PlayerDataManager::BeforeSave() { data.exitTime = Now(); }

PlayerDataManager& PlayerControl::Record() const { return *DataManagerPool::GetModel<PlayerDataManager>(); }
int PlayerControl::gold() const { return User().GetGold(); }
int PlayerControl::Progress() const { return Levels().GetlevelID(); }
int64_t PlayerControl::SecondsAway() const { return Now() - std::max<int64_t>(0, exitTime()); }

void PlayerControl::AddVirtrulCurrency(int amount) {
    if (amount > 0) User().AddGold(amount);
    PlayerData& record = Record().data;
    record.getMoney = Utils::Sum(record.getMoney, amount);
    ReportMoney(Gained);
    MsgDispatcher::SendMessage(CityMsg::RefreshMoney);
    DataManagerPool::SaveSoon();
}

void PlayerControl::ConsumeVirtrulCurrency(int amount) {
    User().userData.gold -= amount;
    Statistics::AddEventCount(CommonGameModule::StatisticId::ItemsSpent, ItemManager::Gold, amount);
    ReportMediator::ReportGoldItemCost(amount, "citycoin");
    PlayerData& record = Record().data;
    record.consumeMoney = Utils::Sum(record.consumeMoney, amount);
    ReportMoney(Spent);
    MsgDispatcher::SendMessage(CityMsg::RefreshMoney);
    ItemControl::I().RefreshGoldNum(User().GetGold());
    User().OnSave();
}

void PlayerControl::ReportMoney(const std::string& key) const {
    const int amount = key == Owned    ? gold()
                       : key == Gained ? Record().data.getMoney
                       : key == Spent  ? Record().data.consumeMoney
                                       : 0;
    const int bracket = Bracket(amount);
    if (bracket == 0) return;
    if (key == Owned)
        ReportControl::ReportEvent(key + ToText(bracket));
    else
        ReportControl::ReportOnceEvent(key + ToText(bracket));
}

void PlayerControl::CallShake(int milliseconds) const {
    ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(milliseconds, 1);
}

// --- coins in the air ---

void PlayerControl::Receive(const std::array<int, 10>& parts, Vec3 from, Camera* camera, std::function<void()> landed) {
    const int total = std::accumulate(parts.begin(), parts.end(), 0);
    inAir += total;
    AddVirtrulCurrency(total);
    Statistics::AddEventCount(Stat::TownTaskGold, total);
    ReportMediator::ReportGoldItemAdd(total, "citycoin", false);

    struct Flight {
        int left;
        std::function<void()> landed;
        bool over = false;
    };
    const auto flight = std::make_shared<Flight>(Flight{total, std::move(landed)});
    const std::function<void()> end = scope.Guard([this, flight] {
        if (std::exchange(flight->over, true)) return;
        inAir -= flight->left;
        MsgDispatcher::SendMessage(CityMsg::RefreshMoney);
        if (flight->landed) flight->landed();
    });
    const std::function<void(int)> arrive = scope.Guard([this, flight, parts, end](int count) {
        if (flight->over) return;
        const int part = parts[size_t(count - 1)];
        inAir -= part, flight->left -= part;
        MsgDispatcher::SendMessage(CityMsg::RefreshMoney);
        MsgDispatcher::SendMessage(CityMsg::FlyMoney);
        if (count == 1) CitySound::Play(CitySound::CoinsIn);
        CallShake(8);
        if (count == int(parts.size())) end();
    });
    auto* screen = UIModule::I().GetUI("MainUI");
    SceneObject* purse = screen && screen->gameObject ? screen->Get("goldIcon") : nullptr;
    if (!purse) return end();
    CustomEffectControl::CreateMoneyEffect(
        {.orignalPos = from, .targetPos = purse->Position(), .callback = arrive, .renderCamera = camera});
    constexpr float Longest = 4;  // the effect may be missing, or end with a screen
    Tween::Call(end, Longest).SetUnscaled().Under(scope);
}

}  // namespace Proj_Tavik::Player
