#include "shell/widgets/FlyCoinAnima.h"

#include "engine/scene/SceneObject.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"

void FlyCoinAnima::Set(SceneObject* coins, SceneObject* flyTo, std::function<void()> onStart,
                       std::function<void()> onComplete) {
    Set(coins, flyTo ? flyTo->Position() : Vec3(), std::move(onStart), std::move(onComplete));
    target = flyTo;
}

void FlyCoinAnima::Set(SceneObject* coins, Vec3 flyTo, std::function<void()> onStart,
                       std::function<void()> onComplete) {
    coinRoot = coins;
    target = nullptr;
    targetPos = flyTo;
    onFlyStart = std::move(onStart);
    onFlyComplete = std::move(onComplete);
}

void FlyCoinAnima::StartFlyCoin() {
    constexpr float Burst = 1;  // a tenth of the screen's height
    if (flySequence || !coinRoot) return;
    if (onFlyStart) onFlyStart();
    coinRoot->SetActive(true);
    coinRects.clear();
    coinRoot->Walk([this](SceneObject& part) {
        if (part.ActiveSelf()) coinRects.push_back(&part);
        return part.ActiveSelf();
    });

    const Vec3 end = target ? target->Position() : targetPos;
    flySequence.emplace();
    for (size_t i = 1; i < coinRects.size(); ++i) {
        const Vec3 start = coinRects[i]->Position();
        const float angle = ToRadians(static_cast<float>(RandomHelper::Random(0, 360)));
        flySequence->Join(MoveAlong(coinRects[i].Get(),
                                    {start + Vec3(std::cos(angle), std::sin(angle), 0) * Burst, end},
                                    static_cast<float>(RandomHelper::Random(500, 700)) / 1000, Curve::Linear)
                              .SetEase(Ease::Linear));
    }
    flySequence->SetUnscaled().Under(coinRoot.Get()).OnComplete([this] { FlightOver(); });
}

void FlyCoinAnima::FlightOver() {
    CLog::LogByColor(0, 1, 0, 1, "AnimCom!!!");
    if (coinRoot) coinRoot->SetActive(false);
    for (const Ref<SceneObject>& coin : coinRects) {
        if (!coin) break;
        coin->SetAnchoredPosition({});
    }
    flySequence.reset();
    if (const auto done = onFlyComplete) done();  // last, as it may let the next coins fly
}

void FlyCoinAnima::KillAnimaSqe() {
    if (flySequence) flySequence->Stop();
    flySequence.reset();
}
