// The event stream of played levels, as it arrives at the phone's side.
#include "engine/app/FrameLoop.h"
#include "engine/base/Json.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/time/TimeModule.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/ReportManager.h"
#include "tests/sdk/SdkTest.h"

namespace ZephSDK {

using namespace NewReport::JsonProperties;
using GameFramework::AppSetting;
using GameFramework::MsgDispatcher;
using testing::ElementsAre;

class ReportTest : public SdkTest {
protected:
    static ReportManager& Reports() { return ReportManager::Instance(); }
    void SetUp() override {
        SdkTest::SetUp();
        AppSetting::mineGameModelName = "LevelModel";
    }
    void TearDown() override {
        ReportManager::useReportType = UseReportType::ALL;
        ReportManager::mode_Level = 0;
        SdkTest::TearDown();
    }

    template <class T>
    std::shared_ptr<T> Record(int level = 5) {
        auto record = Reports().GetNewReportJsonData<T>(true, false);
        record->mode_level = level;
        return record;
    }
    void Start(int level = 5) { Reports().NewReportGameStart(Record<game_start>(level), level); }
    void Fail() { Reports().NewReportGameFail(Record<game_fail>(), 5); }
    void Revive() { Reports().NewReportGameRevive(Record<game_revive>()); }
    void Complete() { Reports().NewReportGameComplete(Record<game_complete>(), 5); }
    void Pause() { Reports().NewReportGamePause(Record<game_pause>()); }
    void Continue() { Reports().NewReportGameContinue(Record<game_continue>()); }
    void Skip() { Reports().NewReportGameSkip(Record<game_skip>()); }
    void Quit() { Reports().NewReportGameQuit(); }
    static void AppPause(bool paused) { MsgDispatcher::SendMessage("GF_NewGamePause", {paused}); }
    static void AppFocus(bool focus) { MsgDispatcher::SendMessage("GF_GameFocus", {focus}); }

    /// "game_complete 65" for each event: its name, then its duration or what is wrong.
    static std::vector<std::string> Stream() {
        std::vector<std::string> events;
        for (const std::string& line : Split(Phone().EventLines(), '\n', false)) {
            JsonDocument document;
            EXPECT_TRUE(document.Parse(line)) << line;
            const JsonNode properties = document.Root()["properties"];
            std::string text(document.Root()["event"].Text());
            if (!properties["_duration"].IsNull()) text += " " + ToText(properties["_duration"].Int());
            if (!properties["login_uid"].IsNull()) text += " " + std::string(properties["login_uid"].Text());
            events.push_back(text);
        }
        return events;
    }
};

TEST_F(ReportTest, StreamOfALevel) {
    struct Case {
        const char* shows;
        std::function<void()> play;
        std::vector<std::string> events;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"played to its end",
              [&] { Start(), Frames(65), Complete(); },
              {"game_start", "level_gaming 30", "level_gaming 30", "level_gaming 5", "game_complete 65"}},
             {"failed, revived, won",
              [&] { Start(), Frames(10), Fail(), Frames(20), Revive(), Frames(7), Complete(); },
              {"game_start", "level_gaming 10", "game_fail 10", "game_revive 10", "level_gaming 7",
               "game_complete 17"}},
             {"restarted",
              [&] { Start(), Frames(12), Start(), Frames(3), Complete(); },
              {"game_start", "level_gaming 12", "game_start", "level_gaming 3", "game_complete 3"}},
             {"revived without a failure",
              [&] { Start(), Revive(); },
              {"game_start", "login_nethttperror 上报不合规：复活必须在失败上报后面"}},
             {"won twice",
              [&] { Start(), Frames(2), Complete(), Complete(); },
              {"game_start", "level_gaming 2", "game_complete 2",
               "login_nethttperror 上报不合规：关卡未开始LvNoStart"}},
             {"the app pauses",
              [&] { Start(), Frames(4), AppPause(true), Frames(50), AppPause(false), Frames(6), Complete(); },
              {"game_start", "level_gaming 4", "game_pause 4", "game_continue 4", "level_gaming 6",
               "game_complete 10"}},
             {"the game pauses, then the app goes to the background and comes back",
              [&] {
                  Start(), Frames(4), Pause(), AppFocus(false), AppPause(true), AppPause(false), AppFocus(true),
                      Continue(), Frames(1), Complete();
              },
              {"game_start", "level_gaming 4", "game_pause 4", "game_background 4", "game_foreground 4",
               "game_continue 4", "level_gaming 1", "game_complete 5"}},
             {"skipped",
              [&] { Start(), Frames(3), Skip(), Skip(); },
              {"game_start", "level_gaming 3", "game_skip 3", "game_skip 0"}},
             {"left and resumed",
              [&] { Start(), Frames(3), Quit(), Continue(), Frames(2), Complete(); },
              {"game_start", "level_gaming 3", "game_pause 3", "game_continue 3", "level_gaming 2",
               "game_complete 5"}}}) {
        MsgDispatcher::SendMessage("MineGameExitLogic");
        MsgDispatcher::ClearEvent();  // as the framework does between two games
        Reports().InitReportManager();
        Phone().calls.clear();
        c.play();
        EXPECT_EQ(Stream(), c.events) << c.shows;
    }
}

