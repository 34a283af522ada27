/*
 * Sends messages to the level machines of two modes and compares the states they enter, collected
 * as text. Only four states are handed over that write themselves down, so passing through the
 * ready and start states leaves no trace.
 */
#include "common/game/LevelStates.h"

#include "common/game/LevelMsg.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"

namespace CommonGameModule {
namespace {

using GameFramework::MsgDispatcher;

/// A game's own state, which writes down that it was entered.
template <LevelState Kind>
struct Seen final : LevelStateBase {
    explicit Seen(std::string& way) : LevelStateBase(Kind), way(way) {}
    void OnEnter(Machine* entered) override {
        LevelStateBase::OnEnter(entered);
        // Written before moving on, so the text keeps the order of entry even if `GoTo` enters the
        // next state at once.
        way += " " + std::string(EnumName(Kind));
        if (Kind == LevelState::InitState) GoTo(LevelState::StartState);
        if (Kind == LevelState::SuccessState) GoOn(LevelMsg::Complete, LevelState::Complete);
        if (Kind == LevelState::FailuerState) GoOn(LevelMsg::LevelContinue, LevelState::StartState);
        if (Kind == LevelState::Complete) GoTo(LevelState::ReadyState);
    }
    std::string& way;
};

struct LevelRoad : testing::Test {
    std::string way[2];  // of the levels of two modes
    int current = 0;
    Ref<LevelMachine> machines[2];

    LevelRoad() {
        // `current` is read whenever the machine asks, so a test switches modes by setting it;
        // `mode` is copied, one for each machine.
        for (int mode : {0, 1})
            machines[mode] = New<LevelMachine>(
                "mode" + ToText(mode), [this, mode] { return mode == current; },
                std::vector<LevelStateBase*>{
                    New<Seen<LevelState::InitState>>(way[mode]), New<Seen<LevelState::SuccessState>>(way[mode]),
                    New<Seen<LevelState::FailuerState>>(way[mode]), New<Seen<LevelState::Complete>>(way[mode])});
    }
    ~LevelRoad() override {
        // The machines go first: their listeners must be gone before the count is checked.
        for (const auto& machine : machines) DestroyNow(machine);
        EXPECT_EQ(MsgDispatcher::ListenerCount(), 0u);
        GameFramework::GameFrameEntry::ResetStatics();
    }
    static void Send(std::initializer_list<const char*> messages) {
        for (const char* message : messages) MsgDispatcher::SendMessage(message);
    }
};

TEST_F(LevelRoad, OnlyTheCurrentModeIsPlayed) {
    using M = LevelMsg;
    Send({M::StartLevelInit});
    EXPECT_EQ(way[0], "") << "nobody has said which mode is played";
    // The first LevelFail comes before the start, the first LevelContinue without a failure and
    // the last LevelFail after success, so none of them adds a state. `Complete` leads back to
    // ready, from where the second start enters InitState again.
    Send({M::ResetLevelState, M::ResetLevelState, M::LevelFail, M::StartLevelInit, M::LevelContinue, M::LevelFail,
          M::LevelContinue, M::LevelSuccess, M::LevelFail, M::Complete, M::StartLevelInit});
    EXPECT_EQ(way[0], " InitState FailuerState SuccessState Complete InitState");
    EXPECT_EQ(way[1], "");

    current = 1;
    Send({M::ResetLevelState, M::StartLevelInit, M::Complete});
    EXPECT_EQ(way[0], " InitState FailuerState SuccessState Complete InitState") << "its level was given up";
    EXPECT_EQ(way[1], " InitState Complete");
}

}  // namespace
}  // namespace CommonGameModule
