#include "games/watersort/data/services/ExtesionMethod.h"

#include "engine/scene/SceneObject.h"
#include "games/watersort/data/LangConfigHelper.h"

namespace DrombPuzzle {

namespace {

enum class Unit : int { Day, Hour, Minute };

/// The two largest units of a length of time; `larger` names the first.
struct TimeParts {
    int first, second;
    Unit larger;
};

TimeParts PartsOf(int seconds) {
    const int hours = seconds / 3600;
    if (hours < 1) return {seconds / 60, seconds % 60, Unit::Minute};
    if (hours <= 24) return {hours, seconds % 3600 / 60, Unit::Hour};
    return {hours / 24, hours % 24, Unit::Day};
}

std::string TimeText(const TimeParts& parts, bool withUnit) {
    const std::string first = ExtesionMethod::IntToString(parts.first, true),
                      second = ExtesionMethod::IntToString(parts.second, true);
    if (!withUnit) return first + ":" + second;
    constexpr const char* chinese[] = {"天", "时", "分", "秒"};
    constexpr const char* english[] = {"d", "h", "m", "s"};
    const auto& words =
        LangConfigHelper::LangModule_P().LangType() == GameFramework::ELangType::ZH_CN ? chinese : english;
    const auto unit = static_cast<size_t>(parts.larger);
    return first + words[unit] + " " + second + words[unit + 1];
}

}  // namespace

std::string ExtesionMethod::IntToString(int value, bool twoDigits) {
    const std::string digits = std::to_string(std::abs(int64_t{value}));
    return (value < 0 ? "-" : "") + std::string(twoDigits && digits.size() == 1 ? "0" : "") + digits;
}

std::string ExtesionMethod::GetMinSecStr(int seconds, bool withUnit) {
    return TimeText({seconds / 60, seconds % 60, Unit::Minute}, withUnit);
}

std::string ExtesionMethod::GetMinSecStr_H(int seconds, bool withUnit) { return TimeText(PartsOf(seconds), withUnit); }

std::string ExtesionMethod::GetTimeCountLangStr(int seconds) {
    const TimeParts parts = PartsOf(seconds);
    const std::string pattern = parts.larger == Unit::Day    ? LangConfigHelper::OnlineLevel_timeD()
                                : parts.larger == Unit::Hour ? LangConfigHelper::OnlineLevel_timeH()
                                                             : LangConfigHelper::OnlineLevel_timeM();
    return Format(pattern, IntToString(parts.first, true), IntToString(parts.second, true));
}

void ExtesionMethod::NodeInitSetV(SceneObject* object, SceneObject* parent) {
    object->SetParent(parent, Keep::Local);
    object->SetLocalPosition({});
    object->SetLocalRotation({});
    object->SetLocalScale(1);
}

void ExtesionMethod::Clone(SceneObject* target, SceneObject* source, bool withParent) {
    if (withParent) target->SetParent(source->Parent());
    target->SetAnchors(source->AnchorMin(), source->AnchorMax());
    target->SetPivot(source->Pivot());
    target->SetPosition(source->Position());
    target->SetRotation(source->Rotation());
    target->SetLocalScale(source->LocalScale());
}

void ExtesionMethod::AdjuestStrSort(std::vector<std::string>& texts, int offset, int keep) {
    const auto turning = static_cast<ptrdiff_t>(texts.size()) - keep;
    if (turning < 2 || offset % turning == 0) return;
    const ptrdiff_t first = (offset % turning + turning) % turning;
    std::rotate(texts.begin(), texts.begin() + first, texts.begin() + turning);
}

std::vector<int> ExtesionMethod::Str_ToList(std::string_view text, char separator) {
    std::vector<int> numbers;
    if (text.empty()) return numbers;
    for (const std::string& piece : Split(text, separator))
        if (const int number = ParseInt(piece).value_or(0);
            std::find(numbers.begin(), numbers.end(), number) == numbers.end())
            numbers.push_back(number);
    return numbers;
}

}  // namespace DrombPuzzle
