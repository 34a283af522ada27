#include "debug/core/DebuggerWindowFull.h"

#include "debug/core/DebuggerSystemUGUI.h"
#include "debug/core/MyLayout.h"
#include "debug/core/SettingWindowUGUI.h"
#include "debug/core/StringTools.h"
#include "debug/core/ToggleBtn.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"
#include "framework/tools/InputManager.h"
#include "framework/ui/UIExtension.h"

using GameFramework::AppSetting;
using GameFramework::UIExtension;

namespace CommonGameModule::Debugger {

void DebuggerWindowFull::Init() {
    I = this;
    BindOutlets(*Owner());
    layoutGroup = Owner()->Get<RowLayout>();
    childRaycaster = m_ChildCanvas->Get<PointerReceiver>();
    navigationBar = Owner()->Get<DebuggerWindowNavigationBar>();
    navigationBar->Init(rootNode);
    m_ExitBtn->AddClick(Bind<&DebuggerWindowFull::OnExitBtnClick>(this));
    UIExtension::AddClick(m_ClickThroughBtn.Get(), Bind<&DebuggerWindowFull::OnClickThroughBtnClick>(this));
    Listen();
}

void DebuggerWindowFull::Listen() {
    const InputManager::OnScaleHandle onScale = Bind<&DebuggerWindowFull::OnScaleGesture>(this);
    InputManager::RemoveScaleListener(onScale);
    InputManager::AddScaleListener(onScale);
}

void DebuggerWindowFull::OnDestroyed() {
    InputManager::RemoveScaleListener(Bind<&DebuggerWindowFull::OnScaleGesture>(this));
}

// --- the windows ---

void DebuggerWindowFull::RegisterDebuggerWindow(const std::string& path, IDebuggerWindowUGUI* window,
                                                const Args& arguments) {
    if (!rootNode.CreateByPath(window, UGUI::StringTools::GetPaths(path))) return;
    windows.Put(path, window);
    SceneObject* root = window->Root();
    root->SetParent(m_ChildCanvas.Get(), Keep::Local);
    root->SetLocalScale(1);
    root->SetLocalRotation({});
    root->Stretch();
    Guarded("console window " + path, [&] { window->Initialize(arguments); });
    root->SetActive(false);
    if (isShown)
        RefreshNavigation(true);
    else
        isNavigationDirty = true;
}

bool DebuggerWindowFull::UnregisterDebuggerWindow(const std::string& path) {
    if (!windows.Has(path)) return false;
    bool wasSelected = false;
    for (const std::string& each : windows.Keys()) {
        if (each != path && !each.starts_with(path + "/")) continue;
        const Ref<IDebuggerWindowUGUI> window = *windows.Find(each);
        windows.Remove(each);
        if (!window) continue;
        if (window == selected) {
            wasSelected = true;
            if (isShown) window->OnLeave();
            window->Root()->SetActive(false);
        }
        window->Shutdown();
    }
    std::vector<std::string> names = UGUI::StringTools::GetPaths(path);
    const std::string last = names.back();
    names.pop_back();
    if (WindowPathNode* above = names.empty() ? &rootNode : rootNode.FindByPaths(names)) above->Remove(last);
    if (!wasSelected) {
        RefreshNavigation(true);
        return true;
    }
    selected = nullptr;
    selectedPath.clear();
    isNavigationDirty = true;
    if (isShown && !rootNode.Children.empty()) SelectWindow(rootNode.Children.front()->Name);
    return true;
}

IDebuggerWindowUGUI* DebuggerWindowFull::GetWindow(const std::string& path) const {
    const auto* found = windows.Find(path);
    return found ? found->Get() : nullptr;
}

void DebuggerWindowFull::SelectWindow(const std::string& path) {
    const std::vector<std::string> names = UGUI::StringTools::GetPaths(path);
    if (!rootNode.FindByPaths(names)) {
        CLog::Log("没找到节点");
        return;
    }
    selectedPath = names;
    WindowPathNode* node = &rootNode;
    for (const std::string& name : names) {
        node->SelectCache = name;
        node = node->FindInChildren(name);
    }
    while (!node->Window) {
        if (node->Children.empty()) return;
        if (node->SelectCache.empty()) node->SelectCache = node->Children.front()->Name;
        selectedPath.push_back(node->SelectCache);
        node = node->FindInChildren(node->SelectCache);
        if (!node) return;
    }
    if (!isShown) {
        selected = node->Window;
        isNavigationDirty = true;
        return;
    }
    Leave();
    Show(node->Window.Get());
    RefreshClickThrough();
    RefreshNavigation(std::exchange(isNavigationDirty, false));
}

void DebuggerWindowFull::Show(IDebuggerWindowUGUI* window) {
    selected = window;
    window->Root()->SetActive(true);
    Guarded("console window", [&] { window->OnEnter(); });
}

void DebuggerWindowFull::Leave() {
    if (!selected) return;
    Guarded("console window", [&] { selected->OnLeave(); });
    selected->Root()->SetActive(false);
}

void DebuggerWindowFull::RefreshNavigation(bool rebuild) {
    navigationBar->RefreshUI(selectedPath, rebuild);
    RefreshSize();
    isNavigationDirty = false;
}

// --- taps that go through to the game ---

void DebuggerWindowFull::SetClickThroughState(ClickThroughState state) {
    const bool through = state == ClickThroughState::EnableClickThrough;
    m_ClickThroughBtn.Object()->SetActive(state != ClickThroughState::Nonsupport);
    childRaycaster->SetEnabled(!through);
    Owner()->Get<Image>()->SetAlpha(through ? 0.35f : 0.94f);  // whoever plays through it wants to see the game
    auto* label = m_ClickThroughBtn.Object()->Find("Text")->Get<Text>();
    label->SetText(through ? "Disable ClickThrough" : "Enable ClickThrough");
    label->SetColor(through ? Color(1, 0, 0) : Color::Black());
}

void DebuggerWindowFull::RefreshClickThrough() {
    if (!selected->SupportClickThrough() || !DebuggerSystemUGUI::I()->ClickThrough)
        SetClickThroughState(ClickThroughState::Nonsupport);
    else if (!m_ClickThroughBtn.Object()->ActiveSelf())
        SetClickThroughState(ClickThroughState::DisableClickThrough);
}

void DebuggerWindowFull::OnClickThroughBtnClick() {
    SetClickThroughState(childRaycaster->EnabledSelf() ? ClickThroughState::EnableClickThrough
                                                       : ClickThroughState::DisableClickThrough);
}

void DebuggerWindowFull::OnExitBtnClick() { DebuggerSystemUGUI::I()->SetShowFullWindow(false); }

namespace {
/// The wheel scrolls what lies under it.
bool ScrollsSomething() {
    if (Input::Wheel() == 0) return false;
    const std::vector<SceneObject*> hits = Pointers::HitsAt(Input::WheelPosition());
    return !hits.empty() && Pointers::Taker<ScrollHandler>(hits.front());
}
}  // namespace

void DebuggerWindowFull::OnScaleGesture(float delta) {
    if (ScrollsSomething()) return;
    auto* settings = isShown ? GetWindow<SettingWindowUGUI>() : nullptr;
    if (settings) settings->SetUIScale(delta * 0.1f + settings->UIScale());
}

// --- showing ---

void DebuggerWindowFull::SetWindowActive(bool on) {
    Owner()->SetActive(on);
    isShown = on;
    if (!on) return Leave();
    if (selected) {
        Show(selected.Get());
        RefreshClickThrough();
        if (isNavigationDirty) RefreshNavigation(true);
        RefreshSize();
    } else if (!rootNode.Children.empty()) {
        SelectWindow(rootNode.Children.front()->Name);
    } else {
        CLog::Log("窗口还没初始化，都没注册");
        DebuggerSystemUGUI::I()->SetShowFullWindow(false);
    }
}

void DebuggerWindowFull::OnStep(float elapseSeconds, float realElapseSeconds) {
    const Vec2 size = Owner()->Size();
    const bool resized = std::abs(size.x - lastSize.x) + std::abs(size.y - lastSize.y) > 5;
    if (isShown && (resized || NotchPixels() != lastNotchHeight)) RefreshSize();
    if (selected) Guarded("console window", [&] { selected->OnStep(elapseSeconds, realElapseSeconds); });
}

float DebuggerWindowFull::NotchPixels() const { return AppSetting::IsBangs ? AppSetting::BangsPixel : 0; }

void DebuggerWindowFull::RefreshSize() {
    if (!selected) return;
    const Vec2 size = lastSize = Owner()->Size();
    const bool isPortrait = size.y >= size.x;
    lastNotchHeight = NotchPixels();
    const float notch = std::ceil(lastNotchHeight / Canvas::Of(Owner())->PixelScale());
    float top = 2, bottom = 0, left = 2, right = 2;
    (isPortrait ? top : left) += notch;
    if (!isPortrait) right += notch;
    if (padding.size() == 4) {
        // They leave enough for whoever wants to take them back.
        constexpr Vec2 least(200, 400);
        const auto fitting = [](float room, int wanted) {
            return std::clamp(room / std::max(1.f, static_cast<float>(wanted)), 0.f, 1.f);
        };
        const float part = std::min(fitting(size.y - least.y, padding[0] + padding[1]),
                                    fitting(size.x - least.x, padding[2] + padding[3]));
        top += part * static_cast<float>(padding[0]);
        bottom += part * static_cast<float>(padding[1]);
        left += part * static_cast<float>(padding[2]);
        right += part * static_cast<float>(padding[3]);
    }
    const float width = std::max(0.f, size.x - left - right);
    navigationBar->Fit(width);
    const Vec2 area(width, HeightLeft(*layoutGroup, size.y - top - bottom, {m_ChildCanvas.Get()}));
    m_ChildCanvas->SetSize(area);
    layoutGroup->padding = {left, bottom, right, top};
    layoutGroup->Arrange();
    selected->RefreshSize(area, isPortrait);
}

void DebuggerWindowFull::SetPidding(std::vector<int> to) {
    padding = std::move(to);
    RefreshSize();
}

// --- on and off ---

void DebuggerWindowFull::OnShutDown() {
    CLog::Log("OnShutDown");
    Leave();
    selected = nullptr;
    selectedPath.clear();
    for (const std::string& path : windows.Keys())
        if (IDebuggerWindowUGUI* window = GetWindow(path)) window->Shutdown();
}

void DebuggerWindowFull::OnReopen() {
    for (const std::string& path : windows.Keys())
        if (IDebuggerWindowUGUI* window = GetWindow(path)) window->OnDebuggerSystemReopen();
}

void DebuggerWindowFull::ApplySkin(const DebuggerSystemSkinUGUI& skin) {
    ToggleBtn::SetColor(skin.toggleOnColor, skin.toggleOffColor);
    for (Text* text : Owner()->GetAllBelow<Text>(true)) text->SetFont(skin.RuntimeData()->font.Get());
    navigationBar->ApplySkin(skin);
    for (const std::string& path : windows.Keys())
        if (auto* window = dynamic_cast<IDebuggerWindowSkinSlot*>(GetWindow(path))) window->ApplySkin(skin);
}

void DebuggerWindowFull::ClearStaticMember() { ToggleBtn::Clear(); }

}  // namespace CommonGameModule::Debugger
