#pragma once
#include "games/watersort/festivals/SpcialLvFlyWeightCtrl.h"

namespace DrombPuzzle {

class NewYearLevelManager : public SpecialLvManager {};

class NewYearLevelControl : public SpcialLvFlyWeightCtrl<NewYearLevelControl> {
public:
    void OnInit() override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries() { return {Entry("btnNewYear", "NewYearActivityUI", &Festival)}; }
};

}  // namespace DrombPuzzle
