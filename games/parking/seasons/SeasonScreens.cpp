#include "games/parking/seasons/SeasonScreens.h"

#include "common/activities/ActivityConditions.h"
#include "common/activities/ActivityConfigMgr.h"
#include "common/activities/ActivityControl.h"
#include "common/statistics/GameStatistics.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/toolkit/RewardView.h"
#include "games/parking/toolkit/TimeLeft.h"

using namespace CommonGameModule;

namespace Proj_Tavik::UI::ActivityMenu {

namespace {

constexpr int DaysWithPresent = 3, LevelsOfSeason = 2;

std::string NameOf(int activity) {
    const BLLActivityConfig* row = ActControl::I().GetActConfig(activity);
    return row ? row->activityName.Value() : std::string();
}

int Today(int activity) { return ActControl::I().GetLoginInAddUpDays(activity); }

/// Kind and amount of that day's.
const std::vector<int>* PresentOf(int day) {
    const auto& presents = Setting().valuntineLoginRewardNum;
    CLog::LogByColor(1, 0, 0, 1, Format("当前签到天数{0}", day));
    if (day < 1 || day > int(presents.size())) return nullptr;
    const auto& present = presents[size_t(day - 1)].datas;
    return present.size() < 2 ? nullptr : &present;
}

/// A video doubles gold, also where it was taken meanwhile, or its day is over. A look can't be doubled: it is given
/// just so.
void GivePresent(int activity, int day, bool forVideo) {
    const auto* present = PresentOf(day);
    if (!present) return;
    const bool isTaken = ActControl::I().GetLoginState(activity, day - 1),
               doubles = forVideo && present->front() == ItemManager::Gold;
    if (isTaken && !doubles) return;
    if (day == Today(activity)) ActControl::I().SetLoginState(activity);
    RewardView{present->front(), present->at(1) * (doubles && !isTaken ? 2 : 1)}.Give(
        ActControl::I().ReportName(activity));
}

}  // namespace

// --- the main screen ---

int VActivityUI::Days() const { return Today(activityID); }

void VActivityUI::InitializeComponent() {
    LevelCover::InitializeComponent();
    OnTap(btnBack, [this] { CloseSelf(); });
    OnTap(btnAccept, [this] {
        GivePresent(activityID, Days(), false);
        ShowPresent();
    });
    const auto today = [this] { return std::pair(activityID, Days()); };
    const auto doubled = [](std::pair<int, int> present) { GivePresent(present.first, present.second, true); };
    OnVideo(
        btnADDoubleAccept, {today, doubled}, [this] { ShowPresent(); }, true);
    Listen(Msg::UserGoldChange, [this] { SetText(NumText, ToText(User().GetGold())); });
    Listen(Msg::RefreshSignLoginState, Bind<&VActivityUI::ShowSignIn>(this));
}

void VActivityUI::OpenLater() {
    LevelCover::OpenLater();
    SetText(title, NameOf(activityID));
    SetText(NumText, ToText(User().GetGold()));
    for (int day = 0; day < DaysWithPresent; ++day)
        signInItems.emplace_back(NewItem<ValentineSignInItem>(SignInTemplate.Get(), loginPartContainer.Get()));
    const int first = 2 * activityID - 4002001;  // each season has two levels
    for (int id = first; id < first + LevelsOfSeason; ++id) {
        const VChallengeLevelConfig* row = Tables().dicVChallengeLevel.Find(id);
        if (!row) {
            Log::Error(Format("活动挑战配置不存在:{0}", id));
            continue;
        }
        auto* level = NewItem<ValentineChallengeItem>(ChallengeTemplate.Get(), flashPartContainer.Get());
        level->SetData(*row, activityID);
        level->onStarted = [this] { CloseSelf(); };
    }
    for (SceneObject* original : {SignInTemplate.Get(), ChallengeTemplate.Get()}) Show(original, false);
    ShowSignIn();
    ReportMediator::ReportActivityEnter(ActControl::I().ReportName(activityID));
}

void VActivityUI::ShowSignIn() {
    for (size_t day = 0; day < signInItems.size(); ++day) signInItems[day]->SetData(int(day), activityID);
    const bool over = Days() > DaysWithPresent || ActControl::I().GetLoginState(activityID);
    Show(hasNotAccept, !over);
    Show(hasAccept, over);
    Show(Taken, Days() <= DaysWithPresent);
    Show(TooLate, Days() > DaysWithPresent);
}

void VActivityUI::ShowPresent() {
    const auto* present = PresentOf(Days());
    if (present && present->front() == ItemManager::Gold && Image && Days() <= int(signInItems.size()))
        MsgDispatcher::SendMessage(Msg::FlyGold,
                                   {signInItems[size_t(Days() - 1)]->gameObject->Position(), Image->Position()});
    ShowSignIn();
}

// --- before it begins ---

void VActivityWarmUpUI::InitializeComponent() {
    LevelCover::InitializeComponent();
    const PubActivityConfig* row = ActivityConfigMgr::I().activityDic.Find(activityID);
    if (row && !row->launchParams.empty()) start = ParseStamp(row->launchParams.front());
    SetText(title, NameOf(activityID));
    scope.Start(CountDown());
    for (const Outlet<Button>* on : {&btnBgImage, &btnGood}) OnTap(*on, [this] { CloseSelf(); });
}

/// By itself: it opens unasked, and the shared clock rests then.
Routine VActivityWarmUpUI::CountDown() {
    for (; start; co_await RealSeconds(1)) {
        const int64_t left = (*start - GameStatisticsExpansion::GameValue(StatisticId::Now)) / 1000;
        SetText(timeCountText, left < 0 ? LangText("Activity_TimeCountBegan") : TimeLeftText(left));
    }
}

// --- a level is won ---

void VActivityEndUI::OpenLater() {
    ParkingScreen::OpenLater();
    if (const ISkin* skin = Tables().Skin(GetArg<int>()))
        UIExtension::SetSprite(ImageSmall.Get(), skin->skin_icon, skin->skin_iconAtlas);
    OnTap(btnAccept, [this] { Accept(); });
}

void VActivityEndUI::Accept() {
    if (const ISkin* skin = Tables().Skin(GetArg<int>()))
        User().SetUseSkinIDWithSkinType(SkinTP(skin->skin_tp), skin->skin_id);
    CloseSelf();
    MsgDispatcher::SendMessage(Msg::Complete);
}

// --- the entry ---

void ActivityUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    Show(obj, false);
    // A board says so, too, before the level's other entries come.
    Listen(Msg::OnLevelLoadFinish, [this] {
        Show(obj, UIModuleHelp::Get("tavik_GamePlayNewUI") != nullptr);
        RefreshDot();
    });
    for (const char* message : {Msg::OnFullScreenUIClose, Msg::RefreshSignLoginState})
        Listen(message, Bind<&ActivityUI::RefreshDot>(this));
    Listen(Msg::OnActivityOver, [this] { Show(obj, false); });
    Listen(Msg::SetInitState, [this](const Args& args) { Show(obj, args.Empty() || args[0].As<bool>()); });
    Listen(Msg::Act_DateUpdate, Bind<&ActivityUI::OnTime>(this));
    ActivityExtend::BindPopUI(ActControl::Circus, ClassName<CActivityWarmUpUI>(), ClassName<CActivityUI>());
    ActivityExtend::BindActivity(ActControl::Circus, btnCircusAct.Get(), NoticeText.Get());
}

/// While there is a present to take.
void ActivityUI::RefreshDot() {
    const int days = ActControl::I().GetLoginInAddUpDays(ActControl::Circus);
    Show(CircusDot, days > 0 && days <= DaysWithPresent && !ActControl::I().GetLoginState(ActControl::Circus));
}

void ActivityUI::OnTime(const Args& args) {
    if (args[0].As<int>() != ActControl::Circus) return;
    const auto* circus = ActivityControl::I().GetActivity(ActControl::Circus);
    Show(TimeCountText, circus && !circus->IsAnnounced());  // until then `NoticeText` has its place
    SetText(TimeCountText, TimeLeftText(args[1].As<std::vector<int>>()));
}

void ActivityUI::Dispose() {
    ActivityExtend::RemoveBindActivity(ActControl::Circus, btnCircusAct.Get(), NoticeText.Get());
    ActivityExtend::RemoveBindPopUI(ActControl::Circus, ClassName<CActivityWarmUpUI>(), ClassName<CActivityUI>());
    ParkingScreen::Dispose();
}

}  // namespace Proj_Tavik::UI::ActivityMenu
