#include "games/watersort/runs/GiftGetUI.h"

#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/rewards/RandomReward.h"
#include "games/watersort/rewards/RewardIcon.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/services/VideoReward.h"
#include "games/watersort/tasks/TaskControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle {

namespace {

/// That of the hunt which was chosen, as it stands there.
std::string ChestPicture() {
    constexpr const char* row[] = {"chest-orange", "chest-blue", "chest-purple"};
    const NTreasureLevelCtrl& hunt = *Events().nTreasureLevelCtrl;
    return row[std::min(hunt.isOpenAcitivityFunc ? hunt.curSelectBoxIndex : 2, std::size(row) - 1)];
}
}  // namespace

std::vector<ComRewardData> GiftGetRDsystem::RefreshRewardDatas(const Args& args) {
    const int count = args[2].As<int>();
    if (count < 1) return MakeDefaultRewards(1);
    const bool isChest = static_cast<GiftGetType>(args[0].As<int>()) == GiftGetType::TreaseBoxLevel;
    NTreasureLevelCtrl& hunt = *Events().nTreasureLevelCtrl;
    const std::vector<std::vector<int>> drawn =
        !isChest                   ? InitRandomReward(Settings().giftRewardIDs, args[1].As<bool>(), count)
        : hunt.isOpenAcitivityFunc ? InitRandomReward(hunt.GetCurOpenBoxRewardId(), false, count)
                                   : InitRandomReward(Settings().treasureRewardIDs, false, count);
    if (static_cast<int>(drawn.size()) != count) return MakeDefaultRewards(count);
    std::vector<ComRewardData> rewards = MakeDefaultRewards(count);
    for (size_t i = 0; i < drawn.size(); ++i) {
        const std::vector<int>& row = drawn[i];
        if (row.size() < 2) continue;
        rewards[i].RewardType = row[0];
        rewards[i].RewardNum = row.size() > 2 ? RandomHelper::Random(row[1], row[2]) : row[1];
        if (Switches().isUseReTap && row[0] == static_cast<int>(ItemType::AddTap))
            rewards[i].RewardType = static_cast<int>(ItemType::RearrItem);
    }
    return rewards;
}

}  // namespace DrombPuzzle

