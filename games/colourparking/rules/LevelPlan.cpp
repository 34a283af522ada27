#include "games/colourparking/rules/LevelPlan.h"

#include "common/street/LevelTable.h"
#include "games/colourparking/rules/Jam.h"

namespace Proj_Pelk {

namespace {

const ConfigMgr& Tables() { return ConfigMgr::Instance(); }

/// "1.5;-20" gives two numbers; none where a part isn't a number.
std::vector<float> Decimals(const std::string& text) {
    std::vector<float> numbers;
    for (const std::string& part : Split(text, ';', false))
        if (const auto number = ParseDouble(part)) numbers.push_back(static_cast<float>(*number));
    return numbers;
}

bool IsSize(int size) { return size >= 1 && size < static_cast<int>(std::size(Rules::CarLength)); }

float TurnOf(bool across, bool reversed) { return across ? (reversed ? -90.f : 90.f) : (reversed ? 180.f : 0.f); }

}  // namespace

LevelPlan LevelPlan::FromFreeRows(int level, std::string_view text) {
    LevelPlan plan;
    plan.level = level;
    for (const auto& row : CommonGameModule::ReadLevelRows<LevelGenerateRuleBConfig>(text, "level " + ToText(level))) {
        const std::vector<float> place = Decimals(row.pos), euler = Decimals(row.rot);
        const Vec3 position = place.size() == 2 ? Vec3(place[0], 0, place[1]) : Vec3();
        plan.AddThing(row.id, row.model_id, row.colorID, row.isShowColor == 1, position,
                      euler.size() == 3 ? euler[1] : TurnOf(row.dir == "right", row.inverse == 1));
    }
    plan.AddHeldCars();
    return plan;
}

/// Cells of one unit around the board's middle, the whole turned by 45 degrees.
LevelPlan LevelPlan::FromCells(int level, std::string_view text) {
    LevelPlan plan;
    plan.level = level;
    plan.inCells = true;
    const auto rows = CommonGameModule::ReadLevelRows<LevelGenerateRuleConfig>(text, "level " + ToText(level));
    for (const auto& row : rows) {
        const auto column = static_cast<float>(row.pos.size() == 2 ? row.pos[0] : 0),
                   line = static_cast<float>(row.pos.size() == 2 ? row.pos[1] : 0);
        const SceneModelConfig* model = Tables().dicSceneModel.Find(row.model_id);
        const bool isCar = model && model->IsCar();
        const float toMiddle = isCar ? 2 : 3;  // from the corner that the cell names
        const Vec3 cell(column + toMiddle - static_cast<float>(rows[0].scene_excel_width) / 2, 0,
                        static_cast<float>(rows[0].scene_excel_height) / 2 - line - toMiddle);
        constexpr float middle = -23;
        const int colour = isCar ? ConfigMgr::GetColorId(row.bgr_color) : 0;
        plan.AddThing(row.id, row.model_id, colour, true, Quat::Euler({0, 45, 0}) * cell + Vec3(0, 0, middle),
                      45 + TurnOf(row.dir == "right", row.inverse == 1));
    }
    plan.AddHeldCars();
    return plan;
}

void LevelPlan::AddThing(int id, int modelId, int colour, bool showColour, Vec3 position, float turn) {
    const SceneModelConfig* model = Tables().dicSceneModel.Find(modelId);
    if (!model) problem = Format("row {0} names model {1}, which there isn't", id, modelId);
    if (!model || (!model->IsCar() && !model->IsCarPort())) return;
    if (model->IsCar() && !Tables().dicCarColor.Has(colour))
        problem = Format("car {0} has the unknown colour {1}", id, colour);
    if (model->IsCar() && !IsSize(model->car_size)) {
        problem = Format("car {0} has the unknown size {1}", id, model->car_size);
        return;
    }
    things.push_back({model, id, colour, showColour, position, turn});
}

void LevelPlan::AddHeldCars() {
    if (const LevelConfig* row = Tables().dicLevel.Find(level)) {
        mixed = row->RandomValue;
        ports = Held(row->carCount, row->carColors, row->carSizes, "车库配置存在问题，请检查关卡配置，关卡id:");
        belts = Held(row->ConveyorBeltCarCount, row->ConveyorBelt_carColors, row->ConveyorBelt_carSizes,
                     "传送带配置的车辆数存在问题，请检测关卡配置--关卡id:");
    } else {
        problem = "the table of levels lacks it";
    }
    constexpr size_t mostBelts = 2;
    if (belts.size() > mostBelts) belts.resize(mostBelts);
    if (things.empty() && problem.empty()) problem = "nothing stands on its board";
}

/// Everything grows alike about the middle, so whoever stood in somebody's way still does.
void LevelPlan::FillPlace() {
    if (belts.size() > 1 || things.empty()) return;
    constexpr float halfWidth = 14.3f, largest = 2.6f;
    const bool belt = !belts.empty();  // it has its own size and place; the others stand above it
    const float halfDepth = belt ? 11.6f : 17.2f, middleZ = belt ? -16.9f : -22;
    Vec3 least(100, 0, 100), most = -least;
    const auto hold = [&](Vec3 place, float turn, float length) {
        const Vec3 ahead = Quat::Euler({0, turn, 0}) * Vec3(0, 0, length / 2),
                   aside = Quat::Euler({0, turn, 0}) * Vec3(Rules::CarWidth / 2, 0, 0);
        const Vec3 reach(std::abs(ahead.x) + std::abs(aside.x), 0, std::abs(ahead.z) + std::abs(aside.z));
        const Vec3 low = place - reach, high = place + reach;
        least = {std::min(least.x, low.x), 0, std::min(least.z, low.z)};
        most = {std::max(most.x, high.x), 0, std::max(most.z, high.z)};
    };
    size_t port = 0;
    for (const Thing& thing : things) {
        hold(thing.position, thing.turn, thing.model->IsCar() ? Rules::CarLength[thing.model->car_size] : 2.4f);
        if (!thing.model->IsCarPort() || port >= ports.size()) continue;
        for (const Car& car : ports[port++]) {  // they come out before it
            const float length = Rules::CarLength[car.model->car_size];
            const Vec3 ahead(0, 0, (WaitsAhead + RollsOut()) * length / 2);
            hold(thing.position + Quat::Euler({0, thing.turn, 0}) * ahead, thing.turn, length);
        }
    }
    if (belt) most.x = std::max(most.x, -least.x), least.x = -most.x;  // its cars leave through the middle
    const Vec3 size = most - least, middle = (least + most) / 2;
    scale = std::clamp(std::min(2 * halfWidth / size.x, 2 * halfDepth / size.z), 1.f, largest);
    for (Thing& thing : things) thing.position = (thing.position - middle) * scale + Vec3(0, 0, middleZ);
}

/// Where the lists disagree, only what stands in all of them counts.
std::vector<std::vector<LevelPlan::Car>> LevelPlan::Held(const std::vector<int>& counts,
                                                         const std::vector<BaseConfig::ListArrayInt>& colours,
                                                         const std::vector<BaseConfig::ListArrayInt>& sizes,
                                                         const char* what) {
    std::vector<std::vector<Car>> all;
    for (size_t i = 0; i < std::min({counts.size(), colours.size(), sizes.size()}); ++i) {
        const auto &ofColours = colours[i].datas, &ofSizes = sizes[i].datas;
        const auto count = static_cast<size_t>(std::max(counts[i], 0));
        if (count != ofColours.size() || count != ofSizes.size())
            CLog::Error(what + ToText(level), "carCount:" + ToText(count), "颜色配置数量：" + ToText(ofColours.size()),
                        "车辆大小配置数量：" + ToText(ofSizes.size()));
        auto& cars = all.emplace_back();
        for (size_t k = 0; k < std::min({count, ofColours.size(), ofSizes.size()}); ++k) {
            const auto* const* model = Tables().CarSizeDic.Find(ofSizes[k]);
            if (model && IsSize(ofSizes[k]) && Tables().dicCarColor.Has(ofColours[k]))
                cars.push_back({*model, ofColours[k]});
            else
                problem = Format("a held car has size {0} and colour {1}", ofSizes[k], ofColours[k]);
        }
    }
    if (counts.size() != colours.size() || counts.size() != sizes.size()) CLog::Error(what + ToText(level));
    return all;
}

}  // namespace Proj_Pelk