TEST_F(ReportTest, EachGameIsHeardOnce) {
    MsgDispatcher::ClearEvent();  // a game that was left before it could say so
    ZephSDKManager::InitSDK();
    ZephSDKManager::InitSDK();
    Phone().calls.clear();
    Start(), Frames(2), AppPause(true), AppPause(false);
    EXPECT_THAT(Stream(), ElementsAre("game_start", "level_gaming 2", "game_pause 2", "game_continue 2"));
}

TEST_F(ReportTest, JsonOfARecord) {
    auto complete = Record<game_complete>();
    complete->_duration = 30;
    EXPECT_EQ(complete->ToJson(), R"({"mode_level":5,"_duration":30,"game_name":"TestGame"})");
    complete->mode_level = 0;
    complete->_duration.reset();
    complete->activity_name = "a \"b\"\n";
    EXPECT_EQ(complete->ToJson(), R"({"mode_level":0,"activity_name":"a \"b\"\n","game_name":"TestGame"})");
    EXPECT_EQ(ReportHelper::ToNewReportJsonProperties(complete.get()),
              R"({"mode_level":"0","activity_name":"a \"b\"\n","game_name":"TestGame"})");
    complete->ClearProperties();
    EXPECT_EQ(complete->ToJson(), R"({"game_name":"TestGame"})");
    complete->game_name.clear();
    EXPECT_EQ(complete->ToJson(), "");
}

TEST_F(ReportTest, RecordsAreSharedUntilOneOfYourOwnIsAskedFor) {
    const auto first = Record<game_click>(3);
    EXPECT_EQ(Reports().GetNewReportJsonData<game_click>(false, false), first);
    EXPECT_EQ(first->mode_level, 3);
    const auto own = Reports().GetNewReportJsonData<game_click>(true, true);
    EXPECT_NE(own, first);
    EXPECT_EQ(Reports().GetNewReportJsonData<game_click>(true, false), first);
    EXPECT_FALSE(first->mode_level);

    AppSetting::gameCode = "code";
    EXPECT_EQ(Reports().GetNewReportJsonData<game_click>(true, false)->game_name, "code");
}

TEST_F(ReportTest, EveryRecordOfTheTable) {
    size_t keys = 0;
    for (const EventClass* event : EventClass::All()) {
        const auto record = event->make();
        EXPECT_EQ(record->GetEventKey(), event->name);
        EXPECT_EQ(record->ToJson(), "") << event->name;
        std::string expected;
        for (const auto& field : event->fields) {
            std::visit(
                [&](auto member) {
                    if constexpr (std::is_same_v<decltype(member), EventClass::Field::Text>)
                        (*record).*member = "x";
                    else
                        (*record).*member = 7;
                },
                field.member);
            expected += (expected.empty() ? "{\"" : ",\"") + std::string(field.name) +
                        "\":" + (field.member.index() == 0 ? "\"x\"" : "7");
        }
        EXPECT_EQ(record->ToJson(), expected + "}") << event->name;
        keys += event->fields.size();
    }
    EXPECT_EQ(EventClass::All().size(), 127u);
    EXPECT_EQ(keys, 2762u);
}

TEST_F(ReportTest, OneKindOfEventsCanBeOff) {
    ReportManager::useReportType = UseReportType::OldReport;
    Start();
    EXPECT_TRUE(Stream().empty());
    EXPECT_THAT(Calls("onEvent"),
                ElementsAre("starttimes|TestGame", "starttimes_TestGame|LevelModel", "levelstarttimes_TestGame|5"));
    EXPECT_THAT(Calls("onEventOnlyOnce"), ElementsAre("levelFirststarttimes_TestGame|5|1"));

    ReportManager::useReportType = UseReportType::NewReport;
    Phone().calls.clear();
    Start(), Fail();
    Reports().ReportEvent("a", "b", 3);
    Reports().ReportVideo("1");
    EXPECT_EQ(Phone().CountCalls("onEvent") + Phone().CountCalls("onEventOnlyOnce"), 0);
    EXPECT_THAT(Stream(), ElementsAre("game_start", "game_fail 0"));
}

