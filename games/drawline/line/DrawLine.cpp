#include "games/drawline/line/DrawLine.h"

#include "common/game/BoardHold.h"
#include "engine/app/FrameLoop.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/ui/UIModule.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/data/Sounds.h"
#include "games/drawline/level/GameContext.h"
#include "games/drawline/level/LevelProgress.h"
#include "games/drawline/line/GuideDots.h"
#include "games/drawline/play/cars/CarView.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;
using CommonGameModule::BoardHold;

namespace Proj_Quib {

namespace {

constexpr float vibrateInterval = 0.1f;

/// A car that came later would stay where it is.
bool MayDraw() { return Levels().IsCanDraw && Levels().Stands() && !BoardHold::Any(); }

/// How far the finger goes between two points: 20 pixels of a screen that is 1080 wide, and as far on others.
float SampleStep() { return 20 * Device::ScreenSize().x / 1080; }

/// A button or a window takes the finger. What else the level's own screen shows doesn't: lines may begin behind it,
/// and on the race's bar, which is only tapped.
bool IsCovered(Vec2 touched) {
    const std::vector<SceneObject*> hits = Pointers::HitsAt(touched);
    if (hits.empty() || hits.front()->Name() == "raceProcess") return false;
    const BaseUI* own = UIModule::I().GetUI("GameUI");
    return Pointers::Selected() || !own || !hits.front()->IsUnder(own->gameObject.Get());
}

/// A finger that came down before the lost level was back. Its line counts there, from where it began.
struct EarlyFinger {
    int id = -1;
    double since = 0;
    std::vector<Vec2> way;  // on the screen
    bool lifted = false;
} early;

void FollowEarlyFinger() {
    constexpr double soon = 1;  // who waits longer isn't about to draw
    for (const Touch& touch : Input::Touches())
        if (touch.phase == TouchPhase::Began && !Pointers::Selected() && !BoardHold::Any())
            early = {touch.id, Clock::I().time, {}};
    bool here = early.lifted;
    for (const Touch& touch : Input::Touches()) {
        if (touch.id != early.id || early.lifted) continue;
        here = touch.phase != TouchPhase::Canceled;
        early.way.push_back(touch.position);
        early.lifted = touch.phase == TouchPhase::Ended;
    }
    if (!here || Clock::I().time >= early.since + soon) early = {};
}

}  // namespace

void DrawLine::OnCreated() {
    GameContext::QuibCamera = Owner();
    MsgDispatcher::AddEventListener(Msg::CheckDrawLine, Bind<&DrawLine::OnCheckDrawLine>(this));
}

void DrawLine::OnDestroyed() {
    MsgDispatcher::RemoveEventListener(Msg::CheckDrawLine, Bind<&DrawLine::OnCheckDrawLine>(this));
    if (scratching) UIAudioManager::Instance().StopParallelAudioByGUID(scratching);
    CarView::gaze.reset();
}

/// An unfinished stroke is thrown away.
void DrawLine::OnCheckDrawLine() {
    if (!curLine || !finishedLines.empty()) return;
    DestroyNow(curLine->Owner());
    if (pencil) pencil->Lift();
    CarView::gaze.reset();
}

void DrawLine::ShowLastStroke() {
    if (Levels().DeadTime == 0 || lastStroke.scene != Scenes::ActiveName()) return;
    lastDots = SceneObject::Make("LastStroke");
    GuideDots::Show(*lastDots, lastStroke.way, Color::Hex(0x6a5acd).WithAlpha(0.45f));
}

// --- input ---

void DrawLine::TakeEarlyFinger() {
    if (curLine || !Levels().IsStartGame || !MayDraw()) return;
    if (early.way.empty() || Distance(early.way.front(), early.way.back()) < 3 * SampleStep()) return;  // a mere press
    const EarlyFinger taken = std::exchange(early, {});
    TouchBegins(taken.way.front());
    for (const Vec2 at : taken.way) TouchHeld(at);
    if (taken.lifted)
        TouchEnds();
    else
        finger = taken.id;
}

void DrawLine::OnUpdate() {
    FollowEarlyFinger();
    // Who has seen how it ended needn't wait.
    if (Levels().LossWasSeen() && !early.way.empty()) return Levels().RestartNow();
    if (!finishedLines.empty() || Levels().netOutAge) return;
    if (Levels().shieldHit) {
        StopDrawSound();
        return ListPos.clear();
    }
    TakeEarlyFinger();
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) {
            if (finger < 0) finger = touch.id, TouchBegins(touch.position);
        } else if (touch.id == finger) {
            if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled)
                return TouchHeld(touch.position);
            finger = -1;
            if (touch.phase == TouchPhase::Ended) TouchHeld(touch.position);  // its last way
            return TouchEnds();
        }
    }
}

Vec2 DrawLine::InLevel(Vec2 finger) const {
    const Camera* camera = Owner()->Get<Camera>();
    if (!camera) return lastPoint;
    const Camera::Ray ray = camera->ScreenToRay(finger);
    return ray.origin - ray.direction * (ray.origin.z / ray.direction.z);
}

