#include "games/parking/days/GameTaskC.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using GameFramework::DateTime;

TEST(GameDate, IsReadInOneFormAndInTheSureOnesOfEarlierVersions) {
    const struct {
        const char* text;
        std::optional<DateTime> date;
    } cases[] = {
        {"2025-03-15 08:30:00", DateTime::Of(2025, 3, 15, 8, 30)},
        {"2025/3/15 8:30:00", DateTime::Of(2025, 3, 15, 8, 30)},
        {"3/15/2025 8:30:00 AM", DateTime::Of(2025, 3, 15, 8, 30)},
        {"15.03.2025 08:30:00", DateTime::Of(2025, 3, 15, 8, 30)},
        {"3/4/2025 8:30:00 AM", std::nullopt},  // March or April
        {"", std::nullopt},
        {"yesterday", std::nullopt},
        {"2025-13-41", std::nullopt},
    };
    for (const auto& one : cases) EXPECT_EQ(GameTaskC::ReadDate(one.text), one.date) << one.text;
    const DateTime now = DateTime::Of(2024, 12, 31, 23, 59, 1);
    EXPECT_EQ(GameTaskC::ReadDate(GameTaskC::DateText(now)), now);
    EXPECT_TRUE(GameTaskC::IsGreaterDay(DateTime::Of(2025, 1, 1), now));
    EXPECT_FALSE(GameTaskC::IsGreaterDay(now, DateTime::Of(2024, 12, 31)));
}

}  // namespace
}  // namespace Proj_Tavik
