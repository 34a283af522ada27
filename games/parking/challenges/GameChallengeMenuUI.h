#pragma once
#include "games/parking/data/GameTypes.h"
#include "games/parking/data/SaveRecords.h"
#include "games/parking/toolkit/LevelCover.h"
#include "shell/widgets/DynamicList.h"
#include "shell/widgets/StateComponent.h"

namespace Proj_Tavik {
struct ChallengeLevelConfig;
}

namespace Proj_Tavik::UI::MainMenu {

/// Each challenge can be played in two grades.
enum class ModeTp : int { Normal, Hard };

/// What the player may do with the challenges, by his records.
struct Challenges {
    static constexpr int FirstOnes = 9;    // alone until they are won
    static constexpr int OpensHard = 10;   // so many, won in the normal grade
    static constexpr int GroupSize = 100;  // to a tab

    static int Status(int id, ModeTp grade);
    static void SetStatus(int id, ModeTp grade, ChallengeStatus status);
    static int Won(int first, int last, ModeTp grade = ModeTp::Normal);
    /// The first that isn't won; how far behind `first`. 0 where all are.
    static int GetFirstUnpassedOffset(int first, int last, ModeTp grade);
    static bool IsGroupOpen(int first, int last, ModeTp grade);
    static void Play(int id, ModeTp grade);
};

/// A challenge in the list.
class ChallengeItem : public UIComponment::DynamicBaseItem {
public:
    void OnCreate(IDynamicListProvider& shown) override { ids = static_cast<DynamicListProvider<int>*>(&shown); }
    void OnRenderer(int index) override;
    void InitializeComponent() override;

private:
    int Price() const;
    void OnClickUnlock();
    void OnClickChallenge();
    void OnClickChallengeAgain();

    Ref<DynamicListProvider<int>> ids;
    int id = 0;
    const ChallengeLevelConfig* challengeCfg = nullptr;
    Outlet<StateComponent> status{this, "status"};
    Outlet<Text> txt_challengeNumber{this, "txt_challengeNumber"};
    Outlet<Text> challenge_leftStep{this, "challenge_leftStep"};
    Outlet<Text> txt_challengeReward{this, "txt_challengeReward"};
    Outlet<Text> buy_coin{this, "buy_coin"};
    Outlet<Button> btn_buy{this, "btn_buy"};
    Outlet<Button> btn_challenge{this, "btn_challenge"};
    Outlet<Button> btn_challenge_again{this, "btn_challenge_again"};
};

/// The tab of a hundred challenges.
class ChallengeLVGroupItem : public BaseItem {
public:
    void SetData(int first, int last, ModeTp grade, std::function<void()> chosen);
    void SetSelected(bool on) { Show(choose, on); }
    int minLV = 0, maxLV = 0;
    bool isCanShowList = false;

private:
    Outlet<Text> title{this, "title"};
    Outlet<SceneObject> lock_Img{this, "lock_Img"};
    Outlet<SceneObject> choose{this, "choose"};
    Outlet<Button> btn_goto{this, "btn_goto"};
};

/// The challenges in their two grades: results, prizes, prices. Begins each time with the normal ones.
class GameChallengeMenuUI : public LevelCover {
public:
    static inline ModeTp modeTp = ModeTp::Normal;

    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

private:
    void OnClickGrade(ModeTp grade);
    void ShowGrade(ModeTp grade);
    void ShowFirstOnes();
    void ShowLvGroup();
    void ChooseGroup(ChallengeLVGroupItem& group);
    void ShowList(int first, int last);
    /// In place of a list: what opens it, and how far the player is.
    void ShowLocked(const std::string& what, int reached, int needed);
    void RefreshGold();
    Routine CountEnergy();

    DynamicListProvider<int> dataList;
    std::vector<Ref<ChallengeLVGroupItem>> lvGroupItems;
    Outlet<DynamicList> dynamicList{this, "dynamicList"};
    Outlet<SceneObject> ScrollView_{this, "ScrollView"};
    Outlet<StateComponent> state{this, "state"};
    Outlet<Button> btn_close{this, "btn_close"};
    Outlet<Button> btn_normal{this, "btn_normal"};
    Outlet<Button> btn_hard{this, "btn_hard"};
    Outlet<Button> btn_add_strength{this, "btn_add_strength"};
    Outlet<Text> curGold_Text{this, "curGold_Text"};
    Outlet<Text> curStrength_Text{this, "curStrength_Text"};
    Outlet<Text> curStrength_cold_Text{this, "curStrength_cold_Text"};
    Outlet<ScrollView> ScrollViewLevelGroup{this, "ScrollViewLevelGroup"};
    Outlet<SceneObject> groupTemplate{this, "ChallengeLVGroupItem"};
    Outlet<SceneObject> firstTenLVRect{this, "firstTenLVRect"};
    Outlet<Text> firstTen_tex{this, "firstTen_tex"};
    Outlet<Text> firstTenSlider_txt{this, "firstTenSlider_txt"};
    Outlet<Image> Fill{this, "Fill"};
    Outlet<SceneObject> lock{this, "lock"};
    Outlet<Text> lock_Text{this, "lock_Text"};
    Outlet<Text> lock_Count{this, "lock_Count"};
    Outlet<Image> lockFill{this, "lockFill"};
};

}  // namespace Proj_Tavik::UI::MainMenu