namespace DrombPuzzle::UI::MainMenu {

// --- a thing ---

void GetGiftItem::SetData(const ComRewardData& reward) {
    const auto type = static_cast<ItemType>(reward.RewardType);
    const std::pair<ItemType, std::string (*)()> names[] = {
        {ItemType::Coin, LangConfigHelper::itemName_Coin},
        {ItemType::Revoca, LangConfigHelper::itemName_Revo},
        {ItemType::AddTap, LangConfigHelper::itemName_Tap},
        {ItemType::TipItem, LangConfigHelper::itemName_Tip},
        {ItemType::AddCup, LangConfigHelper::itemName_AddCup},
        {ItemType::RearrItem, LangConfigHelper::EndlessRestartUI_T}};
    ShowRewardIcon(imgIcon.Get(), reward.RewardType);
    for (const auto& [named, name] : names)
        if (named == type) texGiftName->SetText(name());
    texNum->SetText(ExtesionMethod::GetMulSignCoinStr(reward.RewardNum));
}

void GetGiftItem::Recycle() {
    gameObject->SetLocalScale(1);
    PooledItem::Recycle();
}

// --- the gift ---

void GiftGetUI::Awake() {
    EventPopUI::Awake();
    type = static_cast<GiftGetType>(GetArg<int>(0));
    AtlasExtension::SetSpriteNew(imgGift.Get(), IsChest() ? ChestPicture() : "gift-pink", "Prizes");
    imgKey->SetActive(IsChest());
    AudioCtrl::PlayAudio(SoundId::Notice);
}

void GiftGetUI::Refresh() {
    UtilityHelper::KeepAboveBanner(obj.Get());
    ShowCards(Draw(false));
}

GiftGetUI::Gifts GiftGetUI::Draw(bool forVideo) {
    return rewardSystem.RefreshRewardDatas(Args::Of(static_cast<int>(type), forVideo, GiftCount));
}

void GiftGetUI::ShowCards(const Gifts& gifts) {
    rewardDatas = gifts;
    if (getGiftItems.size() > 0) {
        for (size_t i = 0; i < std::min(getGiftItems.size(), rewardDatas.size()); ++i)
            getGiftItems[i]->SetData(rewardDatas[i]);
        return;
    }
    getGiftItems.Fill("ui/mainmenu/items/GetGiftItem", objGiftCards.Get(), GiftCount,
                      [this](GetGiftItem& item, int place) { item.SetData(rewardDatas[static_cast<size_t>(place)]); });
}

void GiftGetUI::RegisterClickEvents() {
    AddClick(btnOpen, &GiftGetUI::Open);
    Leave(btnGet);
    Leave(texNoAgin);
    const auto draw = [this] {
        CountCoinsOf(forVideo = Draw(true));
        return forVideo;
    };
    BindVideoReward(btnOpenAD.Get(), this, {draw, &Give}, [this] {
        isAgain = true;
        ShowCards(forVideo);
        ShowGifts();
    });
}

void GiftGetUI::CountCoinsOf(const Gifts& gifts) {
    if (std::any_of(gifts.begin(), gifts.end(), [](auto& gift) { return gift.RewardType == 0; })) CountCoins();
}

void GiftGetUI::Give(Gifts gifts) {
    RewardSystem<ComRewardData>::GetRewards(gifts, {});
    PlayerProgress::I().SaveSoon();
}

void GiftGetUI::Open() {
    if (std::exchange(isOpened, true)) return;
    btnOpen.Object()->SetActive(false);
    CountCoinsOf(rewardDatas);
    Give(rewardDatas);
    if (!IsChest()) {
        Events().giftLevelCtrl->Finish();
        AudioCtrl::PlayAudio(SoundId::Chest);
        return ShowGifts();
    }
    TaskControl::I().SetGetKeyNum(TaskControl::I().GetKeyNum() + 1);
    CLog::Log(Format("开启了{0}次宝箱！！！", TaskControl::I().GetKeyNum()));
    if (Events().treasureLevelCtrl->isOpenAcitivityFunc) {
        Events().treasureLevelCtrl->Finish();
    } else {
        Events().nTreasureLevelCtrl->ReportActivityReward();
        Events().nTreasureLevelCtrl->OpenTreasureBox();
    }
    Home::I().RefreshEntries();
    show = MoveAnchoredTo(imgKey.Get(), imgGift.Object()->AnchoredPosition(), InSeconds(Settings().KeyFlyT));
    show.Under(this).OnComplete([this] {
        imgKey->SetActive(false);
        AudioCtrl::PlayAudio(SoundId::Chest);
        ShowGifts();
    });
}

/// They leap out of it and spread, one after the other.
void GiftGetUI::ShowGifts() {
    constexpr float places[] = {-300, 300, 0};
    objGfitEff->SetActive(false);
    objAgine->SetActive(false);
    objGfits->SetActive(true);
    objGfits->SetLocalScale(0);
    for (const Ref<GetGiftItem>& item : getGiftItems) {
        item->gameObject->SetAnchoredPosition({});
        item->gameObject->SetLocalScale(1);
    }
    Sequence steps;
    steps.Append(ScaleTo(objGfits.Get(), 1, InSeconds(Settings().GiftScaleAniT)).SetEase(Ease::OutBack));
    for (size_t i = 0; i < getGiftItems.size() && getGiftItems.size() > 1; ++i)
        steps
            .Append(MoveAnchoredTo(getGiftItems[i]->gameObject.Get(), {places[i % std::size(places)], 0},
                                   InSeconds(Settings().SigCardMoveT)))
            .Join(ScaleTo(getGiftItems[i]->gameObject.Get(), 0.9f, InSeconds(Settings().SigCardScaleT)));
    show = steps;
    show.Under(this).OnComplete([this] { GoOn(); });
}

void GiftGetUI::GoOn() {
    if (IsChest() || isAgain) return btnGet.Object()->SetActive(true);
    show = Tween::Call([this] { objAgine->SetActive(true); }, InSeconds(Settings().waitAutoNext));
    show.Under(this);
}

void GiftGetUI::CloseBefore() {
    EventPopUI::CloseBefore();
    show.Stop();
    getGiftItems.Recycle();
    if (IsChest() && Events().nTreasureLevelCtrl->isOpenAcitivityFunc)
        Home::I().AddInPopUI(PopUIType::NTreasureOpenBoxUI);
}

}  // namespace DrombPuzzle::UI::MainMenu
