#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/watersort/chapters/ChapterLoader.h"
#include "games/watersort/chapters/DrombPuzzleItem.h"

class UScrollRectHor;

namespace DrombPuzzle {

namespace UI::MainMenu {
class DiamondPuzzleUI;
class DiamondSpSelectItem;
}  // namespace UI::MainMenu

/// The album on which diamonds uncover pictures: a page for each chapter beside each other, and a row of tabs for them.
class DiamondPuzzleUIControl : public GameFramework::ControlBase<DiamondPuzzleUIControl> {
public:
    int curChapterIndex = 1;    // the one that shows, from 1
    bool isUnlockOpen = false;  // the player comes from the news of a new picture

    const std::vector<std::shared_ptr<ChapterData_S>>& curNeedShowChapterDatas() const;
    ChapterData_S* curChapter() const;
    UI::MainMenu::DiamondPuzzleUI* diamondPuzzleUI() const;

    // --- a visit, in this order ---
    void Init_OpenUI();
    void InstantSelectFlag(SceneObject* tabRow);
    void UIRrfresh(BlockTexture* picture);
    void GotoShowChapter(int index);
    void ShowPreChapter() { GotoShowChapter(curChapterIndex - 1); }
    void ShowNextChapter() { GotoShowChapter(curChapterIndex + 1); }
    /// The diamonds are paid.
    void UnlockOneSPBlockItem();
    void CloseUI();

    /// Where the tabs stand: the chosen one is wider.
    static std::vector<float> TabPositions(int count, int chosen);

protected:
    /// The game may be left from the screen.
    void OnDestroyed() override {
        for (const auto& loader : chapterLoaders) DestroyNow(loader);
    }

private:
    void UpdateSelectSPBlockItem();
    void ShowChapter(int index);
    void RefreshSelectTab();
    void ShowNearPages();
    void FillPage(UI::MainMenu::DrombPuzzleItem& page, int place);
    int Count() const { return static_cast<int>(curNeedShowChapterDatas().size()); }

    std::vector<Ref<ChapterLoader_S>> chapterLoaders;
    UI::MainMenu::PooledItems<UI::MainMenu::DiamondSpSelectItem> selectItems;
    UI::MainMenu::PooledItems<UI::MainMenu::DrombPuzzleItem> chapterPageItems;
    Ref<SceneObject> selectFlagParent;
    Ref<BlockTexture> blockTexture;
    Ref<UScrollRectHor> chapterScroll;
};

}  // namespace DrombPuzzle
