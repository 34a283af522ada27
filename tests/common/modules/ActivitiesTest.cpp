/*
 * Runs the game with a small activity table and a clock set by the test, and checks the state, the
 * calls the activity gets, its entry button and its windows. A test fills `tables` before `Run`,
 * then moves the time or a statistic. What was reached is kept over `Leave` and the next `Run`, so
 * a restart goes on from there, unless the activity's `uniqueId` has changed.
 */
#include "common/activities/ActivityConfigMgr.h"
#include "common/messages/ActivityMsg.h"
#include "tests/common/modules/SharedGame.h"

namespace CommonGameModule {
namespace {

using testing::ElementsAre;

/// Notes what happens to it.
struct TestActivity : ActivityBase {
    static inline std::vector<std::string> events;
    void OnWarmUp() override { events.push_back("notice"); }
    void OnLaunch() override { events.push_back("launch"); }
    void OnOver() override { events.push_back("over"); }
    void OnReset() override { events.push_back("reset"); }
};

struct ActivitiesTest : SharedGame {
    static constexpr int Fair = 7001;
    // Ends with a comma, so `Table` needs at least one column. `open` stands here already; the
    // case "not open" gives it again and expects the later value to count.
    static constexpr const char* begin = R"({"Datas":[{"id":7001,"open":1,"uniqueId":"1",)";

    void SetUp() override {
        SharedGame::SetUp();
        TestActivity::events.clear();
    }
    /// One activity with these columns.
    void Table(const std::string& columns) { tables["PubActivityConfig"] = begin + columns + "}]}"; }
    void Run() {
        Start([] { ActivityExtend::RegisterCustomActivity<TestActivity>(Fair); });
    }
    void RunAgain() {
        Leave();
        // Cleared between leaving and starting, so the list holds only what the new run causes.
        TestActivity::events.clear();
        Run();
    }
    static ActivityState State() { return ActivityControl::I().GetItemData(Fair)->state; }
};

constexpr const char* season =
    R"("noticeType":[10000],"noticeParams":["20270114000000"],"launchType":[10000],"launchParams":["20270115000000"],
    "overType":[20000],"overParams":["7001_2"],"closeType":[10000],"closeParams":["20270120000000"])";

TEST_F(ActivitiesTest, GoesThroughAllItsStatesAndSurvivesRestarts) {
    Table(season);
    Run();
    EXPECT_EQ(State(), ActivityState::Close);
    GoTo("20270114000001");
    EXPECT_EQ(State(), ActivityState::Notice);
    RunAgain();
    EXPECT_EQ(State(), ActivityState::Notice);
    EXPECT_THAT(TestActivity::events, ElementsAre()) << "it goes on where it was";
    GoTo("20270115000001");
    EXPECT_EQ(State(), ActivityState::Launch);
    RunAgain();
    EXPECT_EQ(State(), ActivityState::Launch);
    GoTo("20270116000010");  // not two days yet
    EXPECT_EQ(State(), ActivityState::Launch);
    GoTo("20270117000010");
    EXPECT_EQ(State(), ActivityState::Over);
    GoTo("20270120000001");
    EXPECT_EQ(State(), ActivityState::Close);
    // The restarts cleared the notice and the launch, and neither run repeated them, so only the
    // last two steps are left.
    EXPECT_THAT(TestActivity::events, ElementsAre("over", "reset"));
}

TEST_F(ActivitiesTest, ConditionsOfEachKind) {
    // Missing notice and launch conditions are met at once, missing over and close conditions
    // aren't: a row without any stays launched. A single start walks through the states that are
    // due, telling each, but a met close condition leaves it closed without any event.
    const struct {
        const char* what;
        const char* columns;
        ActivityState state;
        std::vector<std::string> events;
    } cases[] = {
        {"without conditions", "\"areaID\":1", ActivityState::Launch, {"notice", "launch"}},
        {"a time that has passed",
         R"("launchType":[10000],"launchParams":["20260101000000"])",
         ActivityState::Launch,
         {"notice", "launch"}},
        {"a count that isn't reached",
         R"("noticeType":[10015],"noticeParams":["5"],"launchType":[10015],"launchParams":["5"])",
         ActivityState::Close,
         {}},
        {"a count by sub-item",
         R"("noticeType":[10008],"noticeParams":["1000_1"],"launchType":[10000],"launchParams":["20280101000000"])",
         ActivityState::Close,
         {}},
        {"all must be met",
         R"("launchType":[10000,10015],"launchParams":["20260101000000","5"])",
         ActivityState::Notice,
         {"notice"}},
        {"over at once",
         R"("overType":[10000],"overParams":["20260101000000"])",
         ActivityState::Over,
         {"notice", "launch", "over"}},
        {"closed", R"("closeType":[10000],"closeParams":["20260101000000"])", ActivityState::Close, {}},
        {"a list without parameters", R"("launchType":[10000])", ActivityState::Notice, {"notice"}},
        {"not open", R"("open":0)", ActivityState::Close, {}},
    };
    for (const auto& each : cases) {
        Table(each.columns);
        TestActivity::events.clear();
        Run();
        EXPECT_EQ(State(), each.state) << each.what;
        EXPECT_EQ(TestActivity::events, each.events) << each.what;
        Leave();
        // The cases share one id and one `uniqueId`; without this the next would go on from the
        // state saved by the last.
        std::filesystem::remove_all(folder / "LocalFile");
    }
}

/// Launching changes statistics that the same state listens to.
TEST_F(ActivitiesTest, OneChangeLeadsToOneTransition) {
    // Notice is met at the start by its empty list. The count of 5 then launches the activity, and
    // the launch itself meets the over condition, all within one `SetEventCount`.
    Table(R"("noticeType":[],"launchType":[10015],"launchParams":["5"],"overType":[20000],"overParams":["7001_1"])");
    Run();
    Phone().calls.clear();
    Stat::SetEventCount(StatisticId::Level, 5);
    EXPECT_THAT(TestActivity::events, ElementsAre("notice", "launch", "over"));
    const std::string events = Phone().EventLines();
    size_t unlocks = 0;
    for (size_t at = 0; (at = events.find("activity_unlock", at)) != std::string::npos; ++at) ++unlocks;
    EXPECT_EQ(unlocks, 1u) << events;
}

TEST_F(ActivitiesTest, ANewCycleBeginsWithANewId) {
    Table(season);
    // Past both the notice and the launch date of `season`, so the first run saves a launch.
    SetTime("20270115100000");
    Run();
    EXPECT_EQ(State(), ActivityState::Launch);
    Leave();
    tables["PubActivityConfig"] =
        R"({"Datas":[{"id":7001,"open":1,"uniqueId":"2","noticeType":[10000],"noticeParams":["20270115000000"],
        "launchType":[10000],"launchParams":["20270201000000"]}]})";
    // With the new id the saved launch is reset; the new notice date has passed by now, but the
    // new launch date still lies ahead.
    TestActivity::events.clear();
    Run();
    EXPECT_EQ(State(), ActivityState::Notice) << "launched for dates that have moved";
    EXPECT_THAT(TestActivity::events, ElementsAre("reset", "notice"));
}

