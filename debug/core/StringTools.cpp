#include "debug/core/StringTools.h"

namespace CommonGameModule::Debugger::UGUI {

namespace {
bool Begins(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) != 0x80; }
}  // namespace

size_t StringTools::Characters(std::string_view text) {
    return static_cast<size_t>(std::count_if(text.begin(), text.end(), Begins));
}

std::string_view StringTools::Leading(std::string_view text, size_t characters) {
    if (text.size() <= characters) return text;
    for (size_t at = 0; at < text.size(); ++at)
        if (Begins(text[at]) && characters-- == 0) return text.substr(0, at);
    return text;
}

std::string StringTools::InLimit(std::string_view text, size_t limit, std::string_view mark) {
    const std::string_view kept = Leading(text, limit);
    return std::string(kept).append(kept.size() < text.size() ? mark : std::string_view());
}

}  // namespace CommonGameModule::Debugger::UGUI
