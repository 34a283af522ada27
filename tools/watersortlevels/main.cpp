// Makes the files of normal levels: watersortlevels <folder> [file] [first] [last]
//
// Without a file it makes all but the one that ships to everybody, "LevelDConfig": its levels were planned by hand, and
// it is changed only when it is named. Levels that aren't asked for stay as they stand.
// Each is dealt at random many times over, solved, and played by simulated people; the deal that comes nearest to its
// plan is kept. The same program always writes the same levels.

#include <cstdio>
#include <fstream>

#include "engine/base/Json.h"
#include "games/watersort/board/BoardRules.h"
#include "games/watersort/modes/LevelRules.h"
#include "tools/watersortlevels/Courses.h"

using namespace DrombPuzzle;
using SortLevels::LevelRows;

namespace {

LevelRows Read(const std::string& path) {
    LevelRows rows;
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        if (EndsWith(line, ",")) line.pop_back();
        if (LevelConfig row; StartsWith(line, "{\"id\"") && FromJson(line, row)) rows[row.id] = row;
    }
    return rows;
}

bool Write(const std::string& path, const LevelRows& rows) {
    std::ofstream file(path);
    file << "{\"Datas\":[\n";
    for (const auto& [level, row] : rows)
        file << Replace(ToJson(row), "\"waters_endgame\":[],", "") << (level < rows.rbegin()->first ? ",\n" : "\n");
    file << "]}\n";
    return file.good();
}

/// Plays the way by the game's rules.
bool CanBeWon(const SortLevels::MadeLevel& level) {
    const LevelConfig& row = level.row;
    if (!LevelFault(row).empty() || level.way.empty()) return false;
    Tubes board;
    for (const std::string& tube : row.waters) board.push_back(tube == "#" ? Tube() : ReadTube(tube));
    for (const auto& [from, to] : level.way) {
        const Tube &source = board[static_cast<size_t>(from)], &target = board[static_cast<size_t>(to)];
        if (!CanPour(source, target, row.cupWaterNum)) return false;
        const int room = row.cupWaterNum - static_cast<int>(target.size());
        if (!Apply(board, {from, to, std::min(RunLength(source), room), RunColour(source)})) return false;
    }
    return IsSorted(board, row.cupWaterNum) && static_cast<int>(level.way.size()) <= row.greatStepNum + row.comStepNum;
}

bool Make(const std::string& folder, const std::string& file, int first, int last, const LevelRows& planned) {
    const std::string path = folder + "/" + file + ".bytes";
    LevelRows rows = Read(path);
    for (int id = first; id <= last; ++id) {
        const auto before = rows.find(id - 1);
        const auto level = SortLevels::MakeLevel(file, id, planned, before == rows.end() ? nullptr : &before->second);
        if (!CanBeWon(level)) {
            std::fprintf(stderr, "%s: no deal fits the plan of level %d\n", file.c_str(), id);
            return false;
        }
        rows[id] = level.row;
    }
    std::printf("%s: levels %d to %d\n", file.c_str(), first, last);
    return Write(path, rows);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc < 2) return 2;
    const std::string folder = argv[1];
    const LevelRows planned = Read(folder + "/LevelDConfig.bytes");
    const auto number = [&](int place, int otherwise) {
        return argc > place ? ParseInt(argv[place]).value_or(otherwise) : otherwise;
    };
    bool done = true;
    for (const std::string& file : argc > 2 ? std::vector<std::string>{argv[2]} : SortLevels::CourseNames()) {
        const int usual = file == "LevelDConfig" ? static_cast<int>(planned.size()) + 1 : 1;
        done = Make(folder, file, number(3, usual), number(4, SortLevels::CourseLength(file)), planned) && done;
    }
    return done ? 0 : 1;
}
