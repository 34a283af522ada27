#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace ZephSDK {

/// A text on its way to the phone's side; valid during the call only. `nullptr` is a text that isn't there: it reads as
/// empty here and arrives as null there.
struct TextArg : std::string_view {
    TextArg(std::nullptr_t) : given(false) {}
    TextArg(const char* text) : std::string_view(text ? text : ""), given(text) {}
    TextArg(const std::string& text) : std::string_view(text) {}
    TextArg(std::string_view text) : std::string_view(text) {}
    std::string Text() const { return std::string(*this); }
    bool given = true;
};

/// Passwords and tokens, what belongs to the player and what names a person or a device: never in a log line.
struct SecretArg : TextArg {
    using TextArg::TextArg;
};
struct SecretText : std::string {
    using std::string::string;
    SecretText(std::string text) : std::string(std::move(text)) {}
};

using Ints = std::vector<int>;
using Texts = std::vector<std::string>;

}  // namespace ZephSDK
