#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/core/messages/Listeners.h"
#include "games/parking/city/CityRecords.h"
#include "games/parking/city/PausedSpan.h"
#include "games/parking/player/CityRecord.h"

namespace Proj_Tavik {

/// A boost that runs.
class BuffBase : public Object {
public:
    BuffData buffData;
    int serId = -1;  // timer

    int GetTimeRemaining() const { return buffData.totalTime - buffData.afterTime; }
    void OnEnter();
    /// Counts the seconds that are left, from now on.
    void OnExecute();
    void StopTimer();

private:
    void BuffEveryTime();
    void OnExit();
};

/// The boosts that run, at most one of a kind. The time away counts.
class BuffManager : public CityRecord<BuffJsonData> {
public:
    BuffBase* GetBuff(BuffType type) const;
    bool AddBuff(BuffType type, BuffBase* buff);
    void RemoveBuff(BuffType type);
    void ResetBuffTime(int64_t seconds);
    /// How long one lasts.
    static int KeepTime(BuffType type);
    static std::string Explain(BuffType type);

    void OnRelease() override { Clear(); }

protected:
    void AfterLoad() override;
    void BeforeSave() override;

private:
    void Clear();
    OrderedMap<int, Ref<BuffBase>> buffs;
};

/// Three boosts that rewarded videos give. It hears of them before the areas and the screen do.
class BuffControl : public GameFramework::ControlBase<BuffControl> {
public:
    BuffBase* GetBuff(BuffType type) const;
    bool Runs(BuffType type) const;

    void OnInit() override;

private:
    void OnAddBuff(const Args& args);
    void OnBuffEnd(const Args& args);
    void OnGamePause(const Args& args);
    Ref<BuffManager> manager;
    GameFramework::Listeners listeners;
    PausedSpan pause;
};

}  // namespace Proj_Tavik
