#pragma once
#include <random>

#include "engine/scene/Scenes.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/SortSearch.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/diamonds/SpecialLevels.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/props/MainFunPropItem.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/sticks/StickItem.h"
#include "games/watersort/sticks/StickItemCtrl.h"
#include "tests/play/PlayDriver.h"

namespace DrombPuzzle {

/// Plays the water-sort game by taps, from the launcher on. The solver chooses the pours.
class Player : public PlayDriver {
public:
    using PlayDriver::PlayDriver;

    static LevelControl& Levels() { return LevelControl::I(); }
    static CupCtrl& Cups() { return CupCtrl::Instance(); }
    static const Tubes& Board() { return Cups().levelDataRecoder.curCupDatas; }
    static int Capacity() { return Cups().levelLoader.CurCupWaterNum(); }
    static bool AtRest() {
        const CupItemControl& tubes = Cups().itemControl;
        return Levels().levelLoadCom && !tubes.Columns().empty() && tubes.CheckAllCupIsIdel();
    }

    // --- ways ---
    /// Screens take taps once they have opened fully: taps until it has worked.
    bool TapUntil(std::string_view name, const std::function<bool()>& worked) {
        return WaitUntil(
            [&] {
                TapIfSeen(name);
                return worked();
            },
            30);
    }
    /// Whoever comes back is given a card on another day, and made an offer now and then; some tubes hold diamonds.
    void ReadGifts() {
        if (Find("EvDayRewardUI"))
            for (const char* next : {"GiftCardItem", "texNoAdd", "btnGetGift"}) TapIfSeen(next);
        for (const char* beside :
             {"SpecialGiftUI/btnExit", "DiamondPlaxpuzzleUnlockUI/btnExit", "CollectDiamondUI/texNoGet"})
            TapIfSeen(beside);
        ReadEvents();
    }
    /// Gifts of levels are opened; in races and hunts one takes part.
    void ReadEvents() {
        for (const char* button : {"GiftGetUI/btnOpen", "GiftGetUI/texNoAgin", "GiftGetUI/btnGet",
                                   "NTreasureBoxFindUI/btnFindKey", "TreasureTipUI/btnLoseKey", "RaceStartUI/btnStart",
                                   "NewYearNoticeUI/btnGood", "ValentineNoticeUI/btnGood"})
            if (TapIfSeen(button)) return;
    }
    bool OpenGame() {
        const auto isOpen = [&] {
            ReadGifts();
            const SceneObject* start = Find("btnStart");
            return start && PointOf(*start);
        };
        return TapWhenReady("WaterSort") && WaitUntil(isOpen, 40);
    }
    /// Boards of their own for tests that know each layer: four and five colours with two empty tubes, and covered
    /// ones.
    static void UseTestBoards() {
        const auto put = [](int level, std::vector<int> cups, std::vector<std::string> waters, int difficult = 0) {
            auto* row = const_cast<LevelConfig*>(NormalLevelControl::I().GetRealLvConfig(level));
            if (!row) return;
            row->cpuLine = static_cast<int>(cups.size());
            row->cups = std::move(cups);
            row->waters = std::move(waters);
            row->cupWaterNum = 4;
            row->Difficult = row->diffType = difficult;
            row->greatStepNum = 10 + 2 * difficult;
            row->comStepNum = 14 + 5 * difficult;
        };
        put(9, {3, 3}, {"4/10/10/9", "9/6/4/10", "9/9/10/4", "6/6/4/6", "#", "#"});
        put(12, {4, 3}, {"4/6/4/7", "3/10/4/3", "7/6/6/3", "7/10/3/10", "6/7/4/10", "#", "#"});
        put(20, {4, 4}, {"1/8/12/1", "3/2/1/12", "3/8/7/8", "12/3/7/2", "7/2/1/7", "8/3/2/12", "#", "#"});
        put(27, {4, 3}, {"6/9/8/6", "9/6/4/4", "8/8/6/10", "10/4/9/10", "9/8/4/10", "#", "#"}, 3);
    }
    /// What the home screen announces is read first.
    bool StartLevel() {
        const auto isInside = [&] {
            if (LevelScreen::Shown()) return true;
            for (const char* button : {"btnOK", "FirstPassLevelUI/imgMask"}) TapIfSeen(button);
            ReadGifts();
            return false;
        };
        return TapUntil("btnStart", isInside) && WaitForBoard();
    }
    /// From the home screen, whatever level is due.
    bool EnterLevel(int level) {
        Levels().SetCurLevelIndex(level);
        NormalLevelControl::I().EnterModel();
        GameFramework::UIModule::I().CloseForName("HomeMenuUI");
        return WaitForBoard() && (Wait(1), true);
    }
    bool TakeCoins() {
        return TapUntil("btnNext", [&] { return Find("btnStart") && !LevelScreen::Shown(); });
    }
    bool WaitForBoard() {
        return WaitUntil(
            [&] {
                TapIfSeen("QuickPassPopUI/btnExit");  // it introduces itself once
                const bool isIntroduced = !Levels().Mode().IsOnPath() || !Levels().IsAlreadyUnlockPassLv() ||
                                          !Levels().IsFirstUnlockQucikPass();
                return AtRest() && !IsSorted(Board(), Capacity()) && MainFunUICtrl::Instance().startAnimaCom &&
                       isIntroduced && !GameFramework::UIModule::I().GetUI("QuickPassPopUI");
            },
            30);
    }

