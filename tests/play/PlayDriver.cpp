#include "tests/play/PlayDriver.h"

#include <filesystem>

#include "app/App.h"
#include "engine/app/FrameLoop.h"
#include "engine/assets/LoadQueue.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasHits.h"
#include "engine/canvas/Controls.h"
#include "engine/canvas/Groups.h"
#include "engine/canvas/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/scene/Scenes.h"
#include "framework/components/VideoReward.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GamePath.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeModule.h"
#include "framework/data/audio/AudioManager.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "framework/data/UserDataPrefs.h"
#include "sdk/bridge/CacheDataUtility.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/SoundRecorder.h"

namespace {

/// What the app takes for the time; it goes on with the frames. Threads of downloads and servers look at it, too.
struct Clocks {
    std::atomic<double> real, utcAtStart;  // seconds, milliseconds
} clocks;

std::unique_ptr<SoundRecorder> recorder;

Vec2 ToScreen(const SceneObject& object, Vec3 world) {
    Canvas* canvas = Canvas::Of(&object);
    const Camera* camera = canvas && canvas->Root()->camera ? canvas->Root()->camera.Get()
                           : canvas                         ? nullptr
                                                            : Camera::Main();
    if (camera) return camera->WorldToScreen(world);
    const Vec2 size = Device::ScreenSize();
    return Vec2(world) * (size.y / 10) + size / 2;
}

/// Active objects that a name or path means, in tree order.
void Collect(const std::vector<SceneObject*>& row, std::string_view name, std::vector<SceneObject*>& found) {
    const size_t slash = name.find('/');
    for (SceneObject* object : row) {
        if (!object->Active()) continue;
        if (object->Name() == name.substr(0, slash)) {
            if (slash == std::string_view::npos)
                found.push_back(object);
            else
                Collect(object->Children(), name.substr(slash + 1), found);
        }
        Collect(object->Children(), name, found);
    }
}

/// Ends the app so that the next start finds nothing in memory, as after the end of a process.
void EndProcess() {
    using namespace GameFramework;
    StopApp();
    MsgDispatcher::ClearEvent();
    Clock::I().timeScale = 1;
    DataManagerPool::ResetStatics();
    UserDataPrefs::ResetStatics();
    AudioManager::ResetStatics();
    LangModule::ResetStatics();
    TimeModule::ResetStatics();
    VideoReward::ResetStatics();
    GlobalData::ResetStatics();
    AppSetting::ResetStatics();
    GameFrameEntry::ResetStatics();
    GamePath::Drop();  // the next start has a folder of its own
    ZephSDK::CacheData::CacheDataUtility::ResetStatics();
    ZephSDK::SDKToolManager::ResetStatics();
}

std::vector<SceneObject*> AllNamed(std::string_view name) {
    std::vector<SceneObject*> found;
    Collect(Scenes::Tops(), name, found);
    return found;
}

}  // namespace

PlayDriver::PlayDriver(Vec2 screen)
    : screen(screen),
      home(std::filesystem::temp_directory_path() / ("play_" + Device::NewGuid()) / ""),
      folder(home + "phone/") {
    recorder = SoundRecorder::IfWanted();
    StartAnew();
}

bool PlayDriver::StartAnew() {
    if (started) EndProcess();
    std::error_code error;
    std::filesystem::remove_all(folder, error);
    clocks.real = 0, clocks.utcAtStart = 1.75e12;
    ZephSDK::HostPhone::Reset();
    return started = Start();
}

bool PlayDriver::Start() {
    Clock::I().SetSource([] { return clocks.real.load(); },
                         [] { return static_cast<int64_t>(clocks.utcAtStart + clocks.real * 1000); });
    EngineOptions options;
    options.width = static_cast<int>(screen.x);
    options.height = static_cast<int>(screen.y);
    options.window = options.sound = false;
    if (screen.y > 2 * screen.x) options.safeArea = {0, screen.y / 40, screen.x, screen.y * 37 / 40};
    options.dataFolder = folder;
    return StartApp(options);
}

