#include "games/watersort/data/LangConfigHelper.h"

#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/ProcessControl.h"

namespace DrombPuzzle {

using GameFramework::ELangType;
using GameFramework::LangText;

std::string LangConfigHelper::SkinUI_SkinIsAllUnlock() {
    return LangText(Switches().isOpenArchieve ? "SkinUI_CoinSkinAllUnlock" : "SkinUI_SkinIsAllUnlock");
}
std::string LangConfigHelper::SkinUI_tipCup() {
    return LangText(Switches().isOpenArchieve ? "taskCupTip" : "SkinUI_tipCup");
}

std::string LangConfigHelper::GetMonthLang(int month, bool force) {
    constexpr ELangType withNames[] = {ELangType::EN, ELangType::RU, ELangType::SP, ELangType::Fr,
                                       ELangType::Po, ELangType::Ge, ELangType::It, ELangType::Ma};
    const std::string number = ExtesionMethod::IntToString(month, true);
    const bool named =
        std::find(std::begin(withNames), std::end(withNames), LangModule_P().LangType()) != std::end(withNames);
    return force || named ? LangText("TrophyGetTime_" + number) : number;
}

}  // namespace DrombPuzzle
