#pragma once
#include "common/activities/ActivityConfigRows.h"
#include "common/activities/SharedRecord.h"

namespace CommonGameModule {

enum class ActivityState : int { None = 0, Close = 1, Notice = 2, Launch = 3, Over = 4 };

/// The shared kinds of activities; games add ids of their own.
enum class ActivityID : int {
    Box = 1101001,
    SignDate = 1201001,
    SignActiveOnly = 1201002,
    SignActiveLogin = 1201003,
    Task = 1300001,
    NoviceTask = 1301001,
    MatchcSeason = 1401001,
    RankingCompetition = 1401002,
    TrafficPermit = 1401003,
    Friend = 1510001,
    Rank = 1510002,
    Society = 1510003,
    Chat = 1510004,
    FirstCharge = 33333,
    AccCharge = 55555,
    Achievement = 1601001,
    WorldBoss = 1611001,
    ClimbingTower = 1611002,
    HomeLand = 1700001,
    Dungeon = 1800001,
    PlayingMethod = 1901001,
    Mail = 2000001,
    Notice = 2100001,
    ResidentStore = 2500001,
    CDStore = 2600001,
    RandomStore = 2700001,
    Store = 2800001,
    Invite = 2900001,
    GrowthFund = 3000001,
};

/// One entry of a list of conditions: the statistic, asked with `arg`, must have reached `value`.
struct Condition {
    int key = 0;
    int64_t value = 0;
    Args arg;
};
using Conditions = std::vector<Condition>;

struct ActivityItemData {
    int id = 0;
    ActivityState state = ActivityState::Close;
    bool noticePop = false, launchPop = false;  // shown in this cycle
    std::string uniqueId;
    int64_t LaunchTimeStamp = 0, WarmTimeStamp = 0;  // 0 while it isn't launched, or announced
    FIELDS(id, state, noticePop, launchPop, uniqueId, LaunchTimeStamp, WarmTimeStamp)

    /// Null, with a line in the log, for a row that is gone.
    const PubActivityConfig* Config() const;
    /// The row's conditions for coming into a state. Read once: another table counts from the next start.
    const Conditions& ConditionsFor(const PubActivityConfig& row, ActivityState wanted) const;

private:
    mutable std::array<std::optional<Conditions>, 5> parsed;
};

struct ActivityData {
    int firstLoginDay = 0;
    int64_t lastRefreshTimeStamp = 0;
    SharedList<ActivityItemData> datas;
    FIELDS(firstLoginDay, lastRefreshTimeStamp, datas)
};

}  // namespace CommonGameModule
