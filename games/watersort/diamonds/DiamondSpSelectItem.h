#pragma once
#include "games/watersort/chapters/ChapterData.h"
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle::UI::MainMenu {

/// A chapter's tab in the album.
class DiamondSpSelectItem : public PooledItem {
public:
    bool isSelect = false;

    void Awake() override;
    void SetData(ChapterData_S* chapter);
    void RefreshSelect();
    void Recycle() override;

    Outlet<Image> imgSelect{this, "imgSelect"};
    Outlet<Image> imgLock{this, "imgLock"};
    Outlet<RawImage> imgIcon{this, "imgIcon"};

private:
    Ref<ChapterData_S> chapter;
};

}  // namespace DrombPuzzle::UI::MainMenu
