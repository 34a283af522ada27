#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/modes/LevelMode.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

class EndlessMode;
struct HomeEntry;

struct CurEndlessType {
    static constexpr int TimeLimit = 1, NoLimit = 2;
};

/// The one face of the endless modes, in which completed tubes are filled anew. The process plays one of them, or none:
/// then all questions get a neutral answer, and nothing happens.
class EndlessLevelFactory : public GameFramework::SingleClass<EndlessLevelFactory>, public LevelEvents {
public:
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

    /// The one that this process would play.
    LevelMode& Current() const;
    /// Null while the modes are switched off.
    EndlessMode* Open() const;
    int curEndlessType() const;
    bool isInModelState() const;
    bool IsAlreadyUnlock() const;
    void SetIsAlreadyUnlock(bool on);

    int CurRestartTimes() const;
    void SetCurRestartTimes(int times);
    int curComCupNum() const;
    int CulComCupNum() const;
    int MaxComCupNum() const;
    int curLevelTimeCount() const;

    void EnterModel();
    void ExitModel(bool backHome, bool isPassLevelBack);
    void RestartModel();
    void ResetRank();
    void AddLevelTimeCount();
    void StartPopGameSettleCor();

    void OnNewLevel() override;
};

inline EndlessLevelFactory& Endless() { return EndlessLevelFactory::Instance(); }

}  // namespace DrombPuzzle
