#pragma once
#include "engine/canvas/Text.h"
#include "engine/scene/Outlet.h"

// For parts that a layout may leave out: without one these do nothing.

namespace GameFramework {

inline void Show(SceneObject* part, bool on) {
    if (part) part->SetActive(on);
}
template <class T>
void Show(const Outlet<T>& part, bool on) {
    Show(part.Object(), on);
}
inline void SetText(Text* text, const std::string& shown) {
    if (text) text->SetText(shown);
}
inline void SetText(const Outlet<Text>& text, const std::string& shown) { SetText(text.Get(), shown); }

}  // namespace GameFramework
