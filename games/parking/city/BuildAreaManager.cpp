#include "games/parking/city/BuildAreaManager.h"

#include "framework/core/time/DateTime.h"
#include "framework/tools/Utils.h"
#include "games/parking/city/GlobalDataManager.h"
#include "games/parking/city/ModelCameraHelper.h"
#include "games/parking/city/PlayerControl.h"
#include "games/parking/data/ConfigMgr.h"

using GameFramework::Utils;

namespace Proj_Tavik {

namespace {
int Cycle() { return Setting().productTime; }
}  // namespace

// --- tables ---

const DecorateConfig* BuildAreaManager::FindDecorateConfig(int id) { return Tables().dicDecorate.Find(id); }

const DecorateConfig* BuildAreaManager::BuildingOf(int areaId) {
    const auto* things = Tables().area_DecorateDic.Find(areaId);
    return things && !things->Empty() ? things->Nth(0).second : nullptr;
}

// --- loading and saving ---

void BuildAreaManager::AfterLoad() {
    areas.Clear();
    for (BuildAreaItemData& area : data.buildAreaItemDatas) {
        Mend(area);
        areas.Put(area.id, area);
    }
    FillMissingAreas();
}

/// Nothing that was bought is lost: what no longer exists only earns nothing.
void BuildAreaManager::Mend(BuildAreaItemData& area) const {
    std::vector<int> bought;
    for (const int id : area.DecorateId)
        if (std::find(bought.begin(), bought.end(), id) == bought.end()) bought.push_back(id);
    area.DecorateId = bought;
    if (!bought.empty()) area.UnlockState = AreaState::AreUnlocked;
    if (int(area.UnlockState) < 0 || area.UnlockState > AreaState::AreUnlocked) area.UnlockState = AreaState::NotUnLock;
    if (const DecorateConfig* building = BuildingOf(area.id); building && area.IsBuilt() && !area.Has(building->id)) {
        Log::Warning(Format("area {0} was built on an older island; it gets its building", area.id));
        area.DecorateId.insert(area.DecorateId.begin(), building->id);
    }
    if (area.stallProductState != AreaProductState::Once) area.stallProductState = AreaProductState::Idle;
    area.addupMoney = std::max(0, area.addupMoney);
    area.lastTime = std::clamp(area.lastTime, 0, std::max(0, Cycle()));
}

void BuildAreaManager::FillMissingAreas() {
    bool first = true;
    for (const auto& [id, things] : Tables().area_DecorateDic) {
        const AreaState state = std::exchange(first, false) ? AreaState::ToUnLock : AreaState::NotUnLock;
        areas.Add(id, {.id = id, .UnlockState = state, .lastTime = Cycle()});
    }
}

void BuildAreaManager::BeforeSave() {
    data.buildAreaItemDatas.clear();
    for (const auto& [id, area] : areas) data.buildAreaItemDatas.push_back(area);
}

void BuildAreaManager::OnRelease() { ModelCameraHelper::Setnull(); }

// --- coins ---

int BuildAreaManager::GetOutPut(int areaId) {
    int sum = 0;
    if (const BuildAreaItemData* area = Area(areaId))
        for (const int id : area->DecorateId)
            if (const DecorateConfig* row = FindDecorateConfig(id)) sum += row->output;
    return sum;
}

void BuildAreaManager::AddupOnceMoney(int areaId) {
    if (BuildAreaItemData* area = Area(areaId))
        area->addupMoney = Utils::Sum(area->addupMoney, GlobalDataManager::GetOutput(areaId));
}

void BuildAreaManager::ReductAddUpMoney(int areaId, int amount) {
    if (BuildAreaItemData* area = Area(areaId)) area->addupMoney = std::max(0, area->addupMoney - amount);
}

bool BuildAreaManager::AddDecorate(int areaId, int decorateId) {
    BuildAreaItemData* area = Area(areaId);
    if (!area || area->Has(decorateId)) return false;
    area->DecorateId.push_back(decorateId);
    return true;
}

// --- time ---

void BuildAreaManager::SetLastProductTime(int areaId, int seconds) {
    if (BuildAreaItemData* area = Area(areaId)) area->lastTime = seconds < 0 ? Cycle() : seconds;
}

void BuildAreaManager::InitLastTime() { CatchUp(Player::PlayerControl::I().SecondsAway()); }

void BuildAreaManager::CatchUp(int64_t seconds) {
    if (seconds < 0) return;
    for (auto& [id, area] : areas) {
        if (area.stallProductState != AreaProductState::Once) continue;
        if (area.lastTime > seconds) {
            area.lastTime -= int(seconds);
            continue;
        }
        area.lastTime = Cycle();
        area.stallProductState = AreaProductState::Idle;
        AddupOnceMoney(id);
    }
}

void BuildAreaManager::SkipAhead(int64_t seconds) {
    for (auto& [id, area] : areas)
        if (area.stallProductState == AreaProductState::Once)
            area.lastTime = int(std::max<int64_t>(0, area.lastTime - seconds));
}

int BuildAreaManager::Today() {
    using GameFramework::DateTime;
    const DateTime today = DateTime::Today();
    return int(today.Since(DateTime::Of(today.Year(), 1, 1)) / 86'400'000) + 1;
}
void BuildAreaManager::SetDayNumber() { data.dayNumber = Today(); }

}  // namespace Proj_Tavik
