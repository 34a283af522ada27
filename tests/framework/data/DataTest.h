#pragma once
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/base/ClassRegistry.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/core/games/GameStartEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GamePath.h"
#include "framework/core/UpdateManager.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/ILoginProcedure.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/FileCryptoHelper.h"
#include "framework/tools/FileManager.h"

using namespace GameFramework;
using Login::AccountType, Login::ILoginProcedure;
namespace fs = std::filesystem;

namespace Toy {

struct Progress {
    int level = 1;
    std::string name = "新玩家";
    FIELDS(level, name)
};
class ProgressMgr : public RecordManager<Progress> {};

struct Device {
    int volume = 5;
    FIELDS(volume)
};
class DeviceMgr : public RecordManager<Device> {};

class FaultyMgr : public RecordManager<Device> {
    void OnSave() override { throw std::runtime_error("out of order"); }
};

class CarelessMgr : public RecordManager<Device> {
    void UpdateDataCallBack(const std::string& json) override { data.volume = std::stoi(json); }
};

struct LoginProcedure : ILoginProcedure {
    void Init(const std::string&, const std::string&) override {}
    void loginCallback(int, const std::string&) override {}
};

}  // namespace Toy

/// The records of a small game in a folder of their own, through starts, frames and kills.
struct DataTest : testing::Test {
    DataTest() {
        fs::remove_all(root);
        Device::SetFolders(root, Device::ContentFolder());
        auto& registry = ClassRegistry::I();
        registry.Clear();
        registry.Add<Toy::FaultyMgr>({ModelRegister("toy")});
        registry.Add<Toy::ProgressMgr>({ModelRegister("toy")});
        registry.Add<Toy::DeviceMgr>({ModelRegister("toy", false)});
        appHooks.reportClientError = [this](int code) { errors.push_back(code); };
        appHooks.reportSaveUserData = [this](const std::string& info) { told.push_back(info); };
        appHooks.uploadRecord = [this](const std::string& key, const std::string& json) {
            uploads.push_back(key + json);
        };
        appHooks.requestRecords = [this](const std::vector<std::string>& keys) {
            requests.insert(requests.end(), keys.begin(), keys.end());
        };
        FillDataHooks();
        StartApp();
        StartGame("toy");
    }
    ~DataTest() override {
        Forget();
        appHooks = {};
        ClassRegistry::I().Clear();
        fs::remove_all(root);
    }

    void StartApp() {
        GamePath::Drop();
        UserDataPrefs::OnInit();
    }
    void StartGame(const std::string& name) {
        AppSetting::SetMineGameName(name);
        GamePath::Instance().FindMineGamePath();
        DataManagerPool::OnInit();
    }
    /// As if the process had ended, without any saving.
    void Forget() {
        DataManagerPool::ResetStatics();
        FreeDestroyedObjects();
        UserDataPrefs::ResetStatics();
        ILoginProcedure::accountType = AccountType::None;
        ILoginProcedure::IsLoginInvalid = false;
    }
    void Restart() {
        Forget();
        StartApp();
        StartGame("toy");
    }
    void Play() {
        UpdateManager::Instance();
        GameStartEntry::EnterGame = true;
    }
    void Frame() {
        Files::Finish();
        UpdateManager::Instance().OnUpdate();
        RoutineScheduler::StepEndOfFrame();
    }
    void Kill() {
        GameStartEntry::EnterGame = false;
        UpdateManager::Drop();
        Restart();
    }
    void SetUser(const std::string& id) {
        UserDataPrefs::SetString(UserDataKey::LoginUserID, id);
        GamePath::Instance().FindMineGamePath();
    }
    Toy::Progress& Progress() { return DataManagerPool::GetModel<Toy::ProgressMgr>()->data; }
    std::string File(const std::string& name) const { return root + "LocalFile/" + name; }
    void Damage(const std::string& name, std::string_view bytes = "no record") {
        std::ofstream(File(name), std::ios::binary) << bytes;
    }

    const std::string root = testing::TempDir() + "data" + std::to_string(getpid()) + "/";
    std::vector<int> errors;
    std::vector<std::string> told, uploads, requests;
};
