#include "games/watersort/gifts/ComRewardData.h"

#include "engine/base/Texts.h"

namespace DrombPuzzle {

namespace {
int Part(const std::vector<std::string>& parts, size_t place) {
    return place < parts.size() ? ParseInt(parts[place]).value_or(0) : 0;
}
}  // namespace

void ComRewardData::ParseRewardInfo(const std::vector<std::string>& parts) {
    RewardType = Part(parts, 0);
    RewardId = Part(parts, 1);
    RewardNum = Part(parts, 2);
}

void ComRewardData::ParseRewardInfoTN(const std::vector<std::string>& parts) {
    RewardType = Part(parts, 0);
    RewardNum = Part(parts, 1);
}

}  // namespace DrombPuzzle
