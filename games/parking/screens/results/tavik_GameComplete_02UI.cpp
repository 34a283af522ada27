#include "games/parking/screens/results/tavik_GameComplete_02UI.h"

#include "framework/data/lang/LangModule.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/helpers/Reports.h"
#include "sdk/managers/AdsManager.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr float NextAfter = 2, CloseAfter = 2;
constexpr int FramesLit = 15;
}  // namespace

void tavik_GameComplete_02UI::OpenLater() {
    GameCompleteUI::OpenLater();
    Show(btn_next, false);
    const SkinProgress progress = ShowSkinProgress();
    if (progress == SkinProgress::None) HideSkinProgress();
    if (progress != SkinProgress::Earned) ShowContinueLater();
    OnTap(btn_next, [this] { Take(addMoney); });
    const auto add = [](int gold) {
        Levels().userDataManager->AddGold(gold);
        ReportMediator::ReportGoldItemAdd(gold, "completeNormalLevel", false);
    };
    OnVideo(btn_watchVedio, {[this] { return multipliedGold - addMoney; }, add}, [this] { Take(multipliedGold); });
    SpinRoulette();
}

void tavik_GameComplete_02UI::ShowContinue() { Show(btn_next, !claimed); }

// --- the roulette ---

void tavik_GameComplete_02UI::SpinRoulette() {
    Tween::Call([this] { ShowContinue(); }, NextAfter).Under(scope);
    const std::vector<int>& times = ConfigMgr::Instance().settingConfig.GoldMultiply;
    for (size_t i = 0; Img_Multiply && i < times.size(); ++i) {
        const SceneObject* slot = Img_Multiply->Child(int(i));
        if (!slot || slot->ChildCount() < 2) break;
        slots.push_back({times[i], slot->Child(0), slot->Child(1)->GetBelow<Text>(true)});
        SetText(slots.back().label.Get(), Format("X{0}", times[i]));
    }
    Show(btn_watchVedio, !slots.empty());
    if (!slots.empty()) scope.Start(Spin());
}

Routine tavik_GameComplete_02UI::Spin() {
    for (size_t lit = 0; !claimed; lit = (lit + 1) % slots.size()) {
        Light(lit);
        for (int frame = 0; frame < FramesLit && !claimed; co_await NextFrame())
            if (!ZephSDK::AdsManager::Instance().AwaitsVideo()) ++frame;  // what was asked for is what is paid
    }
}

void tavik_GameComplete_02UI::Light(size_t lit) {
    for (size_t i = 0; i < slots.size(); ++i) {
        Show(slots[i].light.Get(), i == lit);
        if (slots[i].label) slots[i].label->SetColor(Color::Hex(i == lit ? 0xffffff : 0x999999));
    }
    multipliedGold = addMoney * slots[lit].times;
    SetText(Txt_Multiply, Format("{0} X{1}", LangText("SkinTryOut_SkinTryGet"), slots[lit].times));
    SetText(Txt_Gold, ToText(multipliedGold));
}

// --- taking the gold ---

void tavik_GameComplete_02UI::Take(int gold) {
    if (std::exchange(claimed, true)) return;
    if (btn_watchVedio) btn_watchVedio->SetInteractable(false);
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
