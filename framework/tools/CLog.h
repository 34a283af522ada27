#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Value.h"

/// Subjects of log lines; one line may carry several.
enum class LogTAG : int32_t {
    AssetBundles = 1,
    Audio = 1 << 1,
    Config = 1 << 2,
    GameModel = 1 << 3,
    Download = 1 << 4,
    Effect = 1 << 5,
    Fsm = 1 << 6,
    Lang = 1 << 7,
    NetWork = 1 << 8,
    Time = 1 << 9,
    UI = 1 << 10,
    Report = 1 << 11,
    IAP = 1 << 12,
    Login = 1 << 13,
    Patch = 1 << 14,
    SDK = 1 << 15,
    Ads = 1 << 16,
    GFDefault = 1 << 17,
    GameTAG1 = 1 << 18,
    GameTAG2 = 1 << 19,
    GameTAG3 = 1 << 20,
    GameTAG4 = 1 << 21,
    GameTAG5 = 1 << 22,
    GameTAG6 = 1 << 23,
    AssetBundlesDetailed = 1 << 24,  // outside the first mask
};
inline LogTAG operator|(LogTAG a, LogTAG b) {
    return static_cast<LogTAG>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}
/// "UI", "Audio, UI"; the number where a bit has no name.
std::string ToText(LogTAG tag);

/// Marks what writes a line, for builds that take the log out.
#define LogStrip [[clang::annotate("LogStrip")]]

/// The log of the whole app. The parts of a line are joined by ", " and only once it is clear that the line is written,
/// so a call that is switched off costs next to nothing. Callable from any thread.
class CLog {
public:
    /// Off: tagged lines, `Warning`, `Sys` and `LogProcedure` are dropped.
    static void SetIsShowLog(bool show);
    static bool GetIsShowLog() { return shown; }
    /// A tagged line is written only when all of its tags lie in the mask.
    static void ActiveLogTag(int32_t mask) { tagMask = mask; }
    static std::string ObjectsToString(const Args& parts, std::string_view prefix = {});

    // clang-format off
    template <class... A>
    LogStrip static void Log(const A&... parts) { Log(LogTAG::GameTAG1, parts...); }
    template <class... A>
    LogStrip static void Log(LogTAG tag, const A&... parts) { LogByColor(tag, std::string_view(), parts...); }

    /// The colour as six hexadecimal digits, or as red, green, blue and (unused) alpha from 0 to 1.
    template <class... A>
    LogStrip static void LogByColor(LogTAG tag, std::string_view colour, const A&... parts) {
        if (Passes(tag)) Write(tag, colour, Parts(parts...));
    }
    template <class... A>
    LogStrip static void LogByColor(LogTAG tag, float r, float g, float b, float, const A&... parts) {
        if (Passes(tag)) Write(tag, HexOf(r, g, b), Parts(parts...));
    }
    template <class... A>
    LogStrip static void LogByColor(float r, float g, float b, float a, const A&... parts) {
        LogByColor(LogTAG::GameTAG1, r, g, b, a, parts...);
    }

    template <class... A>
    LogStrip static void NetLog(const A&... parts) { LogByColor(LogTAG::NetWork, "D95BA5", parts...); }
    template <class... A>
    LogStrip static void ReportLog(const A&... parts) { LogByColor(LogTAG::Report, "00FF00", parts...); }
    template <class... A>
    LogStrip static void IAPLog(const A&... parts) { Log(LogTAG::IAP, parts...); }
    template <class... A>
    LogStrip static void UILog(const A&... parts) { Log(LogTAG::UI, parts...); }
    template <class... A>
    LogStrip static void LangLog(const A&... parts) { Log(LogTAG::Lang, parts...); }
    template <class... A>
    LogStrip static void FrameworkLog(const A&... parts) { Log(LogTAG::GFDefault, parts...); }
    template <class... A>
    LogStrip static void SDKLog(const A&... parts) { Log(LogTAG::SDK, parts...); }
    template <class... A>
    LogStrip static void AdsLog(const A&... parts) { Log(LogTAG::Ads, parts...); }
    template <class... A>
    LogStrip static void AssetBundleLog(const A&... parts) { Log(LogTAG::AssetBundles, parts...); }
    template <class... A>
    LogStrip static void GameModelLog(const A&... parts) { Log(LogTAG::GameModel, parts...); }
    template <class... A>
    LogStrip static void DownloadLog(const A&... parts) { Log(LogTAG::Download, parts...); }
    template <class... A>
    LogStrip static void AudioLog(const A&... parts) { Log(LogTAG::Audio, parts...); }
    template <class... A>
    LogStrip static void EffectLog(const A&... parts) { Log(LogTAG::Effect, parts...); }

    template <class... A>
    LogStrip static void Warning(const A&... parts) { if (shown) Write(Line::Warning, Parts(parts...)); }
    template <class... A>
    LogStrip static void Sys(const A&... parts) { if (shown) Write(Line::Sys, Parts(parts...)); }
    template <class... A>
    LogStrip static void LogProcedure(const A&... parts) { if (shown) Write(Line::Procedure, Parts(parts...)); }

    /// These three are written whatever the switch and the mask say.
    template <class... A>
    LogStrip static void Error(const A&... parts) { Write(Line::Error, Parts(parts...)); }
    /// For the few lines that a released app writes too.
    template <class... A>
    LogStrip static void ReleaseLog(const A&... parts) { Write(Line::Release, Parts(parts...)); }
    /// An error by its looks only: red, but not in the error log.
    template <class... A>
    LogStrip static void ErrorNoTresk(const A&... parts) { Write(Line::Red, Parts(parts...)); }
    // clang-format on

private:
    enum class Line : uint8_t { Warning, Error, Release, Red, Sys, Procedure };

    template <class... A>
    static Args Parts(const A&... parts) {
        return Args::Of(parts...);
    }
    static bool Passes(LogTAG tag) { return shown && (static_cast<int32_t>(tag) & ~tagMask) == 0; }
    static void Write(LogTAG tag, std::string_view colour, const Args& parts);
    static void Write(Line kind, const Args& parts);
    static std::string HexOf(float r, float g, float b);

    static inline std::atomic<bool> shown = true;
    static inline std::atomic<int32_t> tagMask = 0xFFFFFF;
};
