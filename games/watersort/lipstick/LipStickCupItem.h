#pragma once
#include "engine/canvas/Groups.h"
#include "games/watersort/board/views/CupItem.h"

namespace DrombPuzzle::UI::MainMenu {

/// A tube of the lipstick mode. What falls in glitters, and full with one shade it turns into a lipstick: the tip
/// rises, the lid closes.
class LipStickCupItem : public CupItem {
public:
    LipStickCupItem() { wave.ownEffect = "effect/ui/JYV_Effect_SL_X"; }
    void SetCupSize() override;
    void SetReceiveParShow(bool show, Color colour) override;
    void AwaitPour() override {}  // it glitters from the first pour to the last
    void ShowCap(bool show) override;
    void ShowComState() override;
    void PlayComAnim() override;
    void CloseAlone(int colour, bool celebrates) override;

    Outlet<AlphaGroup> objCupCom{this, "objCupCom"};   // the lipstick
    Outlet<Image> imgCupCom{this, "imgCupCom"};        // its case
    Outlet<Image> imgCupComTop{this, "imgCupComTop"};  // its tip
    Outlet<SceneObject> ComLigEff{this, "ComLigEff"};

private:
    /// From the tube, 0, to the lipstick, 1.
    void Blend(float part);
    void Dye();
    /// The tip rises out of the case.
    void TurnIntoLipstick(std::function<void()> then);
    void CloseLid();

    Tween lipTween;
    NormalEffect glitter{1021}, light{1022};
};

}  // namespace DrombPuzzle::UI::MainMenu
