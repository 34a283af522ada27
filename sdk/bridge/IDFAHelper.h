#pragma once
#include "engine/canvas/Button.h"
#include "engine/scene/Component.h"

namespace ZephSDK {

enum class IDFAState : int {
    NoIDFA,          // the device can't be tracked: no offer
    NoOpenIDFA,      // not allowed yet
    NoReceiveAward,  // allowed, and the reward waits
    ReceiveAward,    // the reward was taken
};

/// A small reward for allowing ad tracking: where the offer stands. Reports each of its steps once.
class IDFAHelper {
public:
    static inline IDFAState State = IDFAState::NoIDFA;  // as of the last refresh
    static inline bool EnterOpen = false;

    static IDFAState RefreshIDFAState();
    /// Whether the way to the offer is shown.
    static bool RefreshIDFAEnterState();
    static void ClickIDFAEnterBtn() { Report("Show"); }
    /// Asks the player; one who was asked before is led to the settings.
    static void ClickOpenIDFA();
    static void ReceiveAward();
    static void MarkAuthorised();
    static void ResetStatics();

private:
    static void Report(const std::string& step);
};

/// The offer's panel: it shows the one part that fits the state, and pays at once when the player has just allowed it.
class IDFAMono : public Component {
public:
    Ref<Button> btnOpenIDFA, btnReceiveAward;
    Ref<SceneObject> objReceiveTips;
    FIELDS(btnOpenIDFA, btnReceiveAward, objReceiveTips)
    Delegate<> ReceiveAwardCallBack;  // set by the game: grants the reward

    void OnFirstFrame() override;
    void OnUpdate() override;

private:
    void Receive();
    void RefreshButtons();
    IDFAState startState = IDFAState::NoIDFA;
    double nextCheckTime = 0;
};

}  // namespace ZephSDK
