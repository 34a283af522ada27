#include "games/drawline/race/RaceAwardUI.h"

#include "framework/ui/OptionalParts.h"
#include "games/drawline/level/LevelProgress.h"
#include "games/drawline/race/RaceInfoUI.h"
#include "games/drawline/skin/CoinFlight.h"
#include "games/drawline/skin/SkinControl.h"

namespace Proj_Quib::UI::MainMenu {

void RaceAwardUI::Awake() {
    AddClick(btnGet, [this] {
        if (std::exchange(canCollect, false))
            scope.Start(Collect());
        else
            CloseSelf();  // who taps while the coins fly wants to go on
    });
    const int rank = GetArg<int>(0);
    coins = GetArg<int>(1);
    UIExtension::SetSprite(imgAwardIcon.Get(), "Quib_bxlq_icon0" + ToText(rank), "RaceEndUI");
    if (rank >= 1 && rank <= 3)
        UIExtension::SetSprite(imgCion.Get(), RaceInfoUI::chests[static_cast<size_t>(rank - 1)], UIAtlas::ItemIcon);
    SetText(txtRank, ToText(rank));
    SetText(txtcoinNum, "+" + ToText(coins));
    SetText(txt_moneyValue, ToText(Skin::SkinControl::I().CurMoney() - coins));
}

Routine RaceAwardUI::Collect() {
    co_await FlyCoins(GoldIconItem.Object(), img_money.Object(), coins, txt_moneyValue.Get());
    CloseSelf();
}

void RaceAwardUI::Dispose() {
    if (const Ref levels = Level::LevelProgress::current) levels->canShowSpecialLevelUI = true;
    BaseUI::Dispose();
}

}  // namespace Proj_Quib::UI::MainMenu
