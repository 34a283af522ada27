#include "framework/core/time/NormalTimeHelper.h"

#include "framework/core/GameFrameEntry.h"

using namespace GameFramework;

TEST(NormalTimeHelper, RunsOneTimerAtATime) {
    GameFrameEntry::Initialize(GameFrameEntry::GetModule<TimeModule>(), [] {});
    int first = 0, second = 0;
    NormalTimeHelper timer(TimeType::SecTimeCount);
    timer.AddTimeCount([&] { ++first; });
    EXPECT_EQ(timer.timeId, -1) << "no length yet";
    timer.SetTimeV(5);
    timer.AddTimeCount([&] { ++first; });
    const int id = timer.timeId;
    EXPECT_NE(id, -1);
    timer.AddTimeCount([&] { ++second; });
    EXPECT_EQ(timer.timeId, id) << "the running one stays";
    timer.RemoveTimeCount();
    timer.RemoveTimeCount();
    EXPECT_EQ(timer.timeId, -1);
    NormalTimeHelper everySecond(TimeType::EverySec);
    everySecond.AddTimeCount({}, [&] { ++second; });
    EXPECT_NE(everySecond.timeId, -1);
    EXPECT_EQ(first + second, 0);
    GameFrameEntry::ResetStatics();
}
