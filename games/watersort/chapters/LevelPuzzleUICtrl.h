#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/chapters/ChapterLoader.h"
#include "games/watersort/chapters/DrombPuzzleItem.h"

class GridLayout_M;
class MidLayoutMono;
class UScrollRectHor;

namespace DrombPuzzle {

namespace UI::MainMenu {
class RewardPlaxPuzzleShow;
}

/// What the page of pictures shows: one chapter beside the other, a mark for each, and the album of all.
class LevelPuzzleUICtrl : public GameFramework::SingleClass<LevelPuzzleUICtrl> {
public:
    using Chapters = std::vector<std::shared_ptr<ChapterData_S>>;

    int curChapterIndex = 1;         // the one that shows, from 1
    int curComLevelBlockIndex = -1;  // the piece that was won last: it shows itself
    bool isChapterComBack = false;   // with it the chapter was complete, and is to be seen once more
    Ref<SceneObject> parentScroll;   // gets the drags that turn the home screen's pages
    Chapters curNeedShowChapterDatas;

    /// All that are played, else the picture that was completed last.
    void InitCurNeedShowChapterDatas();
    void AddCurNeedShowChapterData(std::shared_ptr<ChapterData_S> chapter);
    /// Null without any.
    ChapterData_S* CurChapter() const;

    // --- a visit ---
    void InstantSelectFlag(MidLayoutMono* row);
    void UIRrfresh(BlockTexture* picture);
    void ShowPreChapter() { GotoChapter(curChapterIndex - 1); }
    void ShowNextChapter() { GotoChapter(curChapterIndex + 1); }
    /// Once a visit.
    void StartLoadRewards(GridLayout_M* grid);
    /// The newest first, else by number.
    void SortRewardByTime(bool byTime);
    void CloseUIBefore();

    /// Numbers of the chapters that have a mark: five around the one that shows.
    static std::vector<int> ChapterNodeWindow(int count, int shown);
    /// Complete pictures, those that are played, and a free place.
    static Chapters Album(const Chapters& complete, const Chapters& played);
    /// The free place stays last.
    static void SortAlbum(Chapters& album, bool byTime);

protected:
    /// The game may be left from the screen.
    void OnDestroyed() override {
        for (const auto& loader : chapterLoaders) DestroyNow(loader);
    }

private:
    int Count() const { return static_cast<int>(curNeedShowChapterDatas.size()); }
    void InitCurChapter();
    void FillPage(UI::MainMenu::DrombPuzzleItem& page, int place);
    void ShowChapter(int index);
    void GotoChapter(int index);
    void RefreshChapterNodeWindow();
    void ClearChapterViews();

    std::vector<Ref<ChapterLoader_S>> chapterLoaders;
    UI::MainMenu::PooledItems<UI::MainMenu::DrombPuzzleItem> chapterPageItems;
    UI::MainMenu::PooledItems<UI::MainMenu::RewardPlaxPuzzleShow> rewardShows;
    Chapters rewardChapters;
    Ref<MidLayoutMono> chapterNodeLayout;
    Ref<BlockTexture> blockTexture;
    Ref<UScrollRectHor> chapterScroll;
    bool isStartLoadRewards = false;
};

}  // namespace DrombPuzzle
