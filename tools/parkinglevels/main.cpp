// Makes all boards of the parking game, with the limits of its tables: parkinglevels content/parking
//
// For each level some boards are made toward what it should be like; the nearest one that looks unlike the five before
// it is kept. What is written is read again and emptied by the game's own rules. The same program always writes the
// same levels.
#include <cstdio>
#include <fstream>
#include <sstream>

#include "common/street/LevelTable.h"
#include "games/parking/rules/LevelPlan.h"
#include "tools/parkinglevels/Curve.h"

using namespace ParkingLevels;
using namespace Proj_Tavik;

namespace {

constexpr int Levels = 130, Challenges = 20;
constexpr int FirstBoss = 10001, FirstChallenge = 1001;  // of their files; all share one row of numbers

enum Model : int {
    Small = 1,
    Middle,
    Large,
    Someone,
    Cone,
    HedgeAcross,
    HedgeDown,
    Barrier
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
        auto& row = add(car.length == 3 ? Small : car.length == 4 ? Middle : Large, car.x, car.y);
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

std::optional<Made> Make(int id, const LevelIdea& idea, const std::vector<Made>& before) {
    Random random(uint64_t(id) * 7919);
    std::optional<Made> best;
    float least = 1e9f;
    for (int tries = 0; tries < 10; ++tries) {
        float miss = 0;
        const auto layout = MakeBoard(idea, random, miss);
        if (!layout) continue;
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

    /// Writes the board, reads it again and empties it.
    bool Write(const Made& made) {
        const std::string path =
            Format("{0}/LevelsAConfig/Config/LevelGenerateRule{1}Config.bytes", folder, made.layout.id);
        const auto rows = RowsOf(made.layout);
        const auto drags = Solution(rows, models);
        if (!drags || !WriteRows(path, Format("{0} drags:{1}\n", made.idea.words, *drags), rows))
            return Fails(made.layout.id);
        const auto stored = CommonGameModule::ReadLevelRows<LevelGenerateRuleConfig>(ReadText(path), path);
        if (stored.size() != rows.size() || Solution(stored, models) != drags) return Fails(made.layout.id);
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

bool MakeLevels(Writer& writer) {
    std::vector<Made> levels;
    std::vector<LevelConfig> table;
    for (int level = 1; level <= Levels; ++level) {
        std::optional<Made> made;
        if (const auto taught = TaughtBoard(level)) {
            made = Made{*taught, {}};
            made->layout.id = level;
        } else {
            made = Make(level, LevelIdea::Of(level), levels);
        }
        if (!made || !writer.Write(*made)) return false;
        const int hard = made->idea.limitsSteps || made->idea.limitsTime ? 10 : 0;
        LevelConfig row;
        row.id = level, row.reward = 20 + std::min(level, 90) / 3 + hard, row.skin_value = 1;
        row.limit_time = made->idea.limitsTime ? made->seconds : 0,
        row.limit_step = made->idea.limitsSteps ? made->steps : 0;
        table.push_back(row);
        levels.push_back(std::move(*made));
    }
    return writer.WriteTable("LevelConfig", table);
}

bool MakeBosses(Writer& writer) {
    std::vector<HardLevelConfig> table;
    for (const Picture& picture : BossPictures()) {
        Made made{{}, LevelIdea::OfBoss()};
        const int number = int(table.size());
        made.idea.words = picture.name;
        made.layout.id = FirstBoss + number;
        Random random(uint64_t(made.layout.id));
        const float covered = FillWithCars(made.layout, picture.mask, made.idea.aim, random, 3000);
        SetLimits(made);
        if (!writer.Write(made)) return false;
        if (covered < 0.9f)
            std::printf("       only %.0f%% of the %s is covered\n", double(covered) * 100, picture.name.c_str());
        HardLevelConfig row;
        row.id = number + 1, row.loadLevelID = made.layout.id, row.limit_step = made.steps,
        row.reward_coin = 100 + 10 * number;
        table.push_back(row);
    }
    return writer.WriteTable("HardLevelConfig", table);
}

/// Their mode reads the file before the number that it is given.
bool MakeChallenges(Writer& writer) {
    std::vector<Made> made;
    std::vector<ChallengeLevelConfig> table;
    for (int number = 0; number < Challenges; ++number) {
        auto board = Make(FirstChallenge + number, LevelIdea::OfChallenge(number), made);
        if (!board || !writer.Write(*board)) return false;
        ChallengeLevelConfig row;
        row.id = number + 1, row.load_level_id = board->layout.id + 1, row.level_id = 20 + 5 * number;
        row.unlock_coin_hard = 100 + 10 * number;
        row.step_limit = board->steps, row.hard_limit_time = board->seconds;
        row.reward_coin = 60 + 4 * number, row.reward_coin_hard = 2 * row.reward_coin;
        table.push_back(row);
        made.push_back(std::move(*board));
    }
    return writer.WriteTable("ChallengeLevelConfig", table);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc < 2) return 2;
    Writer writer(argv[1]);
    return MakeLevels(writer) && MakeBosses(writer) && MakeChallenges(writer) ? 0 : 1;
}
