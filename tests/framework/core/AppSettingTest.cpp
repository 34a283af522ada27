#include <filesystem>

#include "engine/device/Device.h"
#include "engine/device/Web.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GamePath.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/ServerTimeSync.h"
#include "framework/core/time/TimeModule.h"
#include "framework/tools/AppHooks.h"
#include "tests/framework/core/TestClock.h"

using namespace GameFramework;

namespace {

class AppSettingTest : public testing::Test {
protected:
    AppSettingTest() {
        char name[] = "/tmp/appsettingXXXXXX";
        folder = std::string(mkdtemp(name)) + "/";
        AppSetting::ResetStatics();
        Device::SetFolders(folder, "/Games/ZiruvOdura/Data/");
        WebRequest::SetFake([this](const WebCall& call, WebAnswer& answer) {
            asked.push_back(call.address);
            answer.status = 200;
            answer.body = body;
            return true;
        });
    }
    ~AppSettingTest() override {
        WebRequest::SetFake({});
        GamePath::Drop();
        AppSetting::ResetStatics();
        std::filesystem::remove_all(folder);
        appHooks = saved;
    }
    void Run(Routine routine) {
        Scope scope;
        const RoutineHandle handle = scope.Start(std::move(routine));
        for (int i = 0; i < 5 && handle.Running(); ++i) WebRequest::Deliver();
        EXPECT_FALSE(handle.Running()) << "the start-up waits for it";
    }
    const AppHooks saved = appHooks;
    std::string folder, body;
    std::vector<std::string> asked;
};

}  // namespace

TEST_F(AppSettingTest, NamesAndPlaces) {
    EXPECT_EQ(AppSetting::MineGameName(), "ZiruvOdura") << "before any game, a part of the app's own path";
    AppSetting::SetMineGameName("alpha");
    KeywordEncryption::AddLines("a|b|c\nalpha| xyz \r\nalpha|late\nbad");
    EXPECT_EQ(AppSetting::StreamingAssetsPath(), "/Games/ZiruvOdura/Data/Android/xyz/");
    AppSetting::EPlatformType = EReleasePlatform::RPWebGL_DY;
    EXPECT_EQ(AppSetting::StreamingAssetsURL(), AppSetting::StreamingAssetsPath()) << "no remote root";
    AppSetting::Webgl_dy_RemoteURL = "https://x";
    EXPECT_EQ(AppSetting::ABStreamingAssetsPath(), "https://x/Android/xyz/");
    EXPECT_EQ(KeywordEncryption::GetValue("a"), "a");
}

TEST_F(AppSettingTest, ProjectSettingsNeverStopTheStart) {
    for (const char* broken : {"", "{\"langLibrary\":", "<html>"}) {
        AppSetting::ResetStatics();
        body = broken;
        LogCapture log;
        Run(AppSetting::StartRoutine());
        EXPECT_EQ(AppSetting::PSetting, nullptr);
        EXPECT_EQ(log.Count("工程设置："), 1);
    }
    AppSetting::ResetStatics();
    body = R"({"langLibrary":5,"defaultLang":2,"other":[]})";
    Run(AppSetting::StartRoutine()), Run(AppSetting::StartRoutine());
    EXPECT_EQ(asked.size(), 4u) << "read once a process";
    ASSERT_NE(AppSetting::PSetting, nullptr);
    EXPECT_TRUE(AppSetting::PSetting->VerifyLangValue());
    EXPECT_EQ(AppSetting::PSetting->DefaultLang, ELangType::EN);
    Run(KeywordEncryption::LoadRoutine());  // not enciphered: logged, and names stay as they are
    EXPECT_TRUE(KeywordEncryption::table.Empty());

    struct Case {
        int library, language;
        bool valid;
    };
    for (const Case& c : {Case{-1, 14, true}, Case{32766, 0, true}, Case{0, 0, false}, Case{32767, 0, false},
                          Case{1, 15, false}, Case{1, -1, false}}) {
        ProjectSetting setting{c.library, c.language};
        EXPECT_EQ(setting.VerifyLangValue(), c.valid) << c.library << " " << c.language;
    }
}

TEST_F(AppSettingTest, FoldersStayInsideTheDataFolder) {
    std::string user;
    appHooks.getUserString = [&](const std::string&, const std::string&) { return user; };
    GamePath& paths = GamePath::Instance();
    EXPECT_EQ(paths.UserDataPath(), folder + "LocalFile/UserData/");
    EXPECT_EQ(paths.MineGameDataPath(), "");
    AppSetting::SetMineGameName("alpha");
    paths.FindMineGamePath();
    EXPECT_EQ(paths.MineGameDataPath(), folder + "LocalFile/alpha/");
    user = "17";
    paths.ReshMineGameDataPath();
    EXPECT_EQ(paths.MineGameDataPath(), folder + "LocalFile/alpha/17/");
    EXPECT_FALSE(std::filesystem::exists(paths.MineGameDataPath()));
    paths.CreateUserFolder(user);
    EXPECT_TRUE(std::filesystem::exists(paths.MineGameDataPath()));
    EXPECT_TRUE(std::filesystem::exists(paths.PatchAseetsPath()));

    std::set<std::string> folders;
    for (const std::string& odd : {std::string(".."), std::string("../17"), std::string("a/b"), std::string("a\\b"),
                                   std::string("\n"), std::string(300, 'a')}) {
        user = odd;
        paths.CreateUserFolder(odd);
        paths.ReshMineGameDataPath();
        EXPECT_TRUE(std::filesystem::exists(paths.MineGameDataPath())) << odd;
        const std::string name = paths.MineGameDataPath().substr(paths.MineGameDataBasePath().size());
        EXPECT_EQ(name.find('/'), name.size() - 1) << odd;
        EXPECT_TRUE(folders.insert(name).second) << "never another user's folder";
    }
    for (const char* hostile : {"..", "a/b"}) {
        AppSetting::SetMineGameName(hostile);
        EXPECT_THROW(paths.FindMineGamePath(), std::invalid_argument) << hostile;
    }
    paths.CreateUserFolder("");  // says so only
}

TEST(ServerTimeSync, CountsOnFromTheLastAnswer) {
    TestClock clock;
    const AppHooks saved = appHooks;
    int asked = 0, told = 0;
    appHooks.requestServerTime = [&] { ++asked; };
    MsgDispatcher::AddEventListener("TimeUpdateByServer", [&](const Args&) { ++told; });
    ServerTimeSync& sync = ServerTimeSync::Instance();
    sync.OnInit(), sync.OnInit();
    EXPECT_EQ(asked, 1);
    bool isServer = true;
    EXPECT_EQ(sync.GetServerTime(isServer), TestClock::utcMs);
    EXPECT_FALSE(isServer);
    for (int i = 0; i < 2; ++i)
        MsgDispatcher::SendMessage(GlobalEventType::ReceiveServerTime, {int64_t{1'900'000'000'000}, "1"});
    clock.Pass(2.5);
    EXPECT_EQ(sync.GetServerTime(isServer), 1'900'000'002'500);
    EXPECT_TRUE(isServer);
    EXPECT_EQ(told, 1);
    sync.OnDispose();
    ServerTimeSync::Drop();
    MsgDispatcher::ClearEvent();
    FreeDestroyedObjects();
    appHooks = saved;
}
