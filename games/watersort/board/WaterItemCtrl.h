#pragma once
#include "games/watersort/board/WaterOpAccessor.h"

namespace DrombPuzzle {

/// The column of layer views of one tube, one for each slot, slot 0 at the bottom.
class WaterItemCtrl : public Object {
public:
    explicit WaterItemCtrl(CupItemCtrl* cup) : cupItemCtrl(cup) {}

    WaterItems m_waterItems;
    std::unique_ptr<WaterOpAccessor> waterOpAccessor;  // there once all views are

    /// One view a frame. `masks`: 1 for a hidden layer; without them the level decides.
    void StartLoadWaters(std::vector<int> colors, std::vector<int> masks, std::function<void()> onLoaded);
    void StopCreateWater() { createCor.Stop(); }
    /// Other layers, which a reset goes back to from now on, in a tube that may hold more or fewer. Views stay.
    void RefreshData(const Tube& layers, int capacity, bool masked, std::function<void()> onRefreshed);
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
    /// Shows the recorded layers. A list longer than the tube changes nothing.
    void SyncData(const Tube& layers);
    void SyncDataToList(Tube& layers) const;
    void GetWaterInfoList(Tube& layers) const;
    void ReadOriginWaters(Tube& layers) const;
    /// "3/5/0/0", or "3_0/5_1/0_0/0_0" with the marks of hidden layers, as boards are kept.
    std::string GetWaterInfoStr(bool withMask) const;
    /// Full layers of the colour at the bottom.
    int GetCurOperaWaterNum() const;
    /// After a pour from the bottom: all layers that many slots lower, the column back in its place.
    void ResetWatersPos(int dropped);
    /// New colours, which a reset goes back to from now on.
    void ResetCurColors(const Tube& layers);

private:
    Routine CreateWaters();
    void OnWaterSpawned(IWaterItem* water);
    void AllAreThere();
    void ForEach(const std::function<void(IWaterItem&, size_t slot)>& change) const;

    Ref<CupItemCtrl> cupItemCtrl;
    RoutineHandle createCor;
    std::vector<int> waterColors, waterMasks;
    std::function<void()> onLoaded;
    size_t loadIndex = 0;
};

}  // namespace DrombPuzzle
