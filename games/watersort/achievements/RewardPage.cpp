#include "games/watersort/achievements/RewardPage.h"

#include "games/watersort/calendar/TrophyChall_insertUICtrl.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

const std::vector<ChapterGetYearData>& WonPictures() { return OnlineALevelCtrl::I().GetPlaxpuzzleRecordList; }
bool HasPictures() {
    return OnlineALevelCtrl::I().IsOpenModel() && (OnlineALevelCtrl::I().IsAlreadyUnlock() || !WonPictures().empty());
}
bool HasCups() { return TrophyLevelCtrl::I().IsAlreadyUnlock(); }

}  // namespace

// --- a cup, or a picture ---

void RewardView::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    imgPlaxpuzzleIcon->SetAlpha(0);  // until it has come
}

void RewardView::SetData(int year, int month) {
    constexpr int firstGrey = 100;
    const bool isWon = TrophyLevelCtrl::I().IsComData(year, month);
    objFrame->SetActive(false);
    imgPlaxpuzzleIcon.Object()->SetSize({160, 170});
    texPlaxpuzzleName->SetText("");
    texGetTime->SetText(LangConfigHelper::GetMonthLang(month, true));
    TrophyChall_insertUICtrl::LoadTrophyImg(isWon ? month : firstGrey + month, Bind<&RewardView::ShowIcon>(this));
    AddClick(gameObject, [year, month, isWon] {
        AudioCtrl::PlayAudio(SoundId::Click);
        if (isWon) {
            OpenWindow("TrophyIntroUI", Args::Of(year, month));
            return;
        }
        const bool hasPage = Switches().isOpenTrophyChall;
        if (HomeScreen* home = hasPage ? Home::I().Screen() : nullptr) {
            TrophyLevelCtrl::I().UpdateSelectData(year, month);
            home->TurnTo(PageType::TrophyPage);
        } else {
            OpenWindow("TrophyChallUI", Args::Of(Value(), year, month, false));
        }
    });
}

void RewardView::SetData(std::shared_ptr<ChapterData> picture) {
    chapterData = std::move(picture);
    objFrame->SetActive(true);
    imgPlaxpuzzleIcon.Object()->SetSize({320, 320});
    texPlaxpuzzleName->SetText(GameFramework::LangText(chapterData->drombpuzzleNameKey));
    texGetTime->SetText(chapterData->GetDayStr_Dot(true));
    chapterData->LoadTex(Bind<&RewardView::ShowIcon>(this));
    AddClick(gameObject, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        OpenWindow("PlaxpuzzleShowUI", Args::Of(static_cast<Object*>(chapterData.get())));
    });
}

void RewardView::ShowIcon(Texture* texture) {
    if (!texture || !imgPlaxpuzzleIcon) return;
    imgPlaxpuzzleIcon->SetTexture(texture);
    imgPlaxpuzzleIcon->SetAlpha(1);
}

void RewardView::Recycle() {
    if (chapterData) chapterData->RemoveLoadTexCallBack(Bind<&RewardView::ShowIcon>(this));
    PooledItem::Recycle();
}

// --- a year ---

void RewardYearItem::Awake() { UtilityHelper::ChangeFont(gameObject.Get()); }

void RewardYearItem::SetData(int year) {
    const DataInfo today = DataInfo::Today(), &first = TrophyLevelCtrl::I().minDateTime;
    const int last = year == today.year ? today.month : 12, from = year == first.year ? first.month : 1;
    objContent->itemRowNum = 3;
    objContent->perItemW = 180;
    objContent->perItemH = 222;
    objContent->itemGapW = 80;
    objContent->itemGapH = 30;
    Fill(year, last - from + 1, [=](RewardView& view, int place) { view.SetData(year, last - place); });
}

