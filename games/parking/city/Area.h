#pragma once
#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"
#include "framework/core/machines/FsmManager.h"
#include "games/parking/city/CityRecords.h"

namespace Proj_Tavik {

class AreaView;

/// A place of the island. A built one earns coins in cycles: each ends with coins that wait, and the next begins when
/// they are taken. The number before the "_" in its name is its id.
class Area : public Component, public ColliderPressHandler, public ColliderTapHandler {
public:
    /// Once its record is known.
    void InitData(int id);
    /// Its record has changed.
    void Refresh();

    int Id() const { return id; }
    BuildAreaItemData* data() const;
    Ref<AreaView> areaView;
    bool canClick = false;  // the guide points at it: taps count also where a screen covers it

    // --- for its states ---
    void AddupOnceMoney();
    void SetLatProductTime(int seconds);

    void OnColliderPress() override;
    void OnColliderTap() override;
    void OnDestroyed() override;

private:
    bool TakesTaps() const;
    int id = 0;
    Vec2 pressed;
    Ref<GameFramework::Fsm::IFsm<Area>> fsm;
};

}  // namespace Proj_Tavik
