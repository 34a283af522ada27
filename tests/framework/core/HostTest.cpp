#include "engine/device/Web.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/GameFrameWorkMono.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/UpdateManager.h"
#include "framework/tools/AppHooks.h"

using namespace GameFramework;

namespace {

class HostTest : public testing::Test {
protected:
    HostTest() {
        Scenes::Clear();
        MsgDispatcher::ClearEvent();
        for (const char* name : {GlobalEventType::NewGamePause, GlobalEventType::GameFocus})
            MsgDispatcher::AddEventListener(name, [this](const Args& args) {
                for (const Value& arg : args) sent += arg.Text() + " ";
            });
    }
    ~HostTest() override {
        MsgDispatcher::ClearEvent();
        Scenes::Clear();
        appHooks = saved;
    }
    std::string Sent() { return std::exchange(sent, {}); }
    std::string sent;
    const AppHooks saved = appHooks;
};

}  // namespace

TEST_F(HostTest, OnlyTheHighestPauserResumes) {
    GameFrameWorkMono& host = GameFrameWorkMono::Instance();
    host.OnAppFocus(false);
    GameFrameEntry::PauseGame(true, true);
    EXPECT_EQ(Clock::I().timeScale, 0);
    EXPECT_EQ(Sent(), "") << "nothing is settled before the app has started";
    EXPECT_FALSE(GameFrameEntry::IsPauseGame());
    GameFrameEntry::PauseGame(false, true);

    GameFrameWorkMono::Init();
    LogCapture log;
    using enum GamePauseSource;
    struct Case {
        const char* shows;
        bool pause;
        GamePauseSource source;
        const char* sent;
    };
    for (const Case& c :
         {Case{"first pause", true, AppFocus, "True AppFocus "},
          Case{"raises the rank silently", true, ActiveTriggerPause, ""}, Case{"too low", false, AppFocus, ""},
          Case{"too low", false, AppPause, ""},
          Case{"same source", false, ActiveTriggerPause, "False ActiveTriggerPause "},
          Case{"not paused", false, ActiveTriggerPause, ""}, Case{"again", true, AppPause, "True AppPause "},
          Case{"higher source", false, ActiveTriggerPause, "False AppPause "}}) {
        host.SetGamePause(c.pause, c.source);
        EXPECT_EQ(Sent(), c.sent) << c.shows;
    }
    EXPECT_TRUE(log.Has("GamePause：游戏继续  来源[ActiveTriggerPause]"));
    EXPECT_TRUE(log.Has("GamePause：被更高优先级来源解除暂停  来源[ActiveTriggerPause]  当前状态来源[AppPause]"));

    host.OnAppFocus(false), host.OnAppFocus(false);
    EXPECT_EQ(Sent(), "False True AppFocus ");
    host.OnAppPause(true), host.OnAppFocus(true);
    EXPECT_EQ(Sent(), "True ") << "the focus is back, the pause by the system stays";
    host.OnAppPause(false);
    EXPECT_EQ(Sent(), "False AppPause ");
}

TEST_F(HostTest, AShareOfTheInstallsReportsItsNetwork) {
    std::map<std::string, int> stored;
    std::string online;
    appHooks.getUserInt = [&](const std::string& key, int otherwise) {
        return stored.contains(key) ? stored[key] : otherwise;
    };
    appHooks.setUserInt = [&](const std::string& key, int value) { stored[key] = value; };
    appHooks.onlineParameter = [&](const std::string&) { return online; };
    GameFrameWorkMono& host = GameFrameWorkMono::Instance();
    struct Case {
        int ratio;
        const char* online;
        bool closed;
    };
    for (const Case& c : {Case{19, "", true}, Case{20, "", false}, Case{99, "100", true}, Case{1, "abc", false}}) {
        stored["GF_NetReport_UserRatio"] = c.ratio;
        online = c.online;
        host.m_CloseNetReport = true;
        host.InitNetReportRatio();
        EXPECT_EQ(host.m_CloseNetReport, c.closed) << c.ratio << " " << c.online;
    }
    stored.clear();
    host.InitNetReportRatio();
    EXPECT_THAT(stored["GF_NetReport_UserRatio"], testing::AllOf(testing::Ge(1), testing::Le(100)));
}

