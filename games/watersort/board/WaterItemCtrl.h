#pragma once
#include "engine/base/Object.h"
#include "engine/base/Routine.h"
#include "games/watersort/board/BoardRules.h"
#include "games/watersort/board/WaterOpAccessor.h"

namespace DrombPuzzle {

class CupItemCtrl;

/// The column of layer views of one tube, one for each slot, slot 0 at the bottom.
class WaterItemCtrl : public Object {
public:
    explicit WaterItemCtrl(CupItemCtrl* cup);

    std::vector<Ref<IWaterItem>> m_waterItems;   // a place is empty until its view has arrived
    std::unique_ptr<WaterOpAccessor> waterOpAccessor;  // there once all views are

    /// One view a frame. `masks`: 1 for a hidden layer; without them the level decides. `onLoaded` also runs after each
    /// refresh.
    void StartLoadWaters(std::vector<int> colors, std::vector<int> masks, std::function<void()> onLoaded);
    void RefreshData(const Tube& layers, std::function<void()> onRefreshed);
    void StopCreateWater() { createCor.Stop(); }
    void Recycle();

    // --- shape ---
    float waterH() const;
    /// Mean fill of the layers.
    float GetWaterLenRatio() const;
    void ResetSize();
    void SetLocalEulerAng(Vec3 degrees);
    void SetPivotByPushDir(PushDir direction);
    void ResetPivot();

    // --- colours ---
    /// Every layer back to its remembered colour, or to those of a list.
    void ResetWater();
    void ResetWater(const Tube& layers);
    void SyncData(const Tube& layers);
    void SyncDataToList(Tube& layers) const;
    void GetWaterInfoList(Tube& layers) const;
    void ReadOriginWaters(Tube& layers) const;
    /// "3/5/0/0", or "3_0/5_1/0_0/0_0" with the marks of hidden layers.
    std::string GetWaterInfoStr(bool withMask) const;
    /// Full layers of the colour at the bottom.
    int GetCurOperaWaterNum() const;
    /// After a pour from the bottom: all layers `dropped` slots lower, the column back in its place.
    void ResetWatersPos(int dropped);
    /// New colours that a restart keeps, after a reshuffle.
    void ResetCurColors(const Tube& layers);

private:
    Routine CreateWaters();
    void OnWaterSpawned(IWaterItem* water);

    Ref<CupItemCtrl> cupItemCtrl;
    RoutineHandle createCor;
    std::vector<int> waterColors, waterMasks;
    std::function<void()> onLoaded;
    size_t loadIndex = 0;
};

}  // namespace DrombPuzzle
