#include "games/watersort/data/ExtesionMethod.h"

#include "engine/scene/SceneObject.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Lists.h"

namespace DrombPuzzle {

std::string ExtesionMethod::GetTimeCountLangStr(int seconds) {
    const TimeParts parts = TwoLargest(seconds);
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
    for (const std::string& piece : Split(text, separator)) AddOnce(numbers, ParseInt(piece).value_or(0));
    return numbers;
}

}  // namespace DrombPuzzle
