#include "games/parking/screens/level/LevelEntries.h"

#include "common/activities/ActivityControl.h"
#include "common/messages/ActivityMsg.h"
#include "common/tasks/TaskMsg.h"
#include "games/parking/challenges/GameChallengeMenuUI.h"
#include "games/parking/city/GameColletionHelp.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/draw/LuckyDrawControl.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/tasks/DailyTaskUI.h"
#include "games/parking/toolkit/TimeLeft.h"
#include "games/parking/travel/CarTravelUI.h"
#include "games/parking/travel/TravelControl.h"

using namespace CommonGameModule;

namespace Proj_Tavik::UI::MainMenu {

namespace {

constexpr int Tasks = 1300001, RoadTrip = ActControl::RoadTrip;
constexpr const char *TasksUI = "Proj_Tavik.UI.MainMenu.DailyTaskNewUI",
                     *RoadTripUI = "Proj_Tavik.UI.MainMenu.RoadTripUI";

/// An entry comes when its level is reached and the screen behind it is there.
void Open(const Outlet<Button>& entry, bool reached, const char* screen) {
    Show(entry, reached && UIModuleHelp::Exists(screen));
}

}  // namespace

void LevelEntries::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    Listen(Msg::UserGoldChange, Bind<&LevelEntries::RefreshDots>(this));
    Listen(Msg::RefreshCityRp, Bind<&LevelEntries::RefreshCity>(this));
    Listen(Msg::UpdateRedPointChallenge, Bind<&LevelEntries::RefreshChallenge>(this));
    Listen(Msg::UpdateSkinMallRP, Bind<&LevelEntries::RefreshSkinMall>(this));
    Listen(Msg::UpdateLuckyDrawRedPoint, Bind<&LevelEntries::RefreshLuckyDraw>(this));
    Listen(Msg::DisabledLuckyDrawBtn, Bind<&LevelEntries::OnDisabledLuckyDraw>(this));
    Listen(Msg::UpdateRoadProgress, Bind<&LevelEntries::UpdateRoadProgress>(this));
    Listen(Msg::Act_DateUpdate, Bind<&LevelEntries::OnActivityTime>(this));
    ListenShared(ActivityMsg::LaunchDue, Bind<&LevelEntries::UpdateRoadProgress>(this));
    ListenShared(TaskMsg::RefreshTaskList, Bind<&LevelEntries::RefreshTasks>(this));

    // The activities show and hide these two themselves.
    Show(btn_dailyTasknew, false);
    Show(btn_RoadTrip, false);
    if (UIModuleHelp::Exists("DailyTaskNewUI")) {
        ActivityExtend::BindPopUI(Tasks, "", TasksUI);
        ActivityExtend::BindActivity(Tasks, btn_dailyTasknew.Get(), nullptr);
    }
    if (UIModuleHelp::Exists("RoadTripUI")) {
        ActivityExtend::BindPopUI(RoadTrip, "", RoadTripUI);
        ActivityExtend::BindActivity(RoadTrip, btn_RoadTrip.Get(), nullptr);
    }
    RefreshTasks();
    Show(roadTripCountDown, !ActControl::I().GetRoadTripIsStart());
}

void LevelEntries::Dispose() {
    if (UIModuleHelp::Exists("DailyTaskNewUI")) {
        ActivityExtend::RemoveBindActivity(Tasks, btn_dailyTasknew.Get(), nullptr);
        ActivityExtend::RemoveBindPopUI(Tasks, "", TasksUI);
    }
    if (UIModuleHelp::Exists("RoadTripUI")) {
        ActivityExtend::RemoveBindActivity(RoadTrip, btn_RoadTrip.Get(), nullptr);
        ActivityExtend::RemoveBindPopUI(RoadTrip, "", RoadTripUI);
    }
    ParkingScreen::Dispose();
}

void LevelEntries::Entry(const Outlet<Button>& button, const char* screen) {
    OnTap(button, [this, screen] {
        UIModuleHelp::Open(screen);
        HideGuide();
    });
}

void LevelEntries::OpenLater() {
    ParkingScreen::OpenLater();
    Entry(btn_challenge, "GameChallengeMenuUI");
    Entry(btn_skinMall, "SkinMall_NewUI");
    Entry(btn_rank, "RankUI");
    Entry(btn_luckyDraw, "LuckyDrawUI");
    OnTap(btn_Travel, [this] {
        HideGuide();
        CarTravelUI::Enter();
    });
    OnTap(btn_city, [this] {
        if (!Levels().PreloadGameSceneFinished) return;
        ReportMediator::ReportGamePuase();
        GameColletionHelp::ToCity();
        HideGuide();
    });
}

