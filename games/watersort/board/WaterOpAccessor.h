#pragma once
#include "games/watersort/board/ICupItem.h"

namespace DrombPuzzle {

class CupItemCtrl;
using WaterItems = std::vector<Ref<IWaterItem>>;  // by slot, bottom first; a place is empty until its view has arrived

/// What pours and the undo do with the layer views of a tube.
class WaterOpAccessor {
public:
    WaterOpAccessor(CupItemCtrl* cup, const WaterItems& waters) : cupItemCtrl(cup), m_waterItems(waters) {}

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
    Ref<CupItemCtrl> cupItemCtrl;
    const WaterItems& m_waterItems;
    std::vector<int> maskHideList;
};

}  // namespace DrombPuzzle
