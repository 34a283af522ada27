#pragma once
#include <numeric>

#include "engine/base/Json.h"
#include "engine/device/Files.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/UIControl.h"
#include "tests/play/PlayDriver.h"

namespace Proj_Sarn {

/// Plays the packing game from the menu on, with a finger that taps drawers and groups and touches cells. The levels'
/// answers tell it where things go.
class Player : public PlayDriver {
public:
    explicit Player(Vec2 screen = {720, 1280}) : PlayDriver(screen), screen(screen) {}

    static LevelControl& Levels() { return LevelControl::I(); }
    static MoveControl& Board() { return *MoveControl::Instance(); }
    static GridEntity* Open() { return Board().curGridEntity.Get(); }

    // --- ways ---
    /// Screens take taps once they have opened fully: taps until it has worked.
    bool TapUntil(std::string_view name, const std::function<bool()>& worked) {
        return WaitUntil(
            [&] {
                if (worked()) return true;
                TapIfSeen(name);
                return worked();
            },
            30);
    }
    /// From the result to the next level, past the shop and the question for a rating.
    bool GoOn() {
        return WaitUntil(
                   [&] {
                       for (const char* button : {"btnCommonGold", "NewBtnNext", "ShopUI/btnNext"}) TapIfSeen(button);
                       return !Levels().isGameOver;
                   },
                   60) &&
               WaitForBoard();
    }
    bool Restart() {
        return TapWhenReady("btnReStart") && TapWhenReady("btnRestart") &&
               WaitUntil([] { return Levels().isLoading; }, 5) && WaitUntil([] { return !Levels().isLoading; }, 20) &&
               Clear() && WaitForBoard();
    }
    bool OpenGame() { return Started() && TapWhenReady("Packing") && WaitForBoard(); }
    static bool AtRest() {
        return MoveControl::Instance() && Board().Validated() && !Levels().isLoading && !Levels().isGameOver &&
               !MoveControl::CannotOperate();
    }
    bool WaitForBoard() {
        if (!WaitUntil(&AtRest, 40)) {
            const MoveControl* board = MoveControl::Instance();
            return Complain(Format("no board: there {0}, built {1}, loading {2}, over {3}, covered {4}, disabled {5}",
                                   board != nullptr, board && board->Validated(), Levels().isLoading,
                                   Levels().isGameOver, !UIControl::I().IsMainUITop(), Levels().DisableOperateUI()));
        }
        groups.clear();
        for (const GroupIndex& slot : Board().groupSlots) groups.push_back(slot.entity);
        drawers.clear();
        for (auto* drawer : Board().CurFridgeObj->GetAllBelow<GridEntity>()) drawers.emplace_back(drawer);
        answer = Answer();
        std::sort(drawers.begin(), drawers.end(), [](auto& a, auto& b) { return a->DrawerId < b->DrawerId; });
        return true;
    }
    bool OpenDoor() {
        for (int tries = 0; tries < 5 && !Board().doorOpened; ++tries) {  // the loading screen may still be leaving
            TapAt(OnScreen(Board().CurFridgeObj->ToWorld({2.8f, 4, -1})));
            Wait(1.1f);
        }
        return Board().doorOpened;
    }

    /// Rewards and announcements come over the board: takes and closes them, until nothing follows.
    bool Clear() {
        int calm = 0;
        return WaitUntil(
            [&] {
                calm = MoveControl::CannotOperate() ? 0 : calm + 1;
                if (calm == 0)
                    for (const char* button : {"btnGetCoin", "imgMask", "btnResetContinue"}) TapIfSeen(button);
                return calm > 24;
            },
            20);
    }

