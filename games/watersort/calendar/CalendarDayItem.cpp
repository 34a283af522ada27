#include "games/watersort/calendar/CalendarDayItem.h"

#include "games/watersort/calendar/TrophyChall_insertUICtrl.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/data/AudioCtrl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
const Color selectCol, curMonthCol = Color::Hex(0x1787DC), otherMonthCol = Color::Hex(0xB9A58C);
}  // namespace

void CalendarDayItem::SetData(const DataInfo& date) {
    dayDate = date;
    ShowDay();
}

bool CalendarDayItem::IsPlayable() const {
    return dayDate.IsIn(Trophies().curShowDataInfo) && dayDate <= DataInfo::Today();
}

void CalendarDayItem::ShowDay() {
    const bool playable = IsPlayable(), isSelected = playable && dayDate == Trophies().curSelectDataInfo,
               isWon = playable && TrophyLevelCtrl::I().IsComData(dayDate);
    Tile.Object()->SetActive(playable);
    imgSelectFlg.Object()->SetActive(isSelected);
    imgComFlg.Object()->SetActive(isWon && !isSelected);
    imgCurDataFlg.Object()->SetActive(playable && dayDate == DataInfo::Today() && !isSelected);
    texDay->SetText(std::to_string(dayDate.day));
    texDay.Object()->SetActive(dayDate.IsIn(Trophies().curShowDataInfo) && (!isWon || isSelected));
    texDay->SetColor(isSelected ? selectCol : playable ? curMonthCol : otherMonthCol);
}

void CalendarDayItem::OnClickDay() {
    CLog::Log(Format("self_Click:{0}:{1}", dayDate.IsIn(Trophies().curShowDataInfo), dayDate <= DataInfo::Today()));
    if (!IsPlayable()) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    Trophies().curSelectDataInfo = dayDate;
    if (onClick) onClick();
}

void CalendarDayItem::Recycle() {
    onClick = nullptr;
    PooledItem::Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
