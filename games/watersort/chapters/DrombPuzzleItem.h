#pragma once
#include "games/watersort/chapters/SPBlockItem.h"
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle::UI::MainMenu {

/// A chapter's page in an album: its whole picture comes out when the last piece lies.
class DrombPuzzleItem : public PooledItem, public IChapterPage {
public:
    void SetData(ChapterData* chapter);
    void SetActive(bool on);
    void SetimgPlaxpuzzleShow(bool show) override;
    void Recycle() override;

    Outlet<RawImage> imgPlaxpuzzle{this, "imgPlaxpuzzle"};
    Outlet<SceneObject> objStartShowEffNode{this, "objStartShowEffNode"};

private:
    void ShowPicture(Texture* texture);
    Ref<ChapterData> chapter;
};

}  // namespace DrombPuzzle::UI::MainMenu
