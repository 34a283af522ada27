#include "games/watersort/rewards/GetTaskRewardUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/rewards/RewardSystem.h"
#include "games/watersort/skins/SkinControls.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

void GetTaskRewardUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    const auto type = static_cast<ItemType>(GetArg<int>(0));
    const int count = GetArg<int>(1);
    const bool isCoin = type == ItemType::Coin, isSkin = type == ItemType::Skin;
    const MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type);
    CoinImg->Owner()->SetActive(isCoin);
    RewardCoinImg->Owner()->SetActive(isCoin);
    BGIconImg->SetEnabled(isSkin);
    BGItemImg->Owner()->SetActive(!isCoin && !isSkin);
    RewardIconImg->Owner()->SetActive(prop || isSkin);
    TextItemNum->Owner()->SetActive(prop);
    if (isCoin) {
        TextCoinNum->SetText(Format("+{0}", count));
        WaitingRewards::Instance().coinsShown += count;
    }
    if (isSkin) ShowSkin(count, GetArg<int>(2));
    if (prop) {
        TextItemNum->SetText(Format("X{0}", count));
        RewardIconImg->Owner()->SetSize({180, 180});
        AtlasExtension::SetSpriteNew(RewardIconImg.Get(), prop->iconName, prop->iconAtlasName);
    }
    AudioCtrl::PlayAudio(SoundId::Reward);
}

void GetTaskRewardUI::ShowSkin(int kind, int number) {
    const auto type = static_cast<NewSkinConst::SkinType>(kind);
    const float side = type == NewSkinConst::bgSkin ? 344 : 313;
    RewardIconImg->Owner()->SetAnchoredPosition({});
    RewardIconImg->Owner()->SetSize({side, side});
    if (type == NewSkinConst::headFramSkin) BGIconImg->SetEnabled(false);
    const std::string picture = NewSkinConst::GetIcon(type, number);
    if (NewSkinConst::IsPortrait(type))
        return AtlasExtension::SetSpriteNew(RewardIconImg.Get(), picture, "CountryFlag");
    GameServices::I().loadSpriteCtrl.SetSprite(picture, {this, [this](Sprite* sprite) {
                                                             if (sprite) RewardIconImg->SetSprite(sprite);
                                                         }});
}

void GetTaskRewardUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(GetButton, Clicks([this] { CloseSelf(); }));
}

void GetTaskRewardUI::CloseBefore() {
    if (GetArg<bool>(3)) GameFramework::MsgDispatcher::SendMessage(Msg::RefreshAchiPointShow, Args::Of(true));
    FlyCoins();
    BaseUI::CloseBefore();
}

void GetTaskRewardUI::FlyCoins() {
    WaitingRewards* rewards = WaitingRewards::TryGet();
    Home* home = &Home::I();
    if (!rewards || !home || !rewards->pops.empty()) return;
    home->FlyWonCoins(std::exchange(rewards->coinsShown, 0), CoinImg->Owner()->Position());
}

void GetTaskRewardUI::Dispose() {
    RewardSystem<ComRewardData>::ShowRewardPopStatic();
    BaseUI::Dispose();
}

}  // namespace DrombPuzzle::UI::MainMenu
