#include "framework/data/ConfigRead.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {

void FillDataHooks() {
    appHooks.openUserData = [] { UserDataPrefs::OnInit(); };
    appHooks.saveUserData = [] { UserDataPrefs::OnSave(); };
    appHooks.getUserInt = [](const std::string& key, int otherwise) { return UserDataPrefs::GetInt(key, otherwise); };
    appHooks.getUserFloat = [](const std::string& key, float otherwise) {
        return UserDataPrefs::GetFloat(key, otherwise);
    };
    appHooks.getUserString = [](const std::string& key, const std::string& otherwise) {
        return UserDataPrefs::GetString(key, otherwise);
    };
    appHooks.setUserInt = [](const std::string& key, int value) { UserDataPrefs::SetInt(key, value); };
    appHooks.setUserFloat = [](const std::string& key, float value) { UserDataPrefs::SetFloat(key, value); };
    appHooks.setUserString = [](const std::string& key, const std::string& value) {
        UserDataPrefs::SetString(key, value);
    };
    appHooks.startRecords = [](bool autoRegister) {
        DataManagerPool::autoRegister = autoRegister;
        DataManagerPool::OnInit();
    };
    appHooks.saveRecords = [] { DataManagerPool::SaveData(); };
    appHooks.endRecords = [] { DataManagerPool::OnRelease(); };
    appHooks.forgetCleared = [] {
        UserDataPrefs::DeleteAll();
        DataManagerPool::DisableStorageAfterClear();
    };
    appHooks.resetConfigReader = [] { ConfigRead::Reset(); };
}

}  // namespace GameFramework
