#include "tests/play/colourparking/Player.h"

#include <map>

#include "engine/anim/ClipPlayer.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/luckybag/TimerControl.h"
#include "games/colourparking/rules/Jam.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"
#include "games/colourparking/street/WaitCarPerson.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "sdk/bridge/EvaluateUI.h"

namespace Proj_Pelk {

using Where = PlayerControl::Where;

GameManager& Player::Game() { return *GameManager::Instance(); }
WaitCarPensonGenerate& Player::Line() { return *WaitCarPensonGenerate::Instance(); }
int Player::Level() { return LevelControl::I().GetlevelID(); }

bool Player::OpenGame() {
    TimerControl::todayOnlineTime = 0;  // the process is a new one
    if (!Started() || !WaitFor("ColourParking", 30)) return false;
    Wait(1);
    return Tap("ColourParking") && WaitToPlay();
}

bool Player::GoToLevel(int level) {
    GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {level});
    Wait(1);
    return WaitToPlay();
}

bool Player::WaitToPlay(float seconds) {
    const auto plays = [] {
        const GameManager* game = GameManager::Instance();
        return game && !game->IsPause() && game->TotalCars() > 0 && !Line().WaitingPersons().empty();
    };
    do
        if (!WaitUntil([&] { return plays() || CloseNews(); }, seconds)) return false;
    while ((Wait(0.5f), !plays()) || CloseNews());
    return WaitForQuiet();
}

bool Player::WaitForQuiet(float seconds) {
    return WaitUntil(
        [] {
            for (const auto& car : Game().Cars()) {
                const bool moves =
                    car->where == Where::Driving || car->where == Where::ToSpot || car->where == Where::ToExit;
                if (moves || (car->where == Where::Parked && (car->FreeSeats() < 1 || !car->EverybodySits())))
                    return false;
            }
            const auto& line = Line().WaitingPersons();
            return line.empty() || (line.front()->personState == PersonState::Wait && !Line().FindCar(*line.front()));
        },
        seconds);
}

Vec2 Player::OnScreen(const PlayerControl& car) {
    const Vec3 seen = Game().mainCamera()->WorldToScreen(car.Owner()->Position() + Vec3(0, 1, 0));
    return {seen.x, seen.y};
}

bool Player::Tap(const PlayerControl& car) {
    Wait(0.3f);  // the game takes no taps in between
    TapAt(OnScreen(car));
    return car.where != Where::Standing && car.where != Where::Riding;
}

std::string Player::CompareSeats() {
    std::map<int, int> people, seats;
    for (const int colour : Line().ComingColours()) ++people[colour];
    for (const auto& car : Game().Cars())
        if (car->FreeSeats() > 0) seats[car->carColorId] += car->FreeSeats();
    std::string difference;
    for (int colour = 1; colour <= 8; ++colour)
        if (people[colour] != seats[colour])
            difference += Format("colour {0}: {1} people, {2} seats; ", colour, people[colour], seats[colour]);
    return difference;
}

Rules::Puzzle Player::Look(std::vector<PlayerControl*>& cars) {
    cars.clear();
    for (const auto& car : Game().Cars())
        if (car->StayInParkingArea() || car->where == Where::Held) cars.push_back(car.Get());
    Rules::Puzzle puzzle;
    puzzle.spots = 0;
    for (const auto& spot : ParkingControl::Instance()->GetParkingMonos())
        puzzle.spots += spot->CheckCanWatchAndLevelUnlock();
    const auto inSamePort = [](const PlayerControl& a, const PlayerControl& b) {
        return a.carId >= 1000 && a.carId / 1000 == b.carId / 1000;
    };
    const auto bodyOf = [&](const PlayerControl& car) {
        // those inside a port will stand where the first of them stands now
        const auto first = std::find_if(cars.begin(), cars.end(), [&](const PlayerControl* other) {
            return other == &car || inSamePort(car, *other);
        });
        const Vec3 place = (*first)->Owner()->Position() / car.boardScale;
        return Rules::Body{place.x, place.z, car.Owner()->Euler().y, Rules::CarWidth,
                           Rules::CarLength[car.modelConfig->car_size]};
    };
    std::vector<Rules::CarSet> ahead(cars.size());
    for (size_t i = 0; i < cars.size(); ++i) {
        puzzle.cars.push_back({cars[i]->carColorId, cars[i]->modelConfig->seatCount, false, 0});
        if (cars[i]->RidesBelt()) continue;
        for (size_t k = 0; k < cars.size(); ++k) {
            if (i == k || cars[k]->RidesBelt()) continue;
            const bool samePort = inSamePort(*cars[i], *cars[k]);
            const bool earlier = samePort && cars[k]->carId < cars[i]->carId;
            if (earlier || (!samePort && Rules::WayPast(bodyOf(*cars[i]), bodyOf(*cars[k])) == Rules::Way::Blocked))
                ahead[i] |= Rules::Only(static_cast<int>(k));
        }
    }
    for (size_t round = 0; round < cars.size(); ++round)  // what stands before those that stand before
        for (Rules::CarSet& before : ahead)
            for (Rules::CarSet each = before; each;) before |= ahead[static_cast<size_t>(Rules::TakeFirst(each))];
    for (size_t i = 0; i < cars.size(); ++i) puzzle.cars[i].before = ahead[i];
    return puzzle;
}

