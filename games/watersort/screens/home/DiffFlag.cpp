#include "games/watersort/screens/home/DiffFlag.h"

#include "framework/data/lang/LangModule.h"
#include "framework/ui/UIExtension.h"
#include "games/watersort/data/ProcessControl.h"

namespace DrombPuzzle::UI::MainMenu {

DiffFlag::DiffFlag(OutletOwner* level)
    : objDifficult(level, "objDifficult"),
      Img_DiffBg(level, "Img_DiffBg"),
      txt_difficult(level, "txt_difficult"),
      objDiffEff(level, "objDiffEff"),
      objSuperDiffEff(level, "objSuperDiffEff"),
      objMaskEff(level, "objMaskEff"),
      objMutliDiffEff(level, "objMutliDiffEff"),
      objFifWaterEff(level, "objFifWaterEff"),
      objLimitTimeEff(level, "objLimitTimeEff") {}

void DiffFlag::Refresh(DiffType type, const std::string& atlas) {
    constexpr const char* Sprite = "jyv_gkll_gknd";
    if (type == DiffType::SuperDiff && Switches().isMergeDiffLvFlag) type = DiffType::Diff;
    const bool shows = type != DiffType::None && (type != DiffType::Mask || Switches().isOpenWaterMask);
    objDifficult->SetActive(shows);
    const std::pair<const Outlet<SceneObject>&, bool> effects[] = {
        {objDiffEff, type == DiffType::Diff},
        {objSuperDiffEff, type == DiffType::SuperDiff},
        {objMaskEff, type == DiffType::Mask},
        {objMutliDiffEff, type == DiffType::MutliCups},
        {objFifWaterEff, type == DiffType::FifWater || type == DiffType::Stick},
        {objLimitTimeEff, type == DiffType::TimeLimt}};
    for (const auto& [effect, on] : effects)
        if (effect) effect->SetActive(shows && on);
    if (!shows) return;

    const std::pair<DiffType, const char*> labels[] = {
        {DiffType::Diff, "Home_Diff01"},      {DiffType::SuperDiff, "Home_Diff02"}, {DiffType::Mask, "Home_Diff03"},
        {DiffType::MutliCups, "Home_Diff04"}, {DiffType::FifWater, "Home_Diff05"},  {DiffType::Stick, "Home_Diff06"},
        {DiffType::TimeLimt, "Home_Diff07"}};
    for (const auto& [labelled, key] : labels)
        if (labelled == type) txt_difficult->SetText(LangText(key));
    UIExtension::SetSpriteNow(Img_DiffBg.Get(), Sprite + std::to_string(static_cast<int>(type)), atlas);
}

}  // namespace DrombPuzzle::UI::MainMenu
