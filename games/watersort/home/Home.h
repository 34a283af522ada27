#pragma once
#include "engine/base/Maths.h"
#include "framework/ui/PopupQueue.h"
#include "games/watersort/home/HomeTypes.h"

namespace DrombPuzzle {

class HomeScreen;

/// What waits for the player at home, whether that is open or not: a level announces it, and he sees it once he is
/// back. Part of `HomeMenuUICtrl`, and that of the stick mode's home is part of `NHomeMenuUICtrl`.
class Home {
public:
    static Home& I();
    static Home& OfSticks();
    virtual ~Home() = default;
    /// Null while it is closed.
    virtual HomeScreen* Screen() const = 0;

    // --- popups, one at a time ---
    GameFramework::PopupQueue popups;
    /// `window`: in place of its usual one. Those that have none are dropped.
    void AddInPopUI(PopUIType type, const char* window = nullptr);
    void ShowPopUI();
    /// On the open home screen it shows at once, unless something else does.
    void ShowAnnounced();
    /// What a tap on the screen opens: the screen is covered until it has closed, however it does.
    void OpenFromHome(const std::string& window, Args args = {});

    // --- entries ---
    /// For a feature whose entry has changed. Does nothing while another screen is open.
    void RefreshEntries();

    // --- coins that come home with the player ---
    int initCoinNum = 0;           // what the purse counts up from; -1 stands for an empty one, 0: none come
    Vec3 coinIconPos;              // where they fly to
    Vec3 coinStartPosInGS;         // and from where on the result screen
    bool isPassLevelBack = false;  // he comes back from a level that was won or skipped
    /// Some will come; so many the player had before.
    void ExpectCoins(int before) { initCoinNum = before > 0 ? before : -1; }
    /// Coins that a window has just brought fly from there into the purse, which counts them.
    void FlyWonCoins(int won, Vec3 from);

    // --- the path ---
    // Each shows a level of an event and, a second later, the current one again.
    virtual void ShowKeyLevel() {}     // the treasure's key waits there
    virtual void ShowKeyLevelPro() {}  // the key flies there
    virtual void ShowRaceLevelPro() {}

protected:
    Home();
};

}  // namespace DrombPuzzle
