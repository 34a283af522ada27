#pragma once
#include "games/watersort/home/HomeTypes.h"

namespace GameFramework {
class BaseUI;
}

namespace DrombPuzzle {

class HomeScreen;

/// The home screen in use: the usual one, or the stick mode's while `ProcessControl::isStickHome` is on. Who leads
/// there, or away from there, needn't know which.
struct HomeInUse {
    /// `isPassLevelBack`: from a level that was won or skipped.
    static GameFramework::BaseUI* Open(bool isPassLevelBack = false, PageType page = PageType::HomePage);
    /// Null while none is open. Either can be: a picture always leads to the stick mode's.
    static HomeScreen* Shown();
    static void Close();

    /// What waits for the player on whichever home screen he sees first.
    static void Announce(PopUIType type);
    /// One of the two shows it now.
    static void TakeUp(PopUIType type);
};

}  // namespace DrombPuzzle
