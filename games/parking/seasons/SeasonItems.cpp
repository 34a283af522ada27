#include "games/parking/seasons/SeasonItems.h"

#include "framework/data/lang/LangModule.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/toolkit/RewardView.h"

namespace Proj_Tavik::UI::MainMenu {

// --- a day ---

void ValentineSignInItem::SetData(int dayIndex, int activityID) {
    SetText(txt_day, LangText("TAVIK.Valentine.loginIndays", dayIndex + 1));
    const auto& presents = Setting().valuntineLoginRewardNum;
    if (dayIndex < int(presents.size()) && presents[size_t(dayIndex)].datas.size() > 1) {
        const auto& present = presents[size_t(dayIndex)].datas;
        const RewardView reward{present[0], present[1]};
        const bool isGold = reward.kind == ItemManager::Gold;
        Show(gold, isGold);
        Show(OtherReward, !isGold);
        SetText(txt_gold, isGold ? Format("+{0}", reward.amount) : std::string());
        if (!isGold) reward.ShowIcon(OtherReward.Get());
    }
    if (state) state->SetState(EnumName(Status(dayIndex, activityID)));
}

VSignInStatus ValentineSignInItem::Status(int dayIndex, int activityID) const {
    const ActControl& activities = ActControl::I();
    const int days = activities.GetLoginInAddUpDays(activityID);
    if (dayIndex + 1 == days)
        return activities.GetLoginState(activityID) ? VSignInStatus::CurrentDone : VSignInStatus::Current;
    if (dayIndex + 1 > days) return VSignInStatus::Other;
    return activities.GetLoginState(activityID, dayIndex) ? VSignInStatus::OtherDone : VSignInStatus::PassNoDone;
}

// --- a level ---

void ValentineChallengeItem::InitializeComponent() {
    ParkingItem::InitializeComponent();
    OnTap(btnChallenge, [this] { StartChallenge(); });
}

void ValentineChallengeItem::SetData(const VChallengeLevelConfig& row, int activity) {
    challengeID = row.id, activityID = activity;
    SetText(titleText, row.titlelang.Value());
    UIExtension::SetSprite(skinImage.Get(), row.skinDisplayName, row.skinDisplayAtlas);
    const bool finished = ActControl::I().GetChallengeState(activity, row.id);
    Show(hasFinish, finished);
    Show(hasNotFinish, !finished);
}

void ValentineChallengeItem::StartChallenge() {
    ReportMediator::BreakPauseState();
    MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::VChallengeLevelModel});
    LevelControl& levels = Levels();
    levels.SetLevelControlCurrentID(challengeID);
    levels.CurrentActivityID = activityID;
    levels.StartLevel();
    ReportMediator::ReportActivityChallengeStart(ActControl::I().ReportName(activityID), "EventLevel");
    if (onStarted) onStarted();
}

}  // namespace Proj_Tavik::UI::MainMenu
