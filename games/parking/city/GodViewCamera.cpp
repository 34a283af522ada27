#include "games/parking/city/GodViewCamera.h"

#include "engine/device/Device.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/InputManager.h"
#include "framework/ui/UIModule.h"
#include "games/parking/city/AreaView.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/GlobalRegisterControl.h"
#include "games/parking/cityguide/GuideSystem.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/data/ConfigMgr.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {
constexpr float FlickStep = 1.f / 60;  // its way must not depend on the screen

Vec2 Direction(Vec2 v) {
    const float length = v.Length();
    return length > 1e-5f ? v / length : Vec2();
}
/// Pixels of the design for one of the screen: phones differ.
float DesignPixels() {
    const Vec2 screen = Device::ScreenSize();
    return 1920 / std::max(1.f, std::min(screen.y, screen.x * 16 / 9));
}

}  // namespace

// --- coming and going ---

void GodViewCamera::OnFirstFrame() {
    InputManager::AddScaleListener(Bind<&GodViewCamera::OnPinch>(this));
    InputManager::AddTouchBeginListener(Bind<&GodViewCamera::OnTouchBegin>(this));
    InputManager::AddTouchMoveListener(Bind<&GodViewCamera::OnTouchMove>(this));
    InputManager::AddTouchEndListener(Bind<&GodViewCamera::OnTouchEnd>(this));
    MsgDispatcher::AddEventListener(CityMsg::FocusOn, Bind<&GodViewCamera::OnFocusOn>(this));
    MsgDispatcher::AddEventListener(CityMsg::FocusOut, Bind<&GodViewCamera::OnFocusOut>(this));
}

void GodViewCamera::OnDestroyed() {
    InputManager::RemoveScaleListener(Bind<&GodViewCamera::OnPinch>(this));
    InputManager::RemoveTouchBeginListener(Bind<&GodViewCamera::OnTouchBegin>(this));
    InputManager::RemoveTouchMoveListener(Bind<&GodViewCamera::OnTouchMove>(this));
    InputManager::RemoveTouchEndListener(Bind<&GodViewCamera::OnTouchEnd>(this));
    MsgDispatcher::RemoveEventListener(CityMsg::FocusOn, Bind<&GodViewCamera::OnFocusOn>(this));
    MsgDispatcher::RemoveEventListener(CityMsg::FocusOut, Bind<&GodViewCamera::OnFocusOut>(this));
}

bool GodViewCamera::InCity() { return GlobalRegisterControl::InCity(); }

void GodViewCamera::ResetCameraPos() { target = Owner()->Position(); }

void GodViewCamera::InitCamera() {
    moving.Stop(), sizing.Stop();
    held = flying = pinching = guided = focused = false;
    ResetCameraPos();
    if (camera) {  // it settles while the clouds open
        camera->orthographicSize = orignalSize * 1.12f;
        SizeTo(orignalSize, 1.3f).SetEase(Ease::OutCubic);
    }
    if (GuideSystem::I().IsAllOver) StartRoutine(ShowWhatCanBeBuilt());
}

void GodViewCamera::BringIntoSight(Vec3 point) {
    constexpr float Edge = 0.12f;  // of the screen
    const Vec2 screen = Device::ScreenSize(), seen(camera->WorldToScreen(point));
    const auto isInside = [](float at, float size) { return at > size * Edge && at < size * (1 - Edge); };
    if (isInside(seen.x, screen.x) && isInside(seen.y, screen.y)) return;
    const Vec3 from = Owner()->Position(), ahead = Owner()->Forward();
    const Vec3 middle = from + ahead * ((point.y - from.y) / ahead.y);  // what is seen there, as high as the point
    held = flying = false;
    moving.Stop();
    moving = MoveTo(Owner(), from + point - middle, focusTimeSize).SetUnscaled().OnStep([this] { ResetCameraPos(); });
}

// --- who blocks it ---

bool GodViewCamera::GuideIsOpen() { return UIModule::I().GetUI("GuideUI") || UIModule::I().GetUI("MaskUI"); }
bool GodViewCamera::ScreenIsOpen() {
    return GuideIsOpen() || UIModule::I().GetUI("TaskUI") || UIModule::I().GetUI("WESKELSettingUI");
}

// --- one finger ---

void GodViewCamera::OnTouchBegin(float x, float y) {
    if (!InCity() || ScreenIsOpen() || guided) return;
    if (InputManager::Instance().MulTouchLen() == 1) pinching = false;
    previous = latest = {x, y};
    held = true, flying = false;
}

void GodViewCamera::OnTouchMove(float x, float y) {
    zoomAcceleration = 0;
    if (!InCity() || InputManager::Instance().MulTouchLen() > 1 || !held || focused || ScreenIsOpen()) return;
    const Vec2 way = previous - Vec2(x, y), u = Direction(way);
    const float length = way.Length();
    previous = std::exchange(latest, {x, y});
    const Vec3 ahead = Owner()->Forward(), right = Owner()->Right();
    // The ground stays under the finger, however near it is seen.
    const float speed = length * DesignPixels() * moveSpeed * (camera ? camera->orthographicSize / orignalSize : 1);
    target.x += speed * (u.y * ahead.x / 20 + u.x * right.x / 40) * Damping(target.x, minRangeX, maxRangeX);
    target.z += speed * (u.y * ahead.z / 20 + u.x * right.z / 40) * Damping(target.z, minRangeZ, maxRangeZ);
}

