#include "games/parking/city/MoneyEffect.h"

#include "engine/tween/Tween.h"
#include "framework/tools/RandomHelper.h"
#include "framework/ui/UIModule.h"

using GameFramework::EUINode;
using GameFramework::UIModule;
using GameFramework::ObjectPool::NormalPool;

namespace Proj_Tavik {

namespace {
constexpr float BurstSeconds = 0.2f, FlightSeconds = 1.2f;
constexpr int LeastFar = 20, MostFar = 40;  // in parts of a unit
constexpr float PartsOfUnit = 35;
}  // namespace

void MoneyEffect::SetOrignal(MoneyFlight wanted) {
    flight = std::move(wanted);
    arrived = 0;
    Owner()->SetParent(UIModule::I().GetUINode(EUINode::UITip), Keep::Local);
    Owner()->Stretch();
    const Vec2 start = StartOnCanvas();
    if (flight.isUI)
        rect->SetAnchoredPosition(start);
    else
        rect->SetLocalPosition({start.x, start.y, 0});
    if (flight.maxNum <= 0) return GiveBack();
    StartRoutine(Burst());
}

Vec2 MoneyEffect::StartOnCanvas() const {
    const Vec3 from = flight.orignalPos;
    const Camera* camera = flight.renderCamera ? flight.renderCamera.Get() : Camera::Main();
    if (flight.isUI || !camera) return {from.x, from.y};
    const Vec3 onScreen = camera->WorldToScreen(from);
    return ScreenToLocal(*Owner(), {onScreen.x, onScreen.y}, UIModule::I().UICamera.Get());
}

Routine MoneyEffect::Burst() {
    for (int i = 0; i < flight.maxNum; ++i) {
        const float angle = ToRadians(float(RandomHelper::Random(flight.firstAngel, flight.lastAngel)));
        const float far = float(RandomHelper::Random(LeastFar, MostFar)) / PartsOfUnit;
        SceneObject* coin = moneyBoom->Copy(moneyParent.Get());
        coin->SetLocalPosition({});
        coin->SetActive(true);
        MoveTo(coin, moneyParent->Position() + Vec3(std::cos(angle), std::sin(angle), 0) * far, BurstSeconds)
            .SetEase(Ease::OutCirc)
            .SetUnscaled()
            .OnComplete([this, coin] { FlyToTarget(coin); });
        co_await NextFrame();
    }
}

void MoneyEffect::FlyToTarget(SceneObject* coin) {
    MoveTo(coin, flight.targetPos, FlightSeconds).SetEase(Ease::InCubic).SetUnscaled().OnComplete([this, coin] {
        OnArrived(coin);
    });
}

void MoneyEffect::OnArrived(SceneObject* coin) {
    Destroy(coin);
    const bool last = ++arrived == flight.maxNum;
    if (last) Tween::Call([this] { GiveBack(); }, flight.delayDestroy).SetUnscaled().Under(this);
    if (flight.callback) flight.callback(arrived);
}

void MoneyEffect::GiveBack() {
    flight.callback = nullptr;
    if (pool) pool->UnSpawn(Owner());
}

void CustomEffectControl::CreateMoneyEffect(MoneyFlight flight) {
    if (!atRest) {  // the first one, or the screens were made anew
        Dispose();
        atRest = SceneObject::Make("moneyPool", UIModule::I().GetUINode(EUINode::UITip));
        pool = New<NormalPool>();
        pool->CreateObjectPool("moneyPool", 100, 10, atRest.Get());
    }
    pool->SpawnFor(pool.Get(), "model/effect/GetMoneyEffect", [flight = std::move(flight)](SceneObject* object) {
        auto* effect = object->Get<MoneyEffect>();
        if (!effect) return false;
        effect->SetPool(pool.Get());
        effect->SetOrignal(flight);
        return true;
    });
}

void CustomEffectControl::Dispose() {
    if (!pool) return;
    pool->DestroyObjectPool();
    Destroy(pool);
    pool = nullptr;
    atRest = nullptr;
}

}  // namespace Proj_Tavik
