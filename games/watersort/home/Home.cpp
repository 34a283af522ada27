#include "games/watersort/home/Home.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

namespace {

struct PopUp {
    PopUIType type;
    const char* window;
    Value argument = {};
};

const PopUp popUps[] = {
    {PopUIType::NTreasureOpenBoxUI, "OpenNTreasurePopUI"},
    {PopUIType::WheelEvDayReward, "WheelRewardUI"},
    {PopUIType::DiamondPlaxpuzzleUnlockUI, "DiamondPlaxpuzzleUnlockUI"},
    {PopUIType::EvDayReward, "EvDayRewardUI"},
    {PopUIType::FirstPassFlagUI, "FirstPassLevelUI"},
    {PopUIType::UnlockDairlyModel, "DairlyModelUnlockPopUI"},
    {PopUIType::EndgameLevelSelectUI, "EndgameSelectUI"},
    {PopUIType::EndgameLevelUnlockPopUI, "EndgameLevelUnlockPopUI"},
    {PopUIType::StickLevelUnlockPopUI, "StickModelUnlockPopUI"},
    {PopUIType::RaceStartUI, "RaceStartUI"},
    {PopUIType::ChampionshipStartUI, "RaceStartUI"},
    {PopUIType::RaceSucUI, "RaceCompleSucUI"},
    {PopUIType::ChampionshipSucUI, "RaceCompleSucUI"},
    {PopUIType::RaceFailUI, "RaceCompleFailUI"},
    {PopUIType::ChampionshipFailUI, "RaceCompleFailUI"},
    {PopUIType::GetTreaseKeyUI, "TreasureTipUI", 0},
    {PopUIType::LoseKeyUI, "TreasureTipUI", 1},
    {PopUIType::GetTreaseBoxUI, "TreasureTipUI", 2},
    {PopUIType::GetGiftUI, "GiftGetUI", 0},
    {PopUIType::DairlyLevelUI, "EveryChallLevelUI"},
    {PopUIType::ValentineNoticeUI, "ValentineNoticeUI"},
    {PopUIType::NewYearNoticeUI, "NewYearNoticeUI"},
    {PopUIType::NewYearActivityUI, "NewYearActivityUI"},
    {PopUIType::ValentineActivityUI, "ValentineActivityUI"},
    {PopUIType::EndlessLevelUnlockUI, "EndLessUnlockPopUI"},
    {PopUIType::EndlessEndUI, "EndLessEndUI"},
    {PopUIType::SpecialGiftUI, "SpecialGiftUI"},
    {PopUIType::NTreasureFindBoxUI, "NTreasureBoxFindUI"},
    {PopUIType::NEveryChallUnlockPopUI, "EveryChallUnlockPopUI"},
    {PopUIType::EnterH5UnlockPopUI, "EnterH5UnlockPopUI"},
    {PopUIType::TrophyChallUnlockPopUI, "TrophyChallUnlockPopUI"},
    {PopUIType::OnlineLevelStartUI, "OnlineLevelUI", false},
    {PopUIType::OnlineLevelPuzzleUI, "OnlineLevelPuzzleUI"},
    {PopUIType::TrophyChallUI, "TrophyChallUI"},
};

/// Of these only, and with the pictures of the path.
const PopUp popUpsOfSticks[] = {
    {PopUIType::WheelEvDayReward, "WheelRewardUI"},
    {PopUIType::EvDayReward, "EvDayRewardUI"},
    {PopUIType::FirstPassFlagUI, "FirstPassLevelUI"},
    {PopUIType::OnlineLevelStartUI, "OnlineLevelUI"},
};

}  // namespace

Home::Home() {
    popups.allClosed = [this] {
        ShowPopUI();
        ShowAnnounced();  // it is pointed at now
    };
}

// --- popups ---

void Home::AddInPopUI(PopUIType type, const char* window) {
    const std::span<const PopUp> known = this == &I() ? std::span<const PopUp>(popUps) : popUpsOfSticks;
    const auto pop = std::find_if(known.begin(), known.end(), [type](const PopUp& row) { return row.type == type; });
    if (pop == known.end()) return;
    popups.Add(static_cast<int>(type), [type, window = window ? window : pop->window, argument = pop->argument] {
        CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("ShowPopUI:{0}", type));
        HomeInUse::TakeUp(type);
        return OpenWindow(window, argument.IsNull() ? Args() : Args{argument});
    });
}

void Home::ShowPopUI() {
    HomeScreen* home = Screen();
    const bool isPuzzleShown = Switches().isOpenWorldTraActivity && IsWindowOpen("DiamondPuzzleUI");
    if (home && !isPuzzleShown) home->SetImgFillMask(popups.ShowNext());
}

void Home::ShowAnnounced() {
    if (HomeScreen* home = Screen(); home && home->isInstance) home->CheckShowPopUI(false);  // else it looks for itself
}

void Home::OpenFromHome(const std::string& window, Args args) {
    constexpr int beforeAll = -1;
    popups.Add(beforeAll, [window, args = std::move(args)] { return OpenWindow(window, args); });
    ShowPopUI();
}

// --- the screen ---

void Home::RefreshEntries() {
    if (HomeScreen* home = Screen(); home && home->isInstance) home->RefreshEntries();
}

void Home::FlyWonCoins(int won, Vec3 from) {
    if (won < 1 || !HomeInUse::Shown()) return;
    ExpectCoins(Purse::I().CurCoinNum() - won);
    coinStartPosInGS = from;
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow, Args::Of(false, true));
}

}  // namespace DrombPuzzle
