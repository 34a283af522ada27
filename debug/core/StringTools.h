#pragma once
#include "engine/base/Base.h"

namespace CommonGameModule::Debugger::UGUI {

/// Paths of windows, and texts that must not grow too long. Lengths count characters and never cut one in two.
struct StringTools {
    static constexpr size_t TextLimit = 16000;
    static constexpr const char* Cut = "......";

    /// At each "/", or at each backslash where there is none; empty parts stay.
    static std::vector<std::string> GetPaths(std::string_view path) {
        return Split(path, path.find('/') == std::string_view::npos ? '\\' : '/');
    }
    static std::string GetPath(const std::vector<std::string>& parts) { return Join(parts, "/"); }

    static std::string GetTextInLimit(std::string_view text) { return InLimit(text, TextLimit); }
    static std::string InLimit(std::string_view text, size_t limit, std::string_view mark = Cut);
    /// The beginning that has at most so many characters.
    static std::string_view Leading(std::string_view text, size_t characters);
    static size_t Characters(std::string_view text);
};

}  // namespace CommonGameModule::Debugger::UGUI
