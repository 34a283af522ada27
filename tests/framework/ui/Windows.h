#pragma once
#include "engine/app/FrameLoop.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Groups.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/Tween.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/ui/RegisterUI.h"
#include "framework/ui/UI.h"
#include "tests/framework/AnySource.h"

/// A game's UI without bundles: a canvas, the UI module, and templates that are built in code under their paths.
struct Windows : testing::Test {
    using Build = std::function<void(SceneObject&)>;
    std::map<std::string, Build> templates;
    bool late = false;  // loads then wait for `Answer`
    std::vector<std::function<void()>> waiting;
    std::vector<std::string> events;  // "OpenUI SettingsUI"
    UIModule* module = nullptr;
    AnySource assets;

    Windows() {
        RegisterUIClasses(ClassRegistry::I());
        Device::SetScreen({720, 1280}, {});
        assets.ask = [this](const std::string& path, std::function<void(Object*)> answer) {
            const auto call = [this, path, answer] { answer(Make(path)); };
            late ? waiting.push_back(call) : call();
        };
        templates["UI/UIRoot"] = [](SceneObject& root) {
            for (const std::string node :
                 {"UIMain", "UIWindow", "UIPopup", "UITip", "UIAlert", "UIStory", "UIMessage", "Loading"}) {
                SceneObject* made = SceneObject::Make(node, &root);
                made->Stretch();
                if (node == "UIWindow") continue;  // its windows bring their own
                made->Add<Canvas>()->overrideSorting = true;
                made->Get<Canvas>()->SetSorting(node, 0);
                made->Add<PointerReceiver>();
            }
            root.Find("Loading")->SetLocalScale(0);
        };
        SceneObject* canvas = SceneObject::Make("Canvas");
        canvas->SetTag("GFUICanvas");
        canvas->Add<Canvas>()->SetReference({720, 1280}, 1);
        canvas->Add<PointerReceiver>();
        SceneObject::Make("UICamera", canvas)->Add<Camera>();
        for (const char* event : {"OpenUI", "CloseUI", "GF_VisibleUI", "GF_LoadUIOver"})
            MsgDispatcher::AddEventListener(event, [this, event](const Args& args) {
                const std::string visible = args.Count() > 1 ? " " + args[1].Text() : "";
                events.push_back(std::string(event) + " " + ShortClassNameOf(*args[0].Get<Object*>()) + visible);
            });
        module = &UIModule::I();
        GameFrameEntry::Initialize(module, [] {});
        Canvas::UpdateAll();
    }
    ~Windows() override {
        GameFrameEntry::Shutdown();
        GameFrameEntry::ResetStatics();
        MsgDispatcher::ClearEvent();
        Scenes::Clear();
        FreeDestroyedObjects();
        Tween::Clear();
        Pointers::Clear();
        Input::Clear();
    }

    SceneObject* Make(const std::string& path) {
        const auto build = templates.find(path);
        if (build == templates.end()) return nullptr;
        SceneObject* made = SceneObject::Make(path.substr(path.rfind('/') + 1));
        made->SetActive(false);
        build->second(*made);
        return made;
    }
    void Answer() {
        for (const auto& call : std::exchange(waiting, {})) call();
    }
    static void Frames(int count = 4) {
        while (count-- > 0) FrameLoop::Step(1.f / 60);
    }
    static void Wait(float seconds) { Frames(static_cast<int>(std::ceil(seconds * 60))); }

    static void Touch(TouchPhase phase, Vec2 at) {
        Input::Feed({0, phase, at, {}});
        Frames(1);
    }
    /// The middle of an object on the screen.
    static Vec2 Place(const SceneObject* object) {
        return UIModule::I().UICamera->WorldToScreen(object->ToWorld(Vec3(object->Area().Center())));
    }
    static void Tap(const SceneObject* object) {
        Touch(TouchPhase::Began, Place(object));
        Touch(TouchPhase::Ended, Place(object));
    }
    static SceneObject* Box(SceneObject& parent, std::string_view name, Vec2 at = {}, Vec2 size = {100, 100}) {
        SceneObject* box = SceneObject::Make(name, &parent);
        box->SetSize(size);
        box->SetAnchoredPosition(at);
        box->Add<Image>();
        return box;
    }
    std::string Events() { return Join(std::exchange(events, {}), ", "); }
};
