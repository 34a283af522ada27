#include "games/parking/seasons/RoadTripUI.h"

#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/street/StreetSound.h"
#include "games/parking/toolkit/TimeLeft.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {

using Activity::BLLActivityTask_RoadTrip;

constexpr int LastRoad = BLLActivityTask_RoadTrip::maxRoadID;
constexpr float roadHeight = 705, roadSpacing = -3.8f;  // of a piece of road
constexpr float BelowFirst = 330, AboveLast = 900;      // what is seen beyond both ends
constexpr float DriveSeconds = 2.4f, FirstWait = 0.3f;
constexpr float AheadOnRoad = 0.02f;  // where the car looks to, in parts of a piece
constexpr float CarOnScreen = 0.3f;   // its height, in parts of the view
constexpr float FullTurn = 76;        // of the pointer, to each side

ActControl& Activities() { return ActControl::I(); }
float StationHeight(int road) { return BelowFirst + float(road - 1) * (roadHeight + roadSpacing); }

/// Where a car is on its way through a piece of road, which bends to the right and back.
Vec2 OnRoad(float part) {
    constexpr float left = -220, right = 220, middle = 345, top = roadHeight + roadSpacing;
    const bool back = part > 0.5f;
    const float t = back ? part * 2 - 1 : part * 2, u = 1 - t;
    const Vec2 a = back ? Vec2(right, middle) : Vec2(left, 0), d = back ? Vec2(left, top) : Vec2(right, middle);
    const Vec2 b = a + Vec2(0, 198), c = d - Vec2(0, 198);
    return a * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + d * (t * t * t);
}

}  // namespace

// --- a station ---

void RoadTripItem::InitializeComponent() {
    ParkingItem::InitializeComponent();
    Listen(Msg::GetRoadTripReward, [this](const Args& args) {
        if (!args.Empty() && args[0].As<int>() == itemData.roadID) OnReward();
    });
}

void RoadTripItem::SetData(const RoadTripItemData& data) {
    itemData = data;
    SetText(txt_station, ToText(data.roadID));
    Show(Prize, data.reward.has_value());
    if (!data.reward) return;
    data.reward->ShowIcon(img_reward.Get());
    SetText(txt_count, Format("+{0}", data.reward->amount));
}

void RoadTripItem::OnReward() {
    if (!itemData.reward || !Prize) return;
    StreetSound::Play(StreetSound::Earned);
    MoveLocalAxisTo(Prize.Get(), Axis::Y, Prize->LocalPosition().y + 180, 0.2f).SetUnscaled();
    ScaleTo(Prize.Get(), 1.25f, 0.2f).SetUnscaled();
    Tween::Call(
        [this] {
            Show(Prize, false);
            MsgDispatcher::SendMessage(Msg::UpdateRoadProgress);
        },
        0.9f)
        .SetUnscaled()
        .Under(this);
}

// --- the road ---

void RoadTripUI::InitializeComponent() {
    LevelCover::InitializeComponent();
    OnTap(btnStart, [this] { OnClickStart(); });
    for (const Outlet<Button>* on : {&btnChallenge, &btnExcellent, &btnClose}) OnTap(*on, [this] { CloseSelf(); });
    Show(Time, false);
    Listen(Msg::Act_DateUpdate, [this](const Args& args) {
        if (args[0].As<int>() != ActControl::RoadTrip) return;
        const std::string left = TimeLeftText(args[1].As<std::vector<int>>());
        Show(Time, !left.empty());
        SetText(timeCountText, left);
    });
    curRoadID = std::max(1, Activities().GetRoadTripID());
    CreateRoads();
    ShowTrip();
}

void RoadTripUI::OpenLater() {
    LevelCover::OpenLater();
    scope.Start(Drive());
}

/// One piece lies ready; the others are copies of it, each with other trees and houses along it.
void RoadTripUI::CreateRoads() {
    std::vector<SceneObject*> pieces{startRoad.Get()};
    while (int(pieces.size()) < LastRoad) pieces.push_back(startRoad->Copy(Content.Get()));
    Content->SetHeight(StationHeight(LastRoad) + AboveLast);
    for (int road = 1; road <= LastRoad; ++road) {
        SceneObject* piece = pieces[size_t(road - 1)];
        piece->SetFirst();  // the nearer one lies over the end of the next
        piece->SetAnchoredPosition({0, StationHeight(road)});
        Show(piece->Find("Way"), road < LastRoad);
        if (const SceneObject* along = piece->Find("Along"))
            for (int i = 0; i < along->ChildCount(); ++i) Show(along->Child(i), (road * 5 + i * 3) % 7 < 4);
        const RoadTripActConfig* row = road > 1 ? Activities().GetRoadCollectActConfig(road) : nullptr;
        const bool waits = row && row->Rewards.size() > 1 && road > curRoadID;
        auto* item = BindItem<RoadTripItem>(piece);
        item->SetData({road, waits ? std::optional(RewardView::Of(row->Rewards[0], row->Rewards[1])) : std::nullopt});
        roadItems.emplace_back(item);
    }
    // The road runs under all stations, and what stands along it lies under the road.
    for (const char* layer : {"Way", "Along"})
        for (const SceneObject* piece : pieces)
            if (SceneObject* part = piece->Find(layer)) {
                part->SetParent(Content.Get(), Keep::World);
                part->SetFirst();
            }
    if (const ISkin* skin = Tables().Skin(User().GetUseSkinIDWithSkinType(SkinTP::Car)))
        UIExtension::SetSprite(car->Get<Image>(), skin->skin_icon, skin->skin_iconAtlas);
    PlaceCar();
}

