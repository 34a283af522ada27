#include "games/parking/rules/CityOutput.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

TEST(CityOutput, BuffsAreCutToWholeCoinsAndSeconds) {
    SettingConfig setting;
    setting.BuffProductX = 50, setting.BuffCDX = 30, setting.productTime = 10, setting.GoldAddX = 0,
    setting.GoldAddY = 20;
    const CityOutput city{setting};
    EXPECT_EQ(city.GetOutput(7, false), 7);
    EXPECT_EQ(city.GetOutput(7, true), 10);
    EXPECT_EQ(city.GetProductTime(false), 10);
    EXPECT_EQ(city.GetProductTime(true), 7);
    EXPECT_EQ(city.GoldBuff(4), 0);
    for (int i = 0; i < 100; ++i) {
        const auto parts = CityOutput::Split(100);
        EXPECT_LE(parts[0], 50);
        EXPECT_LE(std::accumulate(parts.begin(), parts.end(), 0), 100);
    }
}

}  // namespace
}  // namespace Proj_Tavik