    // --- the board ---
    static const SceneObject* ObjectOf(int index) {
        const Column* column = Cups().itemControl.GetColumnByIndex(index);
        if (const auto* stick = dynamic_cast<const StickItemCtrl*>(column)) return stick->m_cupItem->gameObject.Get();
        const auto* tube = dynamic_cast<const CupItemCtrl*>(column);
        const auto* view = tube ? dynamic_cast<const UI::MainMenu::CupItem*>(tube->m_cupItem.Get()) : nullptr;
        return view ? view->gameObject.Get() : nullptr;
    }
    bool TapTube(int index) {
        const Ref<const SceneObject> tube = ObjectOf(index);
        std::optional<Vec2> point;
        WaitUntil([&] { return !tube || (point = PointOf(*tube)); }, 3);
        if (point) TapAt(*point);
        return point.has_value();
    }
    bool Pour(IStep step) {
        const Tubes before = Board();
        if (!TapTube(step.from)) return false;
        Wait(0.2f);
        return TapTube(step.to) && (Wait(0.1f), Board() != before);
    }
    static std::map<int, int> LayersByColour() {
        std::map<int, int> layers;
        for (const Tube& tube : Board())
            for (int colour : tube) ++layers[colour];
        return layers;
    }
    static std::vector<IStep> Way() {
        if (auto way = FindShortWay(Board(), Capacity(), 300); !way.empty()) return way;
        SortSearch search(Board(), Capacity());
        while (!search.Run(1'000'000)) {}
        return search.Found() ? search.Path() : std::vector<IStep>();
    }
    /// To the result of a level.
    bool Solve(const std::function<void(int step)>& afterPour = {}) {
        return PourAll(afterPour) && WaitUntil([&] {
                   ReadGifts();
                   return Find("btnNext") != nullptr;
               });
    }
    /// Pours until the level is done. At rest, what is seen is what is recorded, and no drop is lost.
    bool PourAll(const std::function<void(int step)>& afterPour = {}) {
        const auto layers = LayersByColour();
        int count = 0;
        for (const IStep& step : Way()) {
            if (!Pour(step)) return ADD_FAILURE() << "pour " << step.from << " to " << step.to, false;
            if (afterPour) afterPour(count++);
            if (!WaitUntil(AtRest)) return ADD_FAILURE() << "the tubes never come to rest", false;
            Tubes seen;
            Cups().itemControl.GetCurCupDatas(seen);
            EXPECT_EQ(seen, Board());
            EXPECT_EQ(LayersByColour(), layers);
            if (!SpecialLevels::Instance().curIsDiamondLevel) continue;
            Wait(1);  // its tube is complete, perhaps
            WaitUntil([&] { return !Find("CollectDiamondUI") || (ReadGifts(), false); });
        }
        return true;
    }

    /// Pours to an unsorted board on which no pour is left; nothing where luck doesn't lead there in so few.
    static std::vector<IStep> WayToDeadEnd(int mostPours) {
        std::minstd_rand dice(1);
        for (int tries = 0; tries < 5000; ++tries) {
            Tubes board = Board();
            std::vector<IStep> way;
            while (static_cast<int>(way.size()) <= mostPours) {
                std::vector<IStep> moves;
                const int count = static_cast<int>(board.size());
                for (int from = 0; from < count; ++from)
                    for (int to = 0; to < count; ++to)
                        if (UsefulPour(board, from, to, Capacity()) > 0) moves.push_back({from, to});
                if (moves.empty() && !IsSorted(board, Capacity())) return way;
                if (moves.empty()) break;
                const IStep move = moves[dice() % moves.size()];
                Tube &from = board[static_cast<size_t>(move.from)], &to = board[static_cast<size_t>(move.to)];
                for (int layers = UsefulPour(board, move.from, move.to, Capacity()); layers > 0; --layers)
                    to.push_back(from.back()), from.pop_back();
                way.push_back(move);
            }
        }
        return {};
    }

    // --- props ---
    bool UseProp(ItemType type) {
        const MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type);
        const int held = prop->curHaveNum();
        return WaitUntil(
                   [&] {
                       const SceneObject* button =
                           prop->mainFunPropItem ? prop->mainFunPropItem->gameObject->Find("btnDirecUseItem") : nullptr;
                       const auto point = button && button->Active() ? PointOf(*button) : std::nullopt;
                       if (point) TapAt(*point), Wait(0.3f);
                       return prop->curHaveNum() < held;
                   },
                   10) &&
               WaitUntil([&] { return AtRest() && (!prop->isStartUse || type == ItemType::AddCup); });
    }
};

/// All that stands in the scenes.
inline size_t Objects() {
    size_t count = 0;
    for (SceneObject* top : Scenes::Tops()) top->Walk([&](SceneObject&) { return ++count > 0; });
    return count;
}

inline bool OpenHome(Player& app) { return app.OpenGame() && app.WaitFor("objCup", 120); }

inline int Coins() { return Player::Levels().CurCoinNum(); }

}  // namespace DrombPuzzle