    // --- drawers and groups ---
    /// No finger taps beyond the screen.
    bool Reaches(Vec2 at) const { return at.x >= 0 && at.y >= 0 && at.x < screen.x && at.y < screen.y; }
    void TapAt(Vec2 at) {
        if (Reaches(at)) PlayDriver::TapAt(at);
    }
    static Vec2 OnScreen(Vec3 world) { return Board().main_camera->WorldToScreen(world); }
    bool CloseDrawer() {
        if (!Open()) return Clear();
        return TapWhenReady("btnCloseGrid", 3) && WaitUntil([] { return !Open(); }, 2) && Clear();
    }
    bool OpenDrawer(size_t place) {
        GridEntity* drawer = drawers.at(place).Get();
        if (Open() == drawer) return true;
        const Vec3 front(static_cast<float>(drawer->cells.SizeX) / 2, 0.3f, 0);
        for (int tries = 0; tries < 4 && Open() != drawer; ++tries) {  // a reward may come between
            if (!CloseDrawer()) return false;
            TapAt(OnScreen(drawer->Owner()->ToWorld(front)));
            Wait(0.75f);
            Clear();
        }
        return Open() == drawer;
    }
    bool Choose(size_t place) {
        ItemGroupEntity* group = groups.at(place).Get();
        for (int tries = 0; tries < 12 && Board().selectedGroup != group; ++tries) {
            const Vec2 at = OnScreen(group->Owner()->ToWorld({3, 0.5f, 0}));
            const float away = at.x - screen.x / 2;
            if (std::abs(away) > screen.x * 0.42f) {  // slide the belt until it can be seen
                const float y = at.y, way = std::clamp(away, -screen.x * 0.6f, screen.x * 0.6f);
                Drag({screen.x / 2 + way / 2, y}, {screen.x / 2 - way / 2, y}, 0.25f);
                Wait(0.8f);
            } else {
                TapAt(at);
                Wait(0.7f);
                Clear();
            }
        }
        return Board().selectedGroup == group;
    }

    // --- cells ---
    /// Where a thing would land that is dropped by a touch there.
    static std::optional<Cell> LandsAt(Vec2 touch, Cell size) {
        const Camera::Ray ray = Board().main_camera->ScreenToRay(touch);
        std::array<BoxHit, 10> hits;
        const int count = BoxWorld::RayAll(ray.origin, ray.direction, 1000, hits, Layers::Mask({"GamePlayer1"}));
        Cell corner;
        const DrawerCells& cells = Open()->cells;
        if (count < 1) return std::nullopt;
        if (auto* item = hits[0].Get<ItemEntity>()) {
            const Vec3 local = item->Owner()->ToLocal(hits[0].point);
            if (cells.FindPlace(item->inGridPos.x + static_cast<int>(local.x),
                                item->inGridPos.z + static_cast<int>(local.z), size, corner))
                return corner;
        }
        for (int i = count; i-- > 0;)
            if (auto* unit = hits[static_cast<size_t>(i)].Get<GridDownUnitCollider>())
                return cells.FindPlace(unit->unitLocalX, unit->unitLocalZ, size, corner) ? std::optional(corner)
                                                                                         : std::nullopt;
        return std::nullopt;
    }
    /// Touches the open drawer so that the next thing lands at that place.
    bool Drop(Cell wanted, Cell size) {
        const SceneObject* drawer = Open()->Owner();
        std::vector<Vec2> points;
        for (float height : {0.f, 1.f, 2.f})
            for (int i = 0; i < 400; ++i) {
                const float x = 0.1f + static_cast<float>(i % 20) * static_cast<float>(Open()->cells.SizeX) / 20;
                const float z = 0.1f + static_cast<float>(i / 20) * static_cast<float>(Open()->cells.SizeZ) / 20;
                const Vec2 at = OnScreen(drawer->ToWorld({x, height, z}));
                if (Reaches(at) && LandsAt(at, size) == wanted) points.push_back(at);
            }
        if (points.empty()) return false;
        // In the middle of where it works, as people do.
        const Vec2 middle = std::accumulate(points.begin(), points.end(), Vec2()) / static_cast<float>(points.size());
        const int packed = Levels().InGridBlockCount;
        TapAt(*std::min_element(points.begin(), points.end(),
                                [&](Vec2 a, Vec2 b) { return Distance(a, middle) < Distance(b, middle); }));
        // The last thing of a drawer or level may have closed it.
        const bool there = !Open() || Open()->cells.CellAt(wanted.x, wanted.y, wanted.z).HaveFill();
        return there && Levels().InGridBlockCount == packed + 1;
    }

