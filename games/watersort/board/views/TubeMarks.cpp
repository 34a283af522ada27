#include "games/watersort/board/views/TubeMarks.h"

#include "framework/ui/UI.h"
#include "games/watersort/board/CupCtrl.h"

namespace DrombPuzzle {

using GameFramework::Show;

TubeMarks::TubeMarks(OutletOwner* tube)
    : flag(tube),
      objTap(tube, "objTap"),
      imgSwiftOff(tube, "imgSwiftOff"),
      imgSwiftOn(tube, "imgSwiftOn"),
      objDiamond(tube, "objDiamond"),
      diamondLig(tube, "diamondLig"),
      imgDiamond(tube, "imgDiamond") {}

void TubeMarks::SetSize(float floor) {
    CupSizeAdpatSystem& sizes = Sizes();
    if (objTap) {
        const Vec2 tap(sizes.cupTapWH_value.CurValue01(), sizes.cupTapWH_value.CurValue02());
        objTap->SetSize(tap);
        objTap->SetAnchoredPosition({0, sizes.cupTapBottonGcupH_value.CurValue01() + 0.5f * tap.y});
        for (SceneObject* each : {imgSwiftOff.Get(), imgSwiftOn.Get()}) {
            if (!each) continue;
            each->SetSize({sizes.cupTapSwiftWH_value.CurValue01(), sizes.cupTapSwiftWH_value.CurValue02()});
            each->SetAnchoredPosition({0, sizes.cupTapSwiftPosYtapH_value.CurValue01()});
        }
    }
    if (!objDiamond) return;
    sizes.SetDiamondSize();
    objDiamond->SetSize({sizes.diamondWH.CurValue01(), sizes.diamondWH.CurValue02()});
    diamondHeight = floor + 0.5f * sizes.diamondWH.CurValue01();
    objDiamond->SetAnchoredPosition({objDiamond->AnchoredPosition().x, diamondHeight});
}

void TubeMarks::ShowFaucet(bool on, bool show) {
    if (!objTap) return;
    Show(objTap, show);
    Show(imgSwiftOn, on);
    Show(imgSwiftOff, !on);
}

void TubeMarks::ShowDiamond(bool show, float tubeTilt) {
    floating.Stop();
    if (!objDiamond) return;
    GameFramework::UIExtension::SetAlpha(imgDiamond.Get(), show ? 1 : 0);
    Show(diamondLig, show);
    objDiamond->SetAnchoredPosition({objDiamond->AnchoredPosition().x, diamondHeight});
    if (!show) return;
    TurnDiamond(tubeTilt);
    floating = MoveAnchoredAxisTo(objDiamond.Get(), Axis::Y, diamondHeight + Sizes().curDiamondUpValue(), 1.4f)
                   .SetEase(Ease::Linear)
                   .SetLoops(-1, Loop::Yoyo)
                   .SetRest(1);
}

void TubeMarks::TurnDiamond(float tubeTilt) {
    constexpr float lean = 14;  // degrees on the screen
    if (objDiamond) objDiamond->SetLocalEuler({0, 0, lean - tubeTilt});
}

}  // namespace DrombPuzzle
