#include "games/watersort/diamonds/DiamondPuzzleUIControl.h"

#include "common/game/GameClock.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"
#include "games/watersort/diamonds/DiamondPuzzleUI.h"
#include "games/watersort/diamonds/DiamondSpSelectItem.h"
#include "shell/widgets/UScrollRectHor.h"

namespace DrombPuzzle {

using UI::MainMenu::DiamondPuzzleUI;
using UI::MainMenu::DiamondSpSelectItem;
using UI::MainMenu::DrombPuzzleItem;

namespace {
constexpr float pageWidth = 816, pageGap = 100;
constexpr float tabWidth = 144, chosenTabWidth = 216, tabGap = 40, tabView = 1030;
float TabWidth(bool chosen) { return chosen ? chosenTabWidth : tabWidth; }
}  // namespace

const std::vector<std::shared_ptr<ChapterData_S>>& DiamondPuzzleUIControl::curNeedShowChapterDatas() const {
    return DiamondPlaxpuzzleControl::I().Chapters();
}

ChapterData_S* DiamondPuzzleUIControl::curChapter() const {
    const auto place = static_cast<size_t>(curChapterIndex - 1);
    return curChapterIndex > 0 && place < curNeedShowChapterDatas().size() ? curNeedShowChapterDatas()[place].get()
                                                                           : nullptr;
}

DiamondPuzzleUI* DiamondPuzzleUIControl::diamondPuzzleUI() const {
    return GameFramework::UIModule::I().GetLoaded<DiamondPuzzleUI>();
}

// --- where to begin ---

/// After the news of a picture that one, else the first that isn't complete.
void DiamondPuzzleUIControl::Init_OpenUI() {
    const auto& chapters = curNeedShowChapterDatas();
    const auto locked =
        std::find_if(chapters.begin(), chapters.end(), [](const auto& chapter) { return !chapter->isUnlock; });
    const auto open = std::find_if(chapters.begin(), chapters.end(),
                                   [](const auto& chapter) { return chapter->isUnlock && !chapter->IsCom(); });
    if (std::exchange(isUnlockOpen, false))
        curChapterIndex = std::max(1, static_cast<int>(locked - chapters.begin()));
    else
        curChapterIndex = open == chapters.end() ? 1 : (*open)->index;
    UpdateSelectSPBlockItem();
}

void DiamondPuzzleUIControl::UpdateSelectSPBlockItem() {
    int& chosen = PlaxpuzzleLevelControl::I().curSPBlockItemIndex = 0;
    if (const ChapterData_S* chapter = curChapter()) chapter->CheckAllLevelIsCom(chosen);
}

// --- tabs ---

std::vector<float> DiamondPuzzleUIControl::TabPositions(int count, int chosen) {
    std::vector<float> positions;
    float x = 0;
    for (int i = 1; i <= count; ++i) {
        positions.push_back(x);
        x += TabWidth(i == chosen) + tabGap;
    }
    return positions;
}

void DiamondPuzzleUIControl::InstantSelectFlag(SceneObject* row) {
    selectFlagParent = row;
    if (Count() < 2) return;
    row->SetWidth(chosenTabWidth + (tabWidth + tabGap) * static_cast<float>(Count() - 1));
    selectItems.Fill(
        "ui/MainMenu/items/DiamondSpSelectItem", row, Count(),
        [this](DiamondSpSelectItem& tab, int place) {
            tab.SetData(curNeedShowChapterDatas()[static_cast<size_t>(place)].get());
            tab.gameObject->SetAnchoredPosition(
                {TabPositions(Count(), curChapterIndex)[static_cast<size_t>(place)], 0});
        },
        [this] { RefreshSelectTab(); });
}

/// The chosen one stays in view.
void DiamondPuzzleUIControl::RefreshSelectTab() {
    if (!selectFlagParent || selectItems.size() == 0) return;
    const std::vector<float> positions = TabPositions(Count(), curChapterIndex);
    for (size_t i = 0; i < selectItems.size(); ++i) {
        if (!selectItems[i]) continue;
        selectItems[i]->RefreshSelect();
        selectItems[i]->gameObject->SetAnchoredPosition({positions[i], 0});
    }
    const float row = selectFlagParent->AnchoredPosition().x, tab = positions[static_cast<size_t>(curChapterIndex - 1)];
    if (row + tab + chosenTabWidth > tabView)
        selectFlagParent->SetAnchoredPosition({-std::min(tab, selectFlagParent->Size().x - tabView), 0});
    else if (row + tab < 0)
        selectFlagParent->SetAnchoredPosition({-std::max(tab - (tabView - chosenTabWidth), 0.f), 0});
}

// --- pages ---

void DiamondPuzzleUIControl::UIRrfresh(BlockTexture* picture) {
    if (Count() < 1) return;
    blockTexture = picture;
    SceneObject* content = picture->Owner();
    content->SetWidth((pageWidth + pageGap) * static_cast<float>(Count()));
    chapterScroll = content->Parent()->Get<UScrollRectHor>();
    chapterScroll->horizontal = Count() > 1;
    chapterScroll->SetData([this](int page) { ShowChapter(page + 1); }, nullptr, pageWidth, pageGap);
    chapterScroll->ShowIndex(curChapterIndex - 1);
    chapterPageItems.Fill(
        "ui/MainMenu/items/DrombPuzzleItem", content, Count(),
        [this](DrombPuzzleItem& page, int place) { FillPage(page, place); }, [this] { ShowChapter(curChapterIndex); });
}

void DiamondPuzzleUIControl::FillPage(DrombPuzzleItem& page, int place) {
    SceneObject* object = page.gameObject.Get();
    object->SetAnchoredPosition({(pageWidth + pageGap) * static_cast<float>(place), 0});
    ChapterData_S* chapter = curNeedShowChapterDatas()[static_cast<size_t>(place)].get();
    if (chapter->IsCom()) {
        chapterLoaders.push_back(New<ChapterLoader_S>(object, chapter));
    } else {
        chapterLoaders.push_back(New<ChapterLoader_S>(blockTexture.Get(), object, chapter, &page));
        if (chapter == curChapter()) chapterLoaders.back()->LoadBlockItems({}, &page);
        page.SetData(chapter);
    }
    page.SetActive(std::abs(chapter->index - curChapterIndex) < 2);
}

void DiamondPuzzleUIControl::ShowNearPages() {
    for (size_t i = 0; i < chapterPageItems.size(); ++i)
        if (chapterPageItems[i])
            chapterPageItems[i]->SetActive(std::abs(static_cast<int>(i) + 1 - curChapterIndex) < 2);
}

void DiamondPuzzleUIControl::ShowChapter(int index) {
    curChapterIndex = std::clamp(index, 1, std::max(1, Count()));
    UpdateSelectSPBlockItem();
    RefreshSelectTab();
    for (const Ref<ChapterLoader_S>& loader : chapterLoaders)
        if (loader) loader->Show(loader->Index == curChapterIndex);
    ShowNearPages();
    if (auto* screen = diamondPuzzleUI()) screen->RefreshSelectFlag();
}

void DiamondPuzzleUIControl::GotoShowChapter(int index) {
    if (index == curChapterIndex || index < 1 || index > Count()) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    if (chapterScroll) chapterScroll->ShowIndex(index - 1);
    ShowChapter(index);
}

// --- a piece ---

void DiamondPuzzleUIControl::UnlockOneSPBlockItem() {
    ChapterData_S* chapter = curChapter();
    const auto place = static_cast<size_t>(PlaxpuzzleLevelControl::I().curSPBlockItemIndex);
    if (!chapter || place >= chapter->plaxpuzzleLevelDataRecords.size()) return;
    ++chapter->comLevelNum;
    chapter->plaxpuzzleLevelDataRecords[place].isCom = true;
    if (chapter->IsCom()) chapter->getTimeDateTime = CommonGameModule::GameClock::GetCurDataTime();
    const auto loader = std::find_if(chapterLoaders.begin(), chapterLoaders.end(),
                                     [this](const auto& each) { return each && each->Index == curChapterIndex; });
    UpdateSelectSPBlockItem();
    if (loader == chapterLoaders.end()) return;
    (*loader)->Show(true);
    if (place < (*loader)->sPBlockItems.size() && (*loader)->sPBlockItems[place])
        (*loader)->sPBlockItems[place]->PlayShowAnim();
}

void DiamondPuzzleUIControl::CloseUI() {
    for (const Ref<ChapterLoader_S>& loader : std::exchange(chapterLoaders, {})) DestroyNow(loader);
    selectItems.Recycle();
    chapterPageItems.Recycle();
}

}  // namespace DrombPuzzle
