#pragma once
#include "framework/ui/OptionalParts.h"
#include "games/parking/toolkit/RewardView.h"
#include "games/parking/toolkit/ShrinkToRoom.h"

namespace Proj_Tavik::UI::MainMenu {

/// Fills places that lie ready, each with a picture and a number; those that are left over are hidden. A new look among
/// the rewards stands alone, in a place of its own.
inline void ShowRewards(const std::vector<RewardView>& rewards, SceneObject* slots, Image* skin, const char* number) {
    if (!slots || !skin) return;
    const auto look =
        std::find_if(rewards.begin(), rewards.end(), [](const RewardView& reward) { return reward.IsSkin(); });
    const bool hasLook = look != rewards.end();
    Show(slots, !hasLook);
    Show(skin->Owner(), hasLook);
    if (hasLook) return look->ShowIcon(skin);
    for (int i = 0; i < slots->ChildCount(); ++i) {
        SceneObject* slot = slots->Child(i);
        Show(slot, i < int(rewards.size()));
        if (i >= int(rewards.size())) continue;
        rewards[size_t(i)].ShowIcon(slot->GetBelow<Image>(true));
        SetText(slot->GetBelow<Text>(true), Format(number, rewards[size_t(i)].amount));
    }
    ShrinkToRoom(*slots);
}

}  // namespace Proj_Tavik::UI::MainMenu
