#pragma once
#include "games/watersort/festivals/SpcialLvFlyWeightCtrl.h"

// The festivals of a year. When each is, what it gives and which skins it wins stands in the settings.
namespace DrombPuzzle {

class NewYearLevelManager : public SpecialLvManager {};
class NewYearLevelControl : public SpcialLvFlyWeightCtrl<NewYearLevelControl> {
public:
    void OnInit() override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries() { return {Entry("btnNewYear", "NewYearActivityUI", &Festival)}; }
};

class ValentineDayLevelManager : public SpecialLvManager {};
class ValentineLevelControl : public SpcialLvFlyWeightCtrl<ValentineLevelControl> {
public:
    void OnInit() override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries() { return {Entry("btnValentine", "ValentineActivityUI", &Festival)}; }
};

}  // namespace DrombPuzzle
