#include "games/parking/chest/ChestUI.h"

#include "common/statistics/GameStatistics.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/chest/CollectKeyUI.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/StreetSound.h"

namespace Proj_Tavik::UI::MainMenu {

using Statistics = CommonGameModule::GameStatisticsExpansion;

namespace {

constexpr int AllChests = 9, KeysOfAVideo = 3;
constexpr int OpensEffect = 17, CelebrateEffect = 5;
constexpr int KeyReport = 4;
constexpr const char* Report = "Key Chest";
constexpr float RevealAfter = 1, CoinsAfter = 0.2f;

/// A look that is the best prize may have a picture of its own.
void ShowBestLook(Image* image, int skin) {
    const RewardPoolConfig* pool = Keys().GetCurRewardConfig(Keys().CurLevelID());
    if (pool && !pool->skinIcon.empty())
        UIExtension::SetSprite(image, pool->skinIcon, pool->skinaltas);
    else
        RewardView{skin, 1}.ShowIcon(image);
}

}  // namespace

// --- a chest ---

void ChestItem::InitializeComponent() {
    ParkingItem::InitializeComponent();
    AddClick(btn_box, &ChestItem::OnClickItem);
    Show(Img_reward, false);
}

void ChestItem::OnClickItem() {
    auto* window = UIModule::I().GetUI<ChestUI>();
    if (!window || Data.isOpen) return;
    CLog::LogByColor(0, 1, 0, 1,
                     Format("availableKey:{0} curOpenBoxTime:{1}", Keys().availableKey, Keys().curOpenBoxTime));
    if (!Keys().UseKey()) return window->OnKeyConsumed();
    AudioMediator::PlayClickAudio();
    Data.isOpen = true;
    btn_box->SetInteractable(false);
    ReportMediator::ReportKeyItemUse(KeyReport);
    ReportMediator::ReportItemCost(KeyReport, 1, Keys().availableKey);
    Statistics::AddEventCount(Stat::ChestOpened, 1);
    TakeBestReward();
    RewardView{Data.id, Data.reward}.Give(Report);
    window->OnOpened();
    scope.Start(OpenBox());
}

/// The best one comes by luck, or else at a certain chest.
void ChestItem::TakeBestReward() {
    CollectKeyControl& keys = Keys();
    const bool lucky = keys.isBestReward(Data.id, Data.reward);
    if (!lucky && (keys.isGetBestReward || keys.curOpenBoxTime != keys.GetBestTime())) return;
    keys.isGetBestReward = isBest = true;
    Data.id = keys.SetRewardType(ItemManager::Gold);  // as it was promised, whatever this chest had drawn
    if (const int* amount = keys.GetBestReward().Find(Data.id)) Data.reward = *amount;
}

Routine ChestItem::OpenBox() {
    effectId = EffectModule::I().Show(OpensEffect, Eff ? Eff.Get() : gameObject.Get());
    Img_box->Play("ChestOpen");
    StreetSound::Play(StreetSound::Chest);
    if (const RewardView reward{Data.id, Data.reward}; isBest && reward.IsSkin())
        ShowBestLook(Img_reward.Get(), Data.id);
    else
        reward.ShowIcon(Img_reward.Get());
    SetText(Txt_reward, Data.id == ItemManager::Gold || Data.reward > 1 ? ToText(Data.reward) : std::string());
    co_await RealSeconds(RevealAfter);
    Show(Img_reward, true);
    PunchScale(Img_reward.Object(), {0.35f, 0.35f, 0}, 0.45f, 3).SetUnscaled();
    if (Data.id != ItemManager::Gold) StreetSound::Play(StreetSound::Earned);
    shown = true;
    ReportMediator::ReportKeyActivityReward(Report, ToText(Data.id));
    if (auto* window = UIModule::I().GetUI<ChestUI>(); window && isBest) window->CelebrateBest();
    if (Data.id != ItemManager::Gold) co_return;
    co_await RealSeconds(CoinsAfter);
    if (auto* window = UIModule::I().GetUI<ChestUI>()) window->GetGold(gameObject.Get());
}

void ChestItem::Dispose() {
    EffectModule::I().Close(std::exchange(effectId, 0));
    ParkingItem::Dispose();
}

// --- the nine ---

void ChestUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    Keys().RandomFreeReward();
    OnTap(Btn_Continue, [this] { OnClickContinue(); });
    OnTap(Btn_Continue_Center, [this] { OnClickContinue(); });
    const auto keys = [] {  // who has left meanwhile finds the chests again after the next level
        Keys().AddKeys(KeysOfAVideo);
        ReportMediator::ReportKeyItemGet(KeyReport, KeysOfAVideo, KeysOfAVideo);
    };
    OnVideo(
        Btn_WatchVideo, keys, [this] { OnKeysCame(); }, true);
    Show(Btn, false);
    Show(Btn_Continue_Center, false);
}

