// Makes the levels of the colour-parking game: each is won by its own rules over thousands of different lines.
//   colourparkinglevels content/colourparking          all 100
//   colourparkinglevels content/colourparking 26 30    only those; the others stay
//   colourparkinglevels content/colourparking cells    the same levels as boards in cells, by the table that stands
#include <atomic>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>
#include <sstream>
#include <thread>

#include "common/street/LevelTable.h"
#include "tools/colourparkinglevels/Curve.h"

using namespace ColourLevels;

namespace {

constexpr int Last = 100, PortModel = 4;

std::string Number(float value) {
    char text[32];
    std::snprintf(text, sizeof text, "%g", std::round(value * 100) / 100 + 0.0);
    return text;
}

void WriteBoard(int level, const Draft& draft, const std::string& folder) {
    std::ofstream file(folder + "/LevelsBConfig/Config/LevelGenerateRule" + std::to_string(level) + "Config.bytes");
    file << "{\"WrittenBy\": \"tools/colourparkinglevels\", \"Datas\": [";
    int id = 0;
    for (const int each : draft.order) {
        const Layout::Row& row = draft.layout.rows[static_cast<size_t>(each)];
        const auto car = static_cast<size_t>(row.cars[0]);
        const bool port = row.port.size > 0, hidden = !port && !draft.hidden.empty() && draft.hidden[car];
        const Place& place = port ? row.port : draft.layout.cars[car];
        const float turn = place.turn * 3.14159265f / 180;
        const bool across = std::abs(std::sin(turn)) > 0.75f, back = (across ? std::sin(turn) : std::cos(turn)) < 0;
        file << (id ? ",\n" : "\n") << "  {\"id\": " << ++id << ", \"level_id\": " << level
             << ", \"model_id\": " << (port ? PortModel : place.size) << ", \"pos\": \"" << Number(place.x) << ";"
             << Number(place.z) << "\", \"dir\": \"" << (across ? "right" : "up")
             << "\", \"colorID\": " << (port ? 0 : draft.colours[car]) << ", \"isShowColor\": " << !hidden
             << ", \"inverse\": " << back << ", \"rot\": \"0;" << Number(place.turn) << ";0\"}";
    }
    file << "\n]}\n";
}

/// The same for a board in cells of one unit, which is turned as a whole. A cell names a corner of what stands there.
void WriteCells(int level, const Draft& draft, const std::string& folder) {
    constexpr int size = 46;  // cells along each side
    std::ofstream file(folder + "/LevelsAConfig/Config/LevelGenerateRule" + std::to_string(level) + "Config.bytes");
    file << "{\"WrittenBy\": \"tools/colourparkinglevels\", \"Datas\": [";
    int id = 0;
    for (const int each : draft.order) {
        const Layout::Row& row = draft.layout.rows[static_cast<size_t>(each)];
        const auto car = static_cast<size_t>(row.cars[0]);
        const bool port = row.port.size > 0;
        const Place& place = port ? row.port : draft.layout.cars[car];
        constexpr float part = 0.70710678f;  // sine and cosine of 45 degrees
        const float x = part * (place.x - (place.z - draft.layout.middleZ)),
                    z = part * (place.x + (place.z - draft.layout.middleZ));
        const int corner = port ? 3 : 2, column = static_cast<int>(std::lround(x)) + size / 2 - corner,
                  line = size / 2 - corner - static_cast<int>(std::lround(z));
        const int quarter = static_cast<int>(std::lround((place.turn - 45) / 90)) & 3;
        file << (id ? ",\n" : "\n") << "  {\"id\": " << ++id << ", \"level_id\": " << level
             << ", \"model_id\": " << (port ? PortModel : place.size) << ", \"pos\": [" << column << ", " << line
             << "], \"dir\": \"" << (quarter & 1 ? "right" : "up") << "\", \"bgr_color\": \""
             << (port ? 0 : 20 * draft.colours[car] - 10) << "_0_0\", \"inverse\": " << (quarter >> 1);
        if (id == 1) file << ", \"scene_excel_width\": " << size << ", \"scene_excel_height\": " << size;
        file << "}";
    }
    file << "\n]}\n";
}

std::string List(const std::vector<int>& numbers) {
    std::string text;
    for (const int each : numbers) text += (text.empty() ? "" : ", ") + std::to_string(each);
    return "[" + text + "]";
}

/// Cars that don't stand on the board from the beginning: how many, their colours, their sizes.
std::string Held(const Draft& draft, const std::vector<std::vector<int>>& groups, const char* count,
                 const char* colours, const char* sizes) {
    std::vector<int> counts;
    std::string ofColours, ofSizes;
    for (const auto& cars : groups) {
        std::vector<int> colour, size;
        for (const int car : cars)
            colour.push_back(draft.colours[static_cast<size_t>(car)]),
                size.push_back(draft.layout.cars[static_cast<size_t>(car)].size);
        const char* comma = counts.empty() ? "" : ", ";
        counts.push_back(static_cast<int>(cars.size()));
        ofColours += comma + ("{\"datas\": " + List(colour)) + "}";
        ofSizes += comma + ("{\"datas\": " + List(size)) + "}";
    }
    return std::string(", \"") + count + "\": " + List(counts) + ", \"" + colours + "\": [" + ofColours + "], \"" +
           sizes + "\": [" + ofSizes + "]";
}

std::string TableRow(int level, const Draft& draft) {
    std::vector<std::vector<int>> ports, belts;
    for (const int row : draft.order)
        if (draft.layout.rows[static_cast<size_t>(row)].port.size)
            ports.push_back(draft.layout.rows[static_cast<size_t>(row)].cars);
    if (!draft.layout.beltCars.empty()) belts.push_back(draft.layout.beltCars);
    const int reward = 20 + 10 * (level % 5 == 0) + 20 * (level % 10 == 0);
    return "  {\"id\": " + std::to_string(level) + ", \"reward\": " + std::to_string(reward) +
           ", \"RandomValue\": " + std::to_string(draft.mixing) +
           Held(draft, ports, "carCount", "carColors", "carSizes") +
           Held(draft, belts, "ConveyorBeltCarCount", "ConveyorBelt_carColors", "ConveyorBelt_carSizes") + "}";
}

/// The rows that the table has already, by level.
std::map<int, std::string> ReadTable(const std::string& path) {
    std::map<int, std::string> rows;
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        int level = 0;
        if (std::sscanf(line.c_str(), " {\"id\": %d", &level) != 1) continue;
        while (line.back() == ',') line.pop_back();
        rows[level] = line;
    }
    return rows;
}

