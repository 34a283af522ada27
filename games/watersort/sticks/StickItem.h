#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/board/CupItemData.h"
#include "games/watersort/board/ICupItem.h"
#include "games/watersort/board/views/PourFlag.h"
#include "games/watersort/data/EffectCtrl.h"

namespace engine {
class Canvas;
}
namespace DrombPuzzle {
class StickItemCtrl;
}

namespace DrombPuzzle::UI::MainMenu {

class PickComItem;
class PickItem;

/// The picture of one skewer: the stick, what it holds, and how it looks when it is done.
///
///     StickItemCtrl* stick = BindItem<StickItem>(pooledObject)->SetData(data);
class StickItem : public BaseItem {
public:
    Ref<StickItemCtrl> itemCtrl;  // its logic, made by `SetData`
    std::function<void()> onClick;

    StickItemCtrl* SetData(const CupItemData& data);

    // --- place and size ---
    CupPlace Place() const;
    void SetInitPos(Vec2 position) { gameObject->SetAnchoredPosition(position); }
    void SetCupSize();
    /// Of the uppermost piece, as pieces are placed: above the tip.
    Vec2 LiftedPlace() const;
    Vec2 ToWorld(Vec2 place) const { return objPicks->ToWorld(place); }
    /// Before all others, for food that flies here.
    void AddSortingOrder();
    void ResetSortingOrder();

    // --- its pieces ---
    void SpawnPiece(std::function<void(PickItem*)> arrived);
    /// From another skewer. It stays where it is on the screen.
    void Take(PickItem& piece);

    // --- marks, joy and completion ---
    /// Not in a film.
    void ShowFlag(bool show, bool canReceive);
    void Shake();
    void Hop() { Jump(26, 0); }
    void DropIn(float delay);
    void Cheer(float delay);
    /// Off: as if it had never been complete.
    void ShowCap(bool show);
    void ShowComState() { ShowCap(true); }
    void PlayComAnim();

    void Recycle();
    void Dispose() override { Recycle(); }

    Outlet<SceneObject> objCup{this, "objCup"};  // all that moves with the skewer
    Outlet<SceneObject> touch{this, "Touch"};
    Outlet<SceneObject> imgStick{this, "imgStick"};
    Outlet<SceneObject> objPicks{this, "objPicks"};  // at the lowest piece's foot
    Outlet<SceneObject> objCaps{this, "objCaps"};
    Outlet<SceneObject> objComEff{this, "objComEff"};
    PourFlag flag{this};

protected:
    void InitializeComponent() override;
    void OnDestroyed() override;
    /// Without logic: the skewer draws within the window that holds it, and takes no taps.
    void ShowAlone();
    /// Steam, and each piece, the lowest first in the list, turns into what it looks like on a finished skewer; or a
    /// few other things take their place.
    void Finish(const std::vector<Ref<PickItem>>& pieces, int capacity, std::function<void()> admired = {});

private:
    void Click();
    void Jump(float height, float delay);
    void SetUpView();
    void SpawnCaps(int kind, int capacity);
    void PlaceCap(SceneObject* object, int place, int count, int kind, int capacity);

    Ref<Canvas> canvas;
    std::vector<Ref<PickComItem>> caps;
    NormalEffect comEffect;
    Tween hop, shake, comTween;
    bool recycled = false;
    int capsWanted = 0;  // those of an earlier completion come too late
};

}  // namespace DrombPuzzle::UI::MainMenu
