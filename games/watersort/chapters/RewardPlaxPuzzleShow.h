#pragma once
#include "games/watersort/chapters/ChapterData.h"
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle::UI::MainMenu {

/// A picture's place in the album; once complete, a tap shows it large.
class RewardPlaxPuzzleShow : public PooledItem {
public:
    void Awake() override;
    void SetData_M(ChapterData_S* chapter);
    void Recycle() override;

    Outlet<RawImage> imgPlaxpuzzleIcon{this, "imgPlaxpuzzleIcon"};
    Outlet<Text> texPlaxpuzzleName{this, "texPlaxpuzzleName"};
    Outlet<Text> texGetTime{this, "texGetTime"};
    Outlet<SceneObject> objLock{this, "objLock"};
    Outlet<Image> imgLock{this, "imgLock"};
    Outlet<Text> texDot{this, "texDot"};

private:
    void ShowPicture(Texture* texture);
    void Forget();
    Ref<ChapterData_S> chapterData;
};

}  // namespace DrombPuzzle::UI::MainMenu
