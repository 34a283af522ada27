#pragma once
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/SortSearch.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/controllers/MainFunUICtrl.h"
#include "games/watersort/controllers/props/MainFunPropItem.h"
#include "games/watersort/modes/LevelControl.h"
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
    static bool AtRest() { return Levels().levelLoadCom && Cups().itemControl.CheckAllCupIsIdel(); }

    // --- ways ---
    bool TapWhenReady(std::string_view name, float seconds = 20) {
        return WaitUntil([&] {
            SceneObject* object = Find(name);
            return object && PointOf(*object);
        }, seconds) && Tap(name);
    }
    bool OpenGame() { return TapWhenReady("WaterSort") && WaitFor("btnStart", 40); }
    /// Screens take taps once they have opened fully: taps until it has worked.
    bool TapUntil(std::string_view name, const std::function<bool()>& worked) {
        return WaitUntil([&] {
            SceneObject* object = Find(name);
            if (object && PointOf(*object)) Tap(name);
            return worked();
        }, 30);
    }
    bool StartLevel() {
        return TapUntil("btnStart", [] { return MainFunUICtrl::Instance().mainFunUI() != nullptr; }) && WaitForBoard();
    }
    bool TakeCoins() {
        return TapUntil("btnNext", [&] { return Find("btnStart") && !MainFunUICtrl::Instance().mainFunUI(); });
    }
    bool WaitForBoard() {
        return WaitUntil([] { return AtRest() && !IsSorted(Board(), Capacity()) && MainFunUICtrl::Instance().startAnimaCom; }, 30);
    }

    // --- the board ---
    bool TapTube(int index) {
        const CupItemCtrl* tube = Cups().itemControl.GetCupItemCtrlByIndex(index);
        const auto* view = tube ? dynamic_cast<const UI::MainMenu::CupItem*>(tube->m_cupItem.Get()) : nullptr;
        std::optional<Vec2> point;
        WaitUntil([&] { return !view || !view->gameObject || (point = PointOf(*view->gameObject)); }, 3);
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
    /// Pours until the level is done. At rest, what is seen is what is recorded, and no drop is lost.
    bool Solve(const std::function<void(int step)>& afterPour = {}) {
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
        }
        return WaitFor("btnNext");
    }

    // --- props ---
    bool UseProp(ItemType type) {
        const MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type);
        const SceneObject* button = prop && prop->mainFunPropItem ? prop->mainFunPropItem->gameObject.Get() : nullptr;
        const auto point = button ? PointOf(*button) : std::nullopt;
        if (point) TapAt(*point);
        return point.has_value();
    }
};

}  // namespace DrombPuzzle
