#pragma once
#include "engine/app/FrameLoop.h"
#include "engine/assets/AppKeys.h"
#include "engine/device/Files.h"
#include "framework/net/download/DownloadManager.h"
#include "framework/net/http/HttpManager.h"
#include "framework/net/NetHooks.h"
#include "framework/net/webrequest/WebRequestManager.h"
#include "framework/tools/AppHooks.h"
#include "tests/gameserver/GameServer.h"
#include "tests/sdk/SdkTest.h"

namespace GameFramework {

/// The app's net with a server on this machine.
class NetTest : public ZephSDK::SdkTest {
protected:
    void SetUp() override {
        SdkTest::SetUp();
        FillNetHooks();
    }
    void TearDown() override {
        SdkTest::TearDown();
        FreeDestroyedObjects();
        engine::WebRequest::Shutdown();
        Net::Http::HttpManager::ResetStatics();
        appHooks = {};
    }

    /// Frames until it holds; false after that many seconds.
    static bool Until(const std::function<bool()>& holds, double seconds = 10) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        while (!holds() && std::chrono::steady_clock::now() < end) {
            FrameLoop::Step(1.f / 60);
            std::this_thread::sleep_for(std::chrono::microseconds(2000));
        }
        return holds();
    }
    std::string PathOf(const std::string& name) const { return folder.string() + "/" + name; }
    static std::string Content(const std::string& path) { return engine::Files::Read(path).value_or("(none)"); }

    GameServer server;
    LogCapture log;
};

}  // namespace GameFramework
