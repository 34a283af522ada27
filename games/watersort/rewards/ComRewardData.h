#pragma once
#include "engine/base/Value.h"
#include "framework/tools/RandomHelper.h"
#include "games/watersort/data/ConfigRows.h"

namespace DrombPuzzle {

/// Something that the player can be given.
class IRewardDataBase {
public:
    virtual ~IRewardDataBase() = default;
    /// Arguments of the feature that gives it; the second one says whether to show it.
    virtual void GetReward(const Args& args) = 0;
};

/// A reward as tables write it.
struct ComRewardData : RandomObject, IRewardDataBase {
    int RewardId = 0;
    int RewardType = 0;  // an ItemType
    int RewardNum = 0;
    bool isTaskFly = false;

    /// From {type, id, number} and from {type, number}. What is no number counts as 0.
    void ParseRewardInfo(const std::vector<std::string>& parts);
    void ParseRewardInfoTN(const std::vector<std::string>& parts);
    /// For a skin: whether the player doesn't have it yet.
    bool IsSkinLeft() const;
    /// Makes coins of it.
    void PayOut();
    /// Gives it. Arguments: whether screens show the coins at once; whether the reward shows itself now; whether it
    /// waits to be shown.
    void GetReward(const Args& args) override;

private:
    void GiveSkin(const std::function<void(const struct NewSkinConfig&)>& given) const;
};

}  // namespace DrombPuzzle
