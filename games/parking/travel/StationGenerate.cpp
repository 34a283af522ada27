#include "games/parking/travel/StationGenerate.h"

#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/input/PointerEvents.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/InputManager.h"
#include "framework/ui/OptionalParts.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/data/Messages.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/StreetSound.h"
#include "games/parking/travel/TravelControl.h"

namespace Proj_Tavik {

namespace {
// Between these the camera is moved: the first station lies below the window's head, the last one above its foot.
constexpr float MapBegin = 350;
float MapEnd() { return std::max(MapBegin, TravelMap::PlaceOf(Travel().StationCount()).y - 200); }
}  // namespace

Vec2 TravelMap::PlaceOf(int station) {
    if (station == Begin) return {0, -210};
    const auto* row = Tables().dicTravelLevel.Find(station);
    return row && row->TargetPos.size() > 1 ? Vec2(row->TargetPos[0], row->TargetPos[1]) : Vec2();
}

// --- a station ---

void StationItemInfo::SetData(int station) {
    const StationInfo* info = Travel().GetStation(station);
    const bool begins = station == TravelMap::Begin;
    gameObject->SetActive(info || begins);
    if (!info && !begins) return;
    const bool city = info && info->isCityStation, passed = info && info->isPassed;
    const bool now = station == Travel().GetCurStationID() && !passed;
    const Vec2 place = TravelMap::PlaceOf(station);
    gameObject->SetAnchoredPosition({TravelMap::Left + place.x, TravelMap::FirstRow - place.y});
    Show(Start, begins);
    Show(City, city && !passed);
    Show(CityReached, city && passed);
    Show(Passed, !city && passed);
    Show(Now, !city && now);
    Show(Later, !begins && !city && !passed && !now);
    SetText(Number, begins || city || passed ? std::string() : ToText(station));

    const int following = begins ? 1 : station + 1;
    const StationInfo* next = Travel().GetStation(following);
    Show(Img_progress, next && next->isPassed);
    if (!next || !next->isPassed) return;
    const Vec2 way = TravelMap::PlaceOf(following) - place;
    Img_progress->SetAnchoredPosition({way.x / 2, -way.y / 2 + 7});
    Img_progress->SetSize({way.Length() - 60, 26});
    Img_progress->SetLocalEuler({0, 0, std::abs(way.y) > std::abs(way.x) ? 90.f : 0.f});
}

// --- the map ---

void StationGenerate::OnEnabled() {
    if (legs.empty()) MakeLegs();
    MsgDispatcher::AddEventListener(Msg::MoveTravelCar, Bind<&StationGenerate::MoveCar>(this));
    MsgDispatcher::AddEventListener(Msg::UpdateTravelItemInfo, Bind<&StationGenerate::RefreshStations>(this));
    RefreshStations();
    MoveCar();
}

void StationGenerate::OnDisabled() {
    MsgDispatcher::RemoveEventListener(Msg::MoveTravelCar, Bind<&StationGenerate::MoveCar>(this));
    MsgDispatcher::RemoveEventListener(Msg::UpdateTravelItemInfo, Bind<&StationGenerate::RefreshStations>(this));
}

void StationGenerate::MakeLegs() {
    constexpr size_t count = 8;  // more than a tall screen shows
    legs.resize(count);
    for (Leg& leg : legs)
        for (int station = 0; station < TravelControl::perCity; ++station)
            leg.stations.push_back(NewItem<StationItemInfo>(StationItem.Get(), Stations.Get()));
    begin = NewItem<StationItemInfo>(StationItem.Get(), Stations.Get());
}

void StationGenerate::Show(Leg& leg, int country) {
    if (const int before = std::exchange(leg.country, country); before != country) {
        ShowIsland(before, false);
        ShowIsland(country, true);
    }
    for (size_t i = 0; i < leg.stations.size(); ++i)
        leg.stations[i]->SetData(country * TravelControl::perCity + int(i) + 1);
}

/// Each country has a landmark of its own. Its island comes when it is first seen, and stays.
void StationGenerate::ShowIsland(int country, bool shown) {
    if (const auto* island = islands.Find(country)) return GameFramework::Show(island->Get(), shown);
    const auto* city = Tables().dicTravelLevel.Find((country + 1) * TravelControl::perCity);
    if (!shown || !city) return;
    islands.Put(country, nullptr);
    ResLoadHelper::LoadPrefab("Travel/" + city->LangKey, [self = Ref(this), country](Resources::ResourcesInfo* info) {
        SceneObject* island = self && info ? info->Instantiate() : nullptr;
        if (!island) return;
        island->SetParent(self->Islands.Get(), Keep::Local);
        island->SetLocalPosition({0, 0, -float(country) * TravelMap::LegHeight / TravelMap::Down});
        island->SetActive(self->legs[size_t(country) % self->legs.size()].country == country);
        self->islands.Put(country, island);
    });
}

void StationGenerate::RefreshStations() {
    for (Leg& leg : legs)
        if (leg.country >= 0) Show(leg, leg.country);
    if (begin) begin->SetData(TravelMap::Begin);
    constexpr float behind = 330;
    if (!StationItemEnd) return;
    StationItemEnd->SetActive(Travel().isLastStation());
    StationItemEnd->SetAnchoredPosition(
        {0, TravelMap::FirstRow - TravelMap::PlaceOf(Travel().StationCount()).y - behind});
}

float StationGenerate::SeenZ() const {
    const GameManager* game = GameManager::Instance();
    const SceneObject* camera = game ? game->TravelCameraGo.Get() : nullptr;
    return camera ? camera->LocalPosition().z + camera->LocalPosition().y : 0;
}

void StationGenerate::OnUpdate() {
    const float z = SeenZ();
    const int count = int(legs.size()),
              first = std::max(0, int(TravelMap::MapY(z) / TravelMap::LegHeight) - count / 2 + 1);
    for (int country = first; country < first + count; ++country)
        if (Leg& leg = legs[size_t(country % count)]; leg.country != country) Show(leg, country);
    // The plane of the stations always lies a little before the islands that are seen.
    const float height = 30 - z / 2;
    if (Stations) Stations->SetLocalPosition({0, height, -height});
    PlaceCar();
}

// --- the car ---

/// Stands at the station that was passed last, and looks the way that it came; before that, where the journey begins.
/// Once the map is back after a won station, it drives there.
void StationGenerate::MoveCar() {
    const auto placeOf = [](int station) { return TravelMap::PlaceOf(station > 0 ? station : TravelMap::Begin); };
    const int station = Travel().Passed(), left = std::exchange(carStation, station);
    if (left == station) return;
    const Vec2 place = placeOf(station), before = placeOf(std::max(0, station - 1));
    drive.Stop();
    if (place.x != before.x) carTurn = place.x > before.x ? 90.f : 270.f;
    if (left < 0) {
        carAt = place;
        return PlaceCar();
    }
    constexpr float mapIsSeen = 0.3f;
    drive = Tween::Run([this, from = carAt, place](float part) { carAt = Lerp(from, place, part); }, 0.5f)
                .SetDelay(mapIsSeen)
                .SetEase(Ease::InOutQuad)
                .SetUnscaled()
                .Under(this)
                .OnBegin([] { StreetSound::Play(StreetSound::Start); });
}

void StationGenerate::PlaceCar() {
    if (!CarGo) return;
    const float height = 33.6f - SeenZ() / 2;
    CarGo->SetLocalPosition(
        {(TravelMap::Left + carAt.x) / TravelMap::Unit + 0.3f, height, TravelMap::WorldZ(carAt.y) - height - 0.5f});
    CarGo->SetLocalEuler({0, carTurn, 0});
}

// --- the camera ---

void MoveTravelCamera::OnEnabled() {
    InputManager::AddTouchBeginListener(Bind<&MoveTravelCamera::OnTouchBegin>(this));
    InputManager::AddTouchMoveListener(Bind<&MoveTravelCamera::OnTouchMove>(this));
    InputManager::AddTouchEndListener(Bind<&MoveTravelCamera::OnTouchEnd>(this));
    held = false, speed = 0;
    MoveToTarget(Travel().GetCurStationID(), false);
}

void MoveTravelCamera::OnDisabled() {
    InputManager::RemoveTouchBeginListener(Bind<&MoveTravelCamera::OnTouchBegin>(this));
    InputManager::RemoveTouchMoveListener(Bind<&MoveTravelCamera::OnTouchMove>(this));
    InputManager::RemoveTouchEndListener(Bind<&MoveTravelCamera::OnTouchEnd>(this));
}

void MoveTravelCamera::MoveToTarget(int station, bool animated) {
    constexpr float unitsASecond = 3000;
    const float target = std::clamp(TravelMap::PlaceOf(station).y, MapBegin, MapEnd());
    drive.Stop();
    speed = 0;
    if (!animated) {
        at = target;
        return Place();
    }
    drive = Tween::Run([this, from = at, target](float part) { at = from + (target - from) * part; },
                       std::clamp(std::abs(target - at) / unitsASecond, 0.25f, 1.2f))
                .SetEase(Ease::InOutQuad)
                .SetUnscaled()
                .Under(this);
}

float MoveTravelCamera::UnitsAPixel() { return std::max(1080 / Device::ScreenSize().x, 1920 / Device::ScreenSize().y); }
float MoveTravelCamera::Beyond() const { return at - std::clamp(at, MapBegin, MapEnd()); }

void MoveTravelCamera::OnTouchBegin(float, float y) {
    if (Pointers::OverCanvas()) return;
    held = true, speed = 0, lastY = y, lastMove = Clock::I().RealTime();
    drive.Stop();
}

void MoveTravelCamera::OnTouchMove(float, float y) {
    if (!held || InputManager::Instance().MulTouchLen() > 1) return;
    const float way = (y - std::exchange(lastY, y)) * UnitsAPixel();
    at += way * std::max(0.f, 1 - std::abs(Beyond()) / outScreenMaxValue);
    const double now = Clock::I().RealTime();
    speed = way / std::max(0.008f, float(now - std::exchange(lastMove, now)));
}

void MoveTravelCamera::OnTouchEnd(float, float) {
    constexpr double rested = 0.08;  // seconds: the finger stood still before it left
    if (Clock::I().RealTime() - lastMove > rested) speed = 0;
    held = false;
}

void MoveTravelCamera::OnUpdate() {
    const float delta = Clock::I().unscaledDelta;
    if (!held) {
        at += speed * delta;
        speed *= std::pow(inertiaDamping, delta);
        if (std::abs(speed) < 10 || Beyond() != 0) speed = 0;
        at -= Beyond() * std::min(1.f, 10 * delta);
    }
    Place();
}

void MoveTravelCamera::Place() {
    const float height = Owner()->LocalPosition().y;
    Owner()->SetLocalPosition({0, height, TravelMap::WorldZ(at) - height});
}

}  // namespace Proj_Tavik
