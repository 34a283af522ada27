#include "debug/console/ConsoleWindowUGUI.h"
#include "debug/upload/Encryption.h"
#include "engine/assets/AppKeys.h"
#include "engine/canvas/Controls.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "sdk/host/HostPhone.h"
#include "shell/widgets/QualityCheck.h"
#include "tests/play/debug/Tester.h"
#include "tests/support/LocalServer.h"

namespace CommonGameModule::Debugger {
namespace {

TEST(Console, FloatsOverEveryGameWithItsCommands) {
    const struct {
        const char *game, *command;
    } games[] = {{"WaterSort", "打开全屏GM"},
                 {"Parking", "设置关卡ID"},
                 {"ColourParking", "SetLevel-设置关卡ID"},
                 {"DrawLine", "点击跳转关卡(点击前请先在上方输入框输入数值)"},
                 {"Packing", "跳到指定关卡"}};
    Tester tester;
    for (const auto& [game, command] : games) {
        SCOPED_TRACE(game);
        ASSERT_TRUE(tester.TapWhenReady(game));
        ASSERT_TRUE(tester.WaitUntil([] { return Scenes::ActiveName() != "SampleScene"; }));
        tester.Wait(8);
        EXPECT_EQ(Scenes::FindComponents<Proj_Nolt::QualityCheck>().size(), 1u) << "a tester may raise the quality";
        ASSERT_TRUE(tester.Unfold());
        ASSERT_TRUE(tester.Go("GM"));
        EXPECT_TRUE(tester.WaitFor(command, 3));
        tester.Shot(std::string("console-over-") + game);
        ASSERT_TRUE(tester.Fold());
        ASSERT_TRUE(tester.Leave());
    }
    EXPECT_EQ(tester.Errors(), "");
}

TEST(Console, JumpsToALevelAndSwitchesTheLanguage) {
    Tester tester({360, 640});
    ASSERT_TRUE(tester.Unfold() && tester.Go("Other/Lang") && tester.TapWhenReady("ZH_CN"));
    EXPECT_TRUE(tester.Reads("日志系统切换当前语言为：EN")) << "the menu speaks the phone's language, and says so";
    ASSERT_TRUE(tester.Fold() && tester.TapWhenReady("Parking"));
    ASSERT_TRUE(tester.WaitUntil([&] { return tester.Reads("Level 01"); }, 30));
    tester.Wait(2);
    ASSERT_TRUE(tester.Unfold());
    ASSERT_TRUE(tester.Command("设置关卡ID", "12"));
    ASSERT_TRUE(tester.Command("设置关卡ID", "twelve"));
    EXPECT_TRUE(tester.Reads("设置关卡ID：请先输入一个整数"));
    EXPECT_TRUE(tester.Go("Other/Lang"));
    EXPECT_TRUE(tester.TapWhenReady("ZH_CN"));
    EXPECT_TRUE(tester.Reads("日志系统切换当前语言为：ZH_CN"));
    EXPECT_EQ(GameFramework::LangModule::I().LangType(), GameFramework::ELangType::ZH_CN);
    ASSERT_TRUE(tester.Fold());
    EXPECT_TRUE(tester.WaitUntil([&] { return tester.Reads("12"); }));
    tester.Wait(2);
    tester.Shot("console-jumped");
}

/// A command that fails, or gets nonsense, says so, and the game goes on.
TEST(Console, OutlivesItsCommands) {
    Tester tester;
    DebuggerSystemUGUI::AddFunction("boom",
                                    GMRegistry::ButtonAction([](std::string) { throw std::runtime_error("boom!"); }));
    ASSERT_TRUE(tester.Unfold());
    ASSERT_TRUE(tester.Command("boom", "1e999"));
    EXPECT_TRUE(tester.Reads("boom: 执行失败"));
    EXPECT_NE(tester.Errors().find("boom!"), std::string::npos);
    EXPECT_TRUE(tester.Go("Log"));
    EXPECT_TRUE(tester.Reads("Error:1"));
}

/// Whatever is typed: each command of each game answers, and the game goes on.
TEST(Console, CommandsSurviveNonsense) {
    Tester tester({360, 640});
    for (const char* game : {"WaterSort", "Parking", "ColourParking", "DrawLine", "Packing"}) {
        SCOPED_TRACE(game);
        ASSERT_TRUE(tester.TapWhenReady(game));
        ASSERT_TRUE(tester.WaitUntil([] { return Scenes::ActiveName() != "SampleScene"; }));
        tester.Wait(8);
        ASSERT_TRUE(tester.Unfold());
        ASSERT_TRUE(tester.Go("GM"));
        std::vector<std::string> commands;
        for (const SceneObject* item : tester.Find("m_ContentTf")->Children())
            if (item->Get<Button>() && item->Name() != "Remove Non-Built-In GM") commands.push_back(item->Name());
        EXPECT_FALSE(commands.empty());
        for (const std::string& command : commands)
            for (const char* typed : {"", "x", "-1", "0", "2147483647", "99999999999", "1;2147483647"}) {
                SCOPED_TRACE(command + " " + typed);
                EXPECT_TRUE(GMRegistry::Run(command, typed));
                tester.Wait(0.3f);
            }
        tester.Shot(std::string("console-nonsense-") + game);
        tester.Wait(5);
        if (tester.TapIfSeen("m_ExitBtn")) tester.Wait(1);
        EXPECT_TRUE(tester.Leave());
    }
}

TEST(Console, SwitchesThePhonesTestMode) {
    Tester tester;
    ASSERT_TRUE(tester.Unfold());
    ASSERT_TRUE(tester.Go("GameInfo"));
    EXPECT_TRUE(tester.Reads("正式模式"));
    ASSERT_TRUE(tester.Go("GM"));
    ASSERT_TRUE(tester.TapWhenReady("SetAppDebugStatic"));
    EXPECT_TRUE(tester.Reads("切换测试模式状态:开启"));
    ASSERT_TRUE(tester.Go("GameInfo"));
    EXPECT_TRUE(tester.Reads("测试模式\n"));
    ASSERT_TRUE(tester.TapWhenReady("m_CopyDeviceIdBtn"));
    EXPECT_EQ(Device::Clipboard(), "host-device");
}

// --- the log ---

/// A chat service on this machine, and a device whose settings name it.
class ChatService {
public:
    ChatService() {
        std::string settings = Files::Read("content/settings/keys.json").value();
        const auto set = [&](const std::string& name, const std::string& value) {
            settings = Replace(settings, Format("\"{0}\": \"\"", name), Format("\"{0}\": \"{1}\"", name, value));
        };
        set("logUploadHost", server.address.substr(0, server.address.size() - 1));
        set("logUploadAppId", "cli_0123456789abcdef");
        set("logUploadAppSecret", Encryption::Encrypt("top-secret"));
        set("logUploadChatGroup", Encryption::Encrypt("oc_group"));
        Files::Write(file, settings);
        EXPECT_TRUE(AppKeys::Load(file));
    }
    ~ChatService() { AppKeys::Load("content/settings/keys.json"); }

