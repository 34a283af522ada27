#include "games/watersort/rewards/ComRewardData.h"

#include "engine/base/Texts.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/rewards/RewardSystem.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle {

void ComRewardData::ParseRewardInfo(const std::vector<std::string>& parts) {
    RewardType = NumberAt(parts, 0);
    RewardId = NumberAt(parts, 1);
    RewardNum = NumberAt(parts, 2);
}

void ComRewardData::ParseRewardInfoTN(const std::vector<std::string>& parts) {
    RewardType = NumberAt(parts, 0);
    RewardNum = NumberAt(parts, 1);
}

bool ComRewardData::IsSkinLeft() const {
    const NewSkinUIControl& skins = NewSkinUIControl::I();
    if (const NewSkinConfig* row = ConfigMgr::Instance().dicNewSkin.Find(RewardId))
        return !skins.Of(static_cast<NewSkinConst::SkinType>(row->skinType)).CheckIsUnlock(RewardId);
    return RewardId >= NewSkinConst::cupSkin && RewardId <= NewSkinConst::comEffectSkin &&
           !skins.Of(static_cast<NewSkinConst::SkinType>(RewardId)).isUnlockAllCoinSkin();
}

void ComRewardData::PayOut() {
    RewardType = static_cast<int>(ItemType::Coin);
    RewardNum = Settings().taskSkinUnlockCoin;
}

void ComRewardData::GetReward(RewardShow show) {
    const auto type = static_cast<ItemType>(RewardType);
    if (RewardNum < 1) return;
    const auto wait = [&](int what, int number) {
        if (show.window || show.waits)
            RewardSystem<ComRewardData>::RewardGetPops().push_back({type, what, number, isTaskFly});
    };
    if (type == ItemType::Skin)
        GiveSkin([&](const NewSkinConfig& skin) { wait(skin.skinType, skin.resIndex); });
    else if (type == ItemType::Coin)
        Purse::I().AddCoin(RewardNum), wait(RewardNum, 0);
    else if (MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type))
        prop->AddItemNum(RewardNum, true), wait(RewardNum, 0);
    else
        return CLog::Warning(Format("a reward of kind {0} can't be given", type));
    if (show.coins && type == ItemType::Coin) GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
    if (show.window) RewardSystem<ComRewardData>::ShowRewardPopStatic();
}

/// Its id is a skin's, or else a kind of skins, of which one comes as a surprise.
void ComRewardData::GiveSkin(const std::function<void(const NewSkinConfig&)>& given) const {
    NewSkinUIControl& skins = NewSkinUIControl::I();
    if (const NewSkinConfig* skin = ConfigMgr::Instance().dicNewSkin.Find(RewardId))
        skins.Of(static_cast<NewSkinConst::SkinType>(skin->skinType)).UnlockSkin(RewardId, given);
    else if (RewardId >= NewSkinConst::cupSkin && RewardId <= NewSkinConst::comEffectSkin)
        skins.Of(static_cast<NewSkinConst::SkinType>(RewardId)).RandomUnlockOneSkin(given);
    else
        CLog::Warning(Format("there is no skin {0}", RewardId));
}

}  // namespace DrombPuzzle
