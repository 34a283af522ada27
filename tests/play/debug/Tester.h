#pragma once
#include "debug/console/ConsoleWindowUGUI.h"
#include "debug/core/DebuggerSystemUGUI.h"
#include "engine/canvas/Text.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/tools/AppHooks.h"
#include "tests/play/PlayDriver.h"

namespace CommonGameModule::Debugger {

/// A tester with a test build on his phone; he uses the console by taps.
class Tester : public PlayDriver {
public:
    explicit Tester(Vec2 screen = {720, 1280}, bool testBuild = true) : PlayDriver(screen) {
        if (testBuild) GetTestBuild();
        if (ConsoleLogHandler* log = ConsoleWindowUGUI::Handler())
            log->clear(), log->filterText.clear();  // another app's
        WaitForMenu();
    }
    static void GetTestBuild() {
        GameFramework::appHooks.isDebugVersion = [] { return true; };
    }
    bool WaitForMenu() { return WaitFor("WaterSort", 30) && (Wait(1), true); }

    static DebuggerSystemUGUI* Console() { return DebuggerSystemUGUI::I(); }
    bool Unfold() { return TapWhenReady("m_Btn") && WaitFor("m_ExitBtn"); }
    bool Fold() { return TapWhenReady("m_ExitBtn") && WaitFor("m_Btn"); }
    /// "Other/Lang": a name in each of the rows above.
    bool Go(const std::string& path) {
        int level = 0;
        for (const std::string& name : Split(path, '/'))
            if (!TapWhenReady(Format("Level{0}/{1}", level++, name), 5)) return false;
        Step(3);
        return true;
    }
    /// A command of the running game, with that text typed.
    bool Command(const std::string& name, const std::string& typed) {
        return Go("GM") && Fill("m_InputField", typed) && TapWhenReady(name, 5);
    }
    /// In place of what stands in that field.
    bool Fill(const std::string& field, const std::string& typed) {
        if (!TapWhenReady(field, 5)) return false;
        for (size_t i = ToCodePoints(TextOf(field + "/Value")).size(); i > 0; --i)
            Input::Feed(KeyEvent{Key::Backspace}), Step();
        Type(typed);
        return TextOf(field + "/Value") == typed;
    }
    /// Whether that can be read anywhere on the screen.
    bool Reads(std::string_view words) const {
        for (const Text* text : Scenes::FindComponents<Text>())
            if (text->Enabled() && text->text.find(words) != std::string::npos) return true;
        return false;
    }
    /// Out of the game again.
    bool Leave() {
        GameFramework::GameFrameEntry::BackToGameGameMenu();
        return WaitUntil([] { return Scenes::ActiveName() == "SampleScene"; }, 30) && WaitForMenu();
    }
};

}  // namespace CommonGameModule::Debugger
