// Two weeks with the game on a set clock: somebody comes three times a day, plays a few levels, looks into everything
// that is new, takes what he is offered and buys what he can; he stays away for two days, and travels east over
// midnight.
#include "engine/base/Json.h"
#include "framework/core/time/DateTime.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;
using GameFramework::UIModule;

namespace {

/// Screens, and what is no window to a player.
bool IsPopup(const std::string& window) {
    static const std::set<std::string> others{
        "HomeMenuUI", "MainFunUI",     "MainFun_StickModelUI", "LoadingUI",
        "TipUI",      "GuideUI",       "ForceGuideUI",         "NewSkinUI",
        "HeadSkinUI", "AchievementUI", "RankList_insertUI",    "TrophyChall_insertUI"};
    return !others.contains(window);
}

class Visitor : public Player {
public:
    std::map<std::string, int> met;  // windows, and how often
    std::set<std::string> inLevels;

    std::vector<std::string> Popups() const {
        std::vector<std::string> open;
        if (!GameFramework::GameFrameEntry::HaveModule<UIModule>()) return open;
        for (const auto& [name, window] : UIModule::I().UIList())
            if (window && window->isInstance && IsPopup(name)) open.push_back(name);
        return open;
    }
    static bool InLevel() { return LevelControl::I().IsInLevel() && LevelScreen::Shown(); }
    bool IsHomeFree() const {
        const SceneObject* start = Find("HomeMenuUI/btnStart");
        return !InLevel() && Popups().empty() && start && PointOf(*start);
    }

    /// Taps the first of these buttons in the uppermost window. False where it has none of them.
    bool TapIn(const std::string& window, std::initializer_list<const char*> buttons) {
        for (const char* button : buttons)
            if (TapIfSeen(window + "/" + button)) return true;
        return false;
    }
    /// What a window offers for nothing, then the way out.
    bool Leave(const std::string& window) {
        return TapIn(window, {"btnGet",     "btnCollect",   "btnReceive",  "btnGetReward", "btnOK",     "btnNext",
                              "texBtnNext", "texNextLevel", "texNextExit", "btnContinue",  "btnHelp",   "btnBack",
                              "btnExit",    "btnClose",     "btnCancel",   "btnNo",        "texNo",     "imgMask",
                              "btnGood",    "btnFindKey",   "btnLoseKey",  "btnOpen",      "texNoAgin", "btnStart"});
    }

    /// Back on the home screen, nothing over it. `unasked` counts the windows that came by themselves.
    void ReadNews(int& unasked) {
        std::string last;
        bool isLed = false;  // where he was pointed to he sees what he tapped
        const bool isFree = WaitUntil(
            [&] {
                if (TapIfSeen("ForceGuideUI/Finger")) Note("guided"), isLed = true;
                const std::vector<std::string> open = Popups();
                if (open.empty() && InLevel()) PlayLevel(false);  // that a window led to
                if (open.empty()) {
                    last.clear();
                    if (!IsHomeFree()) return false;
                    Wait(0.5f);  // another one may follow
                    return Popups().empty() && IsHomeFree();
                }
                EXPECT_LE(open.size(), 1u) << open[0] << " lies under " << open.back() << " on " << Day();
                if (last != open.back()) {
                    last = open.back();
                    unasked += !std::exchange(isLed, false);
                    Note("reads " + last);
                    ++met[last];
                    Wait(0.6f);
                }
                Leave(last);
                Wait(0.3f);
                return false;
            },
            60);
        if (!isFree) {
            std::string open;
            for (const std::string& name : Popups()) open += name + " ";
            Shot("fortnight-stuck");
            ADD_FAILURE() << "the home screen stays covered on " << Day() << ": " << open << Errors();
        }
    }

    /// The level that is played now, to its result and out of it. The first of a visit is poured, the others are won.
    void PlayLevel(bool pours) {
        if (!WaitForBoard()) return void(ADD_FAILURE() << "no board on " << Day() << Errors());
        if (pours)
            EXPECT_TRUE(PourThrough()) << Day();
        else
            LevelControl::I().QucickPassGM();
        WaitUntil(
            [&] {
                if (!InLevel()) return true;
                TapIfSeen("NewBtnNext");  // of the question for a rating: later
                for (const std::string& window : Popups()) {
                    if (const auto [_, isNew] = inLevels.insert(window); isNew) Note("meets " + window);
                    Leave(window);
                }
                if (Popups().empty() && !LevelControl::I().HasResult()) LeaveLevel();
                Wait(0.3f);
                return !InLevel();
            },
            40);
    }
    void LeaveLevel() {
        if (TapIfSeen("MainFunUI/btnExit")) return;
        if (TapIfSeen("MainFunUI/btnSetting")) Wait(0.7f), TapIfSeen("SettingUI/btnExitGame");
    }
    bool PourThrough() {
        for (const IStep& step : Way()) {
            while (!Popups().empty() && WaitUntil([&] { return TapIn(Popups().back(), {"texNo", "btnExit"}); }, 5))
                Wait(1);
            if (!Pour(step) || !WaitUntil(AtRest)) return Shot("fortnight-pour"), false;
        }
        return WaitUntil([&] { return !Popups().empty(); }, 10);
    }

