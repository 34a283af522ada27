#include "games/packing/data/ExtesionMethod.h"

namespace Proj_Sarn {

std::string ExtesionMethod::IntToString(int number, bool twoDigits) {
    if (number < 0) return "-" + ToText(-static_cast<int64_t>(number));
    return (twoDigits && number < 10 ? "0" : "") + ToText(number);
}

int ExtesionMethod::FloatToInt(float number, int& digits) {
    digits = 0;
    // Seven digits are all that a float holds.
    for (; digits < 7 && number != std::trunc(number); ++digits) number *= 10;
    return ToInt(static_cast<double>(number));
}

void ExtesionMethod::SceneNodeInitSetV(SceneObject* object, SceneObject* parent) {
    object->SetParent(parent, Keep::Local);
    object->SetLocalPosition({});
    object->SetLocalEuler({});
    object->SetLocalScale(1);
}

namespace {
template <class T, class Parse>
std::optional<std::vector<T>> Read(std::string_view entry, size_t count, Parse parse) {
    std::vector<T> numbers;
    for (const std::string& part : Split(entry, ',')) {
        const auto number = parse(part);
        if (!number) return std::nullopt;
        numbers.push_back(static_cast<T>(*number));
    }
    return numbers.size() == count ? std::optional(numbers) : std::nullopt;
}
}  // namespace

std::optional<std::vector<float>> ExtesionMethod::Numbers(std::string_view entry, size_t count) {
    return Read<float>(entry, count, [](std::string_view part) {
        const auto number = ParseDouble(part);
        return number && std::isfinite(*number) ? number : std::nullopt;
    });
}

std::optional<std::vector<int>> ExtesionMethod::WholeNumbers(std::string_view entry, size_t count) {
    return Read<int>(entry, count, [](std::string_view part) { return ParseInt(part); });
}

std::optional<Vec3> ExtesionMethod::Vector(std::string_view entry) {
    const auto numbers = Numbers(entry, 3);
    return numbers ? std::optional(Vec3((*numbers)[0], (*numbers)[1], (*numbers)[2])) : std::nullopt;
}

}  // namespace Proj_Sarn
