// Writes the levels of the packing game: packinglevels content/packing tests/play/packing/answers.json [levels]
//
// Each level is made backwards and packed once by the game's own rules before it is written; the touches are the answer
// that tests play.

#include <cstdio>

#include "engine/base/Json.h"
#include "engine/device/Files.h"
#include "games/packing/data/ConfigRows.h"
#include "tools/packinglevels/Curve.h"

using namespace Proj_Sarn;
using namespace Proj_Sarn::Levels;

namespace {

std::string Number(float value) { return ToText(std::round(value * 100) / 100); }
int TypeOf(Cell size) { return size.x * 100 + size.y * 10 + size.z; }

std::string ChainBefore(const Plan& drawer) {
    return Format("{0},{1},{2}", std::min(drawer.size.x, 5), Number(drawer.left), Number(drawer.bottom));
}

/// The drawer that takes the least is chained from the start. Two stars can be had without it.
void AddChain(const Level& level, FridgeConfig& row) {
    std::vector<int> things(level.drawers.size(), 0);
    for (const Move& move : level.answer) ++things[static_cast<size_t>(move.drawer)];
    const auto least = std::min_element(things.begin(), things.end());
    const auto target = static_cast<size_t>(least - things.begin());
    row.Grids[target].back() = '1';
    row.Chain = {ChainBefore(level.drawers[target])};
    row.TwoStarProgress = std::min(row.TwoStarProgress, static_cast<float>(level.Things() - *least));
}

/// One drawer or group against the clock. Two stars can be had without it, as whoever gives up finds it locked.
void AddChallenge(const Made& made, FridgeConfig& row) {
    const Level& level = made.level;
    constexpr int coins = 30;
    int target = 0, things = 0;
    if (made.challenge == Challenge::Drawer) {
        const auto cells = [&](int i) {
            return level.drawers[static_cast<size_t>(i)].size.x * level.drawers[static_cast<size_t>(i)].size.z;
        };
        for (int i = 1; i < static_cast<int>(level.drawers.size()); ++i)
            if (cells(i) < cells(target)) target = i;
        things = cells(target);
        const Plan& drawer = level.drawers[static_cast<size_t>(target)];
        row.LimitChallenges = {Format("0,{0},{1},{2}", target, std::min(4 * things, 59), coins)};
        row.LimitChain = {ChainBefore(drawer)};
    } else {
        for (int i = 1; i < static_cast<int>(level.groups.size()); ++i)
            if (level.groups[static_cast<size_t>(i)].count > level.groups[static_cast<size_t>(target)].count)
                target = i;
        things = level.groups[static_cast<size_t>(target)].count;
        row.LimitChallenges = {Format("1,{0},{1},{2}", target, 10 + 3 * things, coins)};
    }
    row.TwoStarProgress = std::min(row.TwoStarProgress, static_cast<float>(level.Things() - things));
}

FridgeConfig RowOf(const Made& made) {
    const Level& level = made.level;
    FridgeConfig row;
    row.id = level.number;
    const int things = level.Things();
    row.OneStarProgress = static_cast<float>(things / 2);
    row.TwoStarProgress = static_cast<float>((things * 4 + 4) / 5);
    row.RewardGold = std::max(100, (60 + 2 * things) / 10 * 10);
    // Neighbours never look the same: there are four fridges and three cabinets, each in a colour of its own.
    row.BoardId = level.inCabinet ? "2000" : "1000";
    row.Fridge = ToText(level.inCabinet ? 2000 + (level.number / 4 + 1) % 3 : 1000 + (level.number - 1) % 4);
    for (const Plan& drawer : level.drawers)
        row.Grids.push_back(Format("{0},{1},{2},0", TypeOf(drawer.size), Number(drawer.left), Number(drawer.bottom)));
    row.Board = {"0,2.1,1,1,1", "0,4.35,1,1,1"};
    for (const Box& group : level.groups) {
        const int id = kinds[static_cast<size_t>(group.kind)].id;
        row.ItemGroups.push_back(Format("{0},{0},{1}", id, group.count));
    }
    if (made.challenge == Challenge::Chain)
        AddChain(level, row);
    else if (made.challenge != Challenge::None)
        AddChallenge(made, row);
    return row;
}

/// The same drawers and sizes, with what belongs into a cabinet.
FridgeConfig CabinetTwin(Made made) {
    made.level.inCabinet = true;
    for (Box& group : made.level.groups) group.kind += cabinet;
    FridgeConfig row = RowOf(made);
    row.id += FridgeConfig::CabinetTwin;
    row.Fridge = ToText(2000 + (made.level.number + 1) % 3);
    return row;
}

template <class Row>
bool WriteTable(const std::string& folder, const std::vector<Row>& rows) {
    std::string text = "{\"WrittenBy\": \"tools/packinglevels\", \"Datas\": [\n";
    for (size_t i = 0; i < rows.size(); ++i) text += "  " + ToJson(rows[i]) + (i + 1 < rows.size() ? ",\n" : "\n");
    return Files::Write(folder + "/data/config/" + ShortClassName<Row>() + ".json", text + "]}\n");
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) return std::puts("packinglevels content/packing answers.json [levels]"), 2;
    const int wanted = count > 3 ? ParseInt(arguments[3]).value_or(100) : 100;
    Rng rng(11);
    std::vector<Made> all;
    std::vector<LevelConfig> levels;
    std::vector<FridgeConfig> fridges, twins;
    std::string answers = "{\n";
    std::puts(
        "level shelves    things groups | packed at once: tidy greedy careless | taken out: greedy careless | cost");
    for (int number = 1; number <= wanted; ++number) {
        all.push_back(Best(number, all, 400, rng));
        const auto& [level, score, cost, shelves, challenge] = all.back();
        std::printf("%5d %-10s %6d %6zu | %19.0f%% %5.0f%% %7.0f%% | %17.1f %8.1f | %.1f\n", number, shelves.c_str(),
                    level.Things(), level.groups.size(), static_cast<double>(score.tidy * 100),
                    static_cast<double>(score.greedy * 100), static_cast<double>(score.careless * 100),
                    static_cast<double>(score.greedyRecalls), static_cast<double>(score.carelessRecalls),
                    static_cast<double>(cost));
        LevelConfig row;
        row.id = row.FridgeID = number;
        levels.push_back(row);
        fridges.push_back(RowOf(all.back()));
        if (number < 10) twins.push_back(CabinetTwin(all.back()));  // those that teach
        std::vector<std::string> moves;
        for (const Move& move : level.answer)
            moves.push_back(Format("[{0},{1},{2},{3}]", move.drawer, move.group, move.x, move.z));
        answers += Format("  \"{0}\": [", number) + Join(moves, ",") + (number < wanted ? "],\n" : "]\n");
    }
    fridges.insert(fridges.end(), twins.begin(), twins.end());
    const bool written = WriteTable(arguments[1], levels) && WriteTable(arguments[1], fridges) &&
                         Files::Write(arguments[2], answers + "}\n");
    return written ? 0 : 1;
}
