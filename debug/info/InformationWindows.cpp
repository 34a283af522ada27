#include "debug/info/InformationWindows.h"

#include "debug/core/DebuggerWindowFull.h"
#include "debug/info/MemoryWindows.h"
#include "engine/assets/Assets.h"

namespace CommonGameModule::Debugger {

namespace {

/// Keeps the windows of a view, which goes with the console.
class InformationWindowKeeper : public Component {
public:
    std::vector<std::unique_ptr<BaseInformationWindowUGUI>> windows;
};

class Registrar {
public:
    explicit Registrar(DebuggerWindowFull& full) : full(full) {
        SceneObject* object = BuiltIn::Load<Template>("UI/Debug/InformationWindow")->Make();
        view = object->Get<InformationWindowUGUI>();
        keeper = object->Add<InformationWindowKeeper>();
    }
    template <class T, class... A>
    void Add(const char* path, A... arguments) {
        keeper->windows.push_back(std::make_unique<T>(*view, arguments...));
        full.RegisterDebuggerWindow(std::string("Other/") + path, keeper->windows.back().get());
    }

private:
    DebuggerWindowFull& full;
    InformationWindowUGUI* view;
    InformationWindowKeeper* keeper;
};

}  // namespace

void RegisterInformationWindows(DebuggerWindowFull& full) {
    Registrar all(full), quality(full);
    all.Add<SystemInfomationWindowUGUI>("Information/System");
    all.Add<EnvironmentInformationWindowUGUI>("Information/Environment");
    all.Add<ScreenInformationWindowUGUI>("Information/Screen");
    all.Add<GraphicsInformationWindowUGUI>("Information/Graphics");
    all.Add<InputSummaryInformationWindowUGUI>("Information/Input/Summary");
    all.Add<InputTouchInformationWindowUGUI>("Information/Input/Touch");
    all.Add<InputLocationInformationWindowUGUI>("Information/Input/LocationIn");
    all.Add<InputAccelerationInformationWindowUGUI>("Information/Input/Acceleration");
    all.Add<InputGyroscopeInformationWindowUGUI>("Information/Input/Gyroscope");
    all.Add<InputCompassInformationWindowUGUI>("Information/Input/Compass");
    all.Add<SceneInformationWindowUGUI>("Information/Other/Scene");
    all.Add<PathInformationWindowUGUI>("Information/Other/Path");
    all.Add<TimeInformationWindowUGUI>("Information/Other/Time");
    quality.Add<QualityInformationWindowUGUI>("Information/Other/Quality");
    all.Add<WebPlayerInformationWindowUGUI>("Information/Other/Web Player");
    all.Add<ProfilerInformationWindowUGUI>("Profiler/Summary");
    all.Add<RuntimeMemorySummaryWindowUGUI>("Profiler/Memory/Total");
    const std::pair<const char*, ObjectKind> kinds[] = {
        {"All", ObjectKind::Object},      {"Texture", ObjectKind::Texture},
        {"Mesh", ObjectKind::Mesh},       {"Material", ObjectKind::Material},
        {"Shader", ObjectKind::Shader},   {"Animation", ObjectKind::AnimationClip},
        {"Audio", ObjectKind::AudioClip}, {"Font", ObjectKind::Font},
        {"Text", ObjectKind::TextAsset},  {"Scriptable", ObjectKind::ScriptableObject}};
    for (const auto& [name, kind] : kinds)
        all.Add<RuntimeMemoryInformationWindowUGUI>((std::string("Profiler/Memory/") + name).c_str(), kind);
}

}  // namespace CommonGameModule::Debugger
