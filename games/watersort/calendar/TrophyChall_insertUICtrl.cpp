#include "games/watersort/calendar/TrophyChall_insertUICtrl.h"

#include "games/watersort/calendar/CalendarDayItem.h"
#include "games/watersort/calendar/TrophyChallUI.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "shell/widgets/AutoLayout_M.h"

namespace DrombPuzzle {

using UI::MainMenu::CalendarDayItem;

namespace {
TrophyLevelCtrl& Calendar() { return TrophyLevelCtrl::I(); }
}

UI::MainMenu::TrophyChall_insertUI* TrophyChall_insertUICtrl::trophyChall_InsertUI() const {
    auto& windows = GameFramework::UIModule::I();
    if (Switches().isOpenTrophyChall) return windows.GetLoaded<UI::MainMenu::TrophyChall_insertUI>();
    return windows.GetLoaded<UI::MainMenu::TrophyChallUI>();
}

// --- the month ---

void TrophyChall_insertUICtrl::InitShowCalendar(GridLayout_M* grid, int year, int month, std::function<void()> loaded) {
    constexpr int days = 42;
    if (year != -1 && month != -1) Calendar().UpdateSelectData(year, month);
    curSelectDataInfo = curShowDataInfo = Calendar().curSelectData;
    CLog::Log(Format("TrophyLevelCtrl.I.curSelectData:{0}:{1}:{2}", curSelectDataInfo.year, curSelectDataInfo.month,
                     curSelectDataInfo.day));
    const auto show = [this, grid](CalendarDayItem& item, int place) {
        item.onClick = [this] { ShowMonth(curShowDataInfo); };
        item.SetData(FirstCell().AddDays(place));
        grid->RefreshOneChildLayout(item.gameObject.Get());
    };
    dayItems.Fill("ui/MainMenu/items/CalendarDayItem", grid->Owner(), days, show, std::move(loaded), days);
}

/// A Sunday.
DataInfo TrophyChall_insertUICtrl::FirstCell() const {
    const DataInfo first(curShowDataInfo.year, curShowDataInfo.month, 1);
    return first.AddDays(-first.Date().DayOfWeek());
}

void TrophyChall_insertUICtrl::RefreshDays() {
    const DataInfo first = FirstCell();
    for (size_t i = 0; i < dayItems.size(); ++i)
        if (dayItems[i]) dayItems[i]->SetData(first.AddDays(static_cast<int>(i)));
    if (auto* screen = trophyChall_InsertUI()) screen->RefreshChangeTab();
}

void TrophyChall_insertUICtrl::ShowMonth(const DataInfo& date) {
    curShowDataInfo = date;
    RefreshDays();
}

void TrophyChall_insertUICtrl::MoveMonth(int months) {
    const DataInfo next = curShowDataInfo.AddMonths(months);
    Calendar().UpdateSelectData(next.year, next.month);
    ShowMonth(next);
}

void TrophyChall_insertUICtrl::CloseBefore() { dayItems.Recycle(); }

// --- the chosen day ---

bool TrophyChall_insertUICtrl::IsMinMonth() const { return curShowDataInfo.IsIn(Calendar().minDateTime); }
bool TrophyChall_insertUICtrl::CurSelectIsComData() const { return Calendar().IsComData(curSelectDataInfo); }
bool TrophyChall_insertUICtrl::CurSelIsUnlockLevel() const { return Calendar().CheckeDayUnlock(curSelectDataInfo); }

void TrophyChall_insertUICtrl::StartGame() {
    Calendar().curSelectData = curSelectDataInfo;
    Calendar().EnterModel();
}

void TrophyChall_insertUICtrl::LoadTrophyImg(int id, Delegate<Texture*> done) {
    constexpr int firstGrey = 100;
    GameServices::I().loadSpriteCtrl.SetTexture(
        id > firstGrey ? Format("Trophy/{0}_gray.png", id - firstGrey) : Format("Trophy/{0}.png", id), std::move(done));
}

void TrophyChall_insertUICtrl::ShowCup(RawImage* picture, int month) {
    LoadTrophyImg(month, {picture, [picture](Texture* texture) {
                              if (!texture) return;
                              picture->SetTexture(texture);
                              picture->SetAlpha(1);
                          }});
}

}  // namespace DrombPuzzle
