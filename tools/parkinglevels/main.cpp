// Makes boards of the parking game, with their limits in its tables: parkinglevels content/parking
//
// For each level some boards are made toward what it should be like; the nearest one that looks unlike the five before
// it is kept. What is written is read again and emptied by the game's own rules. The same program always writes the
// same levels. Rows of other boards stay in the tables, and so do rewards and whatever else is set there by hand.
#include <cstdio>
#include <fstream>
#include <sstream>

#include "common/street/LevelTable.h"
#include "games/parking/rules/LevelPlan.h"
#include "tools/parkinglevels/Curve.h"

using namespace ParkingLevels;
using namespace Proj_Tavik;

namespace {

constexpr int Levels = 130, Challenges = 20, Buses = 10;
// Of their files; all share one row of numbers.
constexpr int FirstBoss = 10001, FirstBossWithPeople = 10101, FirstChallenge = 1001, FirstBus = 4001;

enum Model : int {
    Small = 1,
    Middle,
    Large,
    Someone,
    Cone,
    HedgeAcross,
    HedgeDown,
    Barrier,
    Bus
};  // keys of "SceneModelConfig"

struct Made {
    Layout layout;
    LevelIdea idea;
    int steps = 0, seconds = 0;  // what people in a hurry need
};

std::vector<LevelGenerateRuleConfig> RowsOf(const Layout& layout) {
    std::vector<LevelGenerateRuleConfig> rows;
    const auto add = [&](Model model, int x, int y) -> LevelGenerateRuleConfig& {
        LevelGenerateRuleConfig row;
        row.id = int(rows.size()) + 1, row.level_id = layout.id, row.model_id = model, row.pos = {x + 1, y + 1};
        row.scene_excel_width = layout.width, row.scene_excel_height = layout.height;
        return rows.emplace_back(std::move(row));
    };
    for (const Car& car : layout.cars) {
        const bool isBus = layout.bus >= 0 && &car == &layout.cars[size_t(layout.bus)];
        auto& row = add(isBus ? Bus : car.length == 3 ? Small : car.length == 4 ? Middle : Large, car.x, car.y);
        row.dir = car.across ? "right" : "up", row.inverse = car.inverse;
    }
    for (Cell cone : layout.cones) add(Cone, cone.x, cone.y);
    for (Cell barrier : layout.barriers) add(Barrier, barrier.x, barrier.y);
    for (const Hedge& hedge : layout.hedges)
        add(hedge.across ? HedgeAcross : HedgeDown, hedge.at.x, hedge.at.y).wall_length = hedge.length;
    for (const auto& walk : layout.walks) {
        std::vector<std::string> cells;
        for (Cell cell : walk) cells.push_back(Format("{0};{1}", cell.x + 1, cell.y + 1));
        add(Someone, 0, 0).npc_pos_list = Join(cells, "|");
    }
    return rows;
}

/// The drags that empty it, by the rules of the game; nothing where it can't be emptied.
std::optional<std::string> Solution(const std::vector<LevelGenerateRuleConfig>& rows, const LevelPlan::Models& models) {
    Jam jam = LevelPlan::Board(rows, models);
    std::string drags;
    for (size_t left = jam.Cars().size(), tries = 0; left > 0; ++tries) {
        Jam::Move move = jam.FindLeaving();
        if (!move) move = jam.FindHelpful();
        if (!move || tries > 4 * jam.Cars().size()) return std::nullopt;
        drags += Format(" {0}{1}", move.car, move.way == Jam::Forward ? "+" : "-");
        left -= jam.Drive(move.car, move.way);
    }
    return drags;
}

/// As people in a hurry play it, with some air.
void SetLimits(Made& made) {
    Random random(uint64_t(made.layout.id));
    const Haste haste = Haste::Of(made.layout, random);
    const int cars = int(made.layout.cars.size());
    made.steps = cars + int(made.idea.knot) + haste.bumps + 2;
    made.seconds = (int(haste.looks * 1.2f + float(cars) * 1.5f + 10) + 4) / 5 * 5;
}

/// `judge` may finish a board, and answers by how much that misses what it wants.
std::optional<Made> Make(int id, const LevelIdea& idea, const std::vector<Made>& before,
                         const std::function<float(Layout&)>& judge = {}) {
    Random random(uint64_t(id) * 7919);
    std::optional<Made> best;
    float least = 1e9f;
    for (int tries = judge ? 100 : 10; tries > 0; --tries) {
        float miss = 0;
        auto layout = MakeBoard(idea, random, miss);
        if (!layout) continue;
        if (judge) miss += judge(*layout);
        float apart = 1;
        for (size_t i = before.size() > 5 ? before.size() - 5 : 0; i < before.size(); ++i)
            apart = std::min(apart, Apart(*layout, before[i].layout));
        miss += 3 * std::max(0.f, 0.9f - apart);
        if (miss >= least) continue;
        least = miss, best = Made{*layout, idea};
        best->layout.id = id;
    }
    if (best) SetLimits(*best);
    return best;
}

std::string ReadText(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

bool WriteRows(const std::string& path, const std::string& heading, const auto& rows) {
    std::ofstream file(path, std::ios::binary);
    file << heading << "{\"WrittenBy\": \"tools/parkinglevels\", \"Datas\": [\n";
    for (size_t i = 0; i < rows.size(); ++i) file << "  " << ToJson(rows[i]) << (i + 1 < rows.size() ? ",\n" : "\n");
    file << "]}\n";
    return file.good();
}

class Writer {
public:
    explicit Writer(std::string folder) : folder(std::move(folder)) {
        GameFramework::UnSerialization<SceneModelConfig> table;
        FromJson(ReadText(this->folder + "/data/config/SceneModelConfig.json"), table);
        for (const SceneModelConfig& model : table.Datas) models.Put(model.model_id, model);
    }

    std::string PathOf(int board) const {
        return Format("{0}/LevelsAConfig/Config/LevelGenerateRule{1}Config.bytes", folder, board);
    }
    /// Writes the board, reads it again and empties it.
    bool Write(int board, const std::string& words, const std::vector<LevelGenerateRuleConfig>& rows) {
        const std::string path = PathOf(board);
        const auto drags = Solution(rows, models);
        if (!drags || !WriteRows(path, Format("{0} drags:{1}\n", words, *drags), rows)) return Fails(board);
        const auto stored = CommonGameModule::ReadLevelRows<LevelGenerateRuleConfig>(ReadText(path), path);
        return (stored.size() == rows.size() && Solution(stored, models) == drags) || Fails(board);
    }
    bool Write(const Made& made) {
        if (!Write(made.layout.id, made.idea.words, RowsOf(made.layout))) return false;
        const Measure is = Measure::Of(Grid(made.layout));
        std::printf(
            "%5d  %2d x %-2d  %2zu cars  %d hedged  %2d free  %d rounds  search %.1f, at most %.1f  %2d steps  %3d s  "
            "%s\n",
            made.layout.id, made.layout.width, made.layout.height, made.layout.cars.size(), made.layout.HedgedSides(),
            is.free, is.rounds, double(is.search), double(is.tightest), made.steps, made.seconds,
            made.idea.words.c_str());
        return true;
    }
    template <class Row>
    std::vector<Row> ReadTable(const char* name) {
        GameFramework::UnSerialization<Row> table;
        std::string error;
        if (!FromJson(ReadText(folder + "/data/config/" + name + ".json"), table, &error))
            throw std::runtime_error(Format("{0}: {1}", name, error));  // else it would be written anew without them
        return std::move(table.Datas);
    }
    template <class Row>
    bool WriteTable(const char* name, const std::vector<Row>& rows) {
        return WriteRows(folder + "/data/config/" + name + ".json", "", rows);
    }

private:
    static bool Fails(int id) {
        std::fprintf(stderr, "level %d can't be emptied or written\n", id);
        return false;
    }
    std::string folder;
    LevelPlan::Models models;
};

/// The row of that board; a new one begins like the last.
template <class Row>
Row& RowOf(std::vector<Row>& table, int id) {
    const auto at = std::find_if(table.begin(), table.end(), [&](const Row& row) { return row.id == id; });
    if (at != table.end()) return *at;
    table.push_back(table.empty() ? Row() : Row(table.back()));
    table.back().id = id;
    return table.back();
}

bool MakeLevels(Writer& writer) {
    std::vector<Made> levels;
    auto table = writer.ReadTable<LevelConfig>("LevelConfig");
    for (int level = 1; level <= Levels; ++level) {
        std::optional<Made> made;
        if (const auto taught = TaughtBoard(level)) {
            made = Made{*taught, {}};
            made->layout.id = level;
        } else {
            made = Make(level, LevelIdea::Of(level), levels);
        }
        if (!made || !writer.Write(*made)) return false;
        LevelConfig& row = RowOf(table, level);
        row.limit_time = made->idea.limitsTime ? made->seconds : 0;
        row.limit_step = made->idea.limitsSteps ? made->steps : 0;
        levels.push_back(std::move(*made));
    }
    return writer.WriteTable("LevelConfig", table);
}

bool MakeBosses(Writer& writer) {
    auto table = writer.ReadTable<HardLevelConfig>("HardLevelConfig");
    int number = 0;
    for (const Picture& picture : BossPictures()) {
        Made made{{}, LevelIdea::OfBoss()};
        made.idea.words = picture.name;
        made.layout.id = FirstBoss + number;
        Random random(uint64_t(made.layout.id));
        const float covered = FillWithCars(made.layout, picture.mask, made.idea.aim, random, 3000);
        SetLimits(made);
        if (!writer.Write(made)) return false;
        if (covered < 0.9f)
            std::printf("       only %.0f%% of the %s is covered\n", double(covered) * 100, picture.name.c_str());
        HardLevelConfig& row = RowOf(table, ++number);
        row.loadLevelID = made.layout.id, row.limit_step = made.steps;
    }
    return writer.WriteTable("HardLevelConfig", table);
}

/// Their mode reads the file before the number that it is given.
bool MakeChallenges(Writer& writer) {
    std::vector<Made> made;
    auto table = writer.ReadTable<ChallengeLevelConfig>("ChallengeLevelConfig");
    for (int number = 0; number < Challenges; ++number) {
        auto board = Make(FirstChallenge + number, LevelIdea::OfChallenge(number), made);
        if (!board || !writer.Write(*board)) return false;
        ChallengeLevelConfig& row = RowOf(table, number + 1);
        row.load_level_id = board->layout.id + 1;
        row.step_limit = board->steps, row.hard_limit_time = board->seconds;
        made.push_back(std::move(*board));
    }
    return writer.WriteTable("ChallengeLevelConfig", table);
}

/// A coach that as many others keep in as wanted, best one that has to cross the way of the people. A feast is made
/// around its own.
float ChooseBus(Layout& layout, int wanted) {
    float least = 100;
    const Grid grid(layout);
    const int given = layout.bus;
    for (int car = 0; car < grid.Count(); ++car) {
        const Car& one = grid.At(car);
        if (one.length != 6 || (given >= 0 && car != given)) continue;
        const int others = InTheWay(grid, car);
        const float miss = others < 0 ? 50 : 4 * std::abs(float(others - wanted)) + 2 * float(one.across);
        if (miss < least) least = miss, layout.bus = car;
    }
    return least;
}

bool MakeBuses(Writer& writer) {
    std::vector<Made> made;
    auto table = writer.ReadTable<BusChallengeLevelConfig>("BusChallengeLevelConfig");
    for (int number = 0; number < Buses; ++number) {
        const LevelIdea idea = LevelIdea::OfBus(number);
        auto board =
            Make(FirstBus + number, idea, made, [&](Layout& layout) { return ChooseBus(layout, idea.beforeBus); });
        if (!board || board->layout.bus < 0 || !writer.Write(*board)) return false;
        Random random(uint64_t(board->layout.id));
        const Haste haste = Haste::Of(board->layout, random);
        const Grid grid(board->layout);
        BusChallengeLevelConfig& row = RowOf(table, number + 1);
        row.load_level_id = board->layout.id;
        // Each car that leaves brings back a second of the 1.4 that it takes.
        const float seconds = haste.looks * 0.7f + 12 + 7 * float(idea.people);
        row.limit_time = (int(seconds) + 4) / 5 * 5;
        std::printf("       %d in the way of the bus, %d s\n", InTheWay(grid, board->layout.bus), row.limit_time);
        made.push_back(std::move(*board));
    }
    return writer.WriteTable("BusChallengeLevelConfig", table);
}

/// Each boss's board once more, with a pavement before it where somebody walks.
bool AddPeopleToBosses(Writer& writer) {
    for (int number = 0;; ++number) {
        const std::string path = writer.PathOf(FirstBoss + number), text = ReadText(path);
        if (text.empty()) return number > 0;
        auto rows = CommonGameModule::ReadLevelRows<LevelGenerateRuleConfig>(text, path);
        if (rows.empty()) return false;
        LevelGenerateRuleConfig person;
        person.id = int(rows.size()) + 1, person.model_id = Someone, person.pos = {1, 1};
        rows.push_back(person);
        const int width = rows[0].scene_excel_width, height = rows[0].scene_excel_height + 2;
        for (LevelGenerateRuleConfig& row : rows)
            row.level_id = FirstBossWithPeople + number, row.scene_excel_width = width, row.scene_excel_height = height;
        rows.back().npc_pos_list = Format("1;{0}|{1};{0}", height, width);
        if (!writer.Write(rows[0].level_id, text.substr(0, text.find(" drags")) + ", people", rows)) return false;
    }
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 2) return 2;
    Writer writer(argv[1]);
    return MakeLevels(writer) && MakeBosses(writer) && AddPeopleToBosses(writer) && MakeChallenges(writer) &&
                   MakeBuses(writer)
               ? 0
               : 1;
}
