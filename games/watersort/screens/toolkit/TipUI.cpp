#include "games/watersort/screens/toolkit/TipUI.h"

#include "games/watersort/data/UtilityHelper.h"

namespace DrombPuzzle::UI::MainMenu {

void TipUI::Refresh() {
    UtilityHelper::ChangeFont(gameObject.Get());
    if (texTipContent01) texTipContent01->SetText(GetArg<std::string>());
}

void TipUI::OpenLater() {
    constexpr float Part = 0.5f, Rise = 80;
    Sequence show;
    show.Append(MoveAnchoredTo(obj.Get(), {}, Part)).Join(FadeTo(obj.Get(), 1, Part));
    show.Append(MoveAnchoredTo(obj.Get(), {0, Rise}, Part)).Join(FadeTo(obj.Get(), 0, Part).SetEase(Ease::InCubic));
    show.SetUnscaled().OnComplete([this] { CloseSelf(); }).Under(this);
}

}  // namespace DrombPuzzle::UI::MainMenu