bool Player::Solve(int mostTaps) {
    if (!WaitForQuiet()) return false;
    std::vector<PlayerControl*> cars;
    const Rules::Puzzle puzzle = Look(cars);
    Rules::Line line;
    for (const int colour : Line().ComingColours()) line.push_back(static_cast<uint8_t>(colour));
    Rules::Position position;
    position.standing = puzzle.All();
    for (const auto& car : Game().Cars())
        if (car->where == Where::Parked)
            position.spots[static_cast<size_t>(position.parked++)] = {0, static_cast<int8_t>(car->carColorId),
                                                                      static_cast<int8_t>(car->FreeSeats())};
    Rules::Solver solver(puzzle, line, 200000);
    if (!solver.Win(position)) return Log::Error(Format("level {0}: no way to win", Level())), false;
    for (const int tap : solver.taps) {
        if (mostTaps-- <= 0) return true;
        const Ref<PlayerControl> car = cars[static_cast<size_t>(tap)];
        // one on a belt is in the middle, where its way is free, when the tap comes
        const auto ready = [&] {
            return car->where == Where::Standing ||
                   (car->where == Where::Riding && std::abs(car->Owner()->Position().x - 1.2f) < 0.6f);
        };
        if (!WaitUntil(ready, 60) || !Tap(*car))
            return Log::Error(Format("level {0}: car {1} doesn't go", Level(), car->carId)), false;
        if (!WaitForQuiet()) return Log::Error(Format("level {0}: it never becomes quiet", Level())), false;
        if (car && car->StayInParkingArea())
            return Shot("colour-stuck"), Log::Error(Format("level {0}: car {1} comes back", Level(), car->carId)),
                   false;
        if (const std::string difference = CompareSeats(); !difference.empty())
            return Log::Error(Format("level {0}: {1}", Level(), difference)), false;
    }
    return true;
}

bool Player::TapUnwanted() {
    const int wanted = Line().WaitingPersons().front()->colorId;
    const PlayerControl* chosen = nullptr;
    for (const auto& car : Game().Cars())
        if (car->where == Where::Standing && car->CheckWhetherMoveToRoad() && (!chosen || car->carColorId != wanted))
            chosen = car.Get();
    if (chosen) Tap(*chosen);
    return chosen != nullptr;
}

bool Player::Lose() {
    for (int taps = 0; taps < 12; ++taps) {
        if (Game().IsPause()) return true;
        if (!TapUnwanted()) return false;
        for (int tenths = 0; tenths < 40 && !Game().IsPause(); ++tenths) Wait(0.1f);
    }
    return Game().IsPause();
}

void Player::DisorderLine() {
    const auto& line = Line().WaitingPersons();
    const auto other = std::find_if(line.begin(), line.end(),
                                    [&](const auto& each) { return each->colorId != line.front()->colorId; });
    if (other != line.end()) std::swap(line.front()->colorId, (*other)->colorId);
}

bool Player::UseProp(const std::string& button) {
    const auto item = button == "Btn_Sort"     ? ConsumableItemType::SortCar
                      : button == "Btn_Remove" ? ConsumableItemType::RemoveCar
                                               : ConsumableItemType::RefreshCar;
    ItemControl::I().AddItem(static_cast<int>(item), 1);
    DisorderLine();
    Step();
    if (!Tap(button)) return false;
    Shot("colour-" + button);
    const bool used = ItemControl::I().GetItemCount(static_cast<int>(item)) == 0;
    if (item != ConsumableItemType::RemoveCar) WaitForQuiet();
    return used && (Wait(1.5f), WaitForQuiet()) && CompareSeats().empty();
}

bool Player::UseUfo() {
    if (!UseProp("Btn_Remove")) return false;
    for (const auto& car : Game().Cars()) {
        if (car->where != Where::Standing || car->CheckWhetherMoveToRoad()) continue;
        Tap(*car);
        Wait(1.9f);
        Shot("colour-ufo");
        return WaitUntil([&] { return !car || car->where == Where::Parked; }, 6) &&
               (Wait(1), Shot("colour-vip"), Wait(3), WaitForQuiet()) && !Game().IsUsingItem && CompareSeats().empty();
    }
    return false;
}

bool Player::CloseNews() {
    for (const char* button : {"NewCollectionUnlockUI/btnNext", "Btn_Use", "btnContinue"}) {
        if (!Find(button)) continue;
        Wait(0.6f);
        Shot(Format("colour-news{0}", Level()));
        return Tap(button);
    }
    return false;
}

bool Player::GoOn() {
    const int level = Level();
    if (!WaitFor("btnNext", 15)) return false;
    Wait(0.5f);
    if (!Tap("btnNext")) return false;
    Wait(0.5f);
    if (!WaitToPlay() || Level() != level) return false;
    ZephSDK::EvaluateUI::Drop();  // the app asks for its rating once
    Step();
    return true;
}

}  // namespace Proj_Pelk