    std::vector<std::string> Requests() {
        std::lock_guard guard(lock);
        return requests;
    }
    std::string file = testing::TempDir() + "keys.json";

private:
    std::string Answer(const std::string& request) {
        std::lock_guard guard(lock);
        requests.push_back(request);
        return Response("200 OK", request.find("tenant_access_token") != std::string::npos
                                      ? R"({"code":0,"msg":"ok","tenant_access_token":"t-42"})"
                                      : R"({"code":0,"msg":"ok","data":{"file_key":"file-7"}})");
    }
    std::mutex lock;
    std::vector<std::string> requests;
    LocalServer server{[this](const std::string& request) { return Answer(request); }};
};

TEST(Console, TheLogIsFilteredCopiedAndSent) {
    ChatService service;
    Tester tester({360, 640});
    Log::Warning("a needle \"in\" the hay\\stack token=abcdef123");
    Log::Info("only hay");
    ASSERT_TRUE(tester.Unfold());
    ASSERT_TRUE(tester.Go("Log"));
    const int all = ConsoleWindowUGUI::Handler()->numOfLogs.logs;
    EXPECT_GT(all, 10);
    ASSERT_TRUE(tester.Fill("m_InputField", "NEEDLE"));
    tester.Step(2);
    EXPECT_EQ(ConsoleWindowUGUI::Handler()->currentLog.size(), 1u);
    ASSERT_TRUE(tester.TapWhenReady("Content/m_LogItemPrefab"));
    const std::string shown = "a needle \"in\" the hay\\stack token=***";
    EXPECT_EQ(Trim(tester.TextOf("m_DetailedText")), shown);
    tester.Shot("console-log-found");
    ASSERT_TRUE(tester.Tap("m_CopyLogBtn"));
    EXPECT_EQ(Trim(Device::Clipboard()), shown);

    ASSERT_TRUE(tester.Tap("m_UploadLogBtn"));
    ASSERT_TRUE(tester.WaitUntil([&] { return service.Requests().size() == 2; }));
    EXPECT_THAT(service.Requests()[0],
                testing::HasSubstr(R"({"app_id":"cli_0123456789abcdef","app_secret":"top-secret"})"));
    const std::string message = service.Requests()[1];
    EXPECT_THAT(message, testing::HasSubstr("Authorization: Bearer t-42"));
    EXPECT_THAT(message, testing::HasSubstr(R"({"receive_id":"oc_group","content":"{\"text\":\")"));
    EXPECT_THAT(message, testing::HasSubstr(R"(aneedle\\\"in\\\"thehay\\\\stacktoken=***)")) << "JSON within JSON";

    ASSERT_TRUE(tester.Tap("m_UploadAllBtn"));
    EXPECT_TRUE(tester.WaitUntil([&] { return tester.Reads("日志文本文件发送到飞书群发送成功"); }));
    ASSERT_EQ(service.Requests().size(), 5u);
    EXPECT_THAT(service.Requests()[3], testing::HasSubstr("filename=\"log.zip\""));
    EXPECT_THAT(service.Requests()[4], testing::HasSubstr(R"({\"file_key\":\"file-7\"})"));
    for (const auto& line : ConsoleWindowUGUI::Handler()->logs) {
        EXPECT_EQ(line->condition->find("top-secret"), std::string::npos);
        EXPECT_EQ(line->condition->find("t-42"), std::string::npos);
    }
}

void GoesWrongInHere() { throw std::out_of_range("no such row"); }

TEST(Console, SaysWhenTheAppWasBuilt) {
    Tester tester;
    EXPECT_EQ(tester.TextOf("m_AppBuildTestApkVer").size(), 10u) << tester.TextOf("m_AppBuildTestApkVer");
    ASSERT_TRUE(tester.Unfold() && tester.Go("GameInfo"));
    EXPECT_TRUE(tester.Reads("GAMECOLLECTION;")) << "and for whom";
}

TEST(Console, TellsWhichCallsLedToAnError) {
    Tester tester({360, 640});
    ASSERT_TRUE(tester.Unfold() && tester.Go("Log") && tester.Fill("m_InputField", "no such row"));
    Guarded("a tap", GoesWrongInHere);
    tester.Step(2);
    ASSERT_EQ(ConsoleWindowUGUI::Handler()->currentLog.size(), 1u);
    EXPECT_EQ(ConsoleWindowUGUI::Handler()->currentLog[0]->logType, LogRecords::LogType::Assert);
    ASSERT_TRUE(tester.TapWhenReady("Content/m_LogItemPrefab"));
    EXPECT_THAT(tester.TextOf("m_DetailedText"), testing::HasSubstr("GoesWrongInHere"));
    tester.Shot("console-log-stack");
    ASSERT_TRUE(tester.Tap("m_CopyLogBtn"));
    EXPECT_THAT(Device::Clipboard(), testing::HasSubstr("GoesWrongInHere"));
}

/// As the app is shipped there is nobody to send to.
TEST(Console, WithoutSettingsNothingIsSent) {
    Tester tester;
    ASSERT_TRUE(tester.Unfold());
    ASSERT_TRUE(tester.Go("Log"));
    ASSERT_TRUE(tester.TapWhenReady("m_UploadAllBtn"));
    tester.Step(3);
    EXPECT_TRUE(tester.Reads("飞书群ID未设置，无法推送"));
}

// --- on and off ---

TEST(Console, KeepsItsLayout) {
    Tester tester({360, 640});
    ASSERT_TRUE(tester.Unfold());
    ASSERT_TRUE(tester.Go("Other/Setting"));
    EXPECT_TRUE(tester.Reads("UIScale：0.5"));
    ASSERT_TRUE(tester.TapWhenReady("m_ToggleClickThrough"));
    const Vec2 middle = tester.PointOf(*tester.Find("leftPadding")).value();
    tester.TapAt(middle);
    const float width = tester.Find("m_ChildCanvas")->Size().x;
    EXPECT_LT(width, 280) << "a border of some 100";
    const Vec2 scale = tester.PointOf(*tester.Find("m_ScaleSlider")).value();
    tester.TapAt(scale);
    const std::string chosen = tester.TextOf("m_ScaleText");
    EXPECT_NE(chosen, "UIScale：0.5");
    ASSERT_TRUE(tester.Fold());
    const Vec2 icon = tester.PointOf(*tester.Find("m_Btn")).value();
    tester.Drag(icon, {180, 120});

    ASSERT_TRUE(tester.KillAndRestart());
    Tester::GetTestBuild();
    ASSERT_TRUE(tester.WaitForMenu());
    EXPECT_LT((tester.PointOf(*tester.Find("m_Btn")).value() - Vec2(180, 120)).Length(), 30) << "a drag opens nothing";
    ASSERT_TRUE(tester.Unfold());
    ASSERT_TRUE(tester.Go("Other/Setting"));
    EXPECT_EQ(tester.TextOf("m_ScaleText"), chosen);
    EXPECT_FALSE(DebuggerSystemUGUI::I()->ClickThrough);
}

/// What was set can be taken back, however far the sliders went.
TEST(Console, NoLayoutLocksItsTesterOut) {
    for (const Vec2 screen : {Vec2(360, 640), Vec2(1280, 720)}) {
        Tester tester(screen);
        ASSERT_TRUE(tester.Unfold() && tester.Go("Other/Setting"));
        for (const char* name : {"topPadding", "bottomPadding", "leftPadding", "rightPadding", "m_ScaleSlider"}) {
            tester.Find(name)->Get<Slider>()->SetValue(1);
            tester.Step(2);
            EXPECT_TRUE(tester.PointOf(*tester.Find("m_ExitBtn"))) << name;
        }
        ASSERT_TRUE(tester.TapWhenReady("m_ResetScaleBtn"));
        ASSERT_TRUE(tester.TapWhenReady("m_ResetPaddingBtn"));
        tester.Step(2);
        EXPECT_GT(tester.Find("m_ChildCanvas")->Size().x, 340);
    }
}

TEST(Console, PinchAndWheelScaleItAfterAGame) {
    Tester tester;
    ASSERT_TRUE(tester.TapWhenReady("Packing"));
    tester.Wait(8);
    ASSERT_TRUE(tester.Leave() && tester.Unfold() && tester.Go("GameInfo"));
    const float before = DebuggerSystemUGUI::I()->UIScale();
    Input::FeedWheel(1, tester.PointOf(*tester.Find("m_ExitBtn")).value());
    tester.Step(2);
    EXPECT_GT(DebuggerSystemUGUI::I()->UIScale(), before);
    ASSERT_TRUE(tester.Go("Log"));
    const float now = DebuggerSystemUGUI::I()->UIScale();
    Input::FeedWheel(1, tester.PointOf(*tester.Find("m_LogScroll")).value());
    tester.Step(2);
    EXPECT_EQ(DebuggerSystemUGUI::I()->UIScale(), now) << "there the wheel scrolls";
}

TEST(Console, ChoosesTheQuality) {
    Tester tester;
    ASSERT_TRUE(tester.Unfold() && tester.Go("Other/Information/Other/Quality"));
    tester.Wait(0.3f);
    tester.Shot("console-quality");
    ASSERT_TRUE(tester.TapWhenReady("High"));
    EXPECT_EQ(Device::Quality(), 2);
    Device::SetQuality(0);  // a game has begun
    tester.Wait(0.5f);
    EXPECT_FALSE(tester.Find("Low")->Get<Button>()->interactable) << "the one that is set";
    EXPECT_TRUE(tester.Find("High")->Get<Button>()->interactable);
}

TEST(Console, StandsWhoeverSwitchesItOn) {
    Tester tester({360, 640}, false);
    DebuggerSystemUGUI::I()->SetActiveWindow(true);
    ASSERT_TRUE(tester.Unfold() && tester.Go("Other/Setting") && tester.Fold());
    DebuggerSystemUGUI::I()->SelectDebuggerWindow("GameInfo");
    ASSERT_TRUE(tester.Unfold());
    EXPECT_FALSE(tester.Find("Level1")) << "the row of the group that was open before";
    tester.Shot("console-chosen-while-folded");
}

TEST(Console, AReleasedAppHasNoneUntilThePhoneAllowsIt) {
    Tester tester({360, 640}, false);
    EXPECT_FALSE(tester.Find("m_Btn"));
    const auto knock = [&] {
        for (int i = 0; i < 10; ++i) tester.TapAt({180, 635});
        tester.Wait(1);
    };
    knock();
    EXPECT_FALSE(tester.Find("m_Btn")) << "anybody may tap there";
    ZephSDK::HostPhone::I().settings.online["gm_tool_param"] = "1";
    knock();
    EXPECT_TRUE(tester.WaitFor("m_Btn", 3));
    ASSERT_TRUE(tester.Unfold());
    ASSERT_TRUE(tester.Go("Other/Setting"));
    ASSERT_TRUE(tester.TapWhenReady("m_ExitDebugerSystem"));
    EXPECT_FALSE(tester.Find("m_Btn"));
}

TEST(Console, TapsGoThroughToTheGameWhenWanted) {
    Tester tester({360, 640});
    ASSERT_TRUE(tester.Unfold());
    ASSERT_TRUE(tester.Go("GameInfo"));
    EXPECT_FALSE(tester.PointOf(*tester.Find("Packing"))) << "the console lies over it";
    ASSERT_TRUE(tester.TapWhenReady("m_ClickThroughBtn"));
    EXPECT_TRUE(tester.PointOf(*tester.Find("Packing")));
    tester.Shot("console-through");
    ASSERT_TRUE(tester.TapWhenReady("m_ClickThroughBtn"));
    EXPECT_FALSE(tester.PointOf(*tester.Find("Packing")));
}

}  // namespace
}  // namespace CommonGameModule::Debugger
