#include "games/watersort/chapters/LevelPuzzleUICtrl.h"

#include "games/watersort/chapters/LevelPuzzleUI.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/chapters/RewardPlaxPuzzleShow.h"
#include "shell/widgets/AutoLayout_M.h"
#include "shell/widgets/MidLayoutMono.h"
#include "shell/widgets/UScrollRectHor.h"

namespace DrombPuzzle {

using UI::MainMenu::DrombPuzzleItem;
using UI::MainMenu::LevelPuzzleUI;
using UI::MainMenu::RewardPlaxPuzzleShow;

// --- which chapters ---

void LevelPuzzleUICtrl::InitCurNeedShowChapterDatas() {
    const PlaxpuzzleLevelControl& mode = PlaxpuzzleLevelControl::I();
    curNeedShowChapterDatas = mode.Unlocked();
    if (curNeedShowChapterDatas.empty() && !mode.Complete().empty())
        curNeedShowChapterDatas.push_back(mode.Complete().back());
}

void LevelPuzzleUICtrl::AddCurNeedShowChapterData(std::shared_ptr<ChapterData_S> chapter) {
    curNeedShowChapterDatas.push_back(std::move(chapter));
}

ChapterData_S* LevelPuzzleUICtrl::CurChapter() const {
    const auto place = static_cast<size_t>(curChapterIndex - 1);
    return place < curNeedShowChapterDatas.size() ? curNeedShowChapterDatas[place].get() : nullptr;
}

/// The one that was played, else the first that isn't complete.
void LevelPuzzleUICtrl::InitCurChapter() {
    PlaxpuzzleLevelControl& mode = PlaxpuzzleLevelControl::I();
    curChapterIndex = std::clamp(curChapterIndex, 1, Count());
    const bool isSeenAgain = std::exchange(isChapterComBack, false);
    if (mode.curChapterData && (!mode.curChapterData->CheckAllLevelIsCom(mode.curSPBlockItemIndex) || isSeenAgain))
        return;
    for (int i = 0; i < Count(); ++i) {
        ChapterData_S* chapter = curNeedShowChapterDatas[static_cast<size_t>(i)].get();
        if (chapter->CheckAllLevelIsCom(mode.curSPBlockItemIndex)) continue;
        mode.curChapterData = chapter;
        curChapterIndex = i + 1;
        return;
    }
    if (mode.curChapterData) return;
    mode.curChapterData = curNeedShowChapterDatas.front().get();
    mode.curSPBlockItemIndex = 0;
    curChapterIndex = 1;
}

// --- their marks ---

std::vector<int> LevelPuzzleUICtrl::ChapterNodeWindow(int count, int shown) {
    constexpr int most = 5;
    std::vector<int> window(static_cast<size_t>(std::min(count, most)));
    std::iota(window.begin(), window.end(), std::clamp(shown - most / 2, 1, std::max(1, count - most + 1)));
    return window;
}

void LevelPuzzleUICtrl::InstantSelectFlag(MidLayoutMono* row) {
    chapterNodeLayout = row;
    RefreshChapterNodeWindow();
}

void LevelPuzzleUICtrl::RefreshChapterNodeWindow() {
    if (!chapterNodeLayout) return;
    const std::vector<int> window = ChapterNodeWindow(Count(), curChapterIndex);
    SceneObject* row = chapterNodeLayout->Owner();
    for (int i = 0; i < row->ChildCount(); ++i) {
        const auto place = static_cast<size_t>(i);
        SceneObject* mark = row->Child(i);
        mark->SetActive(Count() > 1 && place < window.size());
        mark->Find("On")->SetActive(place < window.size() && window[place] == curChapterIndex);
    }
    chapterNodeLayout->ResetLayOut();
}

// --- their pages ---

void LevelPuzzleUICtrl::UIRrfresh(BlockTexture* picture) {
    constexpr float pageWidth = 826, pageGap = 20;
    ClearChapterViews();
    if (Count() == 0) return;
    InitCurChapter();
    blockTexture = picture;
    chapterScroll = picture->Owner()->Parent()->Get<UScrollRectHor>();
    chapterScroll->horizontal = Count() > 1;
    chapterScroll->SetData(scope.Guard([this](int page) { ShowChapter(page + 1); }), parentScroll.Get(), pageWidth,
                           pageGap);
    chapterPageItems.Fill(
        "ui/MainMenu/items/DrombPuzzleItem", picture->Owner(), Count(),
        [this](DrombPuzzleItem& page, int place) { FillPage(page, place); },
        [this] {
            if (chapterScroll) chapterScroll->ShowIndex(curChapterIndex - 1);
            ShowChapter(curChapterIndex);
        });
}

void LevelPuzzleUICtrl::FillPage(DrombPuzzleItem& page, int place) {
    page.SetActive(true);
    ChapterData_S* chapter = curNeedShowChapterDatas[static_cast<size_t>(place)].get();
    chapter->index = place + 1;
    int open = 0;
    const bool hasNewPiece = chapter == CurChapter() && curComLevelBlockIndex != -1;
    if (chapter->CheckAllLevelIsCom(open) && !hasNewPiece) {
        page.SetimgPlaxpuzzleShow(false);
        chapterLoaders.push_back(New<ChapterLoader_S>(page.gameObject.Get(), chapter));
    } else {
        page.SetData(chapter);
        ChapterLoader_S* loader = New<ChapterLoader_S>(blockTexture.Get(), page.gameObject.Get(), chapter, &page);
        chapterLoaders.push_back(loader);
        loader->LoadBlockItems(scope.Guard([this, loader = Ref(loader)] {
            if (loader) loader->Show(loader->Index == curChapterIndex);
        }),
                               &page);
    }
    if (auto* row = blockTexture->Owner()->Get<MidLayoutMono>()) row->ResetLayOut();
}

void LevelPuzzleUICtrl::ShowChapter(int index) {
    curChapterIndex = std::clamp(index, 1, std::max(1, Count()));
    RefreshChapterNodeWindow();
    if (auto* screen = GameFramework::UIModule::I().GetLoaded<LevelPuzzleUI>()) screen->RefreshSelectFlag();
    for (const Ref<ChapterLoader_S>& loader : chapterLoaders)
        if (loader) loader->Show(loader->Index == curChapterIndex);
}

void LevelPuzzleUICtrl::GotoChapter(int index) {
    if (index < 1 || index > Count()) return;
    if (chapterScroll) chapterScroll->ShowIndex(index - 1);
    ShowChapter(index);
}

void LevelPuzzleUICtrl::ClearChapterViews() {
    for (const Ref<ChapterLoader_S>& loader : std::exchange(chapterLoaders, {})) DestroyNow(loader);
    chapterPageItems.Recycle();
}

// --- the album ---

LevelPuzzleUICtrl::Chapters LevelPuzzleUICtrl::Album(const Chapters& complete, const Chapters& played) {
    Chapters album = complete;
    album.insert(album.end(), played.begin(), played.end());
    album.push_back(std::make_shared<ChapterData_S>());
    album.back()->isEmpty = true;
    return album;
}

void LevelPuzzleUICtrl::SortAlbum(Chapters& album, bool byTime) {
    const auto order = [byTime](const ChapterData_S& chapter) {
        const int64_t time = byTime ? chapter.getTimeDateTime.Ms() : 0;
        return std::tuple(chapter.isEmpty, -time, chapter.plaxpuzzleIndex);
    };
    std::stable_sort(album.begin(), album.end(),
                     [&](const auto& one, const auto& other) { return order(*one) < order(*other); });
}

void LevelPuzzleUICtrl::StartLoadRewards(GridLayout_M* grid) {
    if (std::exchange(isStartLoadRewards, true)) return;
    const PlaxpuzzleLevelControl& mode = PlaxpuzzleLevelControl::I();
    rewardChapters = Album(mode.Complete(), mode.Unlocked());
    SortAlbum(rewardChapters, true);
    const auto show = [this, grid](RewardPlaxPuzzleShow& item, int place) {
        item.SetData_M(rewardChapters[static_cast<size_t>(place)].get());
        grid->RefreshChildsLayout();
    };
    rewardShows.Fill("ui/MainMenu/items/RewardPlaxPuzzleShow", grid->Owner(), static_cast<int>(rewardChapters.size()),
                     show);
}

void LevelPuzzleUICtrl::SortRewardByTime(bool byTime) {
    SortAlbum(rewardChapters, byTime);
    for (size_t i = 0; i < rewardShows.size(); ++i)
        if (rewardShows[i]) rewardShows[i]->SetData_M(rewardChapters[i].get());
}

void LevelPuzzleUICtrl::CloseUIBefore() {
    ClearChapterViews();
    rewardShows.Recycle();
    isStartLoadRewards = false;
}

}  // namespace DrombPuzzle
