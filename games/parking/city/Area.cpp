#include "games/parking/city/Area.h"

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/Listeners.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/city/AreaView.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/GlobalDataManager.h"
#include "games/parking/city/ModelCameraHelper.h"
#include "games/parking/cityguide/GuideSystem.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/toolkit/TipControl.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

using AreaMachine = Fsm::IFsm<Area>;

void TellOffers() {
    MsgDispatcher::SendMessage(CityMsg::Produced);
    MsgDispatcher::SendMessage(CityMsg::Producing);
}

class AreaOnceState;

/// Coins wait until they are taken.
class AreaIdleState final : public Fsm::FsmState<Area> {
public:
    void OnEnter(AreaMachine* machine) override {
        fsm = machine;
        Area& area = *machine->Owner();
        area.data()->stallProductState = AreaProductState::Idle;
        area.areaView->SetGrayGoldImg(false);
        TellOffers();
        listeners.Add(CityMsg::NextCycle + std::to_string(area.Id()), Bind<&AreaIdleState::OnCollected>(this));
    }
    void OnLeave(AreaMachine*, bool) override { listeners.Clear(); }

private:
    void OnCollected();
    Ref<AreaMachine> fsm;
    Listeners listeners;
};

/// A cycle runs; also while the game stands still.
class AreaOnceState final : public Fsm::FsmState<Area> {
public:
    void OnEnter(AreaMachine* machine) override {
        Area& area = *machine->Owner();
        area.data()->stallProductState = AreaProductState::Once;
        area.areaView->SetGrayGoldImg(true);
        TakeCycle();
        listeners.Add(CityMsg::AddBuff, Bind<&AreaOnceState::TakeCycle>(this));
        listeners.Add(CityMsg::BuffEnd, Bind<&AreaOnceState::TakeCycle>(this));
        TellOffers();
    }
    void OnLeave(AreaMachine*, bool) override { listeners.Clear(); }
    void OnUpdate(AreaMachine* machine, float, float realSeconds) override {
        if (Levels().BackToHomeMenu) return;
        Area& area = *machine->Owner();
        const int whole = Setting().productTime, left = area.data()->lastTime;
        const float elapsed = float(whole - left) + realSeconds;
        if (elapsed > float(cycle)) {
            area.SetLatProductTime(whole);
            area.AddupOnceMoney();
            area.areaView->RefreshProgress(1);
            return ChangeState<AreaIdleState>(machine);
        }
        area.areaView->RefreshProgress(cycle > 0 ? elapsed / float(cycle) : 1);
        second += realSeconds;
        if (second < 1) return;
        second = 0;
        area.SetLatProductTime(std::max(0, left - 1));
    }

private:
    void TakeCycle() { cycle = GlobalDataManager::GetProductTime(); }
    Listeners listeners;
    int cycle = 0;     // seconds
    float second = 0;  // the part that has passed
};

void AreaIdleState::OnCollected() {
    if (fsm) ChangeState<AreaOnceState>(fsm.Get());
}

}  // namespace

BuildAreaItemData* Area::data() const { return BuildAreaControl::I().Area(id); }

void Area::InitData(int areaId) {
    id = areaId;
    DestroyNow(areaView);
    areaView = New<AreaView>();
    areaView->Begin(*this);
    auto* machines = GameFrameEntry::GetModule<Fsm::FsmManager>();
    const std::string name = Format("area{0}", id);
    machines->DestroyFsm<Area>(name);
    const bool runs = data()->stallProductState == AreaProductState::Once;
    fsm = machines->CreateFsm<Area>(name, this, {New<AreaIdleState>(), New<AreaOnceState>()});
    if (runs)
        fsm->Start<AreaOnceState>();
    else
        fsm->Start<AreaIdleState>();
}

void Area::Refresh() {
    if (areaView) areaView->RefreshData();
    TellOffers();
}

void Area::AddupOnceMoney() {
    BuildAreaControl::I().AddupOnceMoney(id);
    if (areaView) areaView->RefreshData();
}

void Area::SetLatProductTime(int seconds) { BuildAreaControl::I().SetLastProductTime(id, seconds); }

void Area::OnDestroyed() {
    ModelCameraHelper::ReleaseCameraRT();
    DestroyNow(areaView);
    Fsm::EndMachine(fsm);
}

// --- taps on the place itself ---

bool Area::TakesTaps() const {
    return areaView && BuildAreaControl::I().IsSeen() && BuildAreaControl::I().MayTap(id) &&
           GuideSystem::I().GetGuideState(CityStep::Collect) == EGuideState::Over &&
           (canClick || !Pointers::OverCanvas());
}

void Area::OnColliderPress() {
    pressed = Vec2(-1, -1);
    if (TakesTaps() && !Input::Touches().empty()) pressed = Input::Touches().front().position;
}

void Area::OnColliderTap() {
    const float trembling = std::max(10.f, Device::ScreenSize().x / 45);  // what moves further is a drag
    if (pressed.x < 0 || !TakesTaps() || Input::Touches().empty() || !data()->IsBuilt()) return;
    if (Distance(pressed, Input::Touches().front().position) > trembling) return;
    if (BuildAreaControl::I().WholeDecorate(id))
        return TipControl::I().ShowTip(LangText("WESKAL_Area_DecorateComplete"));
    GuideSystem::I().SendClickTarget(Owner());
    areaView->OpenShop();
}

}  // namespace Proj_Tavik
