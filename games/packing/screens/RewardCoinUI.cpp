#include "games/packing/screens/RewardCoinUI.h"

#include "engine/anim/ClipPlayer.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/data/Messages.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/screens/MainUI.h"
#include "games/packing/screens/TransitionUI.h"

namespace Proj_Sarn::UI::MainMenu {

void RewardCoinUI::Awake() {
    const SettingConfig& setting = ConfigMgr::Instance().settingConfig;
    const LevelProgress& levels = Levels();
    scope.Start(ShowRewardEffectLater());
    if (levels.isGetFirstProcessReward || levels.isGetSecondProcessReward)
        textTitle->SetText(
            Format(LangModule::I().Get("SARN_RewardCoinUI_Title"), levels.isGetSecondProcessReward ? 2 : 1));
    textRate->SetText(Format("{0}×", setting.RewardCoinRate));
    textADCount->SetText(Format("+{0}", setting.RewardCoinByAD));
    textGetCoin->SetText(Format(LangModule::I().Get("SARN_SettleUI_Get"), setting.RewardCoin));
    if (auto* hud = UIModule::I().GetUI<MainUI>()) {
        hud->SetSliderCanvas(15);
        hud->SetSliderAni();
    }
    PlayPig("JYV_zhu_daiji02");
    Item::ItemManager::AddGoldCount(setting.RewardCoin);  // his already; a video adds what is missing to its reward
    AddClick(btnGetCoin, &RewardCoinUI::Claim, true);
    const auto more = [] {
        const SettingConfig& rewards = ConfigMgr::Instance().settingConfig;
        Item::ItemManager::AddGoldCount(rewards.RewardCoinByAD - rewards.RewardCoin);
        if (!UIModule::I().GetUI<RewardCoinUI>()) MsgDispatcher::SendMessage(Msg::RefreshGold);  // else with its coins
    };
    OnVideo(btnGetCoinByAD, more, [this] { Claim(false); });
    UIExtension::AddClick(gameObject.Get(), {this, [this](PointerEvent&) { Hurry(); }});
}

Routine RewardCoinUI::ShowRewardEffectLater() {
    co_await Seconds(0.5f);
    EffectModule::I().Show(1002, gameObject.Get());
}

void RewardCoinUI::PlayPig(const char* clip) {
    if (auto* clips = Pig ? Pig->Get<ClipPlayer>() : nullptr) {
        clips->Play(clip);
        clips->PlayQueued("JYV_zhu_daiji02");
    }
}

void RewardCoinUI::Claim(bool plain) {
    if (std::exchange(isClaimed, true)) return Hurry();
    btnGetCoinByAD->SetInteractable(false);
    if (plain) AudioHelp::PlayClickAudio();
    PlayPig("JYV_zhu_luojinbi02");
    EffectModule::I().Show(1002, gameObject.Get());  // the coins that it pays
    paying = scope.Start(ClaimCoins(plain));
}

Routine RewardCoinUI::ClaimCoins(bool isNeedInsert) {
    AudioHelp::PlayHuobiAudio();
    wantsInsert = isNeedInsert;
    co_await Seconds(1.8f);
    Finish();
}

/// Who taps while the pig pays wants to go on packing.
void RewardCoinUI::Hurry() {
    if (!paying.Running()) return;
    paying.Stop();
    Finish();
}

void RewardCoinUI::Finish() {
    MsgDispatcher::SendMessage(Msg::RefreshGold);
    if (wantsInsert) Levels().ShowInsert("奖励金币界面普通领取");
    CloseSelf();
}

void RewardCoinUI::Dispose() {
    const bool gameRuns = LevelControl::TryGet() && GameFrameEntry::HaveModule<UIModule>() && !LateControls::gameEnds;
    if (auto* hud = gameRuns ? UIModule::I().GetUI<MainUI>() : nullptr) {
        hud->SetSliderCanvas(0);
        UIModule::I().Show<TransitionUI>();
    }
    BaseUI::Dispose();
}

}  // namespace Proj_Sarn::UI::MainMenu
