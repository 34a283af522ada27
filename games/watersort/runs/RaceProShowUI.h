#pragma once
#include "framework/core/pools/PooledRows.h"
#include "games/watersort/runs/Competition.h"
#include "games/watersort/services/EventPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// A row of the standings.
class LevelProItem : public BaseItem {
public:
    void SetData(const RaceJointData& info, const Competition& event);
    void RefreshPro(const RaceJointData& info, const Competition& event);
    void Recycle();
    std::string name;

    Outlet<SceneObject> imgNameFlag{this, "imgNameFlag"};  // behind the player's own row
    Outlet<Image> Img_country{this, "Img_country"}, imgFrame{this, "imgFrame"};
    Outlet<Image> Img_rank{this, "Img_rank"};
    Outlet<Text> texRank{this, "texRank"};
    Outlet<Text> texName{this, "texName"};
    Outlet<Image> imgProValue{this, "imgProValue"};
    Outlet<Image> imgPlayerProValue{this, "imgPlayerProValue"};  // the player's, in another colour
    Outlet<SceneObject> imgFlag{this, "imgFlag"};                // rides on the bar
    Outlet<SceneObject> imgFirstFlag{this, "imgFirstFlag"};      // on whoever leads
    Outlet<Text> texValue{this, "texValue"};
    Outlet<SceneObject> imgTar{this, "imgTar"};
    Outlet<Image> imgTarIcon{this, "imgTarIcon"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};

protected:
    virtual const char* PlainFrame() const { return "jyv_gkll_txksmall"; }

private:
    void ShowPart(float now);
    float part = 0;  // of the way, as the bar shows it
    Tween fill, move;
};
/// The same, less high: there are twice as many. Everybody has his own frame.
class ChampionshipShowItem : public LevelProItem {
protected:
    const char* PlainFrame() const override { return ""; }
};

/// The standings of the race; they move while somebody looks.
class RaceProShowUI : public EventPopUI {
public:
    void Refresh() override;
    void RefreshRankInfo();
    void CloseBefore() override;

    Outlet<Text> texTip{this, "texTip"};
    Outlet<SceneObject> objPro{this, "objPro"};
    Outlet<Button> btnOK{this, "btnOK"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Image> imgMask{this, "imgMask"};

protected:
    void RegisterClickEvents() override;
    virtual const Competition& Event() const;
    virtual std::string Tip() const;
    virtual std::string RowPath() const { return "ui/mainmenu/items/LevelProItem"; }
    virtual LevelProItem* BindRow(SceneObject* row) const { return BindItem<LevelProItem>(row); }
    virtual void OnClickMask() { CloseSelf(); }

private:
    GameFramework::ObjectPool::PooledRows rows;
    std::vector<Ref<LevelProItem>> levelProItems;
};

/// Of the championship, with the time that is left and its rules.
class ChampionshipProShowUI : public RaceProShowUI {
public:
    void Awake() override;
    void CloseBefore() override;

    Outlet<Text> texTime{this, "texTime"};
    Outlet<SceneObject> objDescrib{this, "objDescrib"};
    Outlet<Button> btnDescri{this, "btnDescri"};

protected:
    void RegisterClickEvents() override;
    const Competition& Event() const override;
    std::string Tip() const override;
    std::string RowPath() const override { return "ui/mainmenu/items/ChampionshipShowItem"; }
    LevelProItem* BindRow(SceneObject* row) const override { return BindItem<ChampionshipShowItem>(row); }
    void OnClickMask() override { objDescrib->SetActive(false); }

private:
    void OnChampionTimeRefresh();
};

}  // namespace DrombPuzzle::UI::MainMenu
