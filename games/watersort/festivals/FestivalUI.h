#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "games/watersort/festivals/SpcialLvFlyWeightCtrl.h"
#include "games/watersort/services/EventPopUI.h"
#include "games/watersort/toolkit/PooledItems.h"
#include "shell/widgets/MidLayoutMono.h"

// The windows of both festivals: they do the same and look different.
namespace DrombPuzzle::UI::MainMenu {

/// Tells some days before that a festival comes.
class NewYearNoticeUI : public EventPopUI {
public:
    void Awake() override;
    void Refresh() override;
    void CloseBefore() override;

    Outlet<Text> TEX_tiemDown{this, "TEX_tiemDown"};
    Outlet<Button> btnGood{this, "btnGood"};
    Outlet<Image> imgMask{this, "imgMask"};

protected:
    void RegisterClickEvents() override;
    virtual ISpecialActivityLevel& Festival() const;

private:
    void RefreshTimeShow();
    GameFramework::NormalTimeHelper timer{GameFramework::TimeType::EverySec};
};
class ValentineNoticeUI : public NewYearNoticeUI {
    ISpecialActivityLevel& Festival() const override;
};

/// A day and its gift.
class SpecialFRewardItem : public PooledItem {
public:
    void SetData(int day, const ISpecialActivityLevel& festival);
    void RefreshGetState(const ISpecialActivityLevel& festival);

    Outlet<Image> imBg{this, "imBg"};
    Outlet<Text> texDay{this, "texDay"};
    Outlet<Image> imgItemIcon{this, "imgItemIcon"};
    Outlet<Text> texNum{this, "texNum"};
    Outlet<SceneObject> imgSelect{this, "imgSelect"};
    Outlet<SceneObject> imgAlreadyGet{this, "imgAlreadyGet"};

private:
    int dayIndex = 0;
};

/// The festival: its gifts, and the levels that win a skin.
class NewYearActivityUI : public EventPopUI {
public:
    void Refresh() override;
    void CloseBefore() override;

    Outlet<Text> texData{this, "texData"};
    Outlet<Text> texCupDec{this, "texCupDec"};
    Outlet<Text> texBgDec{this, "texBgDec"};
    Outlet<RawImage> imgCupSkin{this, "imgCupSkin"};
    Outlet<RawImage> imgBgSkin{this, "imgBgSkin"};
    Outlet<SceneObject> objRewardLoadCards{this, "objRewardLoadCards"};
    Outlet<Button> btnGet{this, "btnGet"};
    Outlet<UIVideoBtn> btnGetDouAD{this, "btnGetDouAD"};
    Outlet<SceneObject> objGetDouAD{this, "objGetDouAD"};
    Outlet<SceneObject> objAlreadyGet{this, "objAlreadyGet"};
    Outlet<Text> texAlreadyTip{this, "texAlreadyTip"};
    Outlet<Button> btnChallengCup{this, "btnChallengCup"};
    Outlet<Button> btnChallengBg{this, "btnChallengBg"};
    Outlet<SceneObject> imgGetCupFlag{this, "imgGetCupFlag"};
    Outlet<SceneObject> imgGetBgFlag{this, "imgGetBgFlag"};
    Outlet<Button> btnClose{this, "btnClose"};
    Outlet<Image> imgMask{this, "imgMask"};

protected:
    void RegisterClickEvents() override;
    virtual ISpecialActivityLevel& Festival() const;

private:
    void OnSecond();
    void RefreshGetState();
    int LookAtGift();
    void ShowTaken();
    void Play(bool cupLevel);

    GameFramework::NormalTimeHelper timer{GameFramework::TimeType::EverySec};
    PooledItems<SpecialFRewardItem> specialFRewardItems;
    int gift = 0, coinsBefore = 0;  // that is being taken
};
class ValentineActivityUI : public NewYearActivityUI {
    ISpecialActivityLevel& Festival() const override;
};

/// One of its levels is won, and with it a skin.
class NewYearLvGameSucUI : public EventPopUI {
public:
    NewYearLvGameSucUI() : EventPopUI(EUINode::UIPopup) {}
    void Awake() override;

    Outlet<Button> btnGet{this, "btnGet"};
    Outlet<Image> imgSkinIcon{this, "imgSkinIcon"};
    Outlet<Text> texName{this, "texName"};

protected:
    void RegisterClickEvents() override;
    virtual ISpecialActivityLevel& Festival() const;
};
class ValentineGameSucUI : public NewYearLvGameSucUI {
    ISpecialActivityLevel& Festival() const override;
};

}  // namespace DrombPuzzle::UI::MainMenu
