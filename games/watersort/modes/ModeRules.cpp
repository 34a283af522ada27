#include "games/watersort/modes/ModeRules.h"

#include "games/watersort/calendar/DairlyLevelControl.h"
#include "games/watersort/calendar/EndgameLevelContrl.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/festivals/Festivals.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/modes/NormalLevelControl.h"
#include "games/watersort/sticks/StickLevelControl.h"

namespace DrombPuzzle {
namespace {

template <class T>
LevelMode& Of() {
    return T::I();
}

using Lost = ModeRules::Lost;
const ModeRules modes[] = {
    // by LevelModelType
    {Of<NormalLevelControl>},
    {Of<NormalLevelControl>, Of<NormalLevelControl>, Lost::Revive, Lost::Fail, "GameSettleUI"},
    {Of<DairlyLevelControl>, Of<DairlyLevelControl>, Lost::Revive, Lost::Home, "GameSettle_DairlyModeUI"},
    {Of<OnlineALevelCtrl>, nullptr, Lost::Revive, Lost::Fail, "GameSettleUI"},
    {Of<NewYearLevelControl>, nullptr, Lost::Fail, Lost::Fail, "NewYearLvGameSucUI"},
    {Of<ValentineLevelControl>, nullptr, Lost::Fail, Lost::Fail, "ValentineGameSucUI"},
    {[]() -> LevelMode& { return EndlessLevelFactory::Instance().Current(); }},
    {Of<EveryChallLevelCrtl>, Of<DairlyLevelControl>, Lost::Revive, Lost::Home, "GameSettle_DairlyModeUI"},
    {Of<TrophyLevelCtrl>, Of<TrophyLevelCtrl>, Lost::Revive, Lost::Fail, "GameSettleUI"},
    {Of<EndgameLevelContrl>, nullptr, Lost::Nothing, Lost::Fail, "Endgame_GameSettleUI"},
    {Of<StickLevelControl>, Of<StickLevelControl>, Lost::Revive, Lost::Fail, "GameSettleUI"},
    {Of<LipstickLevelControl>, nullptr, Lost::Revive, Lost::Fail, "GameSettle_LipstickUI"},
    {Of<PlaxpuzzleLevelControl>, Of<PlaxpuzzleLevelControl>, Lost::Revive, Lost::Fail, "GameSettleUI"},
};

}  // namespace

const ModeRules& RulesOf(LevelModelConst::LevelModelType mode) {
    const auto place = static_cast<size_t>(mode);
    return modes[place < std::size(modes) ? place : 0];
}

}  // namespace DrombPuzzle
