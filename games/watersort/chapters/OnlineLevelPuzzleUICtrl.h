#pragma once
#include "framework/core/pools/PooledRows.h"
#include "framework/core/SingleClass.h"
#include "games/watersort/chapters/ChapterLoader.h"

class MidLayoutMono;

namespace DrombPuzzle {

namespace UI::MainMenu {
class OnlineLevelPuzzleUI;
class OnlineLevelUI;
}  // namespace UI::MainMenu

/// What the two windows of the event of chapters show: one chapter at a time, with a mark for each.
class OnlineLevelPuzzleUICtrl : public GameFramework::SingleClass<OnlineLevelPuzzleUICtrl> {
public:
    int curChapterIndex = 0;         // from 1; 0 until one is shown
    int curComLevelBlockIndex = -1;  // the level that was won last: its piece shows itself

    /// Puts the chapters into the picture's place and shows the one to go on with.
    void UIRrfresh(BlockTexture* picture);
    /// A mark for each chapter, where there are several.
    void InstantSelectFlag(MidLayoutMono* row);
    void ShowChapter(int index);
    void ShowPreChapter();
    void ShowNextChapter();
    void CloseUIBefore();

    /// Null without an event.
    ChapterData* CurChapter() const;
    static std::string GetCurChapterName(const std::string& key);
    std::string GetCurChapterPro() const;
    bool ChapterIsOver() const;

    /// The event's time has changed.
    void RefreshTimeShow();
    void CloseAllActivityUI();
    UI::MainMenu::OnlineLevelUI* onlineLevelUI() const;
    UI::MainMenu::OnlineLevelPuzzleUI* onlineLevelPuzzleUI() const;

protected:
    /// The game may be left from the screen.
    void OnDestroyed() override {
        for (const auto& loader : chapterLoaders) DestroyNow(loader);
    }

private:
    int FirstChapterToShow() const;
    void OnChapterNodeSpawned(SceneObject* object, int place);
    void RefreshNodes();

    std::vector<Ref<ChapterLoader>> chapterLoaders;
    std::vector<Ref<SceneObject>> chapterNodes;
    Ref<MidLayoutMono> chapterNodeLayout;
    GameFramework::ObjectPool::PooledRows nodes;
};

}  // namespace DrombPuzzle