bool PlayDriver::KillAndRestart(double awaySeconds) {
    namespace fs = std::filesystem;
    const fs::path kept = fs::path(folder).parent_path().string() + "_kept";
    // Nobody's kill comes within the milliseconds of a save, nor of the one that waits for it.
    Files::Finish();
    Step();
    Files::Finish();
    fs::remove_all(kept);
    fs::copy(folder, kept, fs::copy_options::recursive);
    EndProcess();
    fs::remove_all(folder);
    fs::rename(kept, folder);
    clocks.utcAtStart += awaySeconds * 1000;
    return started = Start();
}

bool PlayDriver::TakeUp(const std::string& phone) {
    EndProcess();
    folder = home + phone + "/";
    return started = Start();
}

PlayDriver::~PlayDriver() {
    recorder.reset();
    EndProcess();
    Clock::I().SetSource(nullptr, nullptr);
    std::error_code error;
    std::filesystem::remove_all(home, error);
}

void PlayDriver::Step(int frames) {
    for (int i = 0; i < frames; ++i) {
        clocks.real += frameSeconds;
        FrameLoop::Step(frameSeconds);
        if (recorder) recorder->LookAround();
        // Loads run beside the frames, which are much faster here than on a screen.
        for (int patience = 5000; LoadsAreBehind() && patience > 0; --patience)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        if (onFrame) onFrame();
    }
}

void PlayDriver::Wait(float seconds) { Step(static_cast<int>(std::ceil(seconds / frameSeconds))); }

bool PlayDriver::WaitUntil(const std::function<bool()>& condition, float seconds) {
    // Loads run beside the frames, which are much faster here than on a screen: they get real time, too.
    using Time = std::chrono::steady_clock;
    // Begins when the app's time is up, however long a slow machine took for it.
    std::optional<Time::time_point> last;
    for (double end = clocks.real + static_cast<double>(seconds); !condition(); Step()) {
        if (clocks.real <= end) continue;
        if (!last) last = Time::now() + std::chrono::milliseconds(int(patience * 1000));
        if (Time::now() >= *last) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}

bool PlayDriver::WaitForServer(const std::function<bool()>& condition, float seconds) {
    return WaitUntil(
        [&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(4));
            return condition();
        },
        seconds);
}

bool PlayDriver::WaitFor(std::string_view name, float seconds) {
    return WaitUntil([&] { return Find(name) != nullptr; }, seconds);
}

SceneObject* PlayDriver::Find(std::string_view name) const {
    const auto all = AllNamed(name);
    for (SceneObject* object : all)
        if (PointOf(*object)) return object;
    return all.empty() ? nullptr : all.front();
}

std::optional<Vec2> PlayDriver::PointOf(const SceneObject& object) const {
    const auto corners = object.Corners();
    const Vec2 screen = Device::ScreenSize();
    // The middle first; a button may be half hidden.
    for (const Vec2 part : {Vec2(0.5f, 0.5f), Vec2(0.5f, 0.25f), Vec2(0.5f, 0.75f), Vec2(0.2f, 0.5f), Vec2(0.8f, 0.5f),
                            Vec2(0.1f, 0.1f), Vec2(0.9f, 0.9f)}) {
        const Vec3 world = corners[0] + (corners[3] - corners[0]) * part.x + (corners[1] - corners[0]) * part.y;
        const Vec2 point = ToScreen(object, world);
        if (!Rect{0, 0, screen.x, screen.y}.Contains(point)) continue;
        const auto hits = CanvasHitsAt(point);
        if (!hits.empty() && hits.front().object->IsUnder(&object)) return point;
    }
    return std::nullopt;
}

bool PlayDriver::Tap(std::string_view name) {
    SceneObject* object = Find(name);
    if (!object) {
        Log::Error("Tap: nothing is named " + std::string(name));
        return false;
    }
    const auto point = PointOf(*object);
    if (!point) {
        const auto corners = object->Corners();
        const auto hits = CanvasHitsAt(ToScreen(*object, (corners[0] + corners[2]) / 2));
        Log::Error("Tap: " + object->Path() + " lies under " +
                   (hits.empty() ? "nothing that takes taps" : hits.front().object->Path()));
        return false;
    }
    TapAt(*point);
    return true;
}

