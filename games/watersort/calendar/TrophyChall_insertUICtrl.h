#pragma once
#include "engine/draw/Texture.h"
#include "framework/core/SingleClass.h"
#include "games/watersort/data/DataInfo.h"
#include "games/watersort/toolkit/PooledItems.h"

class GridLayout_M;

namespace DrombPuzzle {

namespace UI::MainMenu {
class CalendarDayItem;
class TrophyChall_insertUI;
}  // namespace UI::MainMenu

/// A month of the trophy calendar, as its screen shows it: six weeks of days, of which one is chosen.
class TrophyChall_insertUICtrl : public GameFramework::SingleClass<TrophyChall_insertUICtrl> {
public:
    DataInfo curSelectDataInfo;   // the chosen day
    DataInfo curShowDataInfo;     // the month that is shown
    bool isOpenBtnGuide = false;  // the calendar is to point at its start button

    /// Year and month -1: where the player's day is.
    void InitShowCalendar(GridLayout_M* grid, int year, int month, std::function<void()> loaded);
    void ShowMonth(const DataInfo& date);
    void ShowNextMonth() { MoveMonth(1); }
    void ShowPreMonth() { MoveMonth(-1); }
    void CloseBefore();

    bool IsMaxMonth() const { return curShowDataInfo.IsIn(DataInfo::Today()); }
    bool IsMinMonth() const;
    bool IsSelectCurMonthDate() const { return curSelectDataInfo.IsIn(DataInfo::Today()); }
    bool CurSelectIsComData() const;
    bool CurSelIsUnlockLevel() const;

    /// Plays the chosen day.
    void StartGame();
    /// The cup of a month, 1 to 12; from 101 on in grey.
    static void LoadTrophyImg(int id, Delegate<Texture*> done);
    static void ShowCup(RawImage* picture, int month);
    /// The open calendar, in either form.
    UI::MainMenu::TrophyChall_insertUI* trophyChall_InsertUI() const;

private:
    void MoveMonth(int months);
    void RefreshDays();
    DataInfo FirstCell() const;

    UI::MainMenu::PooledItems<UI::MainMenu::CalendarDayItem> dayItems;
};

inline TrophyChall_insertUICtrl& Trophies() { return TrophyChall_insertUICtrl::Instance(); }

}  // namespace DrombPuzzle