TEST_F(HostTest, ADomainTableReplacesTheOldOneOnlyWhole) {
    GameFrameWorkMono& host = GameFrameWorkMono::Instance();
    EXPECT_TRUE(host.SetDomainData(
        R"({"Datas":[{"GN":"g","BN":"b","TD":"t1","RD":"r1"},{"GN":"g","BN":"b","TD":"t2","RD":"r2"},{"GN":"g"}]})"));
    for (const char* broken : {"", "{\"Datas\":[", "{}", "[]", "\xff"})
        EXPECT_FALSE(host.SetDomainData(broken)) << broken;
    EXPECT_EQ(host.GetDomainValue("g", DType::RTD, "b"), "r2") << "the last row counts";
    EXPECT_EQ(host.GetDomainValue("g", DType::TD, "b"), "t2");
    EXPECT_EQ(host.GetDomainValue("g", DType::RD, "b"), "");
    EXPECT_EQ(host.GetDomainValue("G", DType::TD, "b"), "");
}

TEST_F(HostTest, ANewDayIsToldOnce) {
    int stored = 3, today = 3;
    appHooks.getUserInt = [&](const std::string&, int) { return stored; };
    appHooks.setUserInt = [&](const std::string&, int value) { stored = value; };
    appHooks.daysSinceFirstLaunch = [&] { return today; };
    MsgDispatcher::AddEventListener(GlobalEventType::GameEnterNewDay,
                                    [this](const Args& args) { sent += args[0].Text() + "<" + args[1].Text(); });
    GlobalData::CheckNewDay();
    today = 5;
    GlobalData::CheckNewDay(), GlobalData::CheckNewDay();
    EXPECT_EQ(Sent(), "5<3");
}

namespace {

struct Caller : Object {
    void A() { calls += "a"; }
    void B() { calls += "b"; }
    void F() { calls += "f"; }
    std::string calls;
};

}  // namespace

TEST_F(HostTest, UpdateCallbacksComeAndGoBetweenFrames) {
    Caller caller;
    const Delegate<> a = Bind<&Caller::A>(&caller), b = Bind<&Caller::B>(&caller), f = Bind<&Caller::F>(&caller);
    UpdateManager& manager = UpdateManager::Instance();
    const auto frame = [&] {
        manager.OnUpdate();
        return std::exchange(caller.calls, {});
    };
    UpdateManager::AddHandle(a);
    const int second = UpdateManager::AddHandle(a);
    UpdateManager::AddHandle(b);
    UpdateManager::AddForceHandle(f);
    EXPECT_EQ(frame(), "faab");
    UpdateManager::RemoveHandleById(second), UpdateManager::RemoveHandleById(second);
    EXPECT_EQ(frame(), "fab") << "an id takes its own registration only";
    UpdateManager::RemoveHandle(a);
    manager.isPause = true;
    EXPECT_EQ(frame(), "");
    manager.isPause = false;
    EXPECT_EQ(frame(), "fb");

    int added = 0;
    UpdateManager::AddHandle([&] {
        if (!added) added = UpdateManager::AddHandle(a);
    });
    EXPECT_EQ(frame(), "fb") << "added during a frame, runs from the next";
    EXPECT_EQ(frame(), "fba");
    UpdateManager::AddFixedHandle(a);
    manager.OnFixedStep();
    UpdateManager::RemoveHandle(a);
    EXPECT_EQ(frame(), "afb") << "the fixed-step one goes, too";

    UpdateManager::Drop();
    const int fresh = UpdateManager::AddHandle(b);
    EXPECT_GT(fresh, added);
    UpdateManager::RemoveHandleById(added);
    UpdateManager::Instance().OnUpdate();
    EXPECT_EQ(caller.calls, "b") << "an id of the old manager means nobody in the new one";
}
