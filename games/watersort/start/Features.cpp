// All that the game consists of. Whoever builds a feature fills its room; only one that has no row yet gets one here.
#include "framework/data/AddClasses.h"
#include "games/watersort/achievements/AchievementCtl.h"
#include "games/watersort/calendar/DairlyLevelControl.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/data/AdjustToolMono.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"
#include "games/watersort/diamonds/SpecialLevels.h"
#include "games/watersort/endgames/EndgameLevelContrl.h"
#include "games/watersort/endless/EndlessLevelControl.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/endless/EndLessTLevelControl.h"
#include "games/watersort/festivals/Festivals.h"
#include "games/watersort/gifts/EvDayRewardCtrl.h"
#include "games/watersort/gifts/OnlineRewardControl.h"
#include "games/watersort/gifts/SpecialGiftUIControl.h"
#include "games/watersort/gifts/WheelEvDayRewardControl.h"
#include "games/watersort/guides/GuideControl.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/WebRequestTool.h"
#include "games/watersort/skins/HeadSkinUIControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/speed/ThreeRatioUIControl.h"
#include "games/watersort/start/GameStart.h"
#include "games/watersort/start/GMWindow.h"
#include "games/watersort/start/RegisterGame.h"
#include "games/watersort/sticks/StickLevelControl.h"
#include "games/watersort/tasks/TaskControl.h"
#include "games/watersort/tasks/TitleControl.h"
#include "games/watersort/tutorials/ItemUseGuideUICtrl.h"
#include "games/watersort/web/H5GaneEntryControl.h"

