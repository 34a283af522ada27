#pragma once
#include "games/watersort/chapters/ChapterData.h"
#include "games/watersort/home/HomeTypes.h"
#include "games/watersort/toolkit/PooledItems.h"
#include "games/watersort/toolkit/TabbedPages.h"
#include "shell/widgets/AutoLayout_M.h"

namespace DrombPuzzle::UI::MainMenu {

/// The cup of a month, grey until it is won, or a finished picture.
class RewardView : public PooledItem {
public:
    void Awake() override;
    /// A tap shows the cup, or leads to the days that it still asks for.
    void SetData(int year, int month);
    /// A tap shows it large.
    void SetData(std::shared_ptr<ChapterData> picture);
    void Recycle() override;

    Outlet<RawImage> imgPlaxpuzzleIcon{this, "imgPlaxpuzzleIcon"};
    Outlet<SceneObject> objFrame{this, "objFrame"};
    Outlet<Text> texPlaxpuzzleName{this, "texPlaxpuzzleName"};
    Outlet<Text> texGetTime{this, "texGetTime"};

private:
    void ShowIcon(Texture* texture);
    std::shared_ptr<ChapterData> chapterData;  // none for a cup
};

/// What was won in one year, the latest first.
class RewardYearItem : public PooledItem {
public:
    void Awake() override;
    /// The cups of its months.
    void SetData(int year);
    /// Its pictures.
    void SetData(const ChapterGetYearData& won);
    void Recycle() override;

    Outlet<Text> texYear{this, "texYear"};
    Outlet<GridLayout_M> objContent{this, "objContent"};

private:
    using ShowReward = std::function<void(RewardView& view, int place)>;
    void Fill(int year, int count, ShowReward show);
    PooledItems<RewardView> rewards;
};

/// What the player has collected: the events' pictures and the calendar's cups, side by side, each a list of years.
class RewardPage : public BaseItem {
public:
    void Awake() override;
    /// There is a list to be seen.
    static bool IsOpen();
    /// Drags beyond the lists go to that carousel. `list` None: the one that is shown, or that isn't empty.
    void Show(RewardPageName list, SceneObject* carousel);
    void Recycle();

    Outlet<SceneObject> objLable{this, "objLable"};  // the tabs, where there are two lists
    Outlet<Button> PlaxpuzzleRewardButton{this, "PlaxpuzzleRewardButton"},
        TrophyRewardButton{this, "TrophyRewardButton"};
    Outlet<SceneObject> Lists{this, "Lists"};
    Outlet<NorSliderHorMono> RewardScrollView{this, "RewardScrollView"};
    Outlet<ScrollView> RewardContent{this, "RewardContent"}, TrophyRewardContent{this, "TrophyRewardContent"};
    Outlet<SceneObject> objNoReward{this, "objNoReward"};

private:
    void FillPictures();
    void FillCups();

    TabbedPages<RewardPageName> lists;  // filled by the first showing
    PooledItems<RewardYearItem> pictures, cups;
};

}  // namespace DrombPuzzle::UI::MainMenu
