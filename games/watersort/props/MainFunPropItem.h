#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/UI.h"
#include "games/watersort/props/MainFunPropControl.h"

namespace DrombPuzzle::UI::MainMenu {

/// The button of one prop below the board. It has five faces, see `ItemState`.
class MainFunPropItem : public BaseItem {
public:
    /// Of its template, as the layout has it.
    static const char* Path();
    void InitializeComponent() override;
    void SetData(MainFunPropControl* control);
    /// Back to the pool.
    void Recycle();
    void Dispose() override;

    /// On: it takes no taps. One that came while the water flowed counts afterwards.
    void SetMask(bool on);
    void RefreshCurItemState(ItemState state);
    void RefreshItemNumShow();
    /// The bubble floats above it while the prop asks to be noticed.
    void RefreshTipGuideAima();

private:
    void RefreshBtnSprites();
    void RefreshIcons();
    void RefreshADNumShow();
    void RefreshTipGuideSkin();
    void SetGrayLook(bool gray);
    bool IsOut() const;
    void KeepTipOnScreen();
    void BindButtons();
    void OnUseClick();
    void OnEarlyTap(PointerEvent& tap);
    void OnForceGuideClick();
    void OnGrayClick();

    // the faces
    Outlet<Button> btnDirecUseItem{this, "btnDirecUseItem"};
    Outlet<Button> DirecUseItemGray{this, "DirecUseItemGray"};
    Outlet<SceneObject> objADItem{this, "objADItem"};
    Outlet<UIVideoBtn> btnItemAD{this, "btnItemAD"};
    Outlet<Button> ADItemGray{this, "ADItemGray"};
    Outlet<Button> btnForceGuide{this, "btnForceGuide"};
    // how many are held, and how many a video brings
    Outlet<Text> texItemNum{this, "texItemNum"};
    Outlet<Text> texItemNumGray{this, "texItemNumGray"};
    Outlet<Text> texItemADNum{this, "texItemADNum"};
    Outlet<Text> texItemADNumGray{this, "texItemADNumGray"};
    Outlet<SceneObject> texAddSign{this, "texAddSign"};
    Outlet<SceneObject> texAddSignGray{this, "texAddSignGray"};
    Outlet<Image> imgIcon01{this, "imgIcon01"};
    Outlet<Image> imgIcon02{this, "imgIcon02"};
    Outlet<Image> imgIcon03{this, "imgIcon03"};
    Outlet<Image> imgIcon04{this, "imgIcon04"};
    Outlet<Image> imgIcon05{this, "imgIcon05"};
    // the bubble
    Outlet<SceneObject> objTipGuide{this, "objTipGuide"};
    Outlet<Text> texTipGuide{this, "texTipGuide"};
    Outlet<Image> imgTipGuideArrow{this, "imgTipGuideArrow"};
    Outlet<Image> imgTipGuideBg{this, "imgTipGuideBg"};
    Outlet<Image> imgMask{this, "imgMask"};

    Ref<MainFunPropControl> propControl;
    Tween tipGuideTween;
    int shownNum = -1;
    struct EarlyTap {
        Vec2 place;
        double until;
    };
    std::optional<EarlyTap> earlyTap;
};

}  // namespace DrombPuzzle::UI::MainMenu