void RewardYearItem::SetData(const ChapterGetYearData& won) {
    objContent->itemRowNum = 2;
    objContent->perItemW = 358;
    objContent->perItemH = 456;
    objContent->itemGapW = 40;
    objContent->itemGapH = 20;
    Fill(won.year, static_cast<int>(won.chapterDatas.size()),
         [pictures = won.chapterDatas](RewardView& view, int place) {
             view.SetData(pictures[pictures.size() - 1 - static_cast<size_t>(place)]);
         });
}

void RewardYearItem::Fill(int year, int count, ShowReward show) {
    constexpr float Head = 110, Foot = 30;
    const GridLayout_M& grid = *objContent.Get();
    const int lines = (std::max(count, 0) + grid.itemRowNum - 1) / grid.itemRowNum;
    texYear->SetText(ToText(year));
    // at once as high as it will be, so that the years below don't move
    gameObject->SetHeight(Head + static_cast<float>(lines) * (grid.perItemH + grid.itemGapH) - grid.itemGapH + Foot);
    rewards.Fill(
        "ui/mainmenu/items/RewardView", objContent.Object(), count,
        [this, show = std::move(show)](RewardView& view, int place) {
            view.gameObject->SetSize({objContent->perItemW, objContent->perItemH});
            show(view, place);
            objContent->RefreshOneChildLayout(view.gameObject.Get());
        },
        {}, grid.itemRowNum);
}

void RewardYearItem::Recycle() {
    rewards.Recycle();
    PooledItem::Recycle();
}

// --- the page ---

bool RewardPage::IsOpen() { return HasPictures() || HasCups(); }

void RewardPage::Awake() {
    const std::pair<Button*, RewardPageName> tabs[] = {
        {PlaxpuzzleRewardButton.Get(), RewardPageName::PlaxpuzzleRewarsPage},
        {TrophyRewardButton.Get(), RewardPageName::TrophyRewardPage}};
    for (const auto& [tab, list] : tabs)
        AddClick(tab, [this, list = list] {
            if (lists.IsShown(list)) return;
            AudioCtrl::PlayAudio(SoundId::Click);
            lists.Show(list);
        });
}

void RewardPage::Show(RewardPageName list, SceneObject* carousel) {
    if (!lists.open.empty()) {
        if (list != RewardPageName::None) lists.Show(list, false);
        return;
    }
    if (HasPictures())
        lists.open.push_back(
            {RewardPageName::PlaxpuzzleRewarsPage, PlaxpuzzleRewardButton.Object(), RewardContent.Object()});
    if (HasCups())
        lists.open.push_back(
            {RewardPageName::TrophyRewardPage, TrophyRewardButton.Object(), TrophyRewardContent.Object()});
    objLable->SetActive(lists.open.size() > 1);
    Lists->Stretch(0, 0, 0, lists.open.size() > 1 ? objLable->Size().y + 16 : 0);
    objNoReward->SetActive(WonPictures().empty());
    if (list == RewardPageName::None && WonPictures().empty()) list = RewardPageName::TrophyRewardPage;
    lists.Start(scope, *RewardScrollView.Get(), list, carousel);
    FillPictures();
    FillCups();
}

void RewardPage::FillPictures() {
    if (!HasPictures()) return;
    pictures.Fill("ui/mainmenu/items/RewardYearItem", RewardContent->content.Get(),
                  static_cast<int>(WonPictures().size()), [](RewardYearItem& year, int place) {
                      year.SetData(WonPictures()[WonPictures().size() - 1 - static_cast<size_t>(place)]);
                  });
}

void RewardPage::FillCups() {
    if (!HasCups()) return;
    const int thisYear = DataInfo::Today().year;
    cups.Fill("ui/mainmenu/items/RewardYearItem", TrophyRewardContent->content.Get(),
              thisYear - TrophyLevelCtrl::I().minDateTime.year + 1,
              [thisYear](RewardYearItem& year, int place) { year.SetData(thisYear - place); });
}

void RewardPage::Recycle() {
    pictures.Recycle();
    cups.Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
