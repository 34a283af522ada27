#include "games/watersort/tutorials/DemoTube.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigHelper.h"

namespace DrombPuzzle {

// --- its picture ---

void DemoTube::SetUp(Tube layers, int layerCount, Vec2 at) {
    start = std::move(layers);
    capacity = layerCount;
    place = at;
    tube.ShowAlone();
    tube.SetAnchoredPosition(place);
    for (int slot = 0; slot < capacity; ++slot)
        tube.SpawnWater([this](IWaterItem* water) {
            const size_t index = waterItems.size();
            const int colour = index < start.size() ? start[index] : 0;
            water->SetData(colour, colour != 0, Sizes().GetPerWaterH(capacity), false);
            waterItems.push_back(water);
        });
}

void DemoTube::ForEachLayer(const std::function<void(IWaterItem&)>& change) {
    for (const Ref<IWaterItem>& water : waterItems)
        if (water) change(*water);
}

void DemoTube::SetLayers(const Tube& layers) {
    size_t slot = 0;
    ForEachLayer([&](IWaterItem& water) {
        const bool filled = slot < layers.size();
        water.SetColorId(filled ? layers[slot] : 0);
        water.SetFillValue(filled);
        ++slot;
    });
}

void DemoTube::Reset() {
    tube.ResetCup();
    tube.MoveWaters({});
    SetLayers(start);
    Tilt(0);
    tube.SetAnchoredPosition(place);
}

void DemoTube::Empty() {
    TurnAroundFoot();  // it may lean, and a board takes it from the pool
    for (const Ref<IWaterItem>& water : std::exchange(waterItems, {}))
        if (water) water->Recycle();
}

int DemoTube::Top() const {
    int top = -1;
    for (size_t slot = 0; slot < waterItems.size(); ++slot)
        if (waterItems[slot] && !waterItems[slot]->IsEmpty()) top = static_cast<int>(slot);
    return top;
}

bool DemoTube::IsFull() const {
    return IsReady() && std::all_of(waterItems.begin(), waterItems.end(), [this](const auto& water) {
               return water && water->IsFill() && water->ColorId() == waterItems[0]->ColorId();
           });
}

void DemoTube::Close(bool celebrates) { tube.CloseAlone(waterItems[0]->ColorId(), celebrates); }

// --- pouring ---

void DemoTube::Tilt(float degrees) {
    tilt = degrees;
    tube.SetLocalEuler({0, 0, degrees});
    ForEachLayer([degrees](IWaterItem& water) { water.SetLocalEulerAng({0, 0, -degrees}); });
}

Tween DemoTube::Swing(Vec2 to, float degrees, float seconds) {
    return Tween::Run(
               [=, this, from = tube.AnchoredPosition(), before = tilt](float part) {
                   tube.SetAnchoredPosition(Lerp(from, to, part));
                   Tilt(Lerp(before, degrees, part));
               },
               seconds)
        .SetEase(Ease::InOutSine)
        .Under(&tube);
}

float DemoTube::LayerSeconds(float speed) const {
    return 1 / (std::max(CupCtrl::Instance().waterOriFlowSp, 1.f) * speed);
}

Routine DemoTube::PourTo(Ref<DemoColumn> other, int layers, float speed, bool fromTop) {
    const Ref<DemoTube> target = static_cast<DemoTube*>(other.Get());
    tube.gameObject->SetLast();  // over the others
    if (fromTop)
        co_await Lean(target, layers, speed);
    else
        co_await Drip(target, layers, speed);
}

Routine DemoTube::Lean(Ref<DemoTube> target, int layers, float speed) {
    const CupCtrl& board = CupCtrl::Instance();
    const PushDir side = place.x < target->place.x ? PushDir::Right : PushDir::Left;
    const float turn = static_cast<float>(side);
    TurnAroundRim(side);
    const Vec2 rest = tube.AnchoredPosition();
    co_await Swing(target->place, board.cubeRotInitAngle * turn, board.cupMoveToCupT / speed);

    const int colour = Top() < 0 ? 0 : waterItems[static_cast<size_t>(Top())]->ColorId();
    tube.stream.Begin(side, colour);
    target->tube.SetReceiveParShow(true, ConfigHelper::NameToColor(colour));
    for (; layers > 0 && Top() >= 0 && target->Top() + 1 < target->capacity; --layers)
        co_await PourLayer(target, colour, Sizes().GetCurCupRot(capacity, Top()) * turn, LayerSeconds(speed));
    tube.stream.End(false);
    target->tube.SetReceiveParShow(false, Color::White());

    co_await Swing(rest, 0, board.cupResetPosT / speed);
    TurnAroundFoot();
    tube.SetAnchoredPosition(place);
}

/// The water is wider meanwhile, so that it fills the glass at any angle.
void DemoTube::TurnAroundRim(PushDir side) {
    const auto [pivot, offset] = Sizes().GetCurPushWaterItemPivot(side);
    tube.SetCupPivot(Sizes().GetCurPushCupPivot(side));
    ForEachLayer([pivot = pivot, offset = offset](IWaterItem& water) {
        water.SetPushWidth();
        water.SetPivot(pivot);
        water.SetAnchoredPosition(water.AnchoredPosition() + offset);
    });
}

void DemoTube::TurnAroundFoot() {
    tube.SetCupPivot(tube.cupOriginPivot);
    ForEachLayer([](IWaterItem& water) {
        water.ResetPushWidth();
        water.SetPivot({0.5f, 0});
        water.SetAnchoredPosition({0, water.AnchoredPosition().y});
    });
}

/// The uppermost one; the tube leans further as it empties.
Tween DemoTube::PourLayer(Ref<DemoTube> target, int colour, float degrees, float seconds) {
    const Ref<IWaterItem> drained = waterItems[static_cast<size_t>(Top())],
                          filled = target->waterItems[static_cast<size_t>(target->Top() + 1)];
    filled->SetColorId(colour);
    const float height = Sizes().GetPerWaterH(target->capacity);  // now: who leaves the game loses the board first
    return Tween::Run(
               [=, this, before = tilt](float part) {
                   if (!drained || !filled) return;
                   drained->SetFillValue(1 - part);
                   filled->SetFillValue(part);
                   Tilt(Lerp(before, degrees, part));
                   const float fill = (static_cast<float>(target->Top()) + part) / static_cast<float>(target->capacity);
                   target->tube.SetReceiveWavePos(fill, target->capacity, height);
               },
               seconds)
        .SetEase(Ease::Linear)
        .Under(&tube);
}

Routine DemoTube::Drip(Ref<DemoTube> target, int layers, float speed) {
    const float height = Sizes().GetPerWaterH(capacity), above = tube.gameObject->Size().y * 1.05f;
    tube.SetTapSwift(true, true);
    co_await MoveAnchoredTo(tube.gameObject.Get(), target->place + Vec2(0, above), 0.5f / speed).Under(&tube);
    const int colour = waterItems[0]->ColorId();
    for (int dropped = 0; dropped < layers && target->Top() + 1 < target->capacity; ++dropped) {
        const Ref<IWaterItem> filled = target->waterItems[static_cast<size_t>(target->Top() + 1)];
        filled->SetColorId(colour);
        co_await Tween::Run(
            [=, this](float part) {
                if (filled) filled->SetFillValue(part);
                tube.MoveWaters({0, -(static_cast<float>(dropped) + part) * height});
            },
            LayerSeconds(speed))
            .SetEase(Ease::Linear)
            .Under(&tube);
    }
    Tube left;
    for (size_t slot = static_cast<size_t>(layers); slot < waterItems.size() && !waterItems[slot]->IsEmpty(); ++slot)
        left.push_back(waterItems[slot]->ColorId());
    tube.MoveWaters({});
    SetLayers(left);
    tube.SetTapSwift(false, true);
    co_await MoveAnchoredTo(tube.gameObject.Get(), place, 0.5f / speed).Under(&tube);
}

}  // namespace DrombPuzzle
