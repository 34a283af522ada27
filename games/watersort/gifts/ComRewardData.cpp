#include "games/watersort/gifts/ComRewardData.h"

#include "engine/base/Texts.h"
#include "framework/core/MsgDispatcher.h"
#include "games/watersort/controllers/MainFunUICtrl.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/gifts/RewardSystem.h"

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

void ComRewardData::GetReward(const Args& args) {
    const bool refresh = args[0].As<bool>(), show = args[1].As<bool>(), queue = args[2].As<bool>();
    const auto type = static_cast<ItemType>(RewardType);
    if (RewardNum < 1) return;
    if (type == ItemType::Coin)
        Purse::I().AddCoin(RewardNum);
    else if (MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type))
        prop->AddItemNum(RewardNum, true);
    else
        return CLog::Warning(Format("a reward of kind {0} can't be given yet", type));
    if (show || queue) RewardSystem<ComRewardData>::RewardGetPops().push_back({type, RewardNum, 0, isTaskFly});
    if (refresh && type == ItemType::Coin) GameFramework::MsgDispatcher::SendMessage("RefreshCoinShow");
    if (show) RewardSystem<ComRewardData>::ShowRewardPopStatic();
}

}  // namespace DrombPuzzle
