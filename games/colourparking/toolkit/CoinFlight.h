#pragma once
#include "engine/canvas/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "shell/widgets/TargetedParticleSpawner.h"

namespace Proj_Pelk {

/// The player's coins on a screen, beside an icon that coins fly to.
class CoinsDisplay : public Component {
public:
    Ref<SceneObject> m_IconTransform;
    FIELDS(m_IconTransform)

    int64_t Amount = 0;
    void SetAmount(int64_t amount);
    /// The player's. The text follows with the coins that fly in.
    void SetAmount();
    /// Coins that come in let the icon swell.
    void IncrementDisplayedAmount(int64_t change);
    void PlayScaleNormal();
    Vec3 IconPosition() const;

private:
    bool isPunching = false;
};

/// Lets coins fly into a counter, which counts along, or out of it.
class SpendCurrencyDisplay : public Component {
public:
    Ref<::UI::TargetedParticleSpawner> m_ParticleSpawner;
    Ref<CoinsDisplay> m_CoinsDisplay;
    float m_AnimationDuration = 2;  // seconds in which they set out
    int m_ParticlesPerSecond = 50;
    bool m_AutoVisibility = false;  // the counter is seen only while coins fly
    FIELDS(m_ParticleSpawner, m_CoinsDisplay, m_AnimationDuration, m_ParticlesPerSecond, m_AutoVisibility)

    using Call = std::function<void()>;
    /// `done` runs exactly once, half a second behind the last coin, even if the counter is hidden meanwhile. As with
    /// those below, `onEachParticle` runs for each coin that arrives, `onAllParticles` once with the last.
    void ReceiveParticles(Vec3 start, int amount, Call done, Call onEachParticle = {}, Call onAllParticles = {});
    /// All coins are there now, and `done` runs: who taps on wants to go on.
    void Hurry();
    /// The counter is lowered at once, and the coins count it up again.
    void EmitEarning(Vec3 start, int amount, Call onEachParticle = {}, Call onAllParticles = {});
    /// Each coin that arrives lowers the counter.
    void EmitSpending(Vec3 target, int amount, Call onEachParticle = {}, Call onAllParticles = {});
    /// All at once, one coin for each `coinFactor`. The counter drops at once by what is spent, or not at all.
    void EmitSpending(Vec3 start, Vec3 target, int amount, int coinFactor, bool reduceDisplay, bool fromCommitted,
                      Call onCoinReachTarget);
    void SetCoinsDisplayVisibility(bool visible);
    /// In the world; this object's own where it has no counter.
    Vec3 CoinIconPosition() const;

    // Coins that are set aside before they are spent.
    void Init() { committedCoins = 0; }
    void CommitCoins(int coins);
    int RemainingCoins() const {
        return (m_CoinsDisplay ? static_cast<int>(m_CoinsDisplay->Amount) : 0) - committedCoins;
    }
    std::function<void(int)> OnCurrencyChanged;  // with those that remain

    void OnDisabled() override;

private:
    /// The coins of one call, until the last of them is there.
    struct Stream {
        Call onEachParticle, onAllParticles;
        int inFlight = 0;
        bool noMoreCome = false;
        void Arrive();
        void EndWithThese();
        void TellEnd();
    };
    Routine Emit(Vec3 start, Vec3 target, int amount, int sign, Stream calls);
    void Landed();
    void TellRemaining() const {
        if (OnCurrencyChanged) OnCurrencyChanged(RemainingCoins());
    }

    int committedCoins = 0;
    int emitAnimationId = 0;
    std::vector<Call> waiting;  // for the end of all flights
    Tween pause;                // behind it
};

struct FlyItemControl {
    /// Nothing flies, and `done` isn't called, for an amount of 0 or less.
    static void FlyCurrency(SpendCurrencyDisplay* display, Vec3 start, int amount, std::function<void()> done = {});
};

}  // namespace Proj_Pelk