void GodViewCamera::OnTouchEnd(float x, float y) {
    if (!InCity() || ScreenIsOpen() || !held || focused) return;
    held = false;
    const Vec2 way = previous - Vec2(x, y);
    flickLength = way.Length() * DesignPixels();
    flick = Direction(way);
    if (flickLength > 10) flying = true, flickTime = 0;
}

float GodViewCamera::Damping(float at, float least, float most) const {
    return Clamp01((maxOutDic - std::max({at - most, least - at, 0.f})) / maxOutDic);
}

// --- two fingers ---

void GodViewCamera::OnPinch(float scale) {
    if (!InCity() || !camera || focused || ScreenIsOpen()) return;
    pinching = InputManager::Instance().MulTouchLen() > 1;  // the wheel moves nothing else
    held = false;
    sizing.Stop();
    if (zoomAcceleration < 1) zoomAcceleration += 0.05f;
    float& size = camera->orthographicSize;
    const bool atEnd = scale > 0 ? size <= LeastSize : size >= MostSize;
    if (atEnd) zoomAcceleration = 0;
    const float by = zoomSpeed * zoomAcceleration;
    if (scale > 0) size = std::max(LeastSize, size - by);
    if (scale < 0) size = std::min(MostSize, size + by);
}

// --- each frame ---

void GodViewCamera::OnUpdate() {
    if (const auto& lit = BuildAreaControl::I().camera3D; lit && camera)
        lit->orthographicSize = camera->orthographicSize;
    if (!InCity() || GuideIsOpen() || pinching || guided || focused) return;
    for (owed = std::min(owed + Clock::I().unscaledDelta, 0.25f); owed >= FlickStep; owed -= FlickStep) StepFlick();
    if (!held) {
        SpringBack(target.x, minRangeX, maxRangeX);
        SpringBack(target.z, minRangeZ, maxRangeZ);
    }
    Owner()->SetPosition(target);
}

void GodViewCamera::StepFlick() {
    if (!flying || flickTime > 2) {
        flying = false, flickTime = 0;
        return;
    }
    const float speed = std::min(flickLength * 0.05f, 6.f);
    const Vec3 ahead = Owner()->Forward(), right = Owner()->Right();
    target.x += speed * (ahead.x * flick.y + right.x * flick.x);
    target.z += speed * (ahead.z * flick.y + right.z * flick.x);
    flick = flick * (1 - Clamp01(flickTime * 0.5f));
    flickTime += FlickStep;
    if (std::abs(flick.x) <= 0.01f && std::abs(flick.y) <= 0.01f) flying = false;
}

void GodViewCamera::SpringBack(float& at, float least, float most) const {
    const float out = at > most ? at - most : at < least ? at - least : 0;
    at -= out * std::min(1.f, std::abs(out) / maxOutDic * Clock::I().unscaledDelta * springBackSpeed);
}

// --- by itself ---

void GodViewCamera::OnFocusOn(const Args& args) {
    const int area = args[0].As<int>();
    const BuildAreaControl& areas = BuildAreaControl::I();
    focused = true, held = flying = false;
    moving.Stop();
    moving = MoveTo(Owner(), areas.GetAreaPos(area) + areas.GetCameraOffect(area), focusTimeSize)
                 .SetEase(Ease::Linear)
                 .SetUnscaled()
                 .OnStep([this] { ResetCameraPos(); });
    SizeTo(areas.GetGoldCameraSize(area), focusTimeSize);
}

void GodViewCamera::OnFocusOut() {
    SizeTo(orignalSize, focusTimeSize).OnComplete([this] { focused = false; });
}

Tween& GodViewCamera::SizeTo(float size, float seconds) {
    sizing.Stop();
    sizing = Tween::To([this] { return camera->orthographicSize; },
                       [this](float now) { camera->orthographicSize = now; }, size, seconds)
                 .SetEase(Ease::Linear)
                 .SetUnscaled()
                 .Under(this);
    return sizing;
}

Routine GodViewCamera::ShowWhatCanBeBuilt() {
    const Vec2 finger = latest;
    co_await Seconds(1);
    const bool looksForHimself = !(latest == finger) || pinching || focused;
    if (!InCity() || looksForHimself) co_return;
    const int area = BuildAreaControl::I().GetCanUnlockArea();
    const AreaConfig* row = Tables().dicArea.Find(area);
    if (area == FirstArea || !row || row->targetPos.size() < 3) co_return;
    guided = true;
    const Vec3 there(float(row->targetPos[0]), float(row->targetPos[1]), float(row->targetPos[2]));
    constexpr float Speed = 200;
    co_await (moving = MoveTo(Owner(), there, Distance(Owner()->Position(), there) / Speed).SetUnscaled());
    ResetCameraPos();
    guided = false;
    if (AreaView* view = BuildAreaControl::I().GetAreaView(area)) view->ShowFingerEffect();
}

}  // namespace Proj_Tavik
