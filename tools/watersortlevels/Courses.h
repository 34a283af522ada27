#pragma once
#include "games/watersort/data/LevelConfig.h"
#include "tools/watersortlevels/Sort.h"

namespace SortLevels {

using LevelRows = std::map<int, DrombPuzzle::LevelConfig>;

/// A level with a way to win it.
struct MadeLevel {
    DrombPuzzle::LevelConfig row;
    std::vector<Pour> way;
};

/// Files of normal levels that this tool makes; the one that ships to everybody was planned by hand.
std::vector<std::string> CourseNames();
/// How many levels the file holds; 0 for a file without a plan.
int CourseLength(const std::string& file);
/// The same level each time. `planned`: the levels that were planned by hand; `before`: the file's last one.
MadeLevel MakeLevel(const std::string& file, int level, const LevelRows& planned,
                    const DrombPuzzle::LevelConfig* before);

}  // namespace SortLevels
