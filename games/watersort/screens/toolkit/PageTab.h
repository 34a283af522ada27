#pragma once
#include "engine/scene/SceneObject.h"

namespace DrombPuzzle {

/// A tab in the look of the shop's: of the page that is shown, or of another one.
inline void ShowTab(SceneObject* tab, bool isOn) {
    tab->Find("Selected")->SetActive(isOn);
    tab->Find("Icon")->SetLocalScale(isOn ? 1.12f : 0.92f);
}

}  // namespace DrombPuzzle