bool PlayDriver::TapIfSeen(std::string_view name) {
    const SceneObject* object = Find(name);
    return object && PointOf(*object) && Tap(name);
}

bool PlayDriver::TapWhenReady(std::string_view name, float seconds) {
    std::optional<Vec2> before;
    return WaitUntil(
        [&] {
            const SceneObject* object = Find(name);
            const std::optional<Vec2> now = object ? PointOf(*object) : std::nullopt;
            const bool rests = now && before && (*now - *before).Length() < screen.x / 360;
            before = now;
            return rests && Tap(name);
        },
        seconds);
}

void PlayDriver::TapAt(Vec2 screen) {
    Input::Feed({0, TouchPhase::Began, screen, {}});
    Step(3);
    Input::Feed({0, TouchPhase::Ended, screen, {}});
    Step(2);
}

void PlayDriver::Drag(Vec2 from, Vec2 to, float seconds) {
    const int frames = std::max(2, static_cast<int>(seconds / frameSeconds));
    Input::Feed({0, TouchPhase::Began, from, {}});
    Step();
    for (int i = 1; i <= frames; ++i) {
        Input::Feed({0, TouchPhase::Moved, Lerp(from, to, static_cast<float>(i) / static_cast<float>(frames)), {}});
        Step();
    }
    Input::Feed({0, TouchPhase::Ended, to, {}});
    Step(2);
}

void PlayDriver::PressBack() {
    Input::Feed(KeyEvent{Key::Back});
    Step();
    Input::Feed(KeyEvent{Key::Back, 0, false});
    Step();
}

void PlayDriver::Type(std::string_view text) {
    Input::FeedText(text);
    Step(2);
}

std::string PlayDriver::TextOf(std::string_view name) const {
    const SceneObject* object = Find(name);
    const Text* text = object ? object->GetBelow<Text>() : nullptr;
    return text ? text->text : "";
}

std::string PlayDriver::UnderTheNotch() const {
    const Rect safe = Device::SafeArea();
    std::string covered;
    const auto look = [&](SceneObject& object) {
        // What scrolls can be moved away from there.
        if (!object.Active() || object.Get<ScrollView>() || AlphaGroup::AlphaOf(&object) < 0.1f) return false;
        const auto* text = object.Get<Text>();
        const bool isText = text && !text->text.empty() && text->color.a > 0.1f;
        if (!Canvas::Of(&object) || (!isText && !object.Get<Button>())) return true;
        const auto corners = object.Corners();
        Vec2 low = ToScreen(object, corners[0]), high = ToScreen(object, corners[2]);
        if (isText) low.y = high.y = (low.y + high.y) / 2;  // it may have more room than it needs
        const Vec2 size = Device::ScreenSize();
        const bool isSeen = high.y > 0 && low.y < size.y && high.x > 0 && low.x < size.x;
        const bool isGround = high.y - low.y > safe.height / 2;
        if (isSeen && !isGround && (low.y < safe.y - 2 || high.y > safe.Top() + 2)) covered += object.Path() + '\n';
        return true;
    };
    for (SceneObject* top : Scenes::Tops()) top->Walk(look);
    return covered;
}

void PlayDriver::SetClock(int64_t utcMs) { clocks.utcAtStart = static_cast<double>(utcMs) - clocks.real * 1000; }

void PlayDriver::NextVideo(const std::string& end, float seconds) {
    ZephSDK::HostPhone::I().nextVideos.push_back({end, seconds});
}

bool PlayDriver::Shot(const std::string& name) {
    const std::filesystem::path shots = std::filesystem::path(Device::ContentFolder()) / "../../shots";
    std::filesystem::create_directories(shots);
    return Renderer::SavePicture((shots / (name + ".png")).lexically_normal());
}

std::string PlayDriver::Errors() const {
    std::string errors;
    for (const LogLine& line : log.Lines())
        if (line.level >= LogLevel::Error) errors += line.text + '\n';
    return errors;
}