/// What there is to do: begin, go on playing, or be proud.
void RoadTripUI::ShowTrip() {
    const bool runs = Activities().GetRoadTripIsStart(), arrived = !runs && Activities().IsArriveTarget();
    Show(Tip, !runs);
    if (!runs) SetText(txt_tipDes, LangText(arrived ? "TAVIK.RoadTripUI.successDes" : "TAVIK.RoadTripUI.startDes"));
    Show(btnStart, !runs && !arrived);
    Show(btnExcellent, arrived);
    Show(btnChallenge, runs && curRoadID < LastRoad);
    Show(Progress, runs && curRoadID < LastRoad);
    RefreshProgress();
}

void RoadTripUI::OnClickStart() {
    Activities().StartRoadTrip();
    GameFramework::DataManagerPool::SaveSoon();
    CLog::Log("StartRoadTrip");
    MsgDispatcher::SendMessage(Msg::UpdateRoadProgress);
    ShowTrip();
}

Routine RoadTripUI::Drive() {
    PlaceCar();
    bool first = true;
    while (Activities().ReachNextTown()) {
        if (std::exchange(first, false)) co_await RealSeconds(FirstWait);
        Show(Progress, false);
        StreetSound::Play(StreetSound::Start);
        CLog::LogByColor(1, 0, 0, 1, Format(" 公路活动---MoveToNextRoad,roadID{0}", curRoadID));
        if (tuowei) tuowei->Play();
        Tween drive = Tween::Run(
                          [this, from = Vec2(0, StationHeight(curRoadID))](float part) {
                              if (!car) return;  // the window is closing
                              DriveTo(from + OnRoad(part), from + OnRoad(std::min(1.f, part + AheadOnRoad)));
                          },
                          DriveSeconds)
                          .SetEase(Ease::Linear)
                          .SetUnscaled()
                          .Under(scope);
        co_await drive;
        if (tuowei) tuowei->Stop();
        ++curRoadID;
        PlaceCar();
        MsgDispatcher::SendMessage(Msg::GetRoadTripReward, {curRoadID});
    }
    ShowTrip();
}

/// The dust stays behind: it leaves the car as fast as that drives, the other way.
void RoadTripUI::DriveTo(Vec2 at, Vec2 ahead) {
    const Vec2 way = ahead - at;
    car->SetAnchoredPosition(at);
    car->SetLocalEuler({0, 0, std::clamp(-way.x * 0.4f, -6.f, 6.f)});
    if (tuowei && way.Length() > 0) {
        const float speed = way.Length() / (AheadOnRoad * DriveSeconds);
        tuowei.Object()->SetAnchoredPosition(at);
        tuowei->speed = {speed * 0.8f, speed};
        tuowei->direction = ToDegrees(std::atan2(-way.y, -way.x));
    }
    ScrollTo(at.y);
}

/// Who leaves while the car drives has been paid already, and the level's entry says so.
void RoadTripUI::CloseBefore() {
    LevelCover::CloseBefore();
    MsgDispatcher::SendMessage(Msg::UpdateRoadProgress);
}

void RoadTripUI::PlaceCar() {
    car->SetAnchoredPosition(Vec2(0, StationHeight(curRoadID)) + OnRoad(0));
    car->SetLocalEuler({});
    ScrollTo(StationHeight(curRoadID));
}

/// So that the car is in the lower part of the view, and the road before it can be seen.
void RoadTripUI::ScrollTo(float height) {
    const float view = RoadsScorllView.Object()->Size().y, room = Content->Size().y - view;
    if (room > 0) RoadsScorllView->SetVerticalPart(std::clamp((height - view * CarOnScreen) / room, 0.f, 1.f));
}

void RoadTripUI::RefreshProgress() {
    const RoadTripActConfig* next =
        curRoadID < LastRoad ? Activities().GetRoadCollectActConfig(curRoadID + 1) : nullptr;
    if (!next) return;
    const int score = Activities().GetRoadTripScore();
    const float fill = next->score > 0 ? std::clamp(float(score) / float(next->score), 0.f, 1.f) : 1;
    if (Img_fill) Img_fill->SetAmount(fill);
    if (img_pointer) img_pointer->SetLocalEuler({0, 0, FullTurn - 2 * FullTurn * fill});
    SetText(txt_progress, Format("{0}/{1}", score, next->score));
    if (next->Rewards.size() > 1) RewardView::Of(next->Rewards[0], next->Rewards[1]).ShowIcon(img_next.Get());
}

}  // namespace Proj_Tavik::UI::MainMenu
