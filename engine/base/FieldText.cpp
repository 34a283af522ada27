#include "engine/base/FieldText.h"

#include <charconv>

namespace engine {

namespace {

template <class T>
bool Take(std::optional<T> value, T& into) {
    if (value) into = *value;
    return value.has_value();
}

/// Exactly `count` numbers, apart by blanks or commas.
bool Numbers(std::string_view text, float* into, size_t count) {
    std::string spaced(text);
    std::replace(spaced.begin(), spaced.end(), ',', ' ');
    const auto parts = Split(spaced, ' ', false);
    if (parts.size() != count) return false;
    float read[4] = {};
    for (size_t i = 0; i < count; ++i)
        if (!ReadField(parts[i], read[i])) return false;
    std::copy(read, read + count, into);
    return true;
}

}  // namespace

bool ReadField(std::string_view text, bool& into) {
    if (text == "1" || text == "0") return into = text == "1", true;
    return Take(ParseBool(text), into);
}
bool ReadField(std::string_view text, int& into) { return Take(ParseInt(text), into); }
bool ReadField(std::string_view text, int64_t& into) { return Take(ParseInt64(text), into); }
bool ReadField(std::string_view text, double& into) {
    const auto value = ParseDouble(text);
    if (!value || !std::isfinite(*value)) return false;
    into = *value;
    return true;
}
bool ReadField(std::string_view text, float& into) {
    double value = 0;
    if (!ReadField(text, value) || std::abs(value) > std::numeric_limits<float>::max()) return false;
    into = static_cast<float>(value);
    return true;
}
bool ReadField(std::string_view text, std::string& into) {
    into = text;
    return true;
}
bool ReadField(std::string_view text, Vec2& into) {
    float n[2];
    if (!Numbers(text, n, 2)) return false;
    into = {n[0], n[1]};
    return true;
}
bool ReadField(std::string_view text, Vec3& into) {
    float n[3];
    if (!Numbers(text, n, 3)) return false;
    into = {n[0], n[1], n[2]};
    return true;
}
bool ReadField(std::string_view text, Vec4& into) {
    float n[4];
    if (!Numbers(text, n, 4)) return false;
    into = {n[0], n[1], n[2], n[3]};
    return true;
}
bool ReadField(std::string_view text, Color& into) {
    if (text.empty() || text[0] != '#' || (text.size() != 7 && text.size() != 9)) return false;
    uint32_t bits = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    into = text.size() == 7 ? Color::Hex(bits) : Color::Hex(bits >> 8, static_cast<float>(bits & 255) / 255.f);
    return true;
}

}  // namespace engine
