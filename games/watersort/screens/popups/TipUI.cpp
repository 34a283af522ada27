#include "games/watersort/screens/popups/TipUI.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/UtilityHelper.h"

namespace DrombPuzzle::UI::MainMenu {

void TipUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    const bool cheers = GetArg<bool>(1);
    Show(Plate, !cheers), Show(Ribbon, cheers);
    SetText(cheers ? texCheer : texTipContent01, GetArg<std::string>(0));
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
