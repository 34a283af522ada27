#include "games/parking/toolkit/Roulette.h"

#include "framework/data/lang/LangModule.h"
#include "framework/ui/OptionalParts.h"
#include "games/parking/data/ConfigMgr.h"
#include "sdk/managers/AdsManager.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr int FramesLit = 15;
const std::vector<int>& Multipliers() { return Setting().GoldMultiply; }
}  // namespace

Roulette::Roulette(OutletOwner* window, const char* product)
    : btn_watchVedio{window, "btn_watchVedio"},
      Img_Multiply{window, "Img_Multiply"},
      Txt_Multiply{window, "Txt_Multiply"},
      Txt_Product{window, product} {}

int Roulette::Highest(int won) {
    const auto best = std::max_element(Multipliers().begin(), Multipliers().end());
    return best == Multipliers().end() ? 0 : won * *best;
}

void Roulette::Start(Scope& scope, int amount) {
    won = product = amount;
    if (won > 0) MakeSlots();  // nobody watches a video for nothing
    Show(btn_watchVedio, !slots.empty());
    if (Img_Multiply) Show(Img_Multiply->Parent(), !slots.empty());
    if (!slots.empty()) scope.Start(Spin());
}

void Roulette::Stop() {
    stopped = true;
    if (btn_watchVedio) btn_watchVedio->SetInteractable(false);
}

/// Side by side; where there are many, each is narrower.
void Roulette::MakeSlots() {
    SceneObject* const first = Img_Multiply && Img_Multiply->ChildCount() > 0 ? Img_Multiply->Child(0) : nullptr;
    if (!first || first->ChildCount() < 2) return;
    const std::vector<int>& times = Multipliers();
    constexpr float gap = 10;
    const float count = float(times.size());
    const float width = std::min(first->Size().x, Img_Multiply->Size().x / std::max(1.f, count) - gap);
    for (size_t i = 0; i < times.size(); ++i) {
        SceneObject* slot = i == 0 ? first : first->Copy(Img_Multiply.Get());
        slot->SetWidth(width);
        slot->SetAnchoredPosition({(float(i) - (count - 1) / 2) * (width + gap), 0});
        slots.push_back({times[i], slot->Child(0), slot->Child(1)->GetBelow<Text>(true)});
        SetText(slots.back().label.Get(), Format("X{0}", times[i]));
    }
}

Routine Roulette::Spin() {
    for (size_t lit = 0; !stopped; lit = (lit + 1) % slots.size()) {
        Light(lit);
        for (int frame = 0; frame < FramesLit && !stopped; co_await NextFrame())
            if (!ZephSDK::AdsManager::Instance().AwaitsVideo()) ++frame;  // what was asked for is what is paid
    }
}

void Roulette::Light(size_t lit) {
    for (size_t i = 0; i < slots.size(); ++i) {
        Show(slots[i].light.Get(), i == lit);
        if (slots[i].label) slots[i].label->SetColor(Color::Hex(i == lit ? 0xffffff : 0x999999));
    }
    product = won * slots[lit].times;
    SetText(Txt_Multiply, Format("{0} X{1}", LangText("SkinTryOut_SkinTryGet"), slots[lit].times));
    SetText(Txt_Product, ToText(product));
}

}  // namespace Proj_Tavik::UI::MainMenu
