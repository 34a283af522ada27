#pragma once
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/ui/UIModule.h"
#include "games/parking/data/Messages.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/street/ExitSearch.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/NPCControl.h"
#include "games/parking/street/PlayerControl.h"
#include "tests/play/PlayDriver.h"

namespace Proj_Tavik {

/// Plays the parking game from the menu on: a finger drags cars out.
class Player : public PlayDriver {
public:
    using PlayDriver::PlayDriver;

    static LevelControl& Levels() { return LevelControl::I(); }
    static GameManager& Game() { return *GameManager::Instance(); }

    /// From the start of the app to the first level.
    bool OpenGame() { return Started() && TapWhenReady("Parking") && WaitToPlay(); }
    bool CanPlay() const { return GameManager::Instance() && Game().CanInput() && Game().TotalCars() > 0; }
    /// What is offered before the first move comes a moment after the board.
    bool WaitToPlay(float seconds = 20) {
        constexpr int moment = 30;  // frames
        int played = 0;
        return WaitUntil([&] { return Decline(), played = CanPlay() ? played + 1 : 0, played >= moment; }, seconds);
    }
    /// That level, whatever is played now.
    bool Board(int level) {
        GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {level});
        Wait(3);
        return WaitToPlay();
    }
    /// "Later" and "No, thanks" to what comes up between levels; presents are taken.
    void Decline() {
        for (const char* button :
             {"NewBtnNext", "NewBtnFasle", "btnCancel", "btn_notGet", "RaceStartUI/Board/Btn_Close",
              "RaceNotRewardUI/Board/Btn_Ok", "RaceGetRewardUI/obj/Btn_ToGet", "BossChalengeUI/obj/Btn_No",
              "LuckyDrawUI/obj/CloseBtn"})
            TapIfSeen(button);
        if (Sees("SignInUI") && !TapIfSeen("Today")) TapIfSeen("btn_day7");
        if (Sees("ChestUI") && !TapIfSeen("Btn_Continue") && !TapIfSeen("Btn_Continue_Center")) TapIfSeen("Box");
    }
    static bool Sees(const char* window) { return GameFramework::UIModule::I().GetUI(window) != nullptr; }
    /// Whatever leads on from a result.
    void TapOnward() {
        Decline();
        for (const char* button : {"btn_continue", "btn_continue01", "btn_next", "btnNext"}) TapIfSeen(button);
    }

    /// A short drag from the car's middle, forward (1) or back (-1).
    void Drag(PlayerControl& car, int direction) {
        const Vec3 from = car.Owner()->Position() + Vec3(0, 0.5f, 0),
                   to = from + car.Owner()->Forward() * (1.5f * float(direction));
        PlayDriver::Drag(OnScreen(from), OnScreen(to), 0.12f);
    }
    static Vec2 OnScreen(Vec3 point) { return Game().mainCamera()->WorldToScreen(point); }

    /// Drags one car after the other until the board is empty. False when it is lost, stuck or takes too long.
    bool PlayLevel(float seconds = 90) {
        for (float time = 0; time < seconds; time += 0.25f) {
            if (!GameManager::Instance() || Game().TotalCars() == 0) return true;
            if (Lost()) return false;
            if (!CanPlay()) Decline();  // an offer may come when the first car has moved
            DragNext(true);
            Wait(0.25f);
        }
        return false;
    }
    bool Lost() const { return GameFramework::UIModule::I().GetUI("GameLevelFailUI"); }
    /// `careful`: not while somebody walks there.
    bool DragNext(bool careful) {
        if (!CanPlay()) return false;
        const auto next = search.Find(Game());
        if (!next || (careful && SomebodyWalksIn(next))) return false;
        Drag(*next.car, next.direction);
        return true;
    }
    static bool SomebodyWalksIn(const ExitSearch::Found& next) {
        for (const auto* person : Scenes::FindComponents<NPCControl>()) {
            const Vec3 apart = person->Owner()->Position() - next.car->Owner()->Position();
            const float ahead = Dot(apart, next.Way()), beside = (apart - next.Way() * ahead).Length();
            if (ahead > 0 && beside < 4.5f) return true;
        }
        return false;
    }

    /// Past the screens that follow a win, to the next level.
    bool GoOn(float seconds = 30) {
        const int won = Levels().GetlevelID();
        return WaitUntil(
            [&] {
                TapOnward();
                return Levels().GetlevelID() > won;
            },
            seconds);
    }

private:
    ExitSearch search;
};

}  // namespace Proj_Tavik
