#pragma once
#include "framework/components/AntiAddiction.h"
#include "games/watersort/screens/home/HomeLevelItem.h"
#include "games/watersort/screens/home/HomeMenuUI.h"
#include "games/watersort/screens/home/HomeUI.h"
#include "games/watersort/screens/level/MainFunUI.h"

// Screens in other layouts: classes of the usual names, each with what it does differently. The namespace that a screen
// is opened with chooses the layout.

/// While `ProcessControl::isOpenIOS_CSK` is on, which nothing turns on: the levels wind upward along a line that fills.
namespace DrombPuzzle::UI::MainMenu_IOS {

class HomeMenuUI : public MainMenu::HomeMenuUI {
public:
    void CloseBefore() override;

protected:
    void OnLevelPathSlide(const ChildItem& first, const ChildItem& last) override;
    void StopWaterUpAnim() override;
    void PlayWaterUpAnim() override;
    void RefreshPageShow(int number) override;

private:
    void OnWaveOver();

    NormalTimeHelper waveTimer{TimeType::MillTimeCount, 700};
    Outlet<Image> imgSelectSkinBg{this, "imgSelectSkinBg"}, skinTab{this, "btnSkin"};
    Outlet<Image> imgSelectHomeBg{this, "imgSelectHomeBg"}, homeTab{this, "btnHome"};
    Outlet<Image> imgSelectRankBg{this, "imgSelectRankBg"}, rankTab{this, "btnRank"};
};

class HomeLevelItem : public MainMenu::HomeLevelItem {
public:
    HomeLevelItem() { homeItemAtlasName = "HomeLevelItem_IOS"; }
    void InitializeComponent() override;
    void Dispose() override;
    void Recycle() override;
    void ShowOnceFlg(bool show) override { objOnceComEff_ios->SetActive(show); }

    /// To the left of the middle for two levels, then to the right for two.
    float GetItemPosX(int levelIndex) override;
    /// Does nothing for a line that has begun to fill.
    void FillLinePro(std::function<void()> done) override;
    void ForceComFillLinePro() override { lineFillTween.Complete(); }

protected:
    void RefreshPathLine(int levelIndex) override;

private:
    void RefreshFlagPos(float posX);

    struct Line {
        Outlet<SceneObject> line;
        Outlet<Image> fill;
    };
    Line lines[5] = {{{this, "imgLine01"}, {this, "imgLineFill01"}},
                     {{this, "imgLine02"}, {this, "imgLineFill02"}},
                     {{this, "imgLine03"}, {this, "imgLineFill03"}},
                     {{this, "imgLine04"}, {this, "imgLineFill04"}},
                     {{this, "imgLine05"}, {this, "imgLineFill05"}}};
    Outlet<SceneObject> objOnceComEff_ios{this, "objOnceComEff_ios"};
    Ref<Image> activeLineFill;
    Tween lineFillTween;
};

class HomeUI : public MainMenu::HomeUI {
public:
    void OpenLater() override;

protected:
    void CloseAntiAddictionTip() override { notice->CloseAntiAddiction(); }
    void ShowAntiAddictionTip() override;

private:
    Outlet<Image> imgLogo{this, "imgLogo"};
    Outlet<AntiAddiction> notice{this, "AntiAddiction"};
};

/// The level screen is the usual one.
class MainFunUI : public MainMenu::MainFunUI {
public:
    std::string UIPath() const override { return "MainMenu/MainFunUI"; }
};

}  // namespace DrombPuzzle::UI::MainMenu_IOS

/// A title with a background of its own. Nothing opens it.
namespace DrombPuzzle::UI::MainMenu_01 {

class HomeUI : public MainMenu::HomeUI {
protected:
    void RefreshBgSkin() override;

private:
    void SetLogo();
    Outlet<RawImage> imgLogo{this, "imgLogo"};
};

}  // namespace DrombPuzzle::UI::MainMenu_01

namespace DrombPuzzle {

/// A level on the path, as the layout has it.
const char* HomeLevelItemPath();
UI::MainMenu::HomeLevelItem* BindHomeLevelItem(SceneObject* object);

}  // namespace DrombPuzzle
