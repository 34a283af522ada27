#pragma once
#include "games/watersort/data/DataInfo.h"
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle::UI::MainMenu {

/// A day of the shown month. Days of other months are blank, later ones can't be chosen.
class CalendarDayItem : public PooledItem {
public:
    void Awake() override { AddClick(gameObject, &CalendarDayItem::OnClickDay); }
    void SetData(const DataInfo& date);
    void Recycle() override;

    std::function<void()> onClick;

    Outlet<Image> Tile{this, "Tile"};
    Outlet<Image> imgSelectFlg{this, "imgSelectFlg"};
    Outlet<Image> imgCurDataFlg{this, "imgCurDataFlg"};
    Outlet<Image> imgComFlg{this, "imgComFlg"};
    Outlet<Text> texDay{this, "texDay"};

private:
    void ShowDay();
    bool IsPlayable() const;
    void OnClickDay();
    DataInfo dayDate;
};

}  // namespace DrombPuzzle::UI::MainMenu
