#include "framework/data/UserDataPrefs.h"

#include "engine/device/Files.h"
#include "framework/core/games/GameStartEntry.h"
#include "framework/core/settings/GameConst.h"
#include "framework/core/settings/GamePath.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"
#include "framework/tools/Json.h"
#include "framework/tools/MD5Utils.h"

namespace GameFramework {

using Tools::FileManager, Tools::Json;

namespace {
std::string FilePath() { return GamePath::Instance().UserDataPath() + GameConst::UserDataFileName; }

/// None for a text that can't be read at all. A value that is no number costs only its own record.
std::optional<UserData> Read(const std::string& path) {
    std::optional<UserData> data;
    Guarded("read the stored values", [&] {
        const auto json = Json::ToObject(FileManager::Instance().ReadFileText(path));
        if (!json) return;
        data.emplace();
        const Tools::JsonData* list = json->Get("UserDataList");
        if (!list) return;
        for (const Tools::JsonData& each : list->GetList())
            Guarded("read a stored value", [&] { data->UserDataList.push_back(Json::GetT<UserVariable>(each)); });
    });
    return data;
}
}  // namespace

void UserDataPrefs::OnInit() {
    if (variables) return CLog::FrameworkLog("UserDataPrefs已经初始化");
    variables.emplace();
    const std::string path = FilePath();
    if (!FileManager::Instance().IsFileExists(path)) return appHooks.reportClientError(1001, "文件不存在");
    auto data = Read(path);
    while (!data) {
        appHooks.reportClientError(1001, "数据解析失败");
        if (!Files::SetAside(path) || !Files::BringBack(path)) return;
        data = Read(path);
    }
    for (UserVariable& each : data->UserDataList)
        if (!each.Key.empty()) variables->Put(each.Key, each);
}

bool UserDataPrefs::OnSave() {
    if (DataManagerPool::StorageDisabled()) {
        CLog::Warning("UserDataPrefs数据存储功能被禁用了");
        return false;
    }
    if (!variables) return false;
    if (GameStartEntry::EnterGame && DataManagerPool::SaveSoon()) return true;  // with the records that go with them
    UserData data;
    for (const auto& [key, variable] : *variables) data.UserDataList.push_back(variable);
    const std::string json = Json::ToJson(data);
    const std::string digest = MD5Utils::MD5(json);
    if (digest == lastSaveMD5) {
        if (!DataManagerPool::SavesInPlay()) CLog::Log("UserData数据没有发生变化，不存储");
        return true;
    }
    bool saved = false;
    Guarded("save the stored values", [&] { saved = FileManager::Instance().WriteBytes(FilePath(), json, true); });
    if (!saved) return false;
    lastSaveMD5 = digest;
    const UserVariable* user = variables->Find(UserDataKey::LoginUserID);
    appHooks.reportSaveUserData(!user ? "空" : user->StrVar.value_or("").empty() ? "userId空" : *user->StrVar);
    return true;
}

/// To write there.
UserVariable* UserDataPrefs::Slot(std::string_view key) {
    if (!variables || key.empty()) return nullptr;
    DataManagerPool::SaveSoon();
    if (UserVariable* found = variables->Find(key)) return found;
    UserVariable fresh;
    fresh.Key = key;
    return &variables->Put(fresh.Key, fresh);
}

void UserDataPrefs::SetString(std::string_view key, std::string_view value) {
    if (UserVariable* slot = Slot(key)) slot->StrVar = value;
}
void UserDataPrefs::SetInt(std::string_view key, int value) {
    if (UserVariable* slot = Slot(key)) slot->IntVar = value;
}
void UserDataPrefs::SetFloat(std::string_view key, float value) {
    if (UserVariable* slot = Slot(key)) slot->FloatVar = value;
}
void UserDataPrefs::SetValue(std::string_view key, const Value& value) {
    if (value.Is<int>()) SetInt(key, value.Get<int>());
    if (value.Is<float>()) SetFloat(key, value.Get<float>());
    if (value.Is<std::string>()) SetString(key, value.Get<std::string>());
}

std::string UserDataPrefs::GetString(std::string_view key, std::string_view otherwise) {
    const UserVariable* found = variables ? variables->Find(key) : nullptr;
    return found && found->StrVar ? *found->StrVar : std::string(otherwise);
}
int UserDataPrefs::GetInt(std::string_view key, int otherwise) {
    const UserVariable* found = variables ? variables->Find(key) : nullptr;
    return found ? found->IntVar : otherwise;
}
float UserDataPrefs::GetFloat(std::string_view key, float otherwise) {
    const UserVariable* found = variables ? variables->Find(key) : nullptr;
    return found ? found->FloatVar : otherwise;
}
bool UserDataPrefs::HasKey(std::string_view key) { return variables && variables->Has(key); }

void UserDataPrefs::DeleteKey(std::string_view key) {
    if (variables && variables->Remove(key)) DataManagerPool::SaveSoon();
}
void UserDataPrefs::DeleteAll() {
    if (variables) variables->Clear();
    lastSaveMD5.clear();  // the file may be gone, too: the same values must be written again
}

void UserDataPrefs::ResetStatics() {
    variables.reset();
    lastSaveMD5.clear();
}

}  // namespace GameFramework
