#include "games/watersort/board/WaterOpAccessor.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"

namespace DrombPuzzle {

int WaterOpAccessor::GetPareOperateColorID(bool top) {
    const LevelDataRecoder& record = CupCtrl::Instance().levelDataRecoder;
    const int colour = record.GetPareOperateColorID(cupItemCtrl->cupItemData.index, top, &maskHideList);
    for (int slot : maskHideList) {
        if (slot >= static_cast<int>(m_waterItems.size())) continue;
        if (const auto& water = m_waterItems[static_cast<size_t>(slot)]; water && water->IsMasked())
            water->DestoryFsm();
    }
    return colour;
}

int WaterOpAccessor::CurCanPushNum(bool top) const {
    return CupCtrl::Instance().levelDataRecoder.CurCanPushNum(cupItemCtrl->cupItemData.index, top);
}

void WaterOpAccessor::GetCurDatas(Tube& layers) const {
    for (const auto& water : m_waterItems) {
        if (!water || !water->IsFill()) return;
        layers.push_back(water->ColorId());
    }
}

IWaterItem* WaterOpAccessor::GetCanPushWaterItem(int colour) const {
    const auto top = std::find_if(m_waterItems.rbegin(), m_waterItems.rend(),
                                  [](const auto& water) { return water && water->IsFill(); });
    return top != m_waterItems.rend() && (*top)->ColorId() == colour ? top->Get() : nullptr;
}

IWaterItem* WaterOpAccessor::GetTopEmptyWaterItem() const {
    for (const auto& water : m_waterItems)
        if (water && water->IsEmpty()) return water.Get();
    return nullptr;
}

void WaterOpAccessor::SubWater(int count) {
    for (auto water = m_waterItems.rbegin(); water != m_waterItems.rend() && count > 0; ++water) {
        if (!*water || !(*water)->IsFill()) continue;
        (*water)->SetFillValue(0);
        --count;
    }
}

void WaterOpAccessor::AddWater(int count, int colour, bool onTop) {
    const int slots = static_cast<int>(m_waterItems.size());
    const auto at = [&](int slot) -> IWaterItem& { return *m_waterItems[static_cast<size_t>(slot)]; };
    const auto fill = [&](IWaterItem& water) {
        water.SetColorId(colour);
        water.SetFillValue(1);
    };
    if (onTop) {
        for (int slot = 0; slot < slots && count > 0; ++slot) {
            if (!at(slot).IsEmpty()) continue;
            fill(at(slot));
            --count;
        }
        return;
    }
    count = std::min(count, slots);
    for (int slot = slots - 1; slot >= count; --slot) {
        at(slot).SetColorId(at(slot - count).ColorId());
        at(slot).SetFillValue(at(slot - count).FillValue());
    }
    for (int slot = 0; slot < count; ++slot) fill(at(slot));
}

}  // namespace DrombPuzzle