namespace DrombPuzzle {

// --- modes of play ---

namespace {

template <class T>
LevelMode& ModeOf() {
    return T::I();
}

using Lost = ModeRules::Lost;
/// By `LevelModelType`.
const ModeRules modes[] = {
    {ModeOf<NormalLevelControl>},
    {ModeOf<NormalLevelControl>, ModeOf<NormalLevelControl>, Lost::Revive, Lost::Fail, "GameSettleUI"},
    {ModeOf<DairlyLevelControl>, ModeOf<DairlyLevelControl>, Lost::Revive, Lost::Home, "GameSettle_DairlyModeUI"},
    {ModeOf<OnlineALevelCtrl>, nullptr, Lost::Revive, Lost::Fail, "GameSettleUI"},
    {ModeOf<NewYearLevelControl>, nullptr, Lost::Fail, Lost::Fail, "NewYearLvGameSucUI"},
    {ModeOf<ValentineLevelControl>, nullptr, Lost::Fail, Lost::Fail, "ValentineGameSucUI"},
    {[]() -> LevelMode& { return Endless().Current(); }},
    {ModeOf<EveryChallLevelCrtl>, ModeOf<DairlyLevelControl>, Lost::Revive, Lost::Home, "GameSettle_DairlyModeUI"},
    {ModeOf<TrophyLevelCtrl>, ModeOf<TrophyLevelCtrl>, Lost::Revive, Lost::Fail, "GameSettleUI"},
    {ModeOf<EndgameLevelContrl>, nullptr, Lost::Nothing, Lost::Fail, "Endgame_GameSettleUI"},
    {ModeOf<StickLevelControl>, ModeOf<StickLevelControl>, Lost::Revive, Lost::Fail, "GameSettleUI"},
    {ModeOf<LipstickLevelControl>, nullptr, Lost::Revive, Lost::Fail, "GameSettle_LipstickUI"},
    {ModeOf<PlaxpuzzleLevelControl>, ModeOf<PlaxpuzzleLevelControl>, Lost::Revive, Lost::Fail, "GameSettleUI"},
};

}  // namespace

const ModeRules& RulesOf(LevelModelConst::LevelModelType mode) {
    const auto place = static_cast<size_t>(mode);
    return modes[place < std::size(modes) ? place : 0];
}

// --- features ---

namespace {

struct Feature {
    void (*setUp)();
    void (*addClasses)(ClassRegistry&);
    void (*addHomeEntries)(std::vector<HomeEntry>&);
    LevelEvents* (*listener)();
    bool (*isOpen)();
};

/// Null for one that doesn't hear of levels.
template <class T>
LevelEvents* Listener() {
    if constexpr (!std::is_base_of_v<LevelEvents, T>)
        return nullptr;
    else if constexpr (std::is_base_of_v<GameFramework::IControl, T>)
        return T::TryGet();
    else
        return &T::Instance();
}

/// By its controller, which may have
///     static void RegisterClasses(ClassRegistry& registry);   the windows, items and records of its room
///     static std::vector<HomeEntry> HomeEntries();
template <class T>
Feature Of(bool (*isOpen)() = [] { return true; }) {
    return {[] {
                if constexpr (std::is_base_of_v<GameFramework::IControl, T>) GameStart::RegisterControls<T>();
            },
            [](ClassRegistry& registry) {
                if constexpr (requires { T::RegisterClasses(registry); }) T::RegisterClasses(registry);
            },
            [](std::vector<HomeEntry>& all) {
                if constexpr (requires { T::HomeEntries(); })
                    for (HomeEntry& entry : T::HomeEntries()) all.push_back(std::move(entry));
            },
            Listener<T>, isOpen};
}

bool EndlessIs(int type) { return Switches().isOpenEndlessModel && Endless().curEndlessType() == type; }
bool DailyRewardIs(EvdayRewardModel kind) { return ProcessControl::I().evdayRewardModel() == kind; }

/// In the order in which they are set up and stepped.
const Feature features[] = {
    Of<WebRequestTool>(),
    Of<NewSkinUIControl>(),
    Of<LevelControl>(),
    Of<MainFunUICtrl>(),
    Of<RankControl>(),
    Of<AdControl>(),
    Of<GuideControl>(),
    Of<WheelEvDayRewardControl>([] { return DailyRewardIs(EvdayRewardModel::EvDayWheelReward); }),
    Of<EvDayRewardCtrl>([] { return DailyRewardIs(EvdayRewardModel::EvDayCardReward); }),
    Of<NormalLevelControl>(),
    Of<DairlyLevelControl>([] { return Switches().isOpenDairlyModel; }),
    Of<OnlineALevelCtrl>(),
    Of<ThreeRatioUIControl>([] { return Switches().isOpenThreeRatioCtrl; }),
    Of<NewYearLevelControl>([] { return Switches().isOpenNewYearActivity; }),
    Of<ValentineLevelControl>([] { return Switches().isOpenValentineActivity; }),
    Of<SpecialGiftUIControl>(),
    Of<EndLessTLevelControl>([] { return EndlessIs(1); }),
    Of<EndlessLevelControl>([] { return EndlessIs(2); }),
    Of<TrophyLevelCtrl>(),
    Of<EndgameLevelContrl>(),
    Of<EveryChallLevelCrtl>(),
    Of<H5GaneEntryControl>(),
    Of<StickLevelControl>(),
    Of<LipstickLevelControl>(),
    Of<PlaxpuzzleLevelControl>(),
    Of<OnlineRewardControl>(),
    Of<TaskControl>(),
    Of<HeadSkinUIControl>(),
    Of<TitleControl>(),
    Of<AchievementCtl>(),
    Of<DiamondPlaxpuzzleControl>(),
    Of<EndlessLevelFactory>(),
    Of<ActivityLevelFactory>(),
    Of<SpecialLevels>(),
    Of<ItemUseGuideUICtrl>(),
};

/// Who hears of levels first, in this order; the others follow in theirs.
LevelEvents* (*const firstToHear[])() = {
    Listener<OnlineRewardControl>, Listener<PlaxpuzzleLevelControl>, Listener<DiamondPlaxpuzzleControl>,
    Listener<SpecialLevels>,       Listener<SpecialGiftUIControl>,   Listener<DairlyLevelControl>,
    Listener<OnlineALevelCtrl>,    Listener<LevelControl>,           Listener<ThreeRatioUIControl>,
    Listener<TrophyLevelCtrl>,     Listener<EndlessLevelFactory>,    Listener<ActivityLevelFactory>,
    Listener<EveryChallLevelCrtl>, Listener<EndgameLevelContrl>,     Listener<StickLevelControl>,
};

}  // namespace

void LevelEvents::ForAll(const std::function<void(LevelEvents&)>& tell) {
    std::vector<const Feature*> told;
    for (const Feature& feature : features)
        if (feature.isOpen()) told.push_back(&feature);
    const auto place = [](const Feature* feature) {
        return std::find(std::begin(firstToHear), std::end(firstToHear), feature->listener);
    };
    std::stable_sort(told.begin(), told.end(), [&](auto* one, auto* other) { return place(one) < place(other); });
    for (const Feature* feature : told)
        if (LevelEvents* hears = feature->listener()) Guarded("a feature that hears of levels", [&] { tell(*hears); });
}

std::vector<HomeEntry> AllHomeEntries() {
    std::vector<HomeEntry> all;
    for (const Feature& feature : features)
        if (feature.isOpen()) feature.addHomeEntries(all);
    return all;
}

void GameStart::RegisterLogicCtr() {
    for (const Feature& feature : features)
        if (feature.isOpen()) feature.setUp();
}

void RegisterClasses(ClassRegistry& registry) {
    registry.Add<GameStart>();
    registry.Add<GMWindow>();
    registry.Add<AdjustToolMono>();
    registry.Add<BannerTest>();
    GameFramework::AddRecords<HomeLevelDataManager, PropManager, RaceManager, SkinManager, SkinUIManager>(
        registry, "DrombPuzzle");
    RegisterScreenClasses(registry);
    for (const Feature& feature : features) feature.addClasses(registry);
}

}  // namespace DrombPuzzle
