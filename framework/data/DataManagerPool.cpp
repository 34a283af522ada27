#include "framework/data/DataManagerPool.h"

#include "engine/base/ClassRegistry.h"
#include "engine/device/Files.h"
#include "framework/core/games/GameStartEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/UpdateManager.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileCryptoHelper.h"
#include "framework/tools/FileManager.h"

namespace GameFramework {

namespace {

constexpr std::string_view markStart = "ModelRegister:", notSynced = ":local";

struct Mark {
    std::string gameName;
    bool autoSyn = true;
};

std::optional<Mark> MarkOf(const ClassInfo& info) {
    for (std::string_view mark : info.marks) {
        if (!mark.starts_with(markStart)) continue;
        mark.remove_prefix(markStart.size());
        const bool local = mark.ends_with(notSynced);
        if (local) mark.remove_suffix(notSynced.size());
        return Mark{std::string(mark), !local};
    }
    return std::nullopt;
}

bool ComesLater(const std::string& key) {
    const auto& keys = DataManagerPool::laterKeys;
    return std::find(keys.begin(), keys.end(), key) != keys.end();
}

}  // namespace

std::string ModelRegister(const std::string& gameName, bool autoSyn) {
    return std::string(markStart) + gameName + (autoSyn ? "" : std::string(notSynced));
}

void DataManagerPool::OnInit() {
    loginRuns = cleared = false;
    DestroyAll();
    appHooks.startUpload();
    if (autoRegister) RegisterModels();
    CLog::GameModelLog("初始化DataManagerPool完成");
}

void DataManagerPool::RegisterModels() {
    for (const auto& [name, info] : ClassRegistry::I().All()) {
        const auto mark = MarkOf(info);
        if (!mark || mark->gameName != AppSetting::MineGameName() || !info.create) continue;
        if (auto* model = dynamic_cast<DataManagerBase*>(info.create())) Add(model, true);
    }
}

void DataManagerPool::Add(DataManagerBase* model, bool init) {
    if (models.Has(std::type_index(typeid(*model)))) {
        CLog::Error("已添加过数据管理器:" + ClassNameOf(*model));
        unregistered.push_back(model);
        return;
    }
    const ClassInfo* info = ClassRegistry::I().Find(*model);
    if (const auto mark = info ? MarkOf(*info) : std::nullopt) model->autoSyn = mark->autoSyn;
    models.Put(typeid(*model), model);
    // One that can't read its record doesn't stop the game, and its next save must not destroy what it couldn't read.
    while (init && !Guarded("start of " + model->DataKey(), [&] { model->OnInit(); }) &&
           FileCryptoHelper::SetDataFileAside(model->DataKey(), model->autoSyn)) {}
}

DataManagerBase* DataManagerPool::Find(const std::type_info& type) {
    const auto* found = models.Find(std::type_index(type));
    if (found && *found) return found->Get();
    CLog::Warning("未找到[" + ClassNameOf(type) + "]数据管理器");
    return nullptr;
}

Ref<DataManagerBase> DataManagerPool::GetModel(const std::type_info* type) {
    if (type) return Find(*type);
    CLog::Error("类型为null");
    return nullptr;
}

std::vector<Ref<DataManagerBase>> DataManagerPool::All() {
    std::vector<Ref<DataManagerBase>> all;
    for (const auto& [type, model] : models)
        if (model) all.push_back(model);
    return all;
}

void DataManagerPool::SaveAll() {
    saving = true;
    for (const auto& model : All()) {
        if (!model) continue;
        try {
            model->OnSave();
        } catch (const std::exception& error) {
            engine::Log::Error("保存数据[" + model->DataKey() + "]时发生异常=" + error.what());
        }
    }
    Guarded("stored values", &UserDataPrefs::OnSave);  // the last: records may put theirs there
    saving = false;
}

void DataManagerPool::SaveAllAgain() {
    for (const auto& model : All())
        if (model) model->SaveAgain();
    UserDataPrefs::SaveAgain();
}

void DataManagerPool::SaveData() {
    CheckLateSaves();
    if (StorageDisabled()) return CLog::Warning("数据存储功能被禁用了");
    if (!Tools::FileManager::Instance().SaveTogether(&DataManagerPool::SaveAll)) SaveAllAgain();
}

// --- in the middle of play ---

bool DataManagerPool::SaveSoon(const DataManagerBase* asking) {
    UpdateManager* frames = UpdateManager::TryGet();
    const auto* kept = asking ? models.Find(std::type_index(typeid(*asking))) : nullptr;
    if (saving || !frames || (asking && (!kept || kept->Get() != asking))) return false;
    if (!savingSoon.Running()) savingSoon = frames->scope.Start(SaveAtEndOfFrame());
    return true;
}

Routine DataManagerPool::SaveAtEndOfFrame() {
    // What changes while the disk is busy goes together, too: a burst of changes doesn't queue up.
    do co_await EndOfFrame();
    while ((!GameStartEntry::EnterGame && !models.Empty()) || Files::IsWritingLater());
    if (StorageDisabled() || !Tools::FileManager::Instance().SaveLater(&DataManagerPool::SaveAll)) co_return;
    UpdateManager::RemoveHandleById(lateSaveHandle);
    lateSaveHandle = UpdateManager::AddHandle(&DataManagerPool::WatchLateSaves);
}

void DataManagerPool::WatchLateSaves() {
    if (Files::IsWritingLater()) return;
    UpdateManager::RemoveHandleById(lateSaveHandle);
    CheckLateSaves();
}

void DataManagerPool::CheckLateSaves() {
    if (!Tools::FileManager::Instance().CheckLateSaves()) SaveAllAgain();
}

void DataManagerPool::OnRelease() {
    if (!std::exchange(loginRuns, false)) SaveData();  // else the game hasn't begun
    for (const auto& model : All()) Guarded("release of " + model->DataKey(), [&] { model->OnRelease(); });
    DestroyAll();
}

void DataManagerPool::DestroyAll() {
    for (const auto& model : All()) Destroy(model);
    for (const auto& model : unregistered) Destroy(model);
    models.Clear();
    unregistered.clear();
}

void DataManagerPool::SetStorageDisabled(bool disabled) {
    engine::Log::Warning(disabled ? "禁用数据全局存储" : "激活数据全局存储");
    loginRuns = disabled;
}

void DataManagerPool::DisableStorageAfterClear() {
    engine::Log::Warning("禁用数据全局存储");
    cleared = true;
}

std::vector<Ref<DataManagerBase>> DataManagerPool::Synced() {
    auto synced = All();
    std::erase_if(synced, [](const auto& model) { return !model->autoSyn; });
    return synced;
}

std::vector<std::string> DataManagerPool::SyncedKeys() {
    std::vector<std::string> keys;
    for (const auto& model : Synced()) keys.push_back(model->DataKey());
    for (const std::string& key : laterKeys)
        if (std::find(keys.begin(), keys.end(), key) == keys.end()) keys.push_back(key);
    return keys;
}

void DataManagerPool::ReceiveServerData(const std::string& key, const std::string& json) {
    CLog::GameModelLog("接收到服务器回传数据Key[" + key + "] Info[" + ToText(json.size()) + "]");
    bool hasManager = false;
    for (const auto& model : All()) {
        if (!model || model->DataKey() != key) continue;
        hasManager = true;
        // A record that empties itself has been handed over on another device. Of all others the server has none then;
        // what the device has stays.
        if (json.empty() && !model->emptiesItself) continue;
        bool taken = false;
        if (!Guarded("server record of " + key, [&] { taken = model->Take(json); }) || !taken) continue;
        if (!model->WriteLocalFile(json)) model->SaveAgain();
    }
    if (!hasManager && ComesLater(key) && !json.empty()) FileCryptoHelper::SaveDataFile(key, json, true);
}

/// From their files: many managers save what their controllers hold, and those haven't begun yet.
void DataManagerPool::ResaveKeysForUpload(const std::vector<std::string>& keys) {
    const auto known = SyncedKeys();
    const auto synced = Synced();
    for (const std::string& key : keys) {
        if (std::find(known.begin(), known.end(), key) == known.end()) continue;
        CLog::GameModelLog("Login:账号数据同步 ------需要上传数据[" + key + "]");
        const std::string text = FileCryptoHelper::ReadDataFile(key, true);
        const bool mayBeEmpty = std::any_of(synced.begin(), synced.end(), [&](const auto& model) {
            return model->emptiesItself && model->DataKey() == key;
        });
        if (!text.empty() || mayBeEmpty) appHooks.uploadRecord(key, text);
    }
}

void DataManagerPool::PushDataToServer() { appHooks.uploadNow(); }
void DataManagerPool::SetAutoSaveToServer(bool on) { appHooks.setAutoUpload(on); }

void DataManagerPool::OnServerTime(int64_t time) {
    for (const auto& model : All())
        if (model) model->OnServerTime(time);
}

void DataManagerPool::ResetStatics() {
    DestroyAll();
    autoRegister = true;
    loginRuns = cleared = false;
}

}  // namespace GameFramework
