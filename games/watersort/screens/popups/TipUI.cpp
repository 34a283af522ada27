#include "games/watersort/screens/popups/TipUI.h"

#include "games/watersort/data/UtilityHelper.h"

namespace DrombPuzzle::UI::MainMenu {

void TipUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    if (texTipContent01) texTipContent01->SetText(GetArg<std::string>(0));
}

void TipUI::OpenLater() {
    BaseUI::OpenLater();
    if (!obj) return CloseSelf();
    Sequence show;
    show.Append(MoveAnchoredTo(obj.Get(), {}, 0.5f)).Join(FadeTo(obj.Get(), 1, 0.5f));
    show.Append(FadeTo(obj.Get(), 0, 0.5f)).Join(MoveAnchoredTo(obj.Get(), {0, 80}, 0.5f));
    show.SetUnscaled().Under(this).OnComplete([this] { CloseSelf(); });
}

}  // namespace DrombPuzzle::UI::MainMenu
