#pragma once
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/tutorials/DemoColumn.h"

namespace DrombPuzzle {

/// What a demonstration does with a tube's picture.
class DemoTube : public DemoColumn {
public:
    explicit DemoTube(UI::MainMenu::CupItem& tube) : tube(tube) {}

    void SetUp(Tube layers, int capacity, Vec2 place) override;
    bool IsReady() const override { return waterItems.size() == static_cast<size_t>(capacity); }
    bool IsFull() const override;
    Routine PourTo(Ref<DemoColumn> target, int layers, float speed, bool fromTop) override;
    void Close(bool celebrates) override;
    void Reset() override;

protected:
    void Empty();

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

    UI::MainMenu::CupItem& tube;
    std::vector<Ref<IWaterItem>> waterItems;
    Tube start;
    int capacity = 0;
    Vec2 place;
    float tilt = 0;  // degrees
};

/// A tube of some mode, in a demonstration: `BindItem<DemoTubeOf<CupItem>>(object)`.
template <class View>
class DemoTubeOf final : public View, public DemoTube {
public:
    DemoTubeOf() : DemoTube(static_cast<UI::MainMenu::CupItem&>(*this)) {}
    bool IsOnBackground() const override { return false; }
    void Recycle() override {
        if (this->gameObject) Empty();
        View::Recycle();
    }
};

}  // namespace DrombPuzzle
