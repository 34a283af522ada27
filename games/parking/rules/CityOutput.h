#pragma once
#include "games/parking/data/SettingConfig.h"

namespace Proj_Tavik {

/// What an area of the city earns, and how buffs change that. Which area and which buffs there are is the city's
/// business.
struct CityOutput {
    const SettingConfig& setting;

    /// Coins a cycle.
    int GetOutput(int raw, bool productionBuff) const;
    /// Seconds of a cycle.
    int GetProductTime(bool coolingBuff) const;
    /// What an accepted offer of gold adds, once.
    int GoldBuff(int raw) const;

    /// The same gold as coins that fly one after the other; a little of it may be lost on the way. Whoever lets them
    /// fly keeps the parts, so that a second flight doesn't change what the first still pays.
    static std::array<int, 10> Split(int gold);
};

}  // namespace Proj_Tavik