    /// Packs the level as its answer says, going on after what is packed already, up to that many things. A challenge
    /// comes before everything else.
    bool Pack(int most = 1000) {
        if (!OpenDoor()) return Complain("the door stays shut");
        while (!answer.empty() && most-- > 0) {
            auto next = answer.begin();
            if (Levels().isItemGroupLimitChallenge)
                next = std::find_if(next, answer.end(), [&](auto& move) {
                    return groups[static_cast<size_t>(move[1])] == Board().selectedGroup;
                });
            if (Levels().isGridEntityLimitChallenge)
                next = std::find_if(next, answer.end(),
                                    [&](auto& move) { return drawers[static_cast<size_t>(move[0])] == Open(); });
            if (next == answer.end()) return Complain("the challenge has no moves");
            const auto [drawer, group, x, z] = std::array{(*next)[0], (*next)[1], (*next)[2], (*next)[3]};
            if (!OpenDrawer(static_cast<size_t>(drawer))) return Complain("drawer " + ToText(drawer) + " doesn't open");
            if (!Choose(static_cast<size_t>(group))) return Complain("group " + ToText(group) + " isn't chosen");
            const auto& waiting = groups[static_cast<size_t>(group)]->All_itemEntities;
            if (waiting.empty()) return Complain("all of group " + ToText(group) + " is packed, but not as answered");
            const Cell size = waiting.front()->Size();
            Cell wanted;
            if (!Open()->cells.FindPlace(x, z, size, wanted))
                return Complain("no room at " + ToText(x) + " " + ToText(z));
            if (!Drop(wanted, size))
                return Complain(
                    Format("no touch reaches {0} {1} {2} of drawer {3}", wanted.x, wanted.y, wanted.z, drawer));
            answer.erase(next);
        }
        return true;
    }
    /// A packed thing, where nothing stands before it, until something is packed or taken out by that.
    void Touch(const ItemEntity& item) {
        const Cell size = item.Size();
        const int packed = Levels().InGridBlockCount;
        for (int i = 0; i < 729 && Levels().InGridBlockCount == packed; ++i) {
            const Vec3 part(static_cast<float>(i % 9) / 8, static_cast<float>(i / 9 % 9) / 8,
                            static_cast<float>(i / 81) / 8);
            const Vec2 touch = OnScreen(item.Owner()->ToWorld(
                part * Vec3(static_cast<float>(size.x), static_cast<float>(size.y), static_cast<float>(size.z)) *
                    0.98f -
                Vec3(0.49f, 0.49f, 0.49f)));
            const Camera::Ray ray = Board().main_camera->ScreenToRay(touch);
            if (BoxWorld::Ray(ray.origin, ray.direction, 1000, Layers::Mask({"GamePlayer1"})).Get<ItemEntity>() ==
                &item)
                TapAt(touch);
        }
    }
    /// Takes the things that were packed last out of the open drawer again, by touches.
    bool TakeOut(int count) {
        if (!Open() || !TapWhenReady("btnRecall", 3) || !Board().IsRecallState)
            return Complain("nothing can be taken out");
        for (; count > 0 && !Open()->ItemEntityList.empty(); --count) {
            const Ref<ItemEntity> item = Open()->ItemEntityList.back();
            const Cell at = item->inGridPos, size = item->Size();
            const auto group = std::find(groups.begin(), groups.end(), item->ItemGroup) - groups.begin();
            const auto drawer = std::find(drawers.begin(), drawers.end(), Ref(Open())) - drawers.begin();
            const int packed = Levels().InGridBlockCount;
            Touch(*item);
            if (Levels().InGridBlockCount != packed - 1)
                return Complain(Format("a thing can't be taken out at {0} {1} {2}, {3} of {4}", at.x, at.y, at.z,
                                       Levels().InGridBlockCount, packed));
            answer.insert(answer.begin(), {static_cast<int>(drawer), static_cast<int>(group), at.x + size.x / 2,
                                           at.z + (size.z - 1) / 2});
        }
        return TapWhenReady("btnRecall", 3) && !Board().IsRecallState;
    }

    static const std::vector<std::vector<int>>& Answer() {
        static const auto all = [] {
            OrderedMap<std::string, std::vector<std::vector<int>>> read;
            FromJson(Files::Read("tests/play/packing/answers.json").value_or(""), read);
            return read;
        }();
        return all.At(ToText(Levels().CurFridgeConfig()->id % FridgeConfig::CabinetTwin));  // twins have the same
    }

    /// What lies in drawers and what waits; together always the whole level.
    static int Things() {
        int count = 0;
        for (auto* drawer : Board().CurFridgeObj->GetAllBelow<GridEntity>())
            count += static_cast<int>(drawer->ItemEntityList.size());
        for (auto* group : Board().items->GetAllBelow<ItemGroupEntity>())
            count += static_cast<int>(group->All_itemEntities.size());
        return count;
    }

    std::vector<Ref<ItemGroupEntity>> groups;
    std::vector<Ref<GridEntity>> drawers;
    std::vector<std::vector<int>> answer;  // what is still to be done: drawer, group, column
    std::string trouble;

private:
    bool Complain(const std::string& what) {
        trouble = Format("level {0}: {1}", Levels().GetCurrentLevel(), what);
        Shot("packing-trouble");
        return false;
    }
    Vec2 screen;
};

}  // namespace Proj_Sarn
