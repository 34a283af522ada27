#include "tests/play/SlowPhone.h"

#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/sticks/StickLevelControl.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;
using GameFramework::DateTime;

namespace {

/// Those with which something new is announced, offered or paid.
constexpr int levels[] = {7, 8, 10, 12, 14, 15, 16, 18, 21, 24, 26, 31, 38, 41, 42, 58, 72, 98};

/// Pictures to win are announced, run, and end in ten seconds; then New Year, and the festival after it.
const DateTime days[] = {DateTime::Of(2027, 1, 14, 12),         DateTime::Of(2027, 1, 20, 12),
                         DateTime::Of(2027, 1, 23, 23, 59, 50), DateTime::Of(2027, 2, 3, 12),
                         DateTime::Of(2027, 2, 12, 12),         DateTime::Of(2027, 2, 14, 12)};

struct HastyPlayer : Regular {
    using Regular::Regular;

    /// A later level each time, and perhaps a later day. What was new before is read and taken.
    bool Begin(Random& dice) {
        if (!GameFramework::GameFrameEntry::HaveModule<GameFramework::UIModule>()) {
            level = dice.Range(0, int(std::size(levels)) - 1), day = dice.Range(0, int(std::size(days)) - 1);
            SetClock(days[day].AddSeconds(-86400).Ms());
            if (!OpenGame() || !GoTo(levels[level] - 1)) return false;
            Levels().AddCoin(dice.Range(0, 1) * 3000);
        } else {
            level = std::min(level + dice.Range(0, 3), int(std::size(levels)) - 1);
            day = std::min(day + dice.Range(0, 1), int(std::size(days)) - 1);
            StickLevelControl::I().EndGuide();  // else the way home leads to the skewers
            if (LevelScreen::Shown()) NormalLevelControl::I().ExitModel(true, false);
        }
        AdControl::I().aDOnlineConfigData.isOpenRestartInsertAD = ProcessControl::I().curProcessData.isOpenRestartPop =
            dice.Chance(0.5f);  // a question before a level begins anew
        if (!BackHome()) return false;
        SetClock(days[day].Ms());
        return GoTo(levels[level]) && GoOn(static_cast<Place>(dice.Range(0, Result)), dice);
    }
    enum Place { Home, Feature, Mode, Level, LastPour, Result };
    bool GoOn(Place to, Random& dice) {
        if (to == Home) return true;
        if (!BackHome()) return false;
        if (to == Feature || to == Mode) {
            const std::vector<HomeEntry> entries = AllHomeEntries();
            TapIfSeen(entries[size_t(dice.Range(0, int(entries.size()) - 1))].button);
            if (to == Mode) Wait(1), TapIfSeen("btnStart");
            return true;
        }
        if (to == LastPour) {
            auto& row = const_cast<LevelConfig&>(*NormalLevelControl::I().GetRealLvConfig(Levels().CurLevelIndex()));
            row.cups = {3}, row.cupWaterNum = 4, row.waters = {"1/1/1", "1", "2/2/2/2"};
        }
        if (!StartLevel()) return false;
        if (to == Result) Levels().QucickPassGM();
        return true;
    }

    /// From home a level must begin, and in it a tap must pour.
    bool Answers() {
        if (LevelScreen::Shown()) {
            if (const auto step = Cups().itemControl.GetNextStep()) return Pour(*step);
            return TapIfSeen("btnRestart"), false;  // he has poured himself into a corner
        }
        TapIfSeen("btnStart") || TapIfSeen("btnHome") || TapIfSeen("WaterSort");
        return false;
    }

    /// Though a window lies over it that pauses the level.
    static bool GoesOn() {
        return LevelScreen::Shown() && !GameFramework::GameFrameEntry::IsPauseGame() &&
               std::ranges::any_of(std::initializer_list<const char*>{"SettingUI", "GameRestartUI", "GameEndPopUI",
                                                                      "EndlessRestartPopUI", "CollectDiamondUI"},
                                   [](const char* name) {
                                       const auto* window = GameFramework::UIModule::I().GetUI(name);
                                       return window && window->isInstance;
                                   });
    }

    static std::vector<std::pair<const char*, int>> Owned() {
        int props = 0;
        for (ItemType type : {ItemType::Revoca, ItemType::TipItem, ItemType::AddCup, ItemType::RearrItem})
            props += MainFunUICtrl::Instance().GetMainFunPropControl(type)->curHaveNum();
        return {{"coins", Coins()},
                {"props", props},
                {"skins", NewSkinUIControl::I().curUnlockSkinNum()},
                {"diamonds", DiamondPlaxpuzzleControl::I().CurDiamondNum()},
                {"levels", Levels().CurMaxLevelIndex()}};
    }
    /// What he owns is saved as it becomes his. Not asked each time: it takes longer than all else.
    std::string Lost() {
        if (Random::I().Chance(0.7f)) return "";
        const auto before = Owned();
        if (!KillAndRestart() || !TapWhenReady("WaterSort") || !WaitFor("HomeMenuUI", 40)) return "the way back";
        std::string lost;
        for (size_t i = 0; i < before.size(); ++i)
            if (const auto [name, now] = Owned()[i]; now < before[i].second)
                lost += Format("{0} {1} of {2} ", before[i].second - now, name, before[i].second);
        return lost;
    }

private:
    int level = 0, day = 0;  // places in the lists
};

TEST(WaterSortSlowPhone, PatienceLeadsOn) {
    HastyPlayer player({360, 640});
    SlowPhone phone{player,
                    [&](Random& dice) { return player.Begin(dice); },
                    [&] { return player.Answers(); },
                    {"HomeMenuUI", "NewSkinUI", "AchievementUI", "MainFunUI", "MainFun_StickModelUI", "TipUI"},
                    [&] { return player.Lost(); },
                    {"GiftCardItem", "texNoAdd", "texNoAgin", "texNoGet", "btnOpen", "btnGet", "btnGood", "btnExit",
                     "imgMask", "Finger"}};
    phone.goesOn = [] { return HastyPlayer::GoesOn(); };
    phone.times = 3;
    phone.Run();
}

}  // namespace
