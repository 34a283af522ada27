#include "games/colourparking/street/UFOMono.h"

#include "engine/world/BoxCollider.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/lang/LangModule.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/GuideUI.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/street/TipControl.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"
#include "games/colourparking/toolkit/AudioMediator.h"

using namespace GameFramework;

namespace Proj_Pelk {

namespace {
const Vec3 restPosition(0, 100, 0);      // out of sight
const Vec3 behindTheHouses(20, 10, 30);  // from where it flies, to where it comes and goes
constexpr float flyHeight = 6, lift = 3;

void Ask(const std::string& words, Vec3 place = {}) {
    if (auto* screen = UIModule::I().GetUI<UI::MainMenu::GuideUI>()) screen->Ask(words, place);
}
}  // namespace

void UFOMono::OnCreated() {
    instance = this;
    ufoEffect = Owner()->FindDeep("Tavik_eff_UFO");
    MsgDispatcher::AddEventListener(Msg::MoveCarToVipParking, Bind<&UFOMono::OnMoveCarToVipParking>(this));
    Reset();
}

void UFOMono::OnDestroyed() {
    flight.Stop();
    MsgDispatcher::RemoveEventListener(Msg::MoveCarToVipParking, Bind<&UFOMono::OnMoveCarToVipParking>(this));
}

void UFOMono::Reset() {
    flight.Stop();
    hovering.Stop();
    Ask("");
    if (car && car->Owner()->Parent() == Owner()) car->Owner()->SetParent(carParent.Get());
    car = nullptr, vipParking = nullptr;
    isBusy = false;
    Owner()->SetPosition(restPosition);
    Owner()->SetRotation({});
    if (ufoEffect) ufoEffect->SetActive(false);
}

void UFOMono::AwaitCar() {
    const Vec3 overTheRoad(-11, flyHeight, -6);  // there it hides no car
    Owner()->SetPosition(overTheRoad + behindTheHouses);
    hovering = MoveTo(Owner(), overTheRoad, 0.6f).OnComplete([this] {
        hovering = MoveTo(Owner(), Owner()->Position() + Vec3(0, 1, 0), 0.7f)
                       .SetEase(Ease::InOutSine)
                       .SetLoops(-1, Loop::Yoyo)
                       .SetRest();
    });
    Ask(LangText("GameUI.TipVipRemove"), overTheRoad + Vec3(13, 3, 0));
    AudioMediator::Play(Sound::Tip);
}

void UFOMono::OnMoveCarToVipParking(const Args& args) {
    auto* chosen = args[0].As<PlayerControl*>();
    if (isBusy || !chosen || !chosen->Idles()) return;
    const ParkingMono* vip = ParkingControl::Instance()->VipParking();
    if (vip && vip->hasCar) return TipControl::I().ShowTip(LangText("GameUI.Tip2"));  // the last one still fills up
    vipParking = ParkingControl::Instance()->GetVipParking(*chosen);
    if (!vipParking) return;
    isBusy = true;
    car = chosen;
    chosen->where = PlayerControl::Where::Held;  // no tap counts any more
    chosen->ShowCarColor();
    hovering.Stop();
    Ask("");

    const Vec3 above = chosen->Owner()->Position() + Vec3(0, flyHeight, 0),
               target = vipParking->Owner()->Position() + Vec3(0, flyHeight, 0);
    const float turn = chosen->Owner()->Euler().y;
    flight = Sequence();
    flight.AppendWait(0.2f);
    flight.Append(MoveTo(Owner(), above, 1).SetEase(Ease::InOutCubic));
    flight.AppendCall([this] { PickUp(); });
    flight.Append(MoveAxisTo(chosen->Owner(), Axis::Y, lift, 0.28f));
    flight.Append(MoveTo(Owner(), target, 1));
    flight.Join(RotateTo(Owner(), {0, -turn, 0}, 1));
    flight.Append(MoveAxisTo(chosen->Owner(), Axis::Y, 0, 0.35f));
    flight.AppendCall([this] { SetDown(); });
    flight.Append(MoveTo(Owner(), target + behindTheHouses, 0.6f).SetEase(Ease::InCubic));
    flight.AppendCall([this] { FlyAway(); });
    flight.Under(this);
}

void UFOMono::PickUp() {
    if (!car) return Reset();
    carParent = car->Owner()->Parent();
    car->Owner()->Get<BoxCollider>()->SetTrigger(true);  // it stands in nobody's way any more
    car->Owner()->SetParent(Owner());
    if (ufoEffect) ufoEffect->SetActive(true);
}

void UFOMono::SetDown() {
    if (!car || !vipParking) return Reset();
    GameManager::Instance()->OnPlayerMove();
    car->Owner()->SetParent(carParent.Get());
    car->Owner()->SetPosition(vipParking->Owner()->Position());
    car->EnterVipParking(*vipParking);
    if (auto* line = WaitCarPensonGenerate::Instance()) line->GoToVipParking(*vipParking);
    if (ufoEffect) ufoEffect->SetActive(false);
    MsgDispatcher::SendMessage(Msg::CheckCarPortHasCar);
}

void UFOMono::FlyAway() {
    Reset();
    GameManager::Instance()->SetUsingItem(false, ConsumableItemType::None);
}

}  // namespace Proj_Pelk
