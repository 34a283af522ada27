#pragma once
#include "games/watersort/festivals/SpcialLvFlyWeightCtrl.h"

namespace DrombPuzzle {

class ValentineDayLevelManager : public SpecialLvManager {};

class ValentineLevelControl : public SpcialLvFlyWeightCtrl<ValentineLevelControl> {
public:
    void OnInit() override;
    bool IsUnlockActivity() const override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries() { return {Entry("btnValentine", "ValentineActivityUI", &Festival)}; }
};

}  // namespace DrombPuzzle
