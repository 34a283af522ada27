#include "engine/device/Device.h"

#include <SDL.h>

#include <filesystem>
#include <fstream>
#include <random>

namespace engine {

namespace {

struct State {
    Vec2 screen{720, 1280};
    Rect safeArea{0, 0, 720, 1280};
    float renderScale = 1;
    int vibrations = 0, quality = 0, frameRate = 60;
    bool sleepAllowed = true, quitAsked = false;
    std::string clipboard, version = "1.0.0", dataFolder, contentFolder;
};

State& All() {
    static auto& state = *new State;
    return state;
}

/// A number of kilobytes out of one of the system's lists, in megabytes.
int MegabytesFrom(const char* path, std::string_view name) {
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);)
        if (StartsWith(line, name))
            return static_cast<int>(std::strtoll(line.c_str() + name.size(), nullptr, 10) / 1024);
    return 0;
}

std::string BesideProgram(const char* folder) {
    std::error_code error;
    const auto program = std::filesystem::read_symlink("/proc/self/exe", error);
    return error ? std::string("./") + folder + "/" : (program.parent_path().parent_path() / folder).string() + "/";
}

/// The system's place for what belongs to the user: who deletes the program keeps what he has reached. What earlier
/// versions kept beside the program comes along.
std::string UsersFolder() {
    namespace fs = std::filesystem;
    const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
    const std::string beside = BesideProgram("data");
    if (!(data && *data == '/') && !(home && *home == '/')) return beside;
    const fs::path folder =
        (data && *data == '/' ? fs::path(data) : fs::path(home) / ".local/share") / "game-collection";
    std::error_code error;
    if (!fs::exists(folder, error) && fs::exists(beside, error)) {
        fs::create_directories(folder.parent_path(), error);
        fs::rename(beside, folder, error);
        if (error) {  // on another disk: a copy, which is there as a whole or not at all
            const fs::path copy = folder.string() + ".temp";
            fs::copy(beside, copy, fs::copy_options::recursive | fs::copy_options::overwrite_existing, error);
            if (!error) fs::rename(copy, folder, error);
            if (error && !fs::exists(folder, error)) return beside;  // else another start was quicker
        }
    }
    return folder.string() + "/";
}

std::string WithSlash(std::string folder) {
    if (!folder.empty() && folder.back() != '/') folder += '/';
    return folder;
}

bool HasDisplay() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

}  // namespace

Vec2 Device::ScreenSize() { return All().screen; }
Rect Device::SafeArea() { return All().safeArea; }
void Device::SetScreen(Vec2 size, Rect safeArea) {
    All().screen = size;
    All().safeArea = safeArea.width > 0 && safeArea.height > 0 ? safeArea : Rect{0, 0, size.x, size.y};
}

float Device::Dpi() {
    float dpi = 0;
    return HasDisplay() && SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr) == 0 ? dpi : 0;
}

void Device::SetRenderScale(float scale) { All().renderScale = std::clamp(scale, 0.1f, 1.f); }
float Device::RenderScale() { return All().renderScale; }

void Device::Vibrate(int milliseconds, float strength) {
    if (milliseconds > 0 && strength > 0) ++All().vibrations;
}
int Device::VibrationCount() { return All().vibrations; }

std::string Device::Clipboard() {
    if (!HasDisplay()) return All().clipboard;
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}
void Device::SetClipboard(std::string_view text) {
    All().clipboard = text;
    if (HasDisplay()) SDL_SetClipboardText(All().clipboard.c_str());
}

int Device::SystemMemoryMb() { return MegabytesFrom("/proc/meminfo", "MemTotal:"); }
int Device::UsedMemoryMb() { return MegabytesFrom("/proc/self/status", "VmRSS:"); }
int Device::GraphicsMemoryMb() { return SystemMemoryMb() / 4; }  // phones share it; this much may be taken
void Device::SetQuality(int level) { All().quality = level; }
int Device::Quality() { return All().quality; }
void Device::SetTargetFrameRate(int framesASecond) { All().frameRate = framesASecond; }
int Device::TargetFrameRate() { return All().frameRate > 0 ? All().frameRate : 60; }
void Device::SetSleepAllowed(bool allowed) {
    All().sleepAllowed = allowed;
    if (HasDisplay()) allowed ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}

bool Device::SleepAllowed() { return All().sleepAllowed; }

void Device::ShowKeyboard(bool shown) {
    if (HasDisplay()) shown ? SDL_StartTextInput() : SDL_StopTextInput();
}

std::string Device::Model() {
    std::ifstream file("/sys/devices/virtual/dmi/id/product_name");
    std::string name;
    return std::getline(file, name) && !Trim(name).empty() ? std::string(Trim(name)) : "Linux";
}
std::string Device::SystemName() { return "Android"; }

std::string Device::SystemLanguage() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        if (!value || !*value) continue;
        const std::string language =
            Replace(std::string_view(value).substr(0, std::string_view(value).find_first_of(".@")), "_", "-");
        return language == "C" || language == "POSIX" ? "en" : language;
    }
    return "en";
}

std::string Device::AppVersion() { return All().version; }
void Device::SetAppVersion(std::string_view version) { All().version = version; }

std::string Device::NewGuid() {
    std::random_device source;
    std::array<uint8_t, 16> bytes;
    for (uint8_t& byte : bytes) byte = static_cast<uint8_t>(source());
    bytes[6] = (bytes[6] & 0x0f) | 0x40;  // "random", and the usual variant
    bytes[8] = (bytes[8] & 0x3f) | 0x80;
    std::string text;
    for (size_t i = 0; i < bytes.size(); ++i) {
        if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
        text += "0123456789abcdef"[bytes[i] >> 4];
        text += "0123456789abcdef"[bytes[i] & 15];
    }
    return text;
}

void Device::Quit() { All().quitAsked = true; }
bool Device::QuitAsked() { return All().quitAsked; }
void Device::ClearQuit() { All().quitAsked = false; }

const std::string& Device::DataFolder() {
    if (All().dataFolder.empty()) All().dataFolder = UsersFolder();
    return All().dataFolder;
}
const std::string& Device::ContentFolder() {
    if (All().contentFolder.empty()) All().contentFolder = BesideProgram("content");
    return All().contentFolder;
}
void Device::SetFolders(std::string data, std::string content) {
    All().dataFolder = WithSlash(std::move(data));
    All().contentFolder = WithSlash(std::move(content));
}

}  // namespace engine
