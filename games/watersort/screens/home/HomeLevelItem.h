#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/screens/home/DiffFlag.h"
#include "games/watersort/screens/home/HomeLevelItemCtrl.h"

namespace DrombPuzzle::UI::MainMenu {

/// A level on the home screen's path. It shows what its controller says; a tap chooses the level.
class HomeLevelItem : public BaseItem, public IHomeLevelItem {
public:
    void InitializeComponent() override;
    void Dispose() override;
    /// Shows a level, and keeps itself up to date from now on.
    HomeLevelItemCtrl* SetData(int levelIndex);

    SceneObject* RectTrans() const override { return gameObject.Get(); }
    SceneObject* OncePassFlagRect() const override { return objOnceComFlg.Get(); }
    void RefreshShow(LevelShowState state) override;
    void RefreshSelectState() override;
    void RefreshShowIndex(int levelIndex) override;
    void RefreshDiffFlag(DiffType type) override { diffFlag.Refresh(type, homeItemAtlasName); }
    void RefreshSpecialFlag(int levelIndex) override;
    void ShowOnceFlg(bool show) override;
    /// The time that is left for the treasure's key.
    void RefreshBoxTimeShow();
    void FlyKeyToTreasure() override;
    void Recycle() override;

protected:
    /// The way up to this level, where a layout draws one.
    virtual void RefreshPathLine(int /*levelIndex*/) {}
    std::string homeItemAtlasName = "HomeLevelItem";

private:
    void OnNodeClick();
    /// False where this level unlocks no picture puzzle.
    bool ShowPlaxpuzzleIcon(int levelIndex);
    void PutKeyBack();
    void LetGo();

    Outlet<Image> Img_LevelBG{this, "Img_LevelBG"};
    Outlet<Text> txt_LevelNum{this, "txt_LevelNum"};
    Outlet<SceneObject> imgLock{this, "imgLock"};
    Outlet<SceneObject> objSelectFlag{this, "objSelectFlag"};
    Outlet<SceneObject> objOnceComEff{this, "objOnceComEff"};

    DiffFlag diffFlag{this};

protected:
    Outlet<SceneObject> objOnceComFlg{this, "objOnceComFlg"};

    // events that begin or end here
    Outlet<SceneObject> Img_OpenCompete{this, "Img_OpenCompete"};
    Outlet<SceneObject> Img_EndCompete{this, "Img_EndCompete"};
    Outlet<SceneObject> BoxAndGift{this, "BoxAndGift"};
    Outlet<SceneObject> Img_box{this, "Img_box"};
    Outlet<SceneObject> Img_gift{this, "Img_gift"};
    Outlet<SceneObject> Img_Key{this, "Img_Key"};
    Outlet<SceneObject> imgT{this, "imgT"};
    Outlet<Text> txt_LevelTime{this, "txt_LevelTime"};
    Outlet<RawImage> imgPlaxpuzzleIcon{this, "imgPlaxpuzzleIcon"};
    Outlet<SceneObject> imgNTreasureKey{this, "imgNTreasureKey"};

private:
    Ref<HomeLevelItemCtrl> itemCtrl;
    bool hasPlaxpuzzleIcon = false;
    Tween keyFlyTween;
};

}  // namespace DrombPuzzle::UI::MainMenu