    /// Looks into the window of an entry: takes, buys, plays a level there.
    void Visit(const char* entry) {
        const SceneObject* button = Find(entry);
        if (!button || !button->ActiveSelf()) return;
        EXPECT_TRUE(WaitUntil([&] { return TapIfSeen(entry); }, 8)) << entry << " takes no taps on " << Day();
        Note(std::string("taps ") + entry);
        WaitUntil([&] { return !Popups().empty() || InLevel(); }, 5);
        Wait(1);
        std::string before;
        for (int looks = 0; looks < 4 && !Popups().empty(); ++looks) {
            const std::string window = Popups().back();
            if (window != before) ++met[window];
            before = window;
            if (!TapIn(window, {"btnGet", "btnCollect", "btnBuy", "btnUnlock", "btnOpen", "btnStart"})) break;
            Wait(1.5f);
            if (InLevel()) Note("plays from " + window), PlayLevel(false);
        }
        if (InLevel()) Note("plays"), PlayLevel(false);
        const bool isBack = WaitUntil(
            [&] {
                if (IsHomeFree()) return true;
                if (InLevel()) LeaveLevel();
                if (const auto open = Popups(); !open.empty())
                    TapIn(open.back(), {"btnExit", "btnClose", "btnBack", "btnCancel", "imgMask"}) ||
                        Leave(open.back());
                TapIfSeen("ForceGuideUI/Finger");
                Wait(0.4f);
                return false;
            },
            40);
        if (!isBack) Shot("fortnight-entry-stuck");
        EXPECT_TRUE(isBack) << entry << " on " << Day();
    }

    void Note(const std::string& what) const {
        std::printf("%s level %d: %s\n", Day().c_str(), LevelControl::I().CurLevelIndex(), what.c_str());
    }
    static std::string Day() { return GameFramework::DateTime::Now().Text("MM-dd HH:mm"); }

    /// Coins by the events that the app has reported.
    static int PurseByReports(int start) {
        int purse = start;
        for (const std::string& line : Split(ZephSDK::HostPhone::I().EventLines(), '\n')) {
            JsonDocument event;
            if (!event.Parse(line)) continue;
            const std::string_view kind = event.Root()["event"].Text();
            const JsonNode item = event.Root()["properties"];
            if ((kind != "item_get" && kind != "item_cost") || item["item_type1"].IsNull() || item["item_type1"].Int())
                continue;
            const int amount = static_cast<int>(item["item_number"].Int());
            purse += kind == "item_get" ? amount : -amount;
        }
        return purse;
    }
};

TEST(WaterSortFortnight, ThreeVisitsADay) {
    constexpr int hours[] = {8, 13, 21};
    Visitor player;
    ZephSDK::HostPhone::I().keepsCalls = true;
    const int start = 100;
    int visits = 0, crowded = 0;
    int64_t zone = 0;  // ms that the clock is ahead of the first place
    for (int day = 1; day <= 14; ++day) {
        if (day == 6 || day == 7) continue;  // away
        for (const int hour : hours) {
            if (day == 10 && hour == 21) zone = 5 * 3600 * 1000;  // five hours east: it is tomorrow there
            player.SetClock(GameFramework::DateTime::Of(2027, 1, 3 + day, hour).Ms() + zone);
            if (visits++ > 0) ASSERT_TRUE(player.KillAndRestart());
            ASSERT_TRUE(player.OpenGame()) << player.Errors();
            int unasked = 0;
            player.ReadNews(unasked);
            crowded += unasked > 2;
            EXPECT_LE(unasked, 3) << "windows at once on " << Visitor::Day();

            for (int level = 0; level < 3; ++level) {
                ASSERT_TRUE(player.StartLevel()) << Visitor::Day() << player.Errors();
                player.PlayLevel(level == 0 && hour == 8);
                unasked = 0;
                player.ReadNews(unasked);
                crowded += unasked > 2;
                ASSERT_FALSE(testing::Test::HasFailure()) << "see the diary";
            }
            // whatever is open: each day once
            if (hour == 13)
                for (const HomeEntry& entry : AllHomeEntries()) player.Visit(entry.button);
        }
    }
    for (const auto& [window, times] : player.met) std::printf("%s: %d times\n", window.c_str(), times);
    std::printf("%d visits, level %d, %d coins, %d times more than two windows\n", visits,
                LevelControl::I().CurLevelIndex(), LevelControl::I().CurCoinNum(), crowded);
    EXPECT_EQ(LevelControl::I().CurCoinNum(), Visitor::PurseByReports(start)) << "what was won less what was spent";
    EXPECT_LE(crowded, 1);
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
