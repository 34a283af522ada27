#include "games/parking/draw/LuckyDrawControl.h"

#include "common/messages/CommonMsgDispatcher.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/days/GameTaskC.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/toolkit/RewardView.h"

using namespace CommonGameModule;

namespace Proj_Tavik {

namespace {

std::string Level() { return ToText(Levels().CurrentID); }

void Report(const RewardView& prize) {
    constexpr std::pair<int, const char*> kinds[] = {{ItemManager::Gold, "1"},
                                                     {ItemManager::Energy, "3"},
                                                     {ItemManager::TimeTicket, "7"},
                                                     {ItemManager::StepTicket, "8"}};
    for (const auto& [kind, reported] : kinds)
        if (kind == prize.kind)
            ReportMediator::ReportActivity_Reward(LuckyDrawControl::ReportName, Level(), reported,
                                                  ToText(prize.amount));
}

}  // namespace

void LuckyDrawControl::OnInit() {
    luckyDrawManager = GameFramework::DataManagerPool::GetModel<LuckyDrawManager>();
    CommonMsgDispatcher::AddEventListener(EachSecond(), Bind<&LuckyDrawControl::OnTimeTick>(this));
    OnTimeTick();
    if (Wheel().luckyDrawItemDatas.size() != Tables().dicLuckyReward.Count()) RefreshReward();  // of another version
}

void LuckyDrawControl::OnDispose() {
    CommonMsgDispatcher::RemoveEventListener(EachSecond(), Bind<&LuckyDrawControl::OnTimeTick>(this));
    Drop();
}

// --- days ---

bool LuckyDrawControl::IsNewDay() const { return GameTaskC::IsNewDay(Wheel().luckyDrawDataStr); }

void LuckyDrawControl::OnTimeTick() {
    if (!IsNewDay()) return;
    Wheel().luckyDrawDataStr = GameTaskC::DateText(GameTaskC::I().GetDateTime());
    Wheel().freeTimesToday = 1;
    Wheel().RefreshTimesToday = 0;
    Wheel().isPopLuckyDrawUI = false;
    RefreshReward();
    GameFramework::MsgDispatcher::SendMessage(Msg::UpdateLuckyDrawRedPoint);
}

std::vector<PopUIRegisterEvent> LuckyDrawControl::PopUps() {
    return {{PopUIRegisterType::OnLevelStart, UIModuleHelp::MainMenu, "LuckyDrawUI",
             [] { return I().CheckLuckyDrawUI(); }, true}};
}

bool LuckyDrawControl::CheckLuckyDrawUI() const {
    return Levels().GetlevelID() > Setting().LuckyDrawShow && (!Wheel().isPopLuckyDrawUI || IsNewDay());
}

void LuckyDrawControl::SetPopLuckDrawUI() {
    Wheel().isPopLuckyDrawUI = true;
    luckyDrawManager->OnSave();
}

// --- prizes ---

bool LuckyDrawControl::isNeedRefresh() const {
    const auto& slots = Wheel().luckyDrawItemDatas;
    return std::all_of(slots.begin(), slots.end(), [](const LuckyDrawItemData& slot) { return slot.isGet; });
}

void LuckyDrawControl::RefreshReward() {
    Wheel().luckyDrawItemDatas.clear();
    for (const auto& [id, row] : Tables().dicLuckyReward)
        Wheel().luckyDrawItemDatas.push_back(
            {id, row.RewardNum.empty() ? 0 : RandomHelper::RandomRange(row.RewardNum), false});
    luckyDrawManager->OnSave();
}

void LuckyDrawControl::RefreshForVideo() {
    ++Wheel().RefreshTimesToday;
    RefreshReward();
    ReportMediator::ReportActivity_Reset(ReportName, Level(), ToText(Wheel().RefreshTimesToday));
}

RewardView LuckyDrawControl::Prize(const LuckyDrawItemData& slot) {
    const LuckyRewardConfig* row = Tables().dicLuckyReward.Find(slot.id);
    const int kind = row ? row->RewardID : 0;
    return slot.isGet ? RewardView{kind, slot.rewardNum} : RewardView::Of(kind, slot.rewardNum);
}

int LuckyDrawControl::Draw(bool free) {
    auto& slots = Wheel().luckyDrawItemDatas;
    std::vector<int> left;
    for (size_t i = 0; i < slots.size(); ++i)
        if (!slots[i].isGet && Tables().dicLuckyReward.Has(slots[i].id)) left.push_back(int(i));
    if (left.empty() || (free && !isCanFreeDraw())) return lastDrawn = -1;
    const auto weight = [&](int place) { return Tables().dicLuckyReward.Find(slots[size_t(place)].id)->Weight; };
    const int drawn = RandomHelper::GetRandomWeight(left, 1, weight).front();

    LuckyDrawItemData& slot = slots[size_t(drawn)];
    lastPrize = Prize(slot);
    slot.isGet = true;
    if (free) --Wheel().freeTimesToday;
    lastPrize.Give(ReportName);
    Report(lastPrize);
    luckyDrawManager->OnSave();
    GameFramework::MsgDispatcher::SendMessage(Msg::UpdateLuckyDrawRedPoint);
    return lastDrawn = drawn;
}

}  // namespace Proj_Tavik
