#pragma once
#include "common/game/BoardHold.h"
#include "framework/ui/PopupQueue.h"

namespace Proj_Tavik {

enum class PopUIRegisterType : int { OnLevelInit, OnLevelStart, OnLevelSuccess, OnLevelComplete };

/// A screen that may come up at a moment between levels.
struct PopUIRegisterEvent {
    PopUIRegisterType RegisterType;
    std::string RegisterUINameSpace, RegisterUIName;
    /// Asked once each time; counts and dates that it keeps change with the answer.
    std::function<bool()> NeedToPop;
    /// It stays due, so it waits for the next level where something else has come for this one.
    bool comesAlone = false;
};

/// Shows the screens that are due between levels, one after the other; the level waits. The screens know nothing of it.
class PopUIManger {
public:
    /// Answers whether any was due. `done` runs after the last one has closed, and not at all when the answer is false.
    static bool CheckEvent(PopUIRegisterType when, std::function<void()> done);
    /// Whether any has come for the level that is played now.
    static bool CameForThisLevel();
    /// Those of all features. Once, when the game starts.
    static void RegisterEvents();
    /// One more; those of a moment come in the order of registering.
    static void RegisterEvent(PopUIRegisterEvent event);
    static void Dispose();

private:
    static void OnAllClosed(const std::function<void()>& done);
    static inline int lastLevel = 0;  // for which something came
    static inline std::vector<PopUIRegisterEvent> registeredEvents;
    static inline Ref<GameFramework::PopupQueue> dueQueue;
    static inline std::optional<CommonGameModule::BoardHold> hold;  // while it shows any
};

}  // namespace Proj_Tavik
