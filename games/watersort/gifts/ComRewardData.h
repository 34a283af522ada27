#pragma once
#include "framework/tools/RandomHelper.h"

namespace DrombPuzzle {

enum class ItemType : int { Coin, Revoca, AddTap, TipItem, AddCup, RearrItem, RemoveAD, Skin, Diamond = 1000 };

/// A reward as tables write it.
struct ComRewardData : RandomObject {
    int RewardId = 0;
    int RewardType = 0;  // an ItemType
    int RewardNum = 0;
    bool isTaskFly = false;

    /// From {type, id, number} and from {type, number}. What is no number counts as 0.
    void ParseRewardInfo(const std::vector<std::string>& parts);
    void ParseRewardInfoTN(const std::vector<std::string>& parts);
};

}  // namespace DrombPuzzle
