#pragma once
#include "games/watersort/chapters/ChapterData.h"
#include "games/watersort/services/EventPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// A picture that was won, with its day. Opened with its chapter.
class PlaxpuzzleShowUI : public EventPopUI {
public:
    void Awake() override;
    void Refresh() override;
    void CloseBefore() override;

    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<RawImage> imgDrombPuzzle{this, "imgDrombPuzzle"};
    Outlet<Text> texActivityName{this, "texActivityName"};
    Outlet<Text> texPlaxpuzzleName{this, "texPlaxpuzzleName"};
    Outlet<Text> texGetTiem{this, "texGetTiem"};

protected:
    void RegisterClickEvents() override;

private:
    void ShowPicture(Texture* texture);
    Ref<ChapterData> chapter;
};

}  // namespace DrombPuzzle::UI::MainMenu
