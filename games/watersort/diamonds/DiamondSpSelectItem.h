#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/chapters/ChapterData.h"

namespace DrombPuzzle::UI::MainMenu {

/// A chapter's tab in the album.
class DiamondSpSelectItem : public BaseItem {
public:
    bool isSelect = false;

    void Awake() override;
    void SetData(ChapterData_S* chapter);
    void RefreshSelect();
    void Recycle();

    Outlet<Image> imgSelect{this, "imgSelect"};
    Outlet<Image> imgLock{this, "imgLock"};
    Outlet<RawImage> imgIcon{this, "imgIcon"};

private:
    Ref<ChapterData_S> chapter;
};

}  // namespace DrombPuzzle::UI::MainMenu
