#pragma once
#include "framework/components/UIVideoBtn.h"
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// What tubes of an endless mode pay, and the offer to multiply that for a video.
class EndlessPayUI : public UtilityPopUIBase {
public:
    void Refresh() override;

    Outlet<Text> texTip{this, "texTip"};
    Outlet<SceneObject> objCoin{this, "objCoin"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<SceneObject> objbtnRatioCoinAD{this, "objbtnRatioCoinAD"};
    Outlet<UIVideoBtn> btnRatioCoinAD{this, "btnRatioCoinAD"};
    Outlet<Text> texRatio{this, "texRatio"};
    Outlet<Text> texRatioCoin{this, "texRatioCoin"};
    Outlet<Button> btnNext{this, "btnNext"};
    Outlet<Button> btnClose{this, "btnClose"};

protected:
    /// `isWindow`: for all runs while the mode was open.
    explicit EndlessPayUI(bool isWindow) : UtilityPopUIBase(EUINode::UITip), isWindow(isWindow) {}
    void RegisterClickEvents() override;
    virtual std::string Tip() const = 0;
    virtual void Leave() = 0;

    const bool isWindow;
    int paid = 0;

private:
    int more = 0;  // for a video
    void Next(const SceneObject* coinsFrom);

    bool isLeaving = false;
};

/// A run without a limit is over; or the mode against the clock has closed, which is told on the home screen.
class EndLessEndUI : public EndlessPayUI {
public:
    EndLessEndUI() : EndlessPayUI(true) {}
    void Refresh() override;
    void CloseBefore() override;

protected:
    std::string Tip() const override;
    void Leave() override;

private:
    int tubes = 0;
};

}  // namespace DrombPuzzle::UI::MainMenu
