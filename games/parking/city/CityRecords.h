#pragma once
#include "engine/base/Base.h"

namespace Proj_Tavik {

// What is saved of the city, in its saved form. Seconds are those of `TimeModule::GetNowTimeLong`.

enum class AreaState : int { NotUnLock, ToUnLock, AreUnlocked };  // hidden, can be built, built
enum class AreaProductState : int { Idle, Once };                 // coins wait; a cycle runs
struct BuildAreaItemData {
    int id = 0;
    AreaState UnlockState = AreaState::NotUnLock;
    AreaProductState stallProductState = AreaProductState::Idle;
    int addupMoney = 0;           // coins that wait
    int lastTime = 0;             // seconds left of the cycle
    std::vector<int> DecorateId;  // what was bought for it, the building first
    FIELDS(id, UnlockState, stallProductState, addupMoney, lastTime, DecorateId)

    bool IsBuilt() const { return UnlockState == AreaState::AreUnlocked; }
    bool Has(int decoration) const {
        return std::find(DecorateId.begin(), DecorateId.end(), decoration) != DecorateId.end();
    }
};
struct BuildAreaData {
    std::vector<BuildAreaItemData> buildAreaItemDatas;
    int dayNumber = 0;  // of the year, of the last report
    FIELDS(buildAreaItemDatas, dayNumber)
};

struct PlayerData {
    int64_t exitTime = 0;  // of the last save
    bool shake = false;
    int getMoney = 0, consumeMoney = 0;  // coins in all
    FIELDS(exitTime, shake, getMoney, consumeMoney)
};

enum class BuyType : int { Gold, AD };
struct DecorateSingData {
    int decorateId = 0;
    BuyType buyType = BuyType::Gold;
    FIELDS(decorateId, buyType)
};
struct DecorateItemData {
    int areaId = 0;
    std::vector<DecorateSingData> decorateSingDatas;
    FIELDS(areaId, decorateSingDatas)
};
struct DecorateData {
    int lastTime = 0;  // seconds until other things are offered
    std::vector<DecorateItemData> area_decroteDataList;
    FIELDS(lastTime, area_decroteDataList)
};

enum class BuffType : int { production, Cooling, AddGold };
struct BuffData {
    BuffType buffType = BuffType::production;
    int totalTime = 0;
    std::string buffExplain;
    int afterTime = 0;  // seconds that have passed
    FIELDS(buffType, totalTime, buffExplain, afterTime)
};
struct BuffJsonData {
    std::vector<BuffData> buffDatas;
    int64_t exitTime = 0;
    FIELDS(buffDatas, exitTime)
};

enum class StimulateType : int { GainAddition, ManufactureCoolingReduce, GoldAdd };  // as BuffType
struct StimulateData {
    StimulateType stimulateType = StimulateType::GainAddition;
    int maxClickCount = 0, coolingTime = 0;
    int curClickCount = 0;   // today
    int curCoolingTime = 0;  // seconds until it is offered again
    FIELDS(stimulateType, maxClickCount, coolingTime, curClickCount, curCoolingTime)
};
struct StimulateJsonData {
    std::vector<StimulateData> datas;
    int64_t exitTime = 0;
    FIELDS(datas, exitTime)
};

}  // namespace Proj_Tavik