void ChestUI::OpenLater() {
    ParkingScreen::OpenLater();
    ReportMediator::ReportKeyItemGet(KeyReport, 1, 3);
    ReportMediator::ReportKeyActivityEnter(Report);
    ShowBestReward();
    CreateChestItems();
    ShowKeys();
}

void ChestUI::ShowBestReward() {
    SetText(texCoinNum, ToText(User().GetGold()));
    const int kind = Keys().SetRewardType(ItemManager::Gold);
    const int* gold = Keys().GetBestReward().Find(ItemManager::Gold);
    const bool isGold = kind == ItemManager::Gold;
    Show(Gold_Icon, isGold);
    Show(SkinIcon, !isGold);
    if (!isGold) ShowBestLook(SkinIcon.Get(), kind);
    SetText(Txt_reward, isGold ? ToText(gold ? *gold : 0) : LangText("Tavik.Chest.NewLook"));
}

void ChestUI::CelebrateBest() {
    SetText(Txt_reward, LangText("Tavik.Chest.Yours"));
    PunchScale(Txt_reward.Object(), {0.35f, 0.35f, 0}, 0.45f, 3).SetUnscaled();
    celebration = EffectModule::I().Show(CelebrateEffect, Txt_reward.Object()->Parent());
}

void ChestUI::CreateChestItems() {
    Show(ChestTemplate, false);
    const auto* rewards = Keys().GetFreeReward();
    if (!rewards) return Show(Btn_Continue_Center, true);  // damaged tables; the keys are kept
    for (const auto& [kind, amounts] : *rewards)
        for (const int amount : amounts) {
            auto* chest = NewItem<ChestItem>(ChestTemplate.Get(), ItemParent.Get());
            chest->SetData(kind, amount);
            chestItems.emplace_back(chest);
        }
}

void ChestUI::ShowKeys() {
    for (int i = 0; i < Go_Key->ChildCount(); ++i)
        CollectKeyUI::ShowKey(Go_Key->Child(i)->Get<Image>(), i < Keys().availableKey);
}

void ChestUI::OnOpened() {
    ShowKeys();
    const bool all = Keys().curOpenBoxTime >= AllChests, noKey = Keys().availableKey <= 0;
    if (Keys().curOpenBoxTime == KeysOfAVideo) UpdateChestData();
    Show(Txt_ChestTips, !all && !noKey);
    Show(Go_Key, !all && !noKey);
    Show(Btn, !all && noKey);
    Show(Btn_Continue_Center, all);
}

/// What the keys of a video can open is worth more.
void ChestUI::UpdateChestData() {
    const auto* rewards = Keys().GetADReward();
    if (!rewards) return;
    auto closed = chestItems.begin();
    for (const auto& [kind, amounts] : *rewards)
        for (const int amount : amounts) {
            closed = std::find_if(closed, chestItems.end(), [](const auto& chest) { return !chest->IsOpen(); });
            if (closed == chestItems.end()) return;
            CLog::Log(Format("UpdateChestData_id:{0}, reward:{1}", kind, amount));
            (*closed++)->SetData(kind, amount);
        }
}

/// A tap without a key.
void ChestUI::OnKeyConsumed() { MsgDispatcher::SendMessage(Msg::ShowMsg, {LangText("TAVIK.ChestUI.ChestTips1")}); }

void ChestUI::OnKeysCame() {
    ShowKeys();
    Show(Txt_ChestTips, true);
    Show(Go_Key, true);
    Show(Btn, false);
}

void ChestUI::GetGold(SceneObject* from) {
    SetText(texCoinNum, ToText(User().GetGold()));
    if (Img_Coin) MsgDispatcher::SendMessage(Msg::FlyGold, {from->Position(), Img_Coin->Position()});
}

// --- closing ---

void ChestUI::OnClickContinue() {
    const bool opening =
        std::any_of(chestItems.begin(), chestItems.end(), [](const auto& chest) { return chest->IsOpening(); });
    if (!opening) CloseSelf();
}

void ChestUI::CloseBefore() {
    ParkingScreen::CloseBefore();
    ReportMediator::ReportKeyActivityComplete(Report);
}

void ChestUI::Dispose() {
    EffectModule::I().Close(std::exchange(celebration, 0));
    Keys().ClearData();
    UIExtension::Dispose(chestItems);
    ParkingScreen::Dispose();
}

}  // namespace Proj_Tavik::UI::MainMenu
