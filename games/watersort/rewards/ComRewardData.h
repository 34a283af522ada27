#pragma once
#include "framework/tools/RandomHelper.h"
#include "games/watersort/data/ConfigRows.h"

namespace DrombPuzzle {

/// What the player sees of a reward as he gets it.
struct RewardShow {
    bool coins = false;   // screens count them at once
    bool window = false;  // its window opens
    bool waits = false;   // its window comes behind that of another one
};

/// Something that the player can be given.
class IRewardDataBase {
public:
    virtual ~IRewardDataBase() = default;
    virtual void GetReward(RewardShow show) = 0;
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
    void GetReward(RewardShow show) override;

private:
    void GiveSkin(const std::function<void(const struct NewSkinConfig&)>& given) const;
};

}  // namespace DrombPuzzle
