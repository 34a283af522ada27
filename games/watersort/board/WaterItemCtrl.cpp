#include "games/watersort/board/WaterItemCtrl.h"

#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"

namespace DrombPuzzle {
namespace {

void Show(IWaterItem& water, int colour, float fill) {
    if (water.ColorId() != colour) water.SetColorId(colour);
    if (water.FillValue() != fill) water.SetFillValue(fill);
}

}  // namespace

// --- making and ending the views ---

void WaterItemCtrl::StartLoadWaters(std::vector<int> colors, std::vector<int> masks, std::function<void()> loaded) {
    waterColors = std::move(colors);
    waterMasks = std::move(masks);
    onLoaded = std::move(loaded);
    m_waterItems.assign(waterColors.size(), {});
    loadIndex = 0;
    createCor.Stop();
    createCor = scope.Start(CreateWaters());
}

Routine WaterItemCtrl::CreateWaters() {
    for (size_t asked = loadIndex; asked < m_waterItems.size(); ++asked) {
        if (!cupItemCtrl->m_cupItem) co_return;
        cupItemCtrl->m_cupItem->SpawnWater([self = Ref(this)](IWaterItem* water) {
            if (self)
                self->OnWaterSpawned(water);
            else if (water)
                water->Recycle();
        });
        co_await EndOfFrame();
    }
}

void WaterItemCtrl::OnWaterSpawned(IWaterItem* water) {
    if (!water) return;
    if (loadIndex >= m_waterItems.size()) return water->Recycle();
    const int colour = waterColors[loadIndex], fill = colour != 0;
    m_waterItems[loadIndex] = water;
    if (waterMasks.empty())
        water->SetData(colour, fill, waterH(), true);
    else
        water->SetData_2(colour, fill, loadIndex < waterMasks.size() && waterMasks[loadIndex] == 1, waterH());
    if (++loadIndex == m_waterItems.size()) AllAreThere();
}

void WaterItemCtrl::RefreshData(const Tube& layers, int capacity, bool masked, std::function<void()> refreshed) {
    StopCreateWater();
    const size_t count = static_cast<size_t>(capacity), there = std::min(count, m_waterItems.size());
    for (size_t slot = count; slot < m_waterItems.size(); ++slot)
        if (m_waterItems[slot]) m_waterItems[slot]->Recycle();
    m_waterItems.resize(count);
    waterColors = layers;
    waterColors.resize(count);
    waterMasks.assign(count, masked);
    for (size_t slot = 0; slot < there; ++slot)
        m_waterItems[slot]->SetData_2(waterColors[slot], waterColors[slot] != 0, masked, waterH());
    loadIndex = there;
    onLoaded = std::move(refreshed);
    if (there == count) return AllAreThere();
    createCor = scope.Start(CreateWaters());
}

void WaterItemCtrl::AllAreThere() {
    waterOpAccessor = std::make_unique<WaterOpAccessor>(cupItemCtrl.Get(), m_waterItems);
    waterMasks.clear();
    onLoaded();
}

void WaterItemCtrl::Recycle() {
    StopCreateWater();
    waterOpAccessor.reset();
    for (const auto& water : std::exchange(m_waterItems, {}))
        if (water) water->Recycle();
}

void WaterItemCtrl::ForEach(const std::function<void(IWaterItem&, size_t)>& change) const {
    for (size_t slot = 0; slot < m_waterItems.size() && m_waterItems[slot]; ++slot) change(*m_waterItems[slot], slot);
}

// --- shape ---

float WaterItemCtrl::waterH() const {
    if (m_waterItems.empty()) return 0;
    return CupCtrl::Instance().cupSizeAdpatSystem.GetPerWaterH(static_cast<int>(m_waterItems.size()));
}

float WaterItemCtrl::GetWaterLenRatio() const {
    float fill = 0;
    ForEach([&](IWaterItem& water, size_t) { fill += water.FillValue(); });
    return m_waterItems.empty() ? 0 : fill / static_cast<float>(m_waterItems.size());
}

void WaterItemCtrl::ResetSize() {
    ForEach([&](IWaterItem& water, size_t) { water.ResetSize(waterH()); });
}

void WaterItemCtrl::SetLocalEulerAng(Vec3 degrees) {
    ForEach([&](IWaterItem& water, size_t) { water.SetLocalEulerAng(degrees); });
}

void WaterItemCtrl::SetPivotByPushDir(PushDir direction) {
    const auto [pivot, offset] = CupCtrl::Instance().cupSizeAdpatSystem.GetCurPushWaterItemPivot(direction);
    ForEach([&, pivot = pivot, offset = offset](IWaterItem& water, size_t) {
        water.SetPushWidth();
        water.SetPivot(pivot);
        water.SetAnchoredPosition(water.AnchoredPosition() + offset);
    });
}

void WaterItemCtrl::ResetPivot() {
    ForEach([&](IWaterItem& water, size_t) {
        water.ResetPushWidth();
        water.SetPivot({0.5f, 0});
        water.SetAnchoredPosition({0, water.AnchoredPosition().y});
    });
}

// --- colours ---

void WaterItemCtrl::ResetWater() {
    ForEach([&](IWaterItem& water, size_t) { water.ResetWaterInfo(); });
}

void WaterItemCtrl::ResetWater(const Tube& layers) {
    ForEach([&](IWaterItem& water, size_t slot) {
        if (slot < layers.size()) water.orginColorId = layers[slot];
        water.orginFillValue = slot < layers.size();
    });
    ResetWater();
}

void WaterItemCtrl::SyncData(const Tube& layers) {
    if (m_waterItems.empty() || layers.size() > m_waterItems.size()) return;
    ForEach([&](IWaterItem& water, size_t slot) {
        if (slot < layers.size())
            Show(water, layers[slot], 1);
        else
            Show(water, 0, 0);
    });
    cupItemCtrl->cupItemData.operateWaterNum = 0;
}

void WaterItemCtrl::SyncDataToList(Tube& layers) const {
    ForEach([&](IWaterItem& water, size_t) {
        if (water.IsFill()) layers.push_back(water.ColorId());
    });
}

void WaterItemCtrl::GetWaterInfoList(Tube& layers) const {
    if (waterOpAccessor)
        waterOpAccessor->GetCurDatas(layers);
    else
        CLog::Error("获取当前试管水段数据异常!!!");
}

void WaterItemCtrl::ReadOriginWaters(Tube& layers) const {
    layers.clear();
    ForEach([&](IWaterItem& water, size_t) {
        if (water.IsFill()) layers.push_back(water.orginColorId);
    });
}

std::string WaterItemCtrl::GetWaterInfoStr(bool withMask) const {
    const Tube* layers = CupCtrl::Instance().levelDataRecoder.GetCupData(cupItemCtrl.Get());
    // with marks an empty tube is written out, too: its length is its capacity
    if (!layers || (layers->empty() && !withMask)) return {};
    std::string text;
    ForEach([&](IWaterItem& water, size_t slot) {
        if (slot > 0) text += '/';
        text += std::to_string(slot < layers->size() ? (*layers)[slot] : 0);
        if (withMask) text += water.IsMasked() ? "_1" : "_0";
    });
    return text;
}

int WaterItemCtrl::GetCurOperaWaterNum() const {
    int count = 0;
    ForEach(
        [&](IWaterItem& water, size_t) { count += water.IsFill() && water.ColorId() == m_waterItems[0]->ColorId(); });
    return count;
}

void WaterItemCtrl::ResetWatersPos(int dropped) {
    if (cupItemCtrl->m_cupItem) cupItemCtrl->m_cupItem->MoveWaters({});
    ForEach([&](IWaterItem& water, size_t slot) {
        const size_t from = slot + static_cast<size_t>(dropped);
        if (from < m_waterItems.size() && m_waterItems[from])
            Show(water, m_waterItems[from]->ColorId(), m_waterItems[from]->FillValue());
        else
            water.SetFillValue(0);
    });
}

void WaterItemCtrl::ResetCurColors(const Tube& layers) {
    ForEach([&](IWaterItem& water, size_t slot) {
        water.orginFillValue = slot < layers.size();
        if (slot < layers.size()) water.ResetInitColor(layers[slot]);
    });
}

}  // namespace DrombPuzzle
