#pragma once
#include <gmock/gmock.h>

#include <filesystem>

#include "engine/app/FrameLoop.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GamePath.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/UserDataPrefs.h"
#include "sdk/bridge/CacheDataUtility.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/host/HostPhone.h"
#include "sdk/managers/SdkHooks.h"

namespace ZephSDK {

/// A started SDK on the stand-in for the phone, with frames that the test steps and a data folder of its own.
class SdkTest : public testing::Test {
protected:
    void SetUp() override {
        engine::Log::SetEcho(false);
        Clock::I() = {};
        utcMs = 1'700'000'000'000;
        Clock::I().SetSource(nullptr, [] { return utcMs; });
        std::filesystem::remove_all(folder);
        Device::SetFolders(folder.string() + "/", folder.string() + "/none/");
        GameFramework::GamePath::Drop();
        GameFramework::AppSetting::ResetStatics();
        GameFramework::AppSetting::SetMineGameName("TestGame");
        GameFramework::FillDataHooks();
        GameFramework::UserDataPrefs::OnInit();
        FillAppHooks();
        Phone().keepsCalls = true;
        Phone().settings.answers = {
            {"isDebugVersion", "true"}, {"isShowVideoStatic", "true"}, {"isVideoReadyStatic", "true"}};
        ConfigurePhone();
        ZephSDKManager::InitSDK();
        Frames(0.1f);
        Phone().calls.clear();
    }
    void TearDown() override {
        ZephSDKManager::Shutdown();
        HostPhone::Reset();
        Scenes::Clear();
        GameFramework::MsgDispatcher::ClearEvent();
        GameFramework::UserDataPrefs::ResetStatics();
        GameFramework::GlobalData::ResetStatics();
        GameFramework::AppSetting::ResetStatics();
        CacheData::CacheDataUtility::ResetStatics();
        SDKToolManager::ResetStatics();
        Clock::I() = {};
        std::filesystem::remove_all(folder);
    }
    virtual void ConfigurePhone() {}

    static HostPhone& Phone() { return HostPhone::I(); }
    static void Frames(float seconds, float frame = 0.125f) {
        for (int count = static_cast<int>(std::lround(seconds / frame)); count > 0; --count) FrameLoop::Step(frame);
    }
    /// The calls of one Java method, each as its arguments joined by "|".
    static std::vector<std::string> Calls(const std::string& method) {
        std::vector<std::string> found;
        for (const auto& call : Phone().calls) {
            if (call.method != method) continue;
            std::vector<std::string> arguments;
            for (const Value& each : call.arguments) arguments.push_back(each.Text());
            found.push_back(Join(arguments, "|"));
        }
        return found;
    }
    static void Answer(const std::string& method, const std::string& text = {}) {
        ZephSDKManager::SendMessage(method, text);
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("sdk_test_" + std::to_string(getpid()));
    static inline int64_t utcMs = 0;
};

}  // namespace ZephSDK
