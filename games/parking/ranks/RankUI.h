#pragma once
#include "games/parking/ranks/RankControl.h"
#include "games/parking/toolkit/LevelCover.h"
#include "shell/widgets/DynamicList.h"
#include "shell/widgets/StateComponent.h"

namespace Proj_Tavik::UI::MainMenu {

struct RankItemData {
    std::string name;
    int passNum = 0, rank = 0;
    bool isPlayer = false;
};

/// How a place looks, in the list and in the player's own row below it.
struct RankLook {
    static void ShowPlace(Image* medal, Text* number, int rank, const std::string& otherwise = {});
};

class RankItem : public UIComponment::DynamicBaseItem {
public:
    void OnCreate(IDynamicListProvider& shown) override {
        dataList = static_cast<DynamicListProvider<RankItemData>*>(&shown);
    }
    void OnRenderer(int index) override;

private:
    Ref<DynamicListProvider<RankItemData>> dataList;
    Outlet<Image> Icon{this, "Icon"};
    Outlet<SceneObject> Heads{this, "Heads"};
    Outlet<SceneObject> Own{this, "Own"};
    Outlet<Text> Txt_Rank{this, "Txt_Rank"};
    Outlet<Text> Txt_Name{this, "Txt_Name"};
    Outlet<Text> Txt_PassNum{this, "Txt_PassNum"};
};

/// The best by today's levels or by challenges. The player's own row stands below while it isn't seen in the list.
class RankUI : public LevelCover {
public:
    void InitializeComponent() override;
    void OpenLater() override;

private:
    enum class RankTP { daily, challenge };
    void OnClickTab(RankTP board);
    void ShowBoard(RankTP board);
    void BuildList();
    Routine WatchOwnRow();
    void UpdateFixedColumn();

    DynamicListProvider<RankItemData> dataList;
    RankTP rankTp = RankTP::daily;
    int playerRank = 0, passNum = 0;
    Outlet<DynamicList> DailyDynamicList{this, "DailyDynamicList"};
    Outlet<StateComponent> StatePage{this, "StatePage"};
    Outlet<Button> btn_Close{this, "btn_Close"};
    Outlet<Button> btn_DailyPage{this, "btn_DailyPage"};
    Outlet<Button> btn_ChallengePage{this, "btn_ChallengePage"};
    Outlet<SceneObject> FixedColumn{this, "FixedColumn"};
    Outlet<Image> ownIcon{this, "OwnIcon"};
    Outlet<Text> ownRank{this, "OwnRank"};
    Outlet<Text> ownName{this, "OwnName"};
    Outlet<Text> ownPassNum{this, "OwnPassNum"};
};

}  // namespace Proj_Tavik::UI::MainMenu
