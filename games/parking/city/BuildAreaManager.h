#pragma once
#include "games/parking/city/CityRecords.h"
#include "games/parking/player/CityRecord.h"

namespace Proj_Tavik {

struct DecorateConfig;

/// What stands on the island, and what it has earned. Areas are asked for by id each time: the record may be replaced.
class BuildAreaManager : public CityRecord<BuildAreaData> {
public:
    OrderedMap<int, BuildAreaItemData>& GetAreaDic() { return areas; }
    BuildAreaItemData* Area(int id) { return areas.Find(id); }

    /// One cycle's coins wait in it, besides what waits already.
    void AddupOnceMoney(int areaId);
    /// False for one that it has.
    bool AddDecorate(int areaId, int decorateId);
    /// Below 0: a whole cycle.
    void SetLastProductTime(int areaId, int seconds);
    void ReductAddUpMoney(int areaId, int amount);
    /// Coins a cycle, without boosts.
    int GetOutPut(int areaId);

    int GetDayNumber() const { return data.dayNumber; }
    void SetDayNumber();
    static int Today();

    /// Takes off what passed while the app was closed. At most one cycle ends meanwhile.
    void InitLastTime();
    void CatchUp(int64_t seconds);
    /// Takes off what passed while the phone kept the app in the background. Areas go on from there, so that what ends
    /// meanwhile ends with the next frame.
    void SkipAhead(int64_t seconds);

    static const DecorateConfig* FindDecorateConfig(int id);
    /// The first thing of an area is its building; null for an unknown area.
    static const DecorateConfig* BuildingOf(int areaId);

    void OnRelease() override;

protected:
    void AfterLoad() override;
    void BeforeSave() override;

private:
    void FillMissingAreas();
    void Mend(BuildAreaItemData& area) const;
    OrderedMap<int, BuildAreaItemData> areas;
};

}  // namespace Proj_Tavik
