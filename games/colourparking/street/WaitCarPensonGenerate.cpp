#include "games/colourparking/street/WaitCarPensonGenerate.h"

#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/rules/LineRules.h"
#include "games/colourparking/street/ColourMark.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/Paint.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/street/TipControl.h"
#include "games/colourparking/street/WaitCarPerson.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

using namespace GameFramework;

namespace Proj_Pelk {

namespace {

constexpr const char* Figure = "Prefabs/ScenePrefabs/Role/Role";
constexpr int PlacesToCorner = 18;
constexpr float Spacing = 1.1f, SpawnInterval = 0.02f;
const Vec3 endPos(-8, 0.2f, 10.1f);
constexpr int SortEffect = 2;

int MostWaiting() { return Setting().waitCarPersonCount; }
ParkingControl& Spots() { return *ParkingControl::Instance(); }

}  // namespace

// --- life ---

void WaitCarPensonGenerate::OnCreated() {
    instance = this;
    personPool = New<ObjectPool::NormalPool>();
    // So many are on the board at most: the line, and full cars in all spots.
    constexpr int most = 110;
    constexpr float keptSeconds = 600;
    personPool->CreateObjectPool("waitCarPersonPool", most, keptSeconds, SceneObject::Make("People at rest", Owner()));
}

void WaitCarPensonGenerate::OnDestroyed() {
    if (personPool) personPool->DestroyObjectPool();
    Destroy(personPool);
}

// --- the line ---

Vec3 WaitCarPensonGenerate::TurningPos() { return endPos + Vec3(PlacesToCorner * Spacing - 0.3f, 0, 0); }

Vec3 WaitCarPensonGenerate::GetPersonStandPos(int place) {
    const auto far = static_cast<float>(place);
    return place < PlacesToCorner ? endPos + Vec3(far * Spacing, 0, 0)
                                  : TurningPos() + Vec3(0, 0, (far - PlacesToCorner + 1) * Spacing);
}

/// In twos people can be large. Round the corner those in front walk outside.
void WaitCarPensonGenerate::Send(WaitCarPerson& person, int place) {
    const Vec3 stand = GetPersonStandPos(place);
    const Vec3 corner = TurningPos() + (person.behind ? Vec3(1.4f, 0, 2.9f) : Vec3(3.6f, 0, 0.7f));
    person.WalkTo(place < PlacesToCorner ? Vec3(stand.x, stand.y, corner.z) : Vec3(corner.x, stand.y, stand.z + 1.4f),
                  corner);
}

void WaitCarPensonGenerate::GenerateWaitPerson(const std::vector<PlayerControl*>& cars, int mixed) {
    ++level;
    flash.Stop(), ending.Stop();
    sortRuns = personsGenerated = boardingCheck = false;
    ResetSortState();
    for (const auto& person : std::exchange(waitingPersons, {})) RecyclePenson(*person);
    for (const auto& person : std::exchange(leavingPersons, {})) RecyclePenson(*person);
    onTheirWay = 0;
    spawnTimer = stuckFor = 0;
    pendingColors.clear();
    for (const PlayerControl* car : cars)
        pendingColors.insert(pendingColors.end(), static_cast<size_t>(car->FreeSeats()), car->carColorId);
    totalPersonCount = static_cast<int>(pendingColors.size());
    CLog::Log("小人数量:" + ToText(totalPersonCount));
    Rules::ShuffleWithClumps(pendingColors, mixed,
                             [](int least, int most) { return RandomHelper::Random(least, most); });
    initialFill = personsGenerated = true;
    UpdateShowCount();
}

std::vector<int> WaitCarPensonGenerate::LineColours() const {
    std::vector<int> colours;
    for (const auto& person : waitingPersons) colours.push_back(person->colorId);
    return colours;
}

std::vector<int> WaitCarPensonGenerate::ComingColours() const {
    std::vector<int> colours = LineColours();
    colours.insert(colours.end(), pendingColors.begin(), pendingColors.end());
    return colours;
}

void WaitCarPensonGenerate::OnUpdate() {
    const GameManager* game = GameManager::Instance();
    if (!personsGenerated || !game || game->IsPause()) return;
    Refill();
    WatchForLoss();
    ShowNext();
}

/// At the beginning they come one after another, later whenever there is room.
void WaitCarPensonGenerate::Refill() {
    spawnTimer += Clock::I().delta;
    const bool room = static_cast<int>(waitingPersons.size()) + onTheirWay < MostWaiting() && !pendingColors.empty();
    if (!room) initialFill = false;
    if (!room || (initialFill && spawnTimer <= SpawnInterval)) return;
    spawnTimer = 0;
    Spawn();
}

/// The next of those who aren't seen yet; to the line, or straight to a car.
void WaitCarPensonGenerate::Spawn(Ref<PlayerControl> forCar) {
    const auto next =
        forCar ? std::find(pendingColors.begin(), pendingColors.end(), forCar->carColorId) : pendingColors.begin();
    ResetSortState();
    const int colour = *next;
    pendingColors.erase(next);
    ++onTheirWay;
    personPool->SpawnFor(this, Figure, [this, colour, forCar, began = level](SceneObject* object) {
        if (!object || began != level) return false;
        --onTheirWay;
        auto* person = object->GetOrAdd<WaitCarPerson>();
        object->SetParent(Owner(), Keep::Local);
        object->SetLocalPosition(spwarnPoint->LocalPosition());
        person->InitData(colour);
        if (forCar) {
            leavingPersons.emplace_back(person);
            person->Board(*forCar);
        } else {
            person->behind = !waitingPersons.empty() && !waitingPersons.back()->behind;
            Send(*person, static_cast<int>(waitingPersons.size()));
            waitingPersons.emplace_back(person);
        }
        return true;
    });
}

void WaitCarPensonGenerate::MoveUp() {
    for (size_t place = 0; place < waitingPersons.size(); ++place)
        Send(*waitingPersons[place], static_cast<int>(place));
}

void WaitCarPensonGenerate::RecyclePenson(WaitCarPerson& person) {
    person.Recycle();
    personPool->UnSpawn(person.Owner());
}

void WaitCarPensonGenerate::RecycleLeavePerson(WaitCarPerson& person) {
    std::erase(leavingPersons, &person);
    RecyclePenson(person);
}

void WaitCarPensonGenerate::UpdateShowCount() {
    if (txt_personCount) txt_personCount->SetText(ToText(RemainingCount()));
    MsgDispatcher::SendMessage(Msg::UpdatePersonCount);
}

/// One glance at the sign says which car is needed.
void WaitCarPensonGenerate::ShowNext() {
    const int next = waitingPersons.empty() || sortRuns ? 0 : waitingPersons.front()->colorId;
    if (!nextSign || std::exchange(shownNext, next) == next) return;
    nextSign->SetActive(next != 0);
    if (next == 0) return;
    Paint::Dye(*nextSign, next);
    for (auto* mark : nextSign->GetAllBelow<ColourMark>()) mark->Show(next);
    Tween::StopAll(nextSign.Get(), true);
    PunchScale(nextSign.Get(), nextSign->LocalScale() * 0.25f, 0.3f, 3);
}

// --- boarding ---

bool WaitCarPensonGenerate::CheckIsFirstPerson(const WaitCarPerson& person) const {
    constexpr double beat = 0.09;  // they get in one by one, each with a tone of his own
    return boardingCheck && !waitingPersons.empty() && waitingPersons.front() == &person &&
           Clock::I().time - lastBoarding >= beat;
}

PlayerControl* WaitCarPensonGenerate::FindCar(const WaitCarPerson& person) const {
    std::vector<Rules::ParkedCar> cars;
    for (const auto& spot : Spots().GetParkingMonos()) {
        const bool ready = spot->hasCar && spot->CarIsArrive && !spot->IsVip() && spot->car;
        cars.push_back(
            ready ? Rules::ParkedCar{spot->car->carColorId, spot->car->FreeSeats(), spot->car->ArriveParkingOrder}
                  : Rules::ParkedCar{});
    }
    const int chosen = Rules::ChooseCar(cars, person.colorId);
    return chosen < 0 ? nullptr : Spots().GetParkingMonos()[static_cast<size_t>(chosen)]->car.Get();
}

void WaitCarPensonGenerate::AddCurrentLeaveCount(WaitCarPerson& person) {
    lastBoarding = Clock::I().time;
    std::erase(waitingPersons, &person);
    leavingPersons.emplace_back(&person);
    UpdateShowCount();
    MoveUp();
}

void WaitCarPensonGenerate::StartCheck(bool showTip) {
    GameManager* game = GameManager::Instance();
    if (sortRuns) return;
    boardingCheck = true;
    const bool moreToPark =
        std::any_of(game->Cars().begin(), game->Cars().end(), [](const auto& car) { return car && car->NeedsSpot(); });
    if (!showTip || !moreToPark) return;
    const int left = Spots().GetFreeParkingAndCarIsArriveCount();
    if (left <= 0) TipControl::I().ShowTip(LangText("GameUI.Tip2"));
    const bool kept = Spots().GetFreeParkingCount() < left;  // for a car that is on its way
    if (left == 1 && !kept && !std::exchange(game->HasTipOnlyOne, true))
        TipControl::I().ShowTip(LangText("GameUI.Tip1"));
}

void WaitCarPensonGenerate::GoToVipParking(ParkingMono& spot) {
    const Ref<PlayerControl> car = spot.car;
    if (!car) return;
    for (const auto& person : std::vector(waitingPersons)) {
        if (person->colorId != car->carColorId || car->FreeSeats() < 1) continue;
        std::erase(waitingPersons, person);
        leavingPersons.emplace_back(person);
        person->Board(*car);
    }
    for (int seats = car->FreeSeats();
         seats > 0 && std::count(pendingColors.begin(), pendingColors.end(), car->carColorId) > 0; --seats)
        Spawn(car);
    for (size_t i = 1; i < waitingPersons.size(); ++i) waitingPersons[i]->behind = !waitingPersons[i - 1]->behind;
    UpdateShowCount();
    MoveUp();
    StartCheck(false);
}

// --- the "sort" prop ---

/// The line as the prop would leave it, and those who come later.
std::pair<std::vector<int>, std::vector<int>> WaitCarPensonGenerate::Sorted() const {
    std::vector<Rules::ParkedCar> parked;
    for (const auto& spot : Spots().GetParkingMonos())
        if (!spot->IsVip() && spot->car) parked.push_back({spot->car->carColorId, spot->car->FreeSeats(), 0});
    std::pair order(LineColours(), pendingColors);
    Rules::SortLine(order.first, order.second, parked);
    return order;
}

bool WaitCarPensonGenerate::CheckUseSortCarColorProp() const { return !sortActive && Sorted().first != LineColours(); }

void WaitCarPensonGenerate::SortCarColorProp(SceneObject* effectParent) {
    CLog::Log("SortCarColorProp-----");
    if (effectParent) EffectModule::I().Show(SortEffect, effectParent);
    sortActive = sortRuns = true;
    boardingCheck = false;
    MsgDispatcher::SendMessage(Msg::UpdateSortPersonColor);
    std::vector<int> line;
    std::tie(line, pendingColors) = Sorted();
    for (size_t i = 0; i < line.size(); ++i) waitingPersons[i]->colorId = line[i];
    flash.Stop();
    flash = scope.Start(PlaySortFlash());
}

/// The line flickers in all colours, then everybody shows the one that he has now.
Routine WaitCarPensonGenerate::PlaySortFlash() {
    const std::vector<int> colours = ConfigMgr::Instance().dicCarColor.Keys();
    for (int times = 5; times > 0 && !colours.empty(); --times) {
        for (const auto& person : waitingPersons) person->ApplyColor(RandomHelper::Random(colours));
        co_await Seconds(0.2);
    }
    for (const auto& person : waitingPersons) person->ApplyColor(person->colorId);
    sortRuns = false;
    if (GameManager* game = GameManager::Instance()) game->SetUsingItem(false, ConsumableItemType::None);
    StartCheck(false);
}

void WaitCarPensonGenerate::ResetSortState() {
    if (std::exchange(sortActive, false)) MsgDispatcher::SendMessage(Msg::UpdateSortPersonColor);
}

// --- the end ---

/// Nobody can get in any more, and nothing is under way that could change that. A prop may: whoever has spent the UFO
/// still chooses its car.
bool WaitCarPensonGenerate::IsStuck() const {
    if (waitingPersons.empty() || boardingCheck || GameManager::Instance()->IsUsingItem || initialFill ||
        onTheirWay > 0)
        return false;
    if (waitingPersons.front()->personState != PersonState::Wait) return false;
    const bool someRun = std::any_of(leavingPersons.begin(), leavingPersons.end(),
                                     [](const auto& person) { return person->personState == PersonState::MoveToCar; });
    return !someRun && !Spots().CanGoOn();
}

void WaitCarPensonGenerate::WatchForLoss() {
    constexpr float certain = 0.1f;
    stuckFor = IsStuck() ? stuckFor + Clock::I().unscaledDelta : 0;
    if (stuckFor < certain || ending.Running() || GameManager::Instance()->gameMode != GameMode::Normal) return;
    ending = scope.Start(LoseLevel());
}

Routine WaitCarPensonGenerate::LoseLevel() {
    MsgDispatcher::SendMessage(Msg::HideMaskView);
    GameManager::Instance()->PauseGame();
    for (const auto& person : waitingPersons) person->LookSad();
    co_await RealSeconds(0.1);
    CLog::Log("游戏结束");
    if (!UIShowHelper::GetUI(UI_Name::VictoryUI)) GameManager::Instance()->GameEnd(false);
}

}  // namespace Proj_Pelk
