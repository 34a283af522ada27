#pragma once
#include "common/statistics/GameStatisticsManager.h"

namespace CommonGameModule {

/// Starts, steps and saves the statistics. Games call `StartSharedModules`, which does it.
class GameStatisticsControl : public Object {
public:
    static GameStatisticsControl& I();
    static GameStatisticsControl* TryGet() { return instance.Get(); }

    /// `initOver` is called once, when the saved counts are there: inside the call, or later from the cloud.
    void OnInit(std::function<void()> initOver = {});
    /// At the framework's shutdown; the shared bus is empty afterwards.
    void Dispose();

    int64_t GetEventCount(int id) const;
    int64_t GetEventCount(int id, int sub) const;
    void ResetEventCount(int id);

private:
    friend struct GameStatisticsExpansion;
    friend class GameStatisticsManager;
    void Tick();

    Ref<GameStatisticsManager> manager;
    std::unordered_map<int, GameStatisticsExpansion::ValueFunc> valueFuncs;
    std::function<void()> initOver;
    float saveTimer = 9;
    int updateHandleId = -1;

    static inline Ref<GameStatisticsControl> instance;
};

}  // namespace CommonGameModule