// --- what is there at this level ---

void LevelEntries::RefreshEntries(int level) {
    Open(btn_challenge, true, "GameChallengeMenuUI");
    Open(btn_skinMall, true, "SkinMall_NewUI");
    const bool city = level >= Setting().weskelUnlockLevelCon;
    if (city) User().userData.isUnlockWeskel = true;
    Show(btn_city, city);
    Open(btn_rank, level >= Setting().rankUnlockLevelCon, "RankUI");
    const bool travel = level > Setting().UnlockTravel;
    if (travel) User().userData.isUnlockTravel = true;
    Open(btn_Travel, travel, "CarTravelUI");
    const bool luckyDraw = level > Setting().LuckyDrawShow;
    Open(btn_luckyDraw, luckyDraw, "LuckyDrawUI");
    RefreshLuckyDraw();
    RefreshDots();
    UpdateRoadProgress();
}

void LevelEntries::RefreshDots() {
    RefreshChallenge();
    RefreshCity();
    Show(travelRp, TravelControl::I().IsShowRP());
    RefreshSkinMall();
}

void LevelEntries::RefreshCity() { Show(redp_city, GameColletionHelp::HaveRed_weskel()); }
void LevelEntries::RefreshSkinMall() { Show(skinMallRp, Skins().HaveRP()); }
void LevelEntries::RefreshChallenge() { Show(redp_challenge, CanUnlockChallenge()); }
void LevelEntries::RefreshLuckyDraw() { Show(redp_luckyDraw, LuckyDrawControl::I().isCanFreeDraw()); }
void LevelEntries::RefreshTasks() { Show(dailyTaskRpnew, isShowTaskRp()); }

bool LevelEntries::CanUnlockChallenge() {
    const LevelControl& levels = Levels();
    const int level = levels.GetlevelID(), gold = User().GetGold(), all = levels.ChallengeLevelCount;
    const int first = std::min(Challenges::FirstOnes, all);
    const bool hard = Challenges::Won(1, all) >= Challenges::OpensHard;
    const int last = Challenges::Won(1, first) == Challenges::FirstOnes ? all : first;
    for (int id = 1; id <= last; ++id) {
        const ChallengeLevelConfig* row = Tables().dicChallengeLevel.Find(id);
        if (!row || level < row->level_id) continue;
        const int status = Challenges::Status(id, ModeTp::Normal);
        if (status == NotBuy && gold >= row->unlock_coin) return true;
        if (hard && status == ChallengeSuccess && Challenges::Status(id, ModeTp::Hard) == NotBuy &&
            gold >= row->unlock_coin_hard)
            return true;
    }
    return false;
}

bool LevelEntries::isShowTaskRp() {
    return DailyTaskBase::AnyToClaim(TaskTP::dailyTask) || DailyTaskBase::AnyToClaim(TaskTP::weeklyTask);
}

void LevelEntries::OnDisabledLuckyDraw(const Args& args) {
    if (btn_luckyDraw && !args.Empty()) btn_luckyDraw->SetEnabled(args[0].As<bool>());
}

// --- the road trip ---

void LevelEntries::UpdateRoadProgress() {
    const ActControl& activities = ActControl::I();
    const RoadTripActConfig* next =
        activities.IsArriveTarget() ? nullptr : activities.GetRoadCollectActConfig(activities.GetRoadTripID() + 1);
    const int score = activities.GetRoadTripScore();
    const bool runs = activities.GetRoadTripIsStart();
    Show(roadTripProgress, next && runs);
    const auto* trip = ActivityControl::I().GetActivity(RoadTrip);
    const bool waits = trip && trip->IsAnnounced();
    if (btn_RoadTrip) btn_RoadTrip->SetInteractable(!waits);
    Show(roadTripRp, next && !waits && (!runs || score >= next->score));  // it can begin, or go on
    if (!next) return;
    if (img_roadFill) img_roadFill->SetAmount(next->score > 0 ? float(score) / float(next->score) : 1);
    SetText(txt_roadProgress, Format("{0}/{1}", score, next->score));
}

void LevelEntries::OnActivityTime(const Args& args) {
    const auto left = args[1].As<std::vector<int>>();  // days, hours, minutes, seconds
    if (args[0].As<int>() != RoadTrip || ActControl::I().IsArriveTarget() || left.size() < 4) return;
    const bool runs = ActControl::I().GetRoadTripIsStart();
    Show(roadTripCountDown, !runs);
    Show(roadTripProgress, runs);
    if (runs) return;
    SetText(RoadTripTimeCountText, TimeLeftText(left));
}

}  // namespace Proj_Tavik::UI::MainMenu
