#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/text/Font.h"

namespace CommonGameModule::Debugger {

/// The colours of the log window.
class ConsoleWindowSkin : public Component {
public:
    Color bgColor, textColor;
    Color textBgColor1, textBgColor2, textBgColorSelected;  // of rows: even, odd, selected
    Color logIconColor, warningIconColor, errorIconColor;
    FIELDS(bgColor, textColor, textBgColor1, textBgColor2, textBgColorSelected, logIconColor, warningIconColor,
           errorIconColor)
};

struct SkinRuntimeData {
    Ref<Font> font;
};

/// One look for all windows of the console: its colours, and the font.
class DebuggerSystemSkinUGUI : public Component {
public:
    std::string DefaultFontName;
    Color toggleOnColor, toggleOffColor;  // of the labels of switches and of the navigation
    Ref<ConsoleWindowSkin> consoleWindowSkin;
    FIELDS(DefaultFontName, toggleOnColor, toggleOffColor, consoleWindowSkin)

    /// Null until the skin was used.
    const SkinRuntimeData* RuntimeData() const { return _skinRuntimeData ? &*_skinRuntimeData : nullptr; }
    /// Sees to the font first.
    virtual void GetSkinRuntimeData(const Delegate<DebuggerSystemSkinUGUI*>& ready);
    /// Null is the app's own. Later than the first showing of the full window: `OnFirstShowFullWindow` is the place.
    void SetFont(Font* font);

private:
    std::optional<SkinRuntimeData> _skinRuntimeData;
};

/// What the console is set up with.
class DebuggerSystemSetting : public Component {
public:
    Ref<DebuggerSystemSkinUGUI> defaultSkin;
    FIELDS(defaultSkin)
    /// Enciphered; from the settings file of the device, empty as the app comes.
    static std::string chatGroupId();
};

/// A mark on the fields of the console in which one types.
class ForXYXInput : public Component {};

}  // namespace CommonGameModule::Debugger
