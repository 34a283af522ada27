#pragma once
#include <string>

#include "engine/base/Maths.h"

namespace engine {

/// The phone, as far as the games ask for it.
class Device {
public:
    static Vec2 ScreenSize();  // pixels
    static Rect SafeArea();    // pixels, from the lower left corner; without notch and gesture bar
    static void SetScreen(Vec2 size, Rect safeArea);
    static float Dpi();                       // 0 where unknown
    static void SetRenderScale(float scale);  // a change of resolution changes this, not the window
    static float RenderScale();
    static void Vibrate(int milliseconds, float strength = 1);
    static int VibrationCount();  // for tests
    static std::string Clipboard();
    static void SetClipboard(std::string_view text);
    static int SystemMemoryMb();
    static int UsedMemoryMb();
    static int GraphicsMemoryMb();
    static void SetQuality(int level);
    static int Quality();
    static void SetTargetFrameRate(int framesASecond);
    static int TargetFrameRate();
    static void SetSleepAllowed(bool allowed);
    static bool SleepAllowed();
    static void ShowKeyboard(bool shown);  // the one on the screen; typed text arrives through Input
    static std::string Model();
    static std::string SystemName();      // what the app reports as its platform: "Android"
    static std::string SystemLanguage();  // "en", "zh-CN"
    static std::string AppVersion();
    static void SetAppVersion(std::string_view version);
    static std::string NewGuid();
    static void Quit();
    static bool QuitAsked();
    static void ClearQuit();

    // Folders, each ending with "/".
    static const std::string& DataFolder();     // written by the app
    static const std::string& ContentFolder();  // what the app came with; "streaming assets"
    static void SetFolders(std::string data, std::string content);
};

/// The engine's own small key-value store. It is another than the framework's user data and never merged with it.
/// A key holds one kind at a time; asked for as another kind it reads as missing.
class Store {
public:
    static int Int(std::string_view key, int otherwise = 0);
    static float Float(std::string_view key, float otherwise = 0);
    static std::string Text(std::string_view key, std::string_view otherwise = {});
    static bool Has(std::string_view key);
    static void Set(std::string_view key, int value);
    static void Set(std::string_view key, float value);
    static void Set(std::string_view key, std::string_view value);
    static void Remove(std::string_view key);
    static void Clear();
    static bool Save();  // also at the end and when the app goes to the background
};

}  // namespace engine
