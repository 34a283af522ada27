#pragma once
#include "engine/base/Base.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

/// What a feature shows on the home screen: a button that stands, hidden, among the "Entries" of the style "home" in
/// content/watersort/style.xml. The feature's controller lists its own: `static std::vector<HomeEntry> HomeEntries();`
struct HomeEntry {
    const char* button;
    std::function<bool()> isShown;           // asked when the screen opens and at `HomeMenuUICtrl::RefreshEntries`
    const char* window = nullptr;            // that a tap opens; while there is none, the entry stays hidden
    std::function<void()> tap = {};          // instead of opening it
    std::function<std::string()> text = {};  // below it, each second: the time that is left
    std::function<bool()> hasRedDot = {};
    std::function<void(SceneObject& button)> refresh = {};  // whatever else it shows
    /// Asked before any popup comes: points at the entry, where that is due. True: the popups wait.
    std::function<bool(SceneObject& button)> guide = {};
    /// Asked when nothing waits: true lets it swell a few times. An entry that has just come does so by itself.
    std::function<bool()> calls = {};
    bool isSilent = false;  // a tap doesn't click
};

/// Those of all features that are open.
std::vector<HomeEntry> AllHomeEntries();

}  // namespace DrombPuzzle
