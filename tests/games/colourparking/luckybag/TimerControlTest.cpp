#include "games/colourparking/luckybag/TimerControl.h"

#include <gtest/gtest.h>

namespace Proj_Pelk {

TEST(ColourParkingLuckyBag, Countdowns) {
    EXPECT_EQ(MathDefine::ToMMSS(125), "2:05");
    EXPECT_EQ(MathDefine::ToMMSS(59), "0:59");
    EXPECT_EQ(MathDefine::ToMMSS(600), "10:00");
    EXPECT_EQ(MathDefine::ToHHMMSS(3725000), "1:02:05");
    EXPECT_EQ(MathDefine::ToHHMMSS(59000), "0:00:59");
}

}  // namespace Proj_Pelk
