#pragma once
#include "games/watersort/board/views/CupItem.h"

namespace DrombPuzzle {

/// A tube of a demonstration: the picture of the board's tubes, moved by a script instead of by rules. It lies in the
/// window around it and takes no taps.
class DemoTube : public UI::MainMenu::CupItem {
public:
    void SetUp(Tube layers, int capacity, Vec2 place);
    /// All layers can be seen.
    bool IsReady() const { return waterItems.size() == static_cast<size_t>(capacity); }
    void Reset();
    void Recycle() override;
    bool IsOnBackground() const override { return false; }

    /// Pours layers into the other one, so many times as fast as on the board. `fromTop` false: with the faucet.
    Routine PourTo(Ref<DemoTube> target, int layers, float speed, bool fromTop);
    bool IsFull() const;
    /// Puts the cap on. `celebrates`: with the player's effect.
    void Close(bool celebrates);

private:
    Routine Lean(Ref<DemoTube> target, int layers, float speed);
    Routine Drip(Ref<DemoTube> target, int layers, float speed);
    void Tilt(float degrees);
    void TurnAroundRim(PushDir side);
    void TurnAroundFoot();
    Tween Swing(Vec2 to, float degrees, float seconds);
    Tween PourLayer(Ref<DemoTube> target, int colour, float degrees, float seconds);
    void SetLayers(const Tube& layers);
    void ForEachLayer(const std::function<void(IWaterItem&)>& change);
    float LayerSeconds(float speed) const;
    int Top() const;  // slot of the uppermost layer; -1 when empty

    std::vector<Ref<IWaterItem>> waterItems;
    Tube start;
    int capacity = 0;
    Vec2 place;
    float tilt = 0;  // degrees
};

}  // namespace DrombPuzzle
