#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/data/EffectCtrl.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/screens/home/HomeWithPages.h"
#include "shell/widgets/ActivieCtrlMono.h"
#include "shell/widgets/UScrollRect.h"

namespace DrombPuzzle::UI::MainMenu {

/// Where the player comes back to between levels: the path of levels along a tube that fills with progress, the coins,
/// and the pages beside it. Its state lives in `HomeMenuUICtrl`.
///
/// Opened with: whether a level was just passed, and the `PageType` to begin with.
class HomeMenuUI : public HomeWithPages {
public:
    void InitializeComponent() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    // --- popups ---
    void CheckShowPopUI(bool force) override;
    /// A second tap on the chosen level: that button starts it.
    void PointAtStart();
    /// The start button tells which level it plays, where that isn't the newest one.
    void NameStart();
    /// Pages can't be turned while it is on.
    void RefreshImgSliderMask(bool on);

    // --- entries ---
    void RefreshEntries() override;

    // --- the path ---
    void ForceStopWaterUpAnim();

    // --- pages ---
    void TurnTo(PageType type) override;
    void GotoTrophyReward(RewardPageName list) override;

protected:
    // --- what another layout does in its own way ---
    virtual void OnLevelPathSlide(const ChildItem& first, const ChildItem& last);
    virtual void StopWaterUpAnim();
    virtual void PlayWaterUpAnim();
    virtual void RefreshPageShow(int number);

    void OnWaterUpOver();
    void RefreshGotoBtnShow();
    HomeMenuUICtrl& Ctrl() const { return HomeMenuUICtrl::Instance(); }
    PageType curPageType = PageType::HomePage;

private:
    // opening
    void StartLoadLevelPath();
    void OnShowTime();
    void OnLevelItemsLoaded();
    void BindButtonsAndEvents();
    void StartLevel();

    // entries
    struct Entry : HomeEntry {
        Ref<Button> place;
        bool isNew = false;
    };
    void FindEntries();
    void TapEntry(const HomeEntry& entry);
    void RefreshEntryTexts();
    bool StartGuide();
    void FlyChampionshipPoints();
    void PointOutEntries();

    // the path
    void SetCupWaterHeight(float height);
    void PlayPassLevelAnim();
    void GotoCurrentLevel();

    // pages
    struct Page {
        PageType type;
        int number;  // in the carousel; 0 for one that isn't there
        const Outlet<SceneObject>& root;
        const Outlet<Button>& tab;
        const Outlet<SceneObject>& icon;
    };
    std::vector<Page> Pages() const;
    bool IsTrophyPageOn() const;
    void InitPageTabs();
    void StartCarousel();
    void OpenPage(PageType type);
    void OpenSidePages();
    void AttachPageRoots();
    void ClickTab(PageType type);
    bool PointAtTrophyTab();
    void AddCoins();

    std::vector<Entry> entries;
    NormalTimeHelper entryTimer{TimeType::EverySec};
    NormalEffect waterUpEffect{1003};
    Tween waterUpTween;
    FlyCoinAnima pointsFly;

    Outlet<Image> imgSliderMask{this, "imgSliderMask"};

    Outlet<MidLayoutMono> objLeft{this, "objLeft"};
    Outlet<MidLayoutMono> objRightLayout{this, "objRightLayout"};
    Outlet<SceneObject> btnChampionship{this, "btnChampionship"};
    Outlet<SceneObject> objChampionFlag{this, "objChampionFlag"};

    Outlet<UScrollRect> objLevelItems{this, "objLevelItems"};
    Outlet<SceneObject> levelItemContent{this, "levelItemContent"};
    Outlet<SceneObject> objCup{this, "objCup"};
    Outlet<SceneObject> imgCupV{this, "imgCupV"};
    Outlet<SceneObject> objWaveEff{this, "objWaveEff"};
    Outlet<SceneObject> objNewWaveEff{this, "objNewWaveEff"};  // flows in place of the splash
    Outlet<SceneObject> objWaveEff_p{this, "objWaveEff_p"};
    Outlet<SceneObject> imgBoxKey{this, "imgBoxKey"};

    Outlet<SceneObject> objTrophyChall{this, "objTrophyChall"};
    Outlet<Button> btnTroChall{this, "btnTroChall"};
    Outlet<SceneObject> imgNoSelectTrophy{this, "imgNoSelectTrophy"};
    Outlet<SceneObject> TrophyRedReportDotObj{this, "TrophyRedReportDotObj"};
};

}  // namespace DrombPuzzle::UI::MainMenu
