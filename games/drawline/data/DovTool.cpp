#include "games/drawline/data/DovTool.h"

#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"

namespace Proj_Quib {

void DovTool::LogDov(std::string_view message) { LogByColor("LogTag_QRN", message, "#E0FFFF"); }

void DovTool::LogByColor(const std::string& tag, std::string_view message, const std::string& colour) {
    // The log window filters by the mark in the second line.
    CLog::Log("<color=" + colour + ">" + std::string(message) + "</color>\nCPAPI:{\"cmd\":\"Filter\", \"name\":\"" +
                  tag + "\"}",
              "");
}

Vec3 DovTool::PraseStringToVector3(std::string_view text) {
    const size_t begin = text.find_first_not_of("()"), end = text.find_last_not_of("()");
    if (begin == std::string_view::npos) return {};
    float values[3] = {};
    size_t next = 0;
    for (const std::string& part : Split(text.substr(begin, end - begin + 1), ','))
        if (next < 3) values[next++] = static_cast<float>(ParseDouble(part).value_or(0));
    return {values[0], values[1], values[2]};
}

Vec2 DovTool::GetRandomVector2() {
    const auto draw = [] { return static_cast<float>(RandomHelper::Random(-10, 9)); };
    const float x = draw(), y = draw();
    return Vec2(x, y).Normalized();
}

}  // namespace Proj_Quib
