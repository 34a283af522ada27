#include "games/watersort/props/RearrItemControl.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"

namespace DrombPuzzle {

RearrItemControl::RearrItemControl() : SavedProp(ItemType::RearrItem) {
    iconName = Switches().isUseNewResReaIcon ? "jyv_yx_zxpx02" : "jyv_yx_zxpx01";
    Begin();
}

std::string RearrItemControl::GetGuideStr() const {
    return GameFramework::LangText(LevelControl::I().hasSticks ? "Sticks_Shuffle" : "Guide_Shuffle");
}

bool RearrItemControl::IsOffered() const { return Switches().isAddRearrItem || Switches().isUseReTap; }

bool RearrItemControl::IsCanClickItem() const {
    const bool comesAnyway = CupCtrl::Instance().isReRanking || Screen().isStartRestart;
    return !comesAnyway && SavedProp::IsCanClickItem();
}

bool RearrItemControl::PropOperate() {
    AudioCtrl::PlayAudio(SoundId::Shuffle);
    Screen().PlayReRankEff(scope.Guard([this] {
        Cups().ResetAllCups_Endless();
        Cups().StopAnim();
        UseOver();
    }));
    Cups().PlayRearrAnim();
    return true;
}

}  // namespace DrombPuzzle
