#include "debug/core/RegisterDebug.h"

#include "debug/commands/DebugeerWindowMiniGM.h"
#include "debug/commands/GMPanel.h"
#include "debug/commands/GMWindowUGUI.h"
#include "debug/commands/LangWindow.h"
#include "debug/console/ConsoleWindowUGUI.h"
#include "debug/console/GameInfoWindow.h"
#include "debug/core/DebuggerSystemUGUI.h"
#include "debug/core/DebuggerWindowFull.h"
#include "debug/core/DebuggerWindowIcon.h"
#include "debug/core/SettingWindowUGUI.h"
#include "debug/info/InformationWindowUGUI.h"
#include "framework/data/AddClasses.h"

namespace CommonGameModule::Debugger {

void RegisterDebugClasses(ClassRegistry& registry) {
    GameFramework::AddAll<DebuggerSystemUGUI, DebuggerWindowFull, DebuggerWindowNavigationBar, DebuggerWindowIcon,
                          DebuggerWindowIconBtn, DebugeerWindowMiniGM, GMPanel>(registry);
    GameFramework::AddAll<DebuggerSystemSetting, DebuggerSystemSkinUGUI, ConsoleWindowSkin, ForXYXInput>(registry);
    GameFramework::AddAll<GMWindowUGUI, ConsoleWindowUGUI, ConsoleItemUGUI, GameInfoWindow, SettingWindowUGUI,
                          LangWindow, InformationWindowUGUI>(registry);
}

}  // namespace CommonGameModule::Debugger
