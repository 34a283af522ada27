#include "framework/ui/BaseUI.h"

#include "engine/canvas/Canvas.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "framework/tools/Utils.h"
#include "framework/ui/UIModule.h"
#include "framework/ui/UIUtils.h"

namespace GameFramework {

namespace {

/// A game's hook or a listener that throws must not leave a window half open.
template <class F>
void Safely(const BaseUI& window, const char* step, F call) {
    Guarded(ShortClassNameOf(window) + "." + step, call);
}

void Tell(BaseUI* window, const char* event) {
    Safely(*window, event, [&] { MsgDispatcher::SendMessage(event, {window}); });
}

/// Plays the window's animation or its own routine. One that throws counts as over.
Routine Animate(Ref<BaseUI> window, EUIAnim animation, Routine (BaseUI::*customized)(), float seconds) {
    if (animation != EUIAnim::Customize) {
        co_await UIModule::UIAnim(window->gameObject, animation, seconds);
        co_return;
    }
    try {
        co_await (window.Get()->*customized)();
    } catch (...) {
        Safely(*window, "animation", [error = std::current_exception()] { std::rethrow_exception(error); });
    }
}

Routine WaitLoaded(Ref<BaseUI> window) {
    while (window && !window->IsLoadOver()) co_await NextFrame();
}

}  // namespace

std::string BaseUI::UIPath() const { return UIUtils::PathOf(*this); }
Routine BaseUI::OpenAnimCustomize() { co_return; }
Routine BaseUI::CloseAnimCustomize() { co_return; }

void BaseUI::showLoading() {
    if (EnableLoading && !std::exchange(coversScreen, true)) UIModule::CoverScreen(1);
}

void BaseUI::closeLoading() {
    if (std::exchange(coversScreen, false)) UIModule::CoverScreen(-1);
}

void BaseUI::SetVisible(bool visible) {
    UIObject::SetVisible(visible);
    MsgDispatcher::SendMessage(GlobalEventType::GF_VisibleUI, {this, visible});
}

void BaseUI::SetArgs(Args args) {
    _args = std::move(args);
    CLog::Log("SetArgs");
}

// --- opening ---

void BaseUI::OnUILoaded(SceneObject* copy) {
    initSceneObject(copy);
    if (!gameObject) return;  // a hook has ended all windows
    if (UINode == EUINode::UIWindow) addCanvas();
    closeLoading();
    Safely(*this, "Refresh", [this] { Refresh(); });
    if (isPreCache) return CLog::Log("缓存模式，不播放动画 不抛事件");
    CLog::Log("非缓存模式，播放动画 抛事件");
    Input::Wake();  // for its ornaments
    if (!isClosing) opening = scope.Start(OpenRoutine());
}

void BaseUI::addCanvas() {
    auto& module = UIModule::I();
    windowIndex = module.GetWindowNum() + 1;
    auto* canvas = gameObject->GetOrAdd<Canvas>();
    canvas->overrideSorting = true;
    canvas->SetSorting("UIWindow", module.UIWindowCanvasSortingOrderBy300 ? (windowIndex - 1) * 200 + 100
                                                                          : (windowIndex - 1) * 3 + 10);
    gameObject->GetOrAdd<PointerReceiver>();
}

Routine BaseUI::OpenRoutine() {
    co_await Animate(this, OpenAnim, &BaseUI::OpenAnimCustomize, openAniTime);
    if (isClosing) co_return;
    Safely(*this, "OpenLater", [this] { OpenLater(); });
    if (isClosing) co_return;
    CLog::Log("抛 OpenUI 事件");
    Tell(this, GlobalEventType::OpenUI);
}

bool BaseUI::IsLoadOver() {
    if (gameObject) Tell(this, GlobalEventType::GF_LoadUIOver);
    return gameObject || m_isDispose;
}

Routine BaseUI::Await() { return WaitLoaded(this); }

// --- closing ---

void BaseUI::CloseSelf() {
    if (isClosing) return;
    if (CloseAction) CloseAction();
    auto* module = GameFrameEntry::HaveModule<UIModule>();
    const std::string name = ShortClassNameOf(*this);
    if (module && module->GetUI(name) == this) module->CloseForName(name);
}

Routine BaseUI::CloseRoutine() {
    isClosing = true;
    opening.Stop();
    Safely(*this, "CloseBefore", [this] { CloseBefore(); });
    co_await Animate(this, CloseAnim, &BaseUI::CloseAnimCustomize, closeAniTime);
    m_isDispose = true;
    co_await EndOfFrame();
    Safely(*this, "SetVisible", [this] { SetVisible(false); });
    Destroy(gameObject);
    Safely(*this, "Dispose", [this] { Dispose(); });
    Tween::StopAll(this);  // the window lives a frame longer than what they move
    co_await EndOfFrame();
    LetGo();
    Tell(this, GlobalEventType::CloseUI);
    Destroy(this);
}

void BaseUI::CloseImmediately() {
    isClosing = true;
    Safely(*this, "CloseBefore", [this] { CloseBefore(); });
    End();
}

void BaseUI::End() {
    isClosing = m_isDispose = true;
    Destroy(gameObject);
    Safely(*this, "Dispose", [this] { Dispose(); });
    LetGo();
    Destroy(this);
}

void BaseUI::Dispose() {
    UIObject::Dispose();
    _args = {};
}

void BaseUI::LetGo() {
    closeLoading();
    if (auto release = std::exchange(releaseTemplate, {})) release();
    ReleaseDynamicResLoad();
    ReleaseCustomResLoad();
}

}  // namespace GameFramework
