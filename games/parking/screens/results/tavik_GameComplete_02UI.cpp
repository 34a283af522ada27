#include "games/parking/screens/results/tavik_GameComplete_02UI.h"

#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr float NextAfter = 2, CloseAfter = 2;
}  // namespace

void tavik_GameComplete_02UI::OpenLater() {
    GameCompleteUI::OpenLater();
    Show(btn_next, false);
    const SkinProgress progress = ShowSkinProgress();
    if (progress == SkinProgress::None) HideSkinProgress();
    if (progress != SkinProgress::Earned) ShowContinueLater();
    OnTap(btn_next, [this] { Take(addMoney); });
    const auto add = [](int gold) {
        User().AddGold(gold);
        ReportMediator::ReportGoldItemAdd(gold, "completeNormalLevel", false);
    };
    OnVideo(roulette.btn_watchVedio, {[this] { return roulette.Product() - addMoney; }, add},
            [this] { Take(roulette.Product()); });
    roulette.Start(scope, addMoney);
    Tween::Call([this] { ShowContinue(); }, NextAfter).Under(scope);
}

void tavik_GameComplete_02UI::ShowContinue() { Show(btn_next, !claimed); }

// --- taking the gold ---

void tavik_GameComplete_02UI::Take(int gold) {
    if (std::exchange(claimed, true)) return;
    roulette.Stop();
    addMoney = gold;
    scope.Start(FlyGoldAndGoOn());
}

/// Once the screen of a new scenery has closed: below it nobody would see the gold, nor where the level goes on.
Routine tavik_GameComplete_02UI::FlyGoldAndGoOn() {
    co_await Until([] { return !IsCovered(); });
    FlyGoldSoon();
    Tween::Call([this] { GoOn(); }, CloseAfter).Under(scope);
}

}  // namespace Proj_Tavik::UI::MainMenu
