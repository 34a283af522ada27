#include "shell/widgets/BigNumExtension_M.h"

namespace GameFramework {

int BigNumExtension_M::UnitPower(std::string_view symbol) {
    for (const auto& [name, power] : units)
        if (!symbol.empty() && name == symbol) return power;
    return 0;
}

std::string BigNumExtension_M::GetLargeNumStr(std::string_view text) {
    constexpr int hundredths = 2;
    if (text.empty()) return "0";
    const size_t lastDigit = text.find_last_of("0123456789");
    const std::string_view number =
        lastDigit == std::string_view::npos ? std::string_view() : text.substr(0, lastDigit + 1);
    const std::string_view symbol = text.substr(number.size());
    const int power = UnitPower(symbol);
    if (power == 0 && !symbol.empty()) return std::string(text) + std::string(hundredths, '0');
    if (number.empty()) return "0";

    // The point moves to the right in the text itself: a float can't hold most decimal amounts.
    const size_t point = std::min(number.find('.'), number.size());
    std::string digits(number.substr(0, point));
    if (point < number.size()) digits += number.substr(point + 1);
    const size_t end = point + static_cast<size_t>(power + hundredths);
    digits.resize(end, '0');
    digits.erase(0, std::min(digits.find_first_not_of('0'), digits.size() - 1));
    return digits;
}

int ExtesionMethod::FloatToInt(float value, int& decimals) {
    // The shortest text that reads back as this float: what was written, not what it is rounded to.
    const std::string text = ToText(value);
    const size_t point = text.find('.');
    const bool plain = point != std::string::npos && text.find('E') == std::string::npos;
    decimals = plain ? static_cast<int>(text.size() - point - 1) : 0;
    return plain ? ToInt(ParseDouble(Replace(text, ".", "")).value_or(0)) : ToInt(value);
}

}  // namespace GameFramework
