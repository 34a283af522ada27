#include "shell/ChannelDifference.h"

#include "engine/scene/SceneObject.h"
#include "sdk/managers/AppInfoManager.h"

namespace GCFramework {

GameHelp::AppChanneType GameHelp::GetAppChanneType() {
    return static_cast<AppChanneType>(ZephSDK::AppInfoManager::Instance().GetAppChannelId());
}

bool ReadField(std::string_view text, std::optional<Difference>& into) {
    Difference difference;
    constexpr std::string_view hidden = "hidden";
    difference.Show = !text.ends_with(hidden);
    if (!difference.Show) text.remove_suffix(hidden.size());
    if (!Trim(text).empty() && !engine::ReadField(Trim(text), difference.anchorPos)) return false;
    into = difference;
    return true;
}

const std::optional<Difference>* ChannelDifference::Of(GameHelp::AppChanneType type) const {
    switch (type) {
        case GameHelp::Old: return &Difference_Old;
        case GameHelp::A: return &Difference_A;
        case GameHelp::B: return &Difference_B;
        case GameHelp::C: return &Difference_C;
        default: return nullptr;
    }
}

void ChannelDifference::Show(GameHelp::AppChanneType type) {
    const auto* difference = Of(type);
    if (!difference || !*difference) return;
    Owner()->SetAnchoredPosition((*difference)->anchorPos);
    Owner()->SetActive((*difference)->Show);
}

}  // namespace GCFramework