void WriteTable(const std::string& path, const std::map<int, std::string>& rows) {
    std::ofstream file(path);
    file << "{\"WrittenBy\": \"tools/colourparkinglevels\", \"Datas\": [";
    for (const auto& [id, row] : rows) file << (id == rows.begin()->first ? "\n" : ",\n") << row;
    file << "\n]}\n";
}

/// The same rows as the game reads them.
std::map<int, Proj_Pelk::LevelConfig> Plans(const std::string& path) {
    std::ifstream file(path);
    std::stringstream text;
    text << file.rdbuf();
    std::map<int, Proj_Pelk::LevelConfig> rows;
    for (const auto& row : CommonGameModule::ReadLevelRows<Proj_Pelk::LevelConfig>(text.str(), path))
        rows[row.id] = row;
    return rows;
}

}  // namespace

int main(int count, char** arguments) {
    const bool inCells = count > 2 && std::string(arguments[2]) == "cells";
    if (count < 2) return std::fprintf(stderr, "usage: %s folder [cells] [first] [last]\n", arguments[0]), 1;
    const std::string folder = arguments[1], table = folder + "/data/config/LevelConfig.json";
    char** numbers = arguments + 2 + inCells;
    const auto given = arguments + count - numbers;
    const int first = given > 0 ? std::atoi(numbers[0]) : 1, last = given > 1   ? std::atoi(numbers[1])
                                                                    : given > 0 ? first
                                                                                : Last;
    for (const char* each : {"/LevelsAConfig/Config", "/LevelsBConfig/Config"})
        std::filesystem::create_directories(folder + each);
    std::map<int, std::string> rows = ReadTable(table);
    const auto plans = Plans(table);
    std::mutex writing;
    std::atomic<int> next = first;
    std::atomic<bool> failed = false;
    const auto work = [&] {
        for (int level; (level = next++) <= last;) {
            const std::optional<Made> made =
                MakeLevel(level, inCells ? Plan::InCells(plans.at(level)) : Plan::Of(level));
            const std::scoped_lock lock(writing);
            if (!made) {
                std::fprintf(stderr, "level %d: no draft can always be won\n", level);
                failed = true;
                continue;
            }
            if (inCells) {
                WriteCells(level, made->draft, folder);
            } else {
                WriteBoard(level, made->draft, folder);
                rows[level] = TableRow(level, made->draft);
                WriteTable(table, rows);
            }
            const Measure& m = made->measure;
            std::printf(
                "%3d: %2zu cars, ordinary %3.0f%%, careful %3.0f%%, solvable %3.0f%%, plain %2.0f%%, dig %.1f, close "
                "%.1f, lull %.1f\n",
                level, made->draft.colours.size(), m.ordinary * 100, m.careful * 100, m.solvable * 100, m.plain * 100,
                m.dig, m.close, m.lull);
            std::fflush(stdout);
        }
    };
    std::vector<std::thread> team;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency() / 2); ++i) team.emplace_back(work);
    for (std::thread& each : team) each.join();
    return failed ? 1 : 0;
}
