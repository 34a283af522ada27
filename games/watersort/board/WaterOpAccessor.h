#pragma once
#include "games/watersort/board/ICupItem.h"

namespace DrombPuzzle {

/// What pours and the undo do with the layer views of a tube.
class WaterOpAccessor {
public:
    WaterOpAccessor(const std::vector<Ref<IWaterItem>>& waters, int cupIndex) : m_waterItems(waters), cupIndex(cupIndex) {}

    int cupIndex;

    /// Colour of the top or bottom run, 0 for an empty tube. The layers of that run stop hiding their colour.
    int GetPareOperateColorID(bool top);
    int CurCanPushNum(bool top) const;
    /// Colours of the full views, from the bottom up to the first that isn't.
    void GetCurDatas(Tube& layers) const;
    /// The highest full view, if it has that colour.
    IWaterItem* GetCanPushWaterItem(int colour) const;
    IWaterItem* GetTopEmptyWaterItem() const;
    void SubWater(int count);
    void AddWater(int count, int colour, bool onTop);

private:
    const std::vector<Ref<IWaterItem>>& m_waterItems;
    std::vector<int> maskHideList;
};

}  // namespace DrombPuzzle
