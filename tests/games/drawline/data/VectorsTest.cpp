#include "games/drawline/data/DovTool.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

TEST(DrawLineRules, VectorsOfTables) {
    const std::pair<const char*, Vec3> texts[] = {
        {"(1.5,-2,0)", {1.5f, -2, 0}}, {"", {}},    {"()", {}}, {"(3", {3, 0, 0}},
        {"((1,2,3,4))", {1, 2, 3}},    {"none", {}}};
    for (const auto& [text, value] : texts) EXPECT_EQ(DovTool::PraseStringToVector3(text), value) << text;
    for (int i = 0; i < 200; ++i) {
        const float length = DovTool::GetRandomVector2().Length();
        EXPECT_TRUE(length == 0 || std::abs(length - 1) < 1e-4f) << length;
    }
}

}  // namespace
}  // namespace Proj_Quib
