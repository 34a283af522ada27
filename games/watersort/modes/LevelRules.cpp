#include "games/watersort/modes/LevelRules.h"

#include "framework/tools/CLog.h"

namespace DrombPuzzle {

int CycleRow(int level, int rows, int cycleStart) {
    if (level > rows) {
        const int64_t beyond = int64_t{level} - rows, length = int64_t{rows} - cycleStart + 1;
        level = length > 0 ? static_cast<int>((beyond - 1) % length + cycleStart) : rows;
    }
    return std::clamp(level, 1, std::max(rows, 1));
}

int CycleNumber(int level, int rows, int cycleStart) {
    const int64_t length = int64_t{rows} - cycleStart + 1;
    return level <= rows || length < 1 ? 0 : static_cast<int>((int64_t{level} - rows) / length) + 1;
}

std::string LevelFault(const LevelConfig& row) {
    constexpr int sticks = 7, highestColour = 99;
    if (row.cupWaterNum < 1) return "its tubes hold nothing";
    if (std::accumulate(row.cups.begin(), row.cups.end(), 0) < static_cast<int>(row.waters.size()))
        return "its rows have too few tubes";
    std::map<int, int> layers;
    for (const std::string& tube : row.waters) {
        if (tube.empty() || tube == "#") continue;
        const std::vector<std::string> parts = Split(tube, '/');
        if (static_cast<int>(parts.size()) > row.cupWaterNum) return "a tube is too full: " + tube;
        for (const std::string& part : parts) {
            const int colour = ParseInt(part).value_or(-1);
            if (colour < 1 || colour > highestColour) return "a tube can't be read: " + tube;
            ++layers[colour];
        }
    }
    if (layers.empty()) return "all its tubes are empty";
    for (const auto& [colour, count] : layers)
        if (count % row.cupWaterNum != 0 && row.Difficult != sticks)
            return Format("colour {0} can't fill its tubes", colour);
    return "";
}

const LevelConfig* NearestPlayable(const LevelTable& levels, int id) {
    const int count = static_cast<int>(levels.Count());
    for (int distance = 0; distance <= count; ++distance)
        for (const int near : {id - distance, id + distance}) {
            const LevelConfig* row = levels.Find(near);
            if (!row) continue;
            const std::string fault = LevelFault(*row);
            if (fault.empty()) return row;
            CLog::Error(Format("level {0} can't be played: {1}", near, fault));
            if (distance == 0) break;
        }
    return nullptr;
}

}  // namespace DrombPuzzle
