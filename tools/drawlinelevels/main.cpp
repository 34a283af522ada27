// Writes the levels of the draw-a-line game: drawlinelevels content/drawline
//
// Each idea of Ideas.cpp becomes a scene, and the course of Course.cpp says which level number plays which of them,
// plain or varied. tests/play/drawline draws the stored stroke of each and has to win.

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/base/Json.h"
#include "games/drawline/data/ConfigRows.h"
#include "tools/drawlinelevels/Course.h"
#include "tools/drawlinelevels/SceneFile.h"

using namespace Proj_Quib;

namespace {

std::string Vector(Vec2 at) { return "(" + ToText(at.x) + "," + ToText(at.y) + ",0)"; }

float Length(const Points& way) {
    float length = 0;
    for (size_t i = 1; i < way.size(); ++i) length += Distance(way[i - 1], way[i]);
    return length;
}
double Tenths(float value) { return std::round(static_cast<double>(value) * 10) / 10; }

void PlaceCars(const LevelPlan& plan, CarPlaces& row) {
    std::pair<std::string*, std::string*> black[] = {{&row.BlackCarPos, &row.BlackCarScale},
                                                     {&row.BlackCarPos1, &row.BlackCarScale1},
                                                     {&row.BlackCarPos2, &row.BlackCarScale2}};
    auto* nextBlack = black;
    for (const LevelPlan::Car& car : plan.cars) {
        const auto [place, scale] = car.colour == 'y'   ? std::pair{&row.YellowCarPos, &row.YellowCarScale}
                                    : car.colour == 'b' ? std::pair{&row.BlueCarPos, &row.BlueCarScale}
                                                        : *nextBlack++;
        *place = Vector(car.at);
        *scale = car.way > 0 ? "(-1,1,1)" : "(1,1,1)";
    }
}

LevelConfig ConfigOf(const LevelPlan& plan, int id) {
    LevelConfig row;
    row.id = id;
    PlaceCars(plan, row);
    const float length = Length(plan.stroke);
    const double plain[] = {Tenths(length * std::min(1.12f, 1 + (plan.ink - 1) * 0.4f)),
                            Tenths(length * std::min(1.4f, 1 + (plan.ink - 1) * 0.6f)),
                            Tenths(length * std::min(2.f, 1 + (plan.ink - 1) * 0.8f))};
    const float enough = plan.enough.y - plan.enough.x;
    row.LineLength_3 = enough < 1 ? Tenths(length * std::min(0.85f, enough * 1.4f)) : plain[0];
    row.LineLength_2 = plain[enough < 1 ? 0 : 1];
    row.LineLength_1 = plain[enough < 1 ? 1 : 2];
    row.MaxLineLength = Tenths(length * plan.ink);
    return row;
}

SpecialLevelConfig SpecialOf(const LevelPlan& plan, int id) {
    SpecialLevelConfig row;
    row.id = id;
    PlaceCars(plan, row);
    for (const auto& [counted, times] : plan.goals)
        row.Condition.push_back(counted), row.ConditionCount.push_back(times);
    row.CarNeedMove = plan.carDrives, row.NpcCarNeedMove = plan.othersDrive, row.NoColliderLine = plan.lineKills;
    row.time = plan.seconds, row.withinTimeToPassLevel = plan.inTime;
    return row;
}

void Write(const std::filesystem::path& file, const std::string& text) {
    std::ofstream(file, std::ios::binary) << text;
}

/// One row a line.
template <class Row>
void WriteTable(const std::filesystem::path& file, const std::vector<Row>& rows) {
    std::string text = "{\"WrittenBy\": \"tools/drawlinelevels\", \"Datas\": [";
    for (size_t i = 0; i < rows.size(); ++i) text += (i ? ",\n  " : "\n  ") + ToJson(rows[i]);
    Write(file, text + "\n]}\n");
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 2) return std::puts("drawlinelevels content/drawline"), 1;
    const std::filesystem::path content = argv[1];
    if (!is_directory(content / "scene")) return std::printf("%s has no scenes\n", argv[1]), 1;
    std::vector<LevelConfig> configs;
    std::vector<LevelOrderConfig> order;
    const std::vector<LevelPlan> scenes = Course();
    for (size_t i = 0; i < scenes.size(); ++i) {
        const int id = static_cast<int>(i) + 1;
        Write(content / "scene" / ("level" + ToText(id) + ".xml"), SceneText(scenes[i]));
        configs.push_back(ConfigOf(scenes[i], id));
        LevelOrderConfig row;
        row.id = row.sceneid = id;
        order.push_back(row);
    }
    WriteTable(content / "data/config/LevelConfig.json", configs);
    WriteTable(content / "data/config/LevelOrderConfig.json", order);
    std::vector<SpecialLevelConfig> special;
    for (const LevelPlan& plan : SpecialIdeas()) {
        const int id = static_cast<int>(special.size()) + 1;
        Write(content / "scene" / ("Special" + ToText(id) + ".xml"), SceneText(plan));
        special.push_back(SpecialOf(plan, id));
    }
    WriteTable(content / "data/config/SpecialLevelConfig.json", special);
    std::printf("%zu levels\n", scenes.size());
}
