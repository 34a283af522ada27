#include "games/parking/screens/overlays/TipTextUI.h"

#include "engine/canvas/Canvas.h"
#include "games/parking/controls/LaterControls.h"
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik::UI::MainMenu {

void TipTextUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    Show(objTip, false);
    Show(objTipNormal, false);
    in = GetArg<TipAnima>(0);
    out = GetArg<TipAnima>(1);
    auto* canvas = gameObject->GetOrAdd<Canvas>();
    canvas->overrideSorting = true;
    canvas->SetSorting("Top", 0);
    Listen(Msg::CloseTip, Bind<&TipTextUI::PopTipInTavik>(this));
    const std::string text = GetArg<std::string>(2);
    if (text.empty()) return;
    if (GlobalRegisterControl::curGame == int(GameNameEnum::weskal))
        PushTip(text);
    else
        PushTipInTavik(text);
}

void TipTextUI::Dispose() {
    tips.clear();
    ParkingScreen::Dispose();
}

SceneObject* TipTextUI::Write(SceneObject* copied, const std::string& text) {
    SceneObject* tip = copied->Copy(copied->Parent());
    tip->SetActive(true);
    SetText(tip->GetBelow<Text>(true), text);
    return tip;
}

// --- those that come and go ---

void TipTextUI::PushTip(const std::string& text) {
    if (!objTip) return;
    SceneObject* tip = Write(objTip.Object(), text);
    tips.emplace_back(tip);
    scope.Start(Live(tip));
    if (int(tips.size()) > TipControl::tipMaxCount) scope.Start(Remove(tips.front()));
    MoveUp();
}

/// Each stands above the next younger one.
void TipTextUI::MoveUp() {
    const float lowest = objTip.Object()->AnchoredPosition().y, height = objTip.Object()->Size().y;
    for (size_t i = 0; i + 1 < tips.size(); ++i)
        if (tips[i]) MoveAnchoredAxisTo(tips[i].Get(), Axis::Y, lowest + height * float(tips.size() - 1 - i), TipControl::animaInTime()).SetUnscaled();
}

Routine TipTextUI::Live(Ref<SceneObject> tip) {
    const float comes = TipControl::animaInTime();
    TipControl::PlayTipAnima(tip.Get(), in, ShowUIType::ShowIn, comes);
    co_await RealSeconds(comes + TipControl::stayTime());
    scope.Start(Remove(tip));
}

Routine TipTextUI::Remove(Ref<SceneObject> tip) {
    constexpr double Delay = 0.1;
    if (!tip) co_return;
    TipControl::PlayTipAnima(tip.Get(), out, ShowUIType::ShowOut, TipControl::animaInTime());
    co_await RealSeconds(Delay);
    if (!tip) co_return;
    std::erase(tips, tip);
    Destroy(tip);
}

// --- the one that stays ---

void TipTextUI::PushTipInTavik(const std::string& text) {
    if (!objTipNormal || !textTipNormal) return;
    PopTipInTavik();
    stayingTip = Write(objTipNormal.Get(), text);
}

void TipTextUI::PopTipInTavik() { Destroy(std::exchange(stayingTip, nullptr)); }

}  // namespace Proj_Tavik::UI::MainMenu
