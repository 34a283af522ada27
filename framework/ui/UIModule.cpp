#include "framework/ui/UIModule.h"

#include "engine/canvas/Canvas.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameworkException.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/UpdateManager.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/Utils.h"
#include "framework/ui/IUILang.h"
#include "framework/ui/TransitionAnima.h"
#include "framework/ui/UIUtils.h"

namespace GameFramework {

void UIModule::FillHooks() {
    appHooks.coverScreen = [](std::function<void()> covered) { TransitionAnima::I().Hide(std::move(covered)); };
    appHooks.closeAllWindows = [] {
        if (auto* module = GameFrameEntry::HaveModule<UIModule>()) module->CloseAllNow();
    };
}

// --- the canvas ---

namespace {

/// On screens that are wider than the design the windows keep the design's width, in the middle.
class DesignWidth : public Component {
public:
    void OnCreated() override { Fit(); }
    void OnResized() override { Fit(); }

private:
    void Fit() {
        const SceneObject* canvas = Owner()->Parent();
        const auto* scaler = canvas ? canvas->Get<Canvas>() : nullptr;
        const bool kept = AppSetting::IsPortrait && AppSetting::isHeightCtrWidthFixedWidth;
        const float beyond = kept && scaler && scaler->match == 1 ? canvas->Size().x - scaler->reference.x : 0;
        const float inset = std::max(0.f, beyond / 2);
        if (Owner()->OffsetMin().x != inset) Owner()->Stretch(inset, 0, inset, 0);
    }
};

}  // namespace

void UIModule::Init(const Args&) {
    if (m_Initialized) return InitOver();
    CLog::ReleaseLog("开始加载UIModule");
    canvas = Scenes::FindTagged("GFUICanvas");
    if (!canvas) Log::Error("UIcanvas未找到");
    SceneObject* camera = canvas ? canvas->Find("UICamera") : nullptr;
    if (camera)
        UICamera = camera->Get<Camera>();
    else
        Log::Error("UI相机未找到");
    if (canvas) Scenes::KeepAlways(canvas.Get());
    AssetSource::I().LoadTemplate("UI/UIRoot", [self = Ref(this)](SceneObject* root, const Release&) {
        if (self) self->OnUIRootLoaded(root);
    });
    GameFrameEntry::ResourcesModuleUpdate(0, 0);  // it doesn't wait for the next frame
}

void UIModule::OnUIRootLoaded(SceneObject* root) {
    if (!root) {
        CLog::Error("UI/UIRoot加载失败");
        root = SceneObject::Make("UIRoot");
    }
    UIRoot = root;
    root->SetParent(canvas.Get());
    root->SetLocalScale(1);
    root->Stretch();
    root->SetActive(true);  // not before: its canvases would take themselves for the screen's
    root->Add<DesignWidth>();
    InitOver();
}

engine::Canvas* UIModule::Canvas() { return canvas ? canvas->Get<engine::Canvas>() : nullptr; }

SceneObject* UIModule::Loading() {
    if (!loading && UIRoot) loading = UIRoot->Find("Loading");
    return loading.Get();
}

void UIModule::CoverScreen(int by) {
    auto* module = GameFrameEntry::HaveModule<UIModule>();
    if (!module) return;
    module->covers += by;
    if (SceneObject* cover = module->Loading()) ExtensionMethods::SetVisible(cover, module->covers > 0);
}

SceneObject* UIModule::GetUINode(const std::string& name) {
    if (const Ref<SceneObject>* known = uiNodes.Find(name); known && *known) return known->Get();
    SceneObject* node = UIRoot ? UIRoot->Find(name) : nullptr;
    if (!node) {
        CLog::Error("未找到UI节点:" + name);
        node = canvas.Get();
    }
    if (UIRoot) uiNodes.Put(name, node);  // before, who asks gets the canvas for once only
    return node;
}

void UIModule::RefreshLang() {
    if (!canvas) return;
    const auto bound = canvas->GetAllBelow<IUILang>(true);
    for (auto at = bound.rbegin(); at != bound.rend(); ++at) Guarded("RefreshLang", [&] { (*at)->Refresh(); });
}

void UIModule::Shutdown() {
    for (const auto& window : TakeAll()) window->End();
    for (const auto& window : std::exchange(closing, {}))
        if (window) window->End();
    m_Initialized = false;
    if (!canvas) return;
    canvas->SetTag("");  // the next game's module looks for its own
    Destroy(canvas);
}

// --- opening ---

BaseUI* UIModule::Open(const std::string& space, const std::string& className, Args args) {
    const ClassInfo* info = ClassRegistry::I().Find(space + "." + className);
    if (!info || !info->create) throw GameFrameworkException("UI类未注册:" + space + "." + className);
    const auto create = [info] {
        Object* made = info->create();
        auto* window = dynamic_cast<BaseUI*>(made);
        if (!window) {
            delete made;
            throw GameFrameworkException(info->name + "不是窗口");
        }
        return window;
    };
    return Open(info->shortName, create, std::move(args));
}

BaseUI* UIModule::Open(const std::string& className, const std::function<BaseUI*()>& create, Args args) {
    if (BaseUI* open = GetUI(className)) return open;
    BaseUI* window = nullptr;
    const bool opened = Guarded("Show " + className, [&] {
        window = create();
        windows.Remove(className);
        windows.Put(className, window);
        window->_args = std::move(args);
        window->showLoading();
        LoadUI(*window);
    });
    if (!opened && window) Fail(*window, "");
    return window;
}

void UIModule::LoadUI(BaseUI& window) {
    const std::string path = "UI/" + window.UIPath();
    const auto loaded = [=, self = Ref(this), window = Ref(&window)](SceneObject* copy, const Release& release) {
        // The copy goes with the window, also before the two are bound.
        const Release letGo = [copy = Ref(copy), release] {
            Destroy(copy);
            release();
        };
        if (!self || !window || window->isClosing) return letGo();  // closed while it was loading
        if (!copy) return self->Fail(*window, path);
        window->releaseTemplate = letGo;
        self->Hang(*copy, EnumName(window->UINode));
        window->scope.Start(self->Bind(window, copy));
    };
    AssetSource::I().LoadTemplate(path, loaded);
}

void UIModule::Hang(SceneObject& copy, const std::string& node) {
    copy.SetParent(GetUINode(node));
    copy.SetLast();
    copy.Stretch();
}

namespace {
Routine TwoFramesLater(std::function<void()> act) {
    co_await NextFrame();
    co_await NextFrame();
    act();
}
}  // namespace

void UIModule::LoadUI(const std::string& path, const std::string& node,
                      std::function<void(SceneObject*, Release)> done) {
    AssetSource::I().LoadTemplate("UI/" + path, [=, self = Ref(this)](SceneObject* copy, const Release& release) {
        if (self && copy) self->Hang(*copy, node);
        UpdateManager::Instance().scope.Start(TwoFramesLater([=, copy = Ref(copy)] { done(copy.Get(), release); }));
    });
}

Routine UIModule::Bind(Ref<BaseUI> window, Ref<SceneObject> copy) {
    co_await NextFrame();
    co_await NextFrame();
    if (window->isClosing)
        Destroy(copy);
    else if (copy)
        window->OnUILoaded(copy.Get());
}

void UIModule::Fail(BaseUI& window, const std::string& why) {
    CLog::Error("UI打开失败[" + ShortClassNameOf(window) + "] " + why);
    const std::string name = ShortClassNameOf(window);
    if (GetUI(name) == &window) windows.Remove(name);
    window.End();
    MsgDispatcher::SendMessage(GlobalEventType::CloseUI, {&window});  // others may wait for its end
}

BaseUI* UIModule::GetUI(std::string_view className) {
    const Ref<BaseUI>* window = windows.Find(className);
    return window ? window->Get() : nullptr;
}

int UIModule::GetWindowNum() const {
    int highest = 0;
    for (const auto& [name, window] : windows)
        if (window && window->UINode == EUINode::UIWindow && window->gameObject)
            highest = std::max(highest, window->windowIndex);
    return highest;
}

// --- closing ---

void UIModule::StartClosing(BaseUI& window) {
    std::erase_if(closing, [](const Ref<BaseUI>& gone) { return !gone; });
    closing.push_back(&window);
    window.scope.Start(window.CloseRoutine());
}

std::vector<Ref<BaseUI>> UIModule::TakeAll() {
    std::vector<Ref<BaseUI>> all;
    for (const auto& [name, window] : windows)
        if (window) all.push_back(window);
    std::reverse(all.begin(), all.end());
    windows.Clear();
    return all;
}

void UIModule::CloseForName(const std::string& className) {
    BaseUI* window = GetUI(className);
    windows.Remove(className);
    if (window) StartClosing(*window);
}

void UIModule::CloseAll() {
    for (const auto& window : TakeAll())
        if (window) StartClosing(*window);
}

void UIModule::CloseAllNow() {
    for (const auto& window : TakeAll())
        if (window) window->CloseImmediately();
}

void UIModule::CloseAllExclude(std::string_view className) {
    std::vector<std::string> names = windows.Keys();
    std::reverse(names.begin(), names.end());
    for (const std::string& name : names)
        if (name != className) CloseForName(name);
}

Routine UIModule::UIAnim(Ref<SceneObject> target, EUIAnim animation, float seconds) {
    if (seconds <= 0)
        seconds = animation == EUIAnim::ScaleOut  ? UIScaleOutTime
                  : animation == EUIAnim::FadeOut ? UIFadeOutTime
                                                  : UIScaleInTime;
    return UIUtils::ObjectAnim(std::move(target), animation, seconds);
}

}  // namespace GameFramework