TEST_F(ReportTest, ALevelWithoutItsNumberCountsAsZero) {
    const auto record = Reports().GetNewReportJsonData<game_start>(true, false);
    LogCapture log;
    Reports().NewReportGameStart(record, std::nullopt);
    EXPECT_TRUE(log.Has("mode_level"));
    EXPECT_THAT(Calls("onEvent"), testing::Contains("levelstarttimes_TestGame|0"));
    Reports().NewReportGameComplete(nullptr, 5);
    Reports().NewReport_item_get(nullptr);
}

TEST_F(ReportTest, GamesThatHaltTheClocksThemselves) {
    GameLevelReport level(Reports());
    level.Start(Record<game_start>());
    const auto play = [&] {
        for (int i = 0; i < 80; ++i) Frames(0.125f), level.Update();
    };
    play();
    level.PauseLv(true);
    play();
    EXPECT_EQ(level.TotalTime(), 10);
    level.PauseLv(false);
    play();
    level.Draw();
    play();
    EXPECT_EQ(level.TotalTime(), 20);

    int handed = 0;
    auto& timers = *GameFramework::GameFrameEntry::GetModule<GameFramework::TimeModule>();
    Reports().StopGameLoopTimer(true);  // there is none yet
    Reports().levelLoopTimer = timers.AddLoopTimer(30, [&](int seconds) { handed += seconds; });
    const auto step = [&](int seconds) {
        for (int i = 0; i < seconds; ++i) timers.UpdateModule(1, 1);
    };
    step(36);
    EXPECT_EQ(Reports().GetGameLevelTime(), 36);
    Reports().PauseGameLoopTimer();
    step(60);
    EXPECT_EQ(handed, 30);
    Reports().PlayGameLoopTimer();
    step(31);
    EXPECT_EQ(handed, 60) << "a pause begins the slice anew";
    Reports().StopGameLoopTimer(true);
    EXPECT_EQ(Reports().levelLoopTimer, -1);
    GameFramework::GameFrameEntry::ResetStatics();
}

TEST_F(ReportTest, GamesAndModes) {
    AppSetting::mineGameModelName = "None";
    Reports().StartMineGame();
    Reports().StartGameModel("LevelModel");
    EXPECT_EQ(AdsManager::Instance().GameName, "TestGame,LevelModel");
    Frames(40);
    Reports().StartGameModel("MyLevelModel");
    EXPECT_EQ(AppSetting::mineGameModel, GameFramework::MineGameModel::Customize);
    Reports().StartGameModel("");
    Reports().StartGameModel("None");
    EXPECT_THAT(Stream(), ElementsAre("start_first", "start", "mode_start", "gaming 30", "mode_gaming 30",
                                      "mode_gaming 10", "mode_start", "mode_start"));

    // Left before it could say so: what follows is the menu.
    Phone().calls.clear();
    MsgDispatcher::SendMessage("ReadyExitGame");
    Frames(40);
    EXPECT_THAT(Stream(), ElementsAre("gaming 10"));

    // The next game knows the last one, and how many were played on this device.
    Phone().calls.clear();
    AppSetting::SetMineGameName("Second");
    Reports().StartMineGame();
    EXPECT_THAT(Calls("onNewEventOnlyOnce"), ElementsAre(R"(start_first|{"game_total":2,"game_name":"Second"})"));
    EXPECT_THAT(Calls("onNewEvent"), ElementsAre(R"(start|{"game_name_last":"TestGame","game_name":"Second"})"));
}

TEST_F(ReportTest, ForwardersAndSingleEvents) {
    auto stuck = Record<game_stuck>(1);
    stuck->mode_name = "what the caller thinks";
    Reports().NewReport_game_stuck(stuck);
    Reports().NewReportVideoSuccess("double coins", "a", "b");
    Reports().ReportLoginUserIDChange("", "");
    Reports().ReportLoginUserIDChange("1", "1");
    Reports().ReportGameNetInfo(1, "file:///x", "", 0, "", 0);
    AFReportBaseData wrong;
    wrong.att = false;
    Reports().ReportAttEvent(wrong);
    EXPECT_THAT(
        Calls("onNewEvent"),
        ElementsAre(
            R"(game_stuck|{"mode_level":1,"mode_name":"LevelModel","game_name":"TestGame"})",
            R"(video_success|{"mode_level":0,"mode_name":"LevelModel","video_name":"double coins","video_param1":"a","video_param2":"b","game_name":"TestGame"})",
            R"(login_userid_change|{"login_uid":"空","login_lastuid":"空","game_name":"TestGame"})",
            R"(AFReportBaseData|{"att":true})"));
}

}  // namespace ZephSDK
