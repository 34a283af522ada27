#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/sticks/BallMoveReader.h"
#include "games/watersort/sticks/CupStickControl.h"

namespace DrombPuzzle::UI::MainMenu {

/// A piece of food on a skewer. Where the skewer isn't hidden within it, a part of that is drawn over the piece.
class PickItem : public BaseItem {
public:
    int ColorId = 0;  // its kind
    Ref<BallMoveReader> moveReader;

    void SetData(int kind);
    /// Sits it down there.
    void ResetSize(int slot);
    void SetSpriteCom(bool finished);
    /// Wrapped up: nobody sees what it is.
    void ShowMask(bool on);
    /// The skewer over its edges: only where it sits on one.
    void ShowStick(bool on);
    /// It has reached its slot.
    void SitDown(Vec2 place);
    void Move(float speed);
    /// Turns into what it looks like on a finished skewer.
    void Finish();
    bool comMove() const { return !moveReader || !moveReader->isStartRead(); }
    void Recycle();
    void Dispose() override { Recycle(); }

    Outlet<Image> Img{this, "Img"};
    Outlet<SceneObject> imgTopShow{this, "imgTopShow"};
    Outlet<SceneObject> imgDownShow{this, "imgDownShow"};
    Outlet<SceneObject> imgMask{this, "imgMask"};

protected:
    void InitializeComponent() override;

private:
    void Land();

    Tween squash;
    StickLooks::Insert insert;
    float sizeFactor = 1;
};

/// What a skewer of some kinds turns into when it is finished.
class PickComItem : public BaseItem {
public:
    void SetCapImg(int kind);
    void Recycle();
    void Dispose() override { Recycle(); }

    Outlet<Image> Img{this, "Img"};
    Outlet<SceneObject> imgTopShow{this, "imgTopShow"};
    Outlet<SceneObject> imgDownShow{this, "imgDownShow"};
};

}  // namespace DrombPuzzle::UI::MainMenu
