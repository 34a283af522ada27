#pragma once
#include "games/watersort/chapters/ChapterData.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// Chapters whose levels uncover a picture.
class PlaxpuzzleLevelControl : public LockedMode<PlaxpuzzleLevelControl> {
public:
    Ref<ChapterData_S> curChapterData;  // the chapter and the piece that are played
    int curSPBlockItemIndex = 0;

    std::string NextText() const override { return LangConfigHelper::OnlineLevelExitBtn(); }
    bool LeadsBack() const override { return true; }
    bool PaysAlways() const override { return true; }
    void LeaveResult(bool, bool, bool) override { ExitModel_BackHomePage(PageType::HomePage, true); }

protected:
    bool StaysInMode() const override { return true; }
};

}  // namespace DrombPuzzle
