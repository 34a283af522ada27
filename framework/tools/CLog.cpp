#include "framework/tools/CLog.h"

#include "framework/core/time/DateTime.h"

namespace {

constexpr const char* tagNames[] = {"AssetBundles", "Audio",    "Config",    "GameModel", "Download",
                                    "Effect",       "Fsm",      "Lang",      "NetWork",   "Time",
                                    "UI",           "Report",   "IAP",       "Login",     "Patch",
                                    "SDK",          "Ads",      "GFDefault", "GameTAG1",  "GameTAG2",
                                    "GameTAG3",     "GameTAG4", "GameTAG5",  "GameTAG6",  "AssetBundlesDetailed"};

std::string TimeText() { return GameFramework::DateTime::Now().Text("HH:mm:ss:fff"); }

/// "[09:05:01:042-17]"; the frame is left out off the main thread.
std::string Stamp() {
    return "[" + TimeText() + "-" + (engine::Log::OnMainThread() ? std::to_string(Clock::I().frame) : "") + "]";
}

}  // namespace

std::string ToText(LogTAG tag) {
    const auto bits = static_cast<uint32_t>(tag);
    if (bits == 0 || bits >> std::size(tagNames)) return std::to_string(static_cast<int32_t>(tag));
    std::string text;
    for (size_t i = 0; i < std::size(tagNames); ++i)
        if (bits >> i & 1) text += (text.empty() ? "" : ", ") + std::string(tagNames[i]);
    return text;
}

void CLog::SetIsShowLog(bool show) {
    engine::Log::Info(show ? "开启日志" : "关闭日志");
    shown = show;
}

std::string CLog::ObjectsToString(const Args& parts, std::string_view prefix) {
    std::string text(prefix);
    bool first = true;
    for (const Value& part : parts) {
        if (!std::exchange(first, false)) text += ", ";
        text += part.IsNull() ? "null" : part.Text();
    }
    return text;
}

std::string CLog::HexOf(float r, float g, float b) {
    char text[8];
    const auto byte = [](float channel) { return static_cast<unsigned>(RoundToEven(Clamp01(channel) * 255)); };
    std::snprintf(text, sizeof text, "%02X%02X%02X", byte(r), byte(g), byte(b));
    return text;
}

void CLog::Write(LogTAG tag, std::string_view colour, const Args& parts) {
    const std::string name = "[" + ToText(tag) + ":]";
    if (colour.empty())
        engine::Log::Info(ObjectsToString(parts, Stamp() + "<color=#F1EB0C>" + name + " </color>"));
    else
        engine::Log::Info(ObjectsToString(parts, Stamp() + "<color=#" + std::string(colour) + ">" + name) + "</color>");
}

void CLog::Write(Line kind, const Args& parts) {
    switch (kind) {
        case Line::Warning: return engine::Log::Warning(ObjectsToString(parts, Stamp()));
        case Line::Error: return engine::Log::Error(ObjectsToString(parts, Stamp()));
        case Line::Release: return engine::Log::Info(ObjectsToString(parts, "[rslease--" + TimeText() + "]"));
        case Line::Red:
            return engine::Log::Info(
                ObjectsToString(parts, "<color=#FF0000>" + Stamp() + "--[ErrorNoTresk:] </color>"));
        case Line::Sys: return engine::Log::Info(ObjectsToString(parts, "<color=#FF8000>[SYS:]") + "</color>");
        case Line::Procedure: return engine::Log::Info(ObjectsToString(parts, "<color=#4688BC>[Fsm:]") + "</color>");
    }
}
