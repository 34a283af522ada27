#include "games/parking/rules/CityOutput.h"

#include "framework/tools/RandomHelper.h"

namespace Proj_Tavik {

int CityOutput::GetOutput(int raw, bool productionBuff) const {
    const float factor = productionBuff ? 1 + float(setting.BuffProductX) / 100 : 1;
    return int(factor * float(raw));
}

int CityOutput::GetProductTime(bool coolingBuff) const {
    const float factor = coolingBuff ? 1 - float(setting.BuffCDX) / 100 : 1;
    return int(factor * float(setting.productTime));
}

int CityOutput::GoldBuff(int raw) const { return setting.GoldAddX + int(int64_t(raw) * setting.GoldAddY / 100); }

std::array<int, 10> CityOutput::Split(int gold) {
    std::array<int, 10> parts{};
    int left = std::max(0, gold);
    for (size_t i = 0; i < parts.size(); ++i) {
        parts[i] = RandomHelper::Random(0, i == 0 ? left / 2 : left);
        left -= parts[i];
    }
    return parts;
}

}  // namespace Proj_Tavik