TEST_F(ActivitiesTest, AnOnlineTableCountsOnlyIfItIsOne) {
    Table("\"areaID\":1");
    const struct {
        const char* online;
        int area;
    } cases[] = {{"<html>not found</html>", 1},
                 {"{\"Datas\":[]}", 1},
                 {"{\"Datas\":[{\"areaID\":3}]}", 1},
                 {"{\"Datas\":", 1},
                 {R"(table {"Datas":[{"id":7001,"open":1,"areaID":4},{"id":7001,"areaID":5}]})", 4}};
    // The first four are refused and the local area 1 stays: no JSON, no rows, a row without an
    // id, a text cut short. The last is taken although a word stands before the JSON, and of its
    // two rows with one id the first counts, giving 4.
    for (const auto& each : cases) {
        Phone().settings.online = {{"common_ActivityConfig", each.online}};
        LogCapture log;
        Run();
        EXPECT_EQ(ActivityConfigMgr::I().GetActivityConfig(Fair)->areaID, each.area) << each.online;
        EXPECT_TRUE(log.Has(each.area == 1 ? "local one is used" : "表[PubActivityConfig]中有相同键(7001)"));
        Leave();
    }
}

TEST_F(ActivitiesTest, EntryButtonsFollowTheState) {
    Table(season);
    SceneObject* row = SceneObject::Make("row");
    SceneObject* other = SceneObject::Make("other", row);
    SceneObject* entry = SceneObject::Make("entry", row);
    Button* button = entry->Add<Button>();
    Text* text = SceneObject::Make("text", entry)->Add<Text>();
    ActivityExtend::BindActivity(Fair, button, text);  // before there is an activity
    Run();
    EXPECT_FALSE(entry->ActiveSelf());
    // The button was made after `other`; while hidden it is moved to the front of the row.
    EXPECT_EQ(entry->Place(), 0);
    EXPECT_EQ(other->Place(), 1);
    GoTo("20270114000001");
    EXPECT_TRUE(entry->ActiveSelf());
    EXPECT_TRUE(text->Owner()->ActiveSelf());
    GoTo("20270115000001");
    EXPECT_TRUE(entry->ActiveSelf());
    // The text belongs to the notice and goes at the launch, while the button stays.
    EXPECT_FALSE(text->Owner()->ActiveSelf());
    ActivityExtend::RemoveBindActivity(Fair, button, text);
    GoTo("20270120000001");
    EXPECT_TRUE(entry->ActiveSelf()) << "nobody's any more";
}

TEST_F(ActivitiesTest, WindowsAreDueOnceACycle) {
    Table(season);
    std::vector<std::string> due;
    Object owner;
    Run();
    // Listening begins after the start, so the list holds only what the two moves of the clock
    // bring.
    for (const char* message : {ActivityMsg::NoticeDue, ActivityMsg::LaunchDue})
        CommonMsgDispatcher::AddEventListener(message,
                                              {&owner, [&due, message](const Args&) { due.push_back(message); }});
    GoTo("20270114000001");
    GoTo("20270115000001");
    EXPECT_THAT(due, ElementsAre(ActivityMsg::NoticeDue, ActivityMsg::LaunchDue));

    struct FairUI : Object {
    } window;
    ActivityExtend::BindPopUI(Fair, "", ClassNameOf(window));
    // The message that it is due doesn't mark the window as shown; that takes an OpenUI message
    // with a window of the bound class name.
    EXPECT_FALSE(ActivityControl::I().GetItemData(Fair)->launchPop);
    GameFramework::MsgDispatcher::SendMessage(GameFramework::GlobalEventType::OpenUI, {&window});
    EXPECT_TRUE(ActivityControl::I().GetItemData(Fair)->launchPop);
}

}  // namespace
}  // namespace CommonGameModule
