#pragma once
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "games/watersort/rewards/ComRewardData.h"

namespace DrombPuzzle {

/// A cell of a row of rewards: a picture and how many.
class RewardShower : public Component {
public:
    Ref<Image> imgIcon, imgItemBg;  // the plate behind props
    Ref<Text> texNum;
    FIELDS(imgIcon, imgItemBg, texNum)

    /// Answers the cell's width, for the place of the next one.
    float ShowReward(const ComRewardData& reward);

private:
    void ShowSkinIcon(int skinId, Vec2& size);
};

}  // namespace DrombPuzzle