void DrawLine::TouchBegins(Vec2 touched) {
    if (!Levels().IsStartGame || !MayDraw()) return;
    early = {};
    if (curLine) DestroyNow(curLine->Owner());  // of a press on a button
    startedOnCollider = Physics2D::Touching(InLevel(touched), 0.01f) != nullptr;
    pathCleared = false;
    Levels().IsCanOffset = true;
    lastMousePos = touched;
    scratching = UIAudioManager::PlaySound(Sounds::Drawing);
    canDrawStroke = !IsCovered(touched);
    ListPos.clear();
    Destroy(lastDots);
    MsgDispatcher::SendMessage(Msg::StopTipAnim);
    curLine = Line::Make(Levels().XianMaterial.Get());
    if (!canDrawStroke) return;
    pencil = Scenes::FindComponent<PencilView>(true);
    if (pencil) pencil->Down(InLevel(touched));
    CarView::gaze = InLevel(touched);
    UIAudioManager::PlayVaried(Sounds::PencilDown);
}

void DrawLine::ShowTip(Vec2 touched) {
    const Vec2 at = InLevel(touched);
    const bool empty = Levels().PencilIsEmpty();
    const Vec2 tip = ListPos.empty() ? at : empty ? lastPoint : guide.Slide(lastPoint, at);
    if (!ListPos.empty() && !empty) curLine->SetTip(lastPoint, tip);
    CarView::gaze = tip;
    if (!pencil) return;
    if (empty) pencil->SetEmpty();
    pencil->Follow(tip, at);
}

void DrawLine::TouchHeld(Vec2 touched) {
    if (!MayDraw() || !curLine) return;
    if (!canDrawStroke) return StopDrawSound();
    vibrateTimer += Clock::I().delta;
    ShowTip(touched);
    // A quick finger draws as fine a line as a slow one, and begins it where it came down.
    const auto steps = static_cast<int>(Distance(touched, lastMousePos) / SampleStep());
    if (steps == 0) return;
    const Vec2 from = std::exchange(lastMousePos, touched);
    if (vibrateTimer > vibrateInterval) {
        vibrateTimer = 0;
        if (ListPos.size() > 2) ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(0, 0);
    }
    for (int i = 1; i <= steps; ++i)
        if (Sample(InLevel(Lerp(from, touched, static_cast<float>(i) / static_cast<float>(steps)))))
            AddPoint(lastPoint);
}

bool DrawLine::Sample(Vec2 wanted) {
    // A stroke that begins on something solid begins for good where the finger leaves it.
    if (startedOnCollider && !pathCleared) {
        const Vec2 way = wanted - lastPoint;
        pathCleared =
            !guide.Blocked(wanted) || !Physics2D::Ray(lastPoint, way, way.Length() + 0.05f, guide.obstacleMask);
        if (!pathCleared) return false;
    }
    lastPoint = ListPos.empty() ? guide.Free(wanted) : guide.Slide(lastPoint, wanted);
    return true;
}

void DrawLine::AddPoint(Vec2 point) {
    ListPos.emplace_back(point);
    if (ListPos.size() < 2) return;
    auto& levels = Levels();
    if (std::exchange(levels.hideBgmapSlid, false)) MsgDispatcher::SendMessage(Msg::HideBgmapSlid, {false});
    const Vec2 before = ListPos[ListPos.size() - 2];
    const float length = Distance(before, point);
    levels.Draw(length);
    if (levels.PencilIsEmpty()) return;
    if (levels.OpenLengthLimit()) MsgDispatcher::SendMessage(Msg::DrawLineLength, {levels.lineLength});
    if (length > 1.5f && Physics2D::RayTo(point, before, guide.obstacleMask)) return;
    curLine->AddPiece(before, point);
}

void DrawLine::TouchEnds() {
    if (!MayDraw()) return OnCheckDrawLine();
    MusicAndShake();
    Levels().IsCanOffset = false;
    if (pencil) pencil->Lift();
    CarView::gaze.reset();
    if (!curLine || !canDrawStroke) return;
    if (!ListPos.empty()) {
        if (auto* calm = Owner()->Get<CalmScreen>()) calm->SetEnabled(false);  // now something moves
        MsgDispatcher::SendMessage(Msg::DisplaySkinUI, {false});
        MsgDispatcher::SendMessage(Msg::DrawLineEnd);
    }
    if (curLine->Empty()) return DestroyNow(curLine->Owner());
    lastStroke = {Scenes::ActiveName(), {ListPos.begin(), ListPos.end()}};
    curLine->Fall();
    UIAudioManager::PlaySound(Sounds::Release);
    finishedLines.push_back(curLine);
    Levels().IsCanDraw = false;
}

// --- sound ---

void DrawLine::StopDrawSound() {
    scratching = 0;
    UIAudioManager::Instance().StopParallelNode(VoiceType::Sound);
    Levels().shieldHit = false;
}

void DrawLine::MusicAndShake() {
    StopDrawSound();
    ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(0, 1);
}

}  // namespace Proj_Quib
