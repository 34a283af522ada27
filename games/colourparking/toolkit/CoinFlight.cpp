#include "games/colourparking/toolkit/CoinFlight.h"

#include "games/colourparking/toolkit/AudioMediator.h"
#include "games/colourparking/toolkit/ItemControl.h"

namespace Proj_Pelk {

// --- the counter ---

void CoinsDisplay::SetAmount(int64_t amount) {
    Amount = amount;
    if (Text* text = Owner()->GetBelow<Text>(true)) text->SetText(ToText(amount));
}

void CoinsDisplay::SetAmount() { Amount = ItemControl::I().GoldCount(); }

void CoinsDisplay::IncrementDisplayedAmount(int64_t change) {
    constexpr float Swollen = 1.5f;
    SetAmount(Amount + change);
    if (change > 0 && m_IconTransform && Owner()->Active() && !std::exchange(isPunching, true))
        ScaleTo(m_IconTransform.Get(), Swollen, 0.1f).SetUnscaled();
}

void CoinsDisplay::PlayScaleNormal() {
    isPunching = false;
    if (m_IconTransform) ScaleTo(m_IconTransform.Get(), 1, 0.1f).SetUnscaled();
}

Vec3 CoinsDisplay::IconPosition() const { return m_IconTransform ? m_IconTransform->Position() : Owner()->Position(); }

// --- the flight ---

void SpendCurrencyDisplay::ReceiveParticles(Vec3 start, int amount, Call done, Call onEachParticle,
                                            Call onAllParticles) {
    if (done) waiting.push_back(std::move(done));
    EmitEarning(start, amount, std::move(onEachParticle), std::move(onAllParticles));
}

void SpendCurrencyDisplay::EmitEarning(Vec3 start, int amount, Call onEachParticle, Call onAllParticles) {
    if (m_CoinsDisplay) m_CoinsDisplay->IncrementDisplayedAmount(-amount);
    scope.Start(
        Emit(start, CoinIconPosition(), amount, 1, Stream{std::move(onEachParticle), std::move(onAllParticles)}));
}

void SpendCurrencyDisplay::EmitSpending(Vec3 target, int amount, Call onEachParticle, Call onAllParticles) {
    scope.Start(
        Emit(CoinIconPosition(), target, amount, -1, Stream{std::move(onEachParticle), std::move(onAllParticles)}));
}

void SpendCurrencyDisplay::SetCoinsDisplayVisibility(bool visible) {
    if (m_CoinsDisplay) m_CoinsDisplay->Owner()->SetActive(visible);
}

Vec3 SpendCurrencyDisplay::CoinIconPosition() const {
    return m_CoinsDisplay ? m_CoinsDisplay->IconPosition() : Owner()->Position();
}

void SpendCurrencyDisplay::Stream::Arrive() {
    --inFlight;
    if (onEachParticle) onEachParticle();
    TellEnd();
}

void SpendCurrencyDisplay::Stream::EndWithThese() {
    noMoreCome = true;
    TellEnd();
}

void SpendCurrencyDisplay::Stream::TellEnd() {
    if (!noMoreCome || inFlight > 0) return;
    if (const Call end = std::exchange(onAllParticles, nullptr)) end();
}

void SpendCurrencyDisplay::CommitCoins(int coins) {
    committedCoins += coins;
    TellRemaining();
}

void SpendCurrencyDisplay::EmitSpending(Vec3 start, Vec3 target, int amount, int coinFactor, bool reduceDisplay,
                                        bool fromCommitted, Call onCoinReachTarget) {
    int total = amount * coinFactor;
    if (reduceDisplay && m_CoinsDisplay) {
        const int available = fromCommitted ? committedCoins : RemainingCoins();
        if (available < total) Log::Error("Trying to spend more coins that the existing ones");
        total = std::min(total, available);
        m_CoinsDisplay->IncrementDisplayedAmount(-total);
        if (fromCommitted)
            committedCoins -= total;
        else
            TellRemaining();
    }
    if (m_ParticleSpawner)
        m_ParticleSpawner->EmitParticleAtPositionToTarget(start, target, coinFactor > 0 ? total / coinFactor : 0,
                                                          std::move(onCoinReachTarget));
}

/// As many at each step as its time asks for, whatever the frame rate.
Routine SpendCurrencyDisplay::Emit(Vec3 start, Vec3 target, int amount, int sign, Stream calls) {
    const auto stream = std::make_shared<Stream>(std::move(calls));
    const int id = ++emitAnimationId;
    if (!m_ParticleSpawner || !Enabled()) {
        Landed();
        co_return stream->EndWithThese();
    }
    if (m_AutoVisibility) SetCoinsDisplayVisibility(true);
    m_ParticleSpawner->OnAllCompleted = nullptr;
    const float pace = static_cast<float>(m_ParticlesPerSecond);
    const int worth =
        std::max(1, static_cast<int>(std::ceil(static_cast<float>(amount) / (m_AnimationDuration * pace))));
    for (float due = 1; amount > 0 && id == emitAnimationId && Enabled(); due += Clock::I().unscaledDelta * pace) {
        for (; due >= 1 && amount > 0; --due) {
            const int coins = std::min(worth, amount);
            amount -= coins;
            ++stream->inFlight;
            m_ParticleSpawner->EmitParticleAtPositionToTarget(start, target, 1, [this, id, coins, sign, stream] {
                if (id == emitAnimationId && m_CoinsDisplay) m_CoinsDisplay->IncrementDisplayedAmount(coins * sign);
                AudioMediator::Vibrate(Haptic::Selection);
                stream->Arrive();
            });
        }
        if (amount > 0) co_await NextFrame();
    }
    if (id == emitAnimationId && m_ParticleSpawner && Enabled())
        m_ParticleSpawner->OnAllCompleted = scope.Guard([this] { Landed(); });
    stream->EndWithThese();
}

/// However the coins were counted on their way, the counter is right in the end.
void SpendCurrencyDisplay::Landed() {
    constexpr float Pause = 0.5f;
    if (const ItemControl* items = ItemControl::TryGet(); items && m_CoinsDisplay) {  // the game may be ending
        m_CoinsDisplay->SetAmount(items->GoldCount());
        m_CoinsDisplay->PlayScaleNormal();
        if (m_AutoVisibility) SetCoinsDisplayVisibility(false);
    }
    if (waiting.empty()) return;
    const auto goOn = [all = std::exchange(waiting, {})] {
        for (const auto& done : all) done();
    };
    pause = Tween::Call(goOn, Pause).SetUnscaled().Under(this);
}

void SpendCurrencyDisplay::Hurry() {
    ++emitAnimationId;  // no more set out
    if (m_ParticleSpawner) m_ParticleSpawner->Clear();
    if (!waiting.empty()) Landed();
    pause.Complete();
}

void SpendCurrencyDisplay::OnDisabled() {
    if (m_ParticleSpawner) m_ParticleSpawner->Clear();
    if (!waiting.empty()) Landed();
}

void FlyItemControl::FlyCurrency(SpendCurrencyDisplay* display, Vec3 start, int amount, std::function<void()> done) {
    if (!display || amount <= 0) return;
    display->ReceiveParticles(start, amount, std::move(done));
    AudioMediator::Play(Sound::Coins);
}

}  // namespace Proj_Pelk
