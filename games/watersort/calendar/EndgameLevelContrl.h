#pragma once
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// Boards that are nearly done, with one way out.
class EndgameLevelContrl : public LockedMode<EndgameLevelContrl> {
public:
    int CurSelectLevelIndex() const { return 1; }

    bool HasProps() const override { return false; }
    bool CountsSteps() const override { return false; }
    bool BeginsWithFullTubes() const override { return true; }
    std::optional<LevelHeader> Header() override {
        return LevelHeader{LangConfigHelper::EndgameModelN(),
                           Format(LangConfigHelper::MainFunUI_Level(), CurSelectLevelIndex()), {}, true};
    }
    std::string NoWayText() const override { return GameFramework::LangText("NoWay_EndgameModel"); }
};

}  // namespace DrombPuzzle
