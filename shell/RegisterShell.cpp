#include "shell/RegisterShell.h"

#include "shell/ABTestRunTime.h"
#include "shell/CollectionMenu.h"
#include "shell/DisplayShowUI.h"
#include "shell/GameCollectionTestUI.h"
#include "shell/LangSwitcher.h"
#include "shell/Main.h"
#include "shell/SetLang.h"
#include "shell/SettingUI.h"
#include "shell/U3DMineGameEntry.h"

void RegisterShellClasses(ClassRegistry& registry) {
    registry.Add<GameCollection::Main>();
    registry.Add<U3DMineGameEntry>();
    registry.Add<DisplayShowUI>();
    registry.Add<SetLang>();
    registry.Add<GCFramework::CollectionMenu>();
    registry.Add<GCFramework::SettingUI>();
    registry.Add<GCFramework::ChannelDifference>();
    registry.Add<GCFramework::CNGameObject>();
    registry.Add<GCFramework::ENGameObject>();
    registry.Add<GCFramework::TextLangSwitcher>();
    registry.Add<GCFramework::AudioPlay>();
    registry.Add<GCFramework::MenuMusic>();
    registry.Add<ABTestRunTime>();
    registry.Add<GameName::UI::MainMenu::GameCollectionTestUI>();
}
