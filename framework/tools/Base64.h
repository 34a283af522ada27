#pragma once
#include <optional>
#include <string>
#include <string_view>

/// Standard Base64 with "=" padding, without line breaks.
struct Base64 {
    static std::string Encode(std::string_view bytes);
    /// None for anything that isn't Base64. Blanks and line breaks in it are skipped.
    static std::optional<std::string> Decode(std::string_view text);
};
