#include "games/colourparking/data/ConfigMgr.h"

namespace Proj_Pelk {

namespace {

/// The three numbers of "12_200_7"; none where there are fewer.
std::optional<std::array<int, 3>> Numbers(const std::string& text) {
    const auto parts = Split(text, '_');
    if (parts.size() < 3) return std::nullopt;
    std::array<int, 3> numbers{};
    for (size_t i = 0; i < numbers.size(); ++i) {
        const auto number = ParseInt(parts[i]);
        if (!number) return std::nullopt;
        numbers[i] = static_cast<int>(*number);
    }
    return numbers;
}

}  // namespace

// Here, as dozens of tables cost the compiler a second in each file that could make or end them.
ConfigMgr::ConfigMgr() = default;
ConfigMgr::~ConfigMgr() = default;

void ConfigMgr::ReadAll() {
    Read(dicLevelGenerateRule, dicLevelGenerateRuleB, dicSceneModel, dicCarColor, dicParkingCar, dicLevel,
         dicCollection, dicSkinMall);
    ReadOne(settingConfig);
    InitCarColorDic();
    InitCarSizeDic();
}

void ConfigMgr::InitCarColorDic() {
    for (const auto& [id, row] : dicCarColor)
        if (const auto range = Numbers(row.colorRange))
            CarColorDic.Add(id, CarColor{(*range)[0], (*range)[1], (*range)[2]});
}

void ConfigMgr::InitCarSizeDic() {
    for (const auto& [id, row] : dicSceneModel)
        if (row.car_size != 0 && row.IsCar()) CarSizeDic.Add(row.car_size, &row);
}

int ConfigMgr::GetColorId(const std::string& sampled) {
    int found = -1;
    if (const auto channels = Numbers(sampled))
        for (const auto& [id, range] : CarColorDic) {
            if (range.changeColorId < 0 || range.changeColorId > 2) continue;
            const int value = (*channels)[static_cast<size_t>(range.changeColorId)];
            if (value >= range.colorMin && value <= range.colorMax) found = id;
        }
    if (found < 0) CLog::Error("未找到该颜色对应的配置!" + sampled);
    return found;
}

}  // namespace Proj_Pelk
