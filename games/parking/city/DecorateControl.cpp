#include "games/parking/city/DecorateControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/RandomHelper.h"
#include "framework/ui/UIModule.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/PlayerControl.h"
#include "games/parking/cityguide/GuideSystem.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/toolkit/TipControl.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {
int Interval() { return std::max(1, Setting().decorateWindowRefreshTime); }
}  // namespace

// --- loading and saving ---

void DecorateManager::AfterLoad() {
    const bool isNew = data.area_decroteDataList.empty();
    data.lastTime = isNew ? Interval() : std::clamp(data.lastTime, 0, Interval());
    decorateShowDic.Clear();
    for (DecorateItemData& offer : data.area_decroteDataList) {
        std::erase_if(offer.decorateSingDatas,
                      [](const DecorateSingData& thing) { return !Tables().dicDecorate.Has(thing.decorateId); });
        if (Tables().dicArea.Has(offer.areaId)) decorateShowDic.Put(offer.areaId, offer);
    }
    for (const auto& [id, area] : Tables().dicArea) decorateShowDic.Add(id, {.areaId = id});
}

void DecorateManager::BeforeSave() {
    OfferGuidePresent();
    data.area_decroteDataList.clear();
    for (const auto& [id, offer] : decorateShowDic) data.area_decroteDataList.push_back(offer);
}

/// Until he has taken it.
void DecorateManager::OfferGuidePresent() {
    const auto* areas = BuildAreaControl::TryGet();
    const auto* guides = GuideSystem::TryGet();
    if (!areas || !guides) return;  // the game ends
    DecorateItemData* offer = decorateShowDic.Find(FirstArea);
    const BuildAreaItemData* area = areas->Area(FirstArea);
    if (!offer || !area || area->Has(GuideDecoration) || guides->GetGuideState(CityStep::Buy) == EGuideState::Over)
        return;
    auto& things = offer->decorateSingDatas;
    const bool has = std::any_of(things.begin(), things.end(),
                                 [](const auto& thing) { return thing.decorateId == GuideDecoration; });
    if (has || !Tables().dicDecorate.Has(GuideDecoration)) return;
    things.insert(things.begin(), {GuideDecoration, BuyType::Gold});  // the guide points at the first
}

// --- the offer ---

const DecorateItemData& DecorateManager::GetDecorateItemData(int areaId) {
    if (areaId == FirstArea) OfferGuidePresent();
    DecorateItemData& offer = decorateShowDic[areaId];
    offer.areaId = areaId;
    return offer;
}

std::vector<DecorateSingData> DecorateManager::Draw(int areaId, int videoChance) const {
    struct DecorateWeight : RandomObject {
        int id, adWeight;
    };
    constexpr int Offered = 3;
    const int rolled = RandomHelper::Random(1, 100);
    std::vector<DecorateWeight> candidates;
    const auto* things = Tables().area_DecorateDic.Find(areaId);
    for (size_t i = 1; things && i < things->Count(); ++i)  // the first is the building
        if (const DecorateConfig* row = things->Nth(i).second; BuildAreaControl::I().GetCanBeInShop(*row))
            candidates.push_back({row->normalWeight, row->id, row->adWeight});
    if (int(candidates.size()) > Offered) candidates = RandomHelper::GetRandomWeight(candidates, Offered);
    std::vector<DecorateSingData> offer;
    for (const DecorateWeight& each : candidates) offer.push_back({each.id, BuyType::Gold});
    if (rolled > videoChance) return offer;
    std::erase_if(candidates, [](const DecorateWeight& each) { return each.id == GuideDecoration; });
    if (candidates.empty()) return offer;
    const int video = RandomHelper::GetRandomWeight(candidates, 1, &DecorateWeight::adWeight).front().id;
    for (DecorateSingData& thing : offer)
        if (thing.decorateId == video) thing.buyType = BuyType::AD;
    return offer;
}

void DecorateManager::RefreshShowItem() {
    Log::Info("RefreshShowItem");
    for (const auto& [id, area] : BuildAreaControl::I().Areas())
        if (const AreaConfig* row = Tables().dicArea.Find(id)) decorateShowDic[id] = {id, Draw(id, row->adPoss)};
}

void DecorateManager::BuyRefreshData(int areaId, int decorateId) {
    if (DecorateItemData* offer = decorateShowDic.Find(areaId))
        std::erase_if(offer->decorateSingDatas,
                      [decorateId](const DecorateSingData& thing) { return thing.decorateId == decorateId; });
    if (BuildAreaControl::I().WholeDecorate(areaId)) {
        UIModule::I().CloseForName("DecorateUI");
        return TipControl::I().ShowTip(LangText("WESKAL_Area_DecorateComplete"));
    }
    MsgDispatcher::SendMessage(CityMsg::OfferChanged);
}

// --- time ---

void DecorateManager::ReductLastTime(int64_t seconds) {
    data.lastTime = int(std::max<int64_t>(0, data.lastTime - seconds));
    if (data.lastTime < 1) RestLastTime();
}

void DecorateManager::RestLastTime() {
    data.lastTime = Interval();
    RefreshShowItem();
    MsgDispatcher::SendMessage(CityMsg::OfferChanged);
}

void DecorateManager::InitLastTime() {
    for (auto& [id, offer] : decorateShowDic)
        if (const BuildAreaItemData* area = BuildAreaControl::I().Area(id))
            std::erase_if(offer.decorateSingDatas,
                          [area](const DecorateSingData& thing) { return area->Has(thing.decorateId); });
    if (const int64_t away = Player::PlayerControl::I().SecondsAway(); away >= 0) ReductLastTime(away);
}

// --- the controller ---

void DecorateControl::OnInit() {
    manager = DataManagerPool::GetModel<DecorateManager>();
    listeners.Add(GlobalEventType::GamePause, Bind<&DecorateControl::OnGamePause>(this));
    listeners.Add(CityMsg::DecorateBought, Bind<&DecorateControl::OnBought>(this));
}

void DecorateControl::Updata(float, float realElapseSeconds) {
    if (counted < 1) {
        counted += realElapseSeconds;
        return;
    }
    manager->ReductLastTime(int(std::exchange(counted, 0.f)));
    MsgDispatcher::SendMessage(CityMsg::OfferSecond);
}

void DecorateControl::OnGamePause(const Args& args) {
    if (const int64_t seconds = pause.Take(args); seconds > 0) manager->ReductLastTime(seconds);
}

}  // namespace Proj_Tavik
