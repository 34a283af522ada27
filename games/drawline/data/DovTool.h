#pragma once
#include "engine/base/Base.h"

namespace Proj_Quib {

/// The game's own log, and vectors as the tables write them.
struct DovTool {
    /// The text goes out as it is, whatever signs it holds.
    static void LogDov(std::string_view message);
    static void LogByColor(const std::string& tag, std::string_view message, const std::string& colour);
    /// "(1.5,-2,0)"; missing parts are 0.
    static Vec3 PraseStringToVector3(std::string_view text);
    /// Of length 1, in one of the directions between whole numbers from -10 to 9; rarely (0, 0).
    static Vec2 GetRandomVector2();
};

}  // namespace Proj_Quib
