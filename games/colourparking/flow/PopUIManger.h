#pragma once
#include "common/game/BoardHold.h"
#include "framework/core/SingleClass.h"
#include "framework/ui/PopupQueue.h"

namespace Proj_Pelk {

/// The moments at which news may be shown.
enum class PopUIRegisterType : int { OnLevelInit, OnLevelStart, OnLevelSuccess, OnLevelComplete };

/// News that may be due at such a moment, and the window that tells them.
struct PopUIRegisterEvent {
    PopUIRegisterType RegisterType;
    std::string RegisterUIName;
    /// May fill the window's arguments.
    std::function<bool(Args&)> NeedToPop;
};

/// Shows news between levels, one window after the other, while the level waits.
class PopUIManger : public GameFramework::SingleClass<PopUIManger> {
public:
    /// One for each window and moment; a second one is ignored.
    void RegisterEvent(PopUIRegisterEvent event);

    /// What is due is decided now. False when nothing is: then `done` doesn't run. Else it runs when the last window
    /// has closed.
    bool CheckEvent(PopUIRegisterType moment, std::function<void()> done);
    static void OnDispose() { Drop(); }

private:
    std::vector<PopUIRegisterEvent> registry;
    GameFramework::PopupQueue queue;
    std::optional<CommonGameModule::BoardHold> hold;  // while it shows any
};

}  // namespace Proj_Pelk
