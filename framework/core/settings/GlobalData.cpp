/*
 * Connects the stored values to the user data behind appHooks and carries out the app-wide
 * questions. A Stored object holds only its key and default, so each read and write goes straight
 * to the hooks and nothing is cached here. Plain statics live in memory alone.
 */
#include "framework/core/settings/GlobalData.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {

// The template has no general body, so a Stored of another type needs its own pair of
// specialisations.
template <>
int Stored<int>::Get() const {
    return appHooks.getUserInt(key, otherwise);
}
template <>
float Stored<float>::Get() const {
    return appHooks.getUserFloat(key, otherwise);
}
template <>
std::string Stored<std::string>::Get() const {
    return appHooks.getUserString(key, otherwise);
}

template <>
const Stored<int>& Stored<int>::operator=(const int& value) const {
    appHooks.setUserInt(key, value);
    return *this;
}
template <>
const Stored<float>& Stored<float>::operator=(const float& value) const {
    appHooks.setUserFloat(key, value);
    return *this;
}
template <>
const Stored<std::string>& Stored<std::string>::operator=(const std::string& value) const {
    appHooks.setUserString(key, value);
    return *this;
}

namespace {
const Stored<std::string> storedLoginUserId{"GF_LoginUserID", ""};
}

std::string GlobalData::LoginUserID() { return storedLoginUserId; }

void GlobalData::SetLoginUserID(const std::string& id) {
    // Reported before the write, while the old id can still be read.
    appHooks.reportLoginUserIdChange(storedLoginUserId, id);
    storedLoginUserId = id;
}

// The package flag alone makes a release, which also turns JumpVideo and HideVideo off.
bool GlobalData::IsReleaseVersion() { return AppSetting::IsVersionPackage || !appHooks.isDebugVersion(); }
bool GlobalData::ActiveVideoBtn() { return SDKExtension::IsOpen(SDKOpenFunction::AdsVideo, false); }
int GlobalData::InstallDay() { return appHooks.daysSinceFirstLaunch(); }
bool GlobalData::IsGamePause() { return GameFrameEntry::IsPauseGame(); }
void GlobalData::PauseGame(bool pause) { GameFrameEntry::PauseGame(pause, true); }

void GlobalData::CheckNewDay() {
    const int old = Day, today = InstallDay();
    if (old == today) return;
    // Stored before the message, so a handler that calls CheckNewDay again finds the days equal.
    // From 3 to 5 sends one message, [5, 3].
    Day = today;
    MsgDispatcher::SendMessage(GlobalEventType::GameEnterNewDay, {Day.Get(), old});
}

// Stored values are left alone; only the statics in memory go back.
void GlobalData::ResetStatics() {
    MineAppName = "-1";
    appDefaultLangType = ELangType::ZH_CN;
    localELangLibrary = LangBit(ELangType::ZH_CN);
    EngineType = 0;
    GameName.clear();
    IsLookVideo = UseGameCollectionNetVersion = jumpVideo = hideVideo = false;
}

}  // namespace GameFramework
