#include "games/watersort/gifts/SpecialGiftUIControl.h"

#include "framework/data/AddClasses.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/gifts/SpecialGiftPropItem.h"
#include "games/watersort/gifts/SpecialGiftUI.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle {

using CommonGameModule::GameClock;
using UI::MainMenu::SpecialGiftUI;

namespace {

/// {kind, count} of each thing in a pack.
std::vector<std::vector<int>> GiftsOf(const SpecialGiftConfig& row) {
    std::vector<std::vector<int>> gifts{row.gift1, row.gift2, row.gift3};
    gifts.resize(static_cast<size_t>(std::clamp(row.giftNum, 0, 3)));
    std::erase_if(gifts, [](const std::vector<int>& gift) { return gift.size() < 2; });
    return gifts;
}

}  // namespace

void SpecialGiftUIControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<SpecialGiftUIManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<SpecialGiftUI, UI::MainMenu::SpecialGiftPropItem>(registry);
}

std::vector<HomeEntry> SpecialGiftUIControl::HomeEntries() {
    return {{.button = "btnSpecialGift",
             .isShown =
                 [] {
                     if (!Switches().isOpenSpecialGift) return false;
                     I().CheckActivity();
                     return I().isStart();
                 },
             .window = "SpecialGiftUI",
             .text = [] { return ExtesionMethod::GetMinSecStr_H(I().CurTimeCount(), true); }}};
}

/// A new player's packs are drawn once and stay his; a record without them is one of an earlier release.
void SpecialGiftUIManager::UpdateDataCallBack(const std::string& json) {
    CountdownManager::UpdateDataCallBack(json);
    const auto draw = [](SpecialGiftConfig& own, const OrderedMap<int, const SpecialGiftConfig*>& rows) {
        if (own.id == 0 && rows.Count() > 0)
            if (const auto* row = rows.Find(RandomHelper::Random(0, static_cast<int>(rows.Count()) - 1))) own = **row;
    };
    draw(data.specialGiftConfig_coin, ConfigMgr::Instance().coinGiftConfig);
    draw(data.specialGiftConfig_Ad, ConfigMgr::Instance().AdGiftConfig);
    if (data.startLevel == 0) data.startLevel = data.startLimitLevel = Settings().SpecialGiftStartLevel;
}

// --- the offer ---

void SpecialGiftUIControl::OnInit() {
    dataManager.Find();
    time.onEnd = [this] { End(); };
    time.Resume();
    if (isStart() && CurTimeCount() == 0) End();
}

void SpecialGiftUIControl::OnNewLevel() {
    dataManager->rePlayTime = 0;
    dataManager->isActiveLevel = false;
}

void SpecialGiftUIControl::CheckActivity() {
    SpecialGiftUIData& data = *dataManager;
    if (data.isStart) return;
    const int index = PlayerProgress::I().ReachedLevel();
    const int64_t since = (GameClock::GetUtcTimeSpan() - data.startTimeSpan) / 1000;
    // a start that lies ahead comes from a clock that was set back since
    if (data.startTimeSpan != 0 && since >= 0 && since < Settings().SpecialGiftIntervalTime) return;
    const auto& popups = Home::I().popups;
    const bool othersWait = !popups.IsEmpty() || popups.IsShowing();
    if (index >= data.startLevel) {
        if (othersWait) {
            data.startLevel = index + 1;
            return;
        }
        data.startLevel += Settings().SpecialGiftIntervalLevel;
        StartSpecialGift();
    } else if (index >= data.startLimitLevel && data.rePlayTime >= Settings().SpecialGiftReplayTime &&
               !data.isActiveLevel && !othersWait) {
        data.isActiveLevel = true;
        StartSpecialGift();
    }
}

void SpecialGiftUIControl::StartSpecialGift() {
    SpecialGiftUIData& data = *dataManager;
    data.isStart = true;
    data.isSellOut1 = data.isSellOut2 = false;
    data.startTimeSpan = GameClock::GetUtcTimeSpan();
    Home::I().AddInPopUI(PopUIType::SpecialGiftUI);
    time.Start(Settings().SpecialGiftLimitTime);
    PlayerProgress::I().SaveSoon();
}

void SpecialGiftUIControl::End() {
    dataManager->isStart = false;
    if (auto* window = GameFramework::UIModule::I().GetLoaded<SpecialGiftUI>()) window->ActivityEnd();
    Home::I().RefreshEntries();
}

void SpecialGiftUIControl::CheckSellOut() {
    if (dataManager->isSellOut1 && dataManager->isSellOut2) End();
}

// --- the packs ---

const SpecialGiftConfig& SpecialGiftUIControl::Row(SpecialGiftType pack) const {
    return pack == SpecialGiftType::coinGift ? dataManager->specialGiftConfig_coin : dataManager->specialGiftConfig_Ad;
}

void SpecialGiftUIControl::LoadSpecialGift(SceneObject* parent, SpecialGiftType pack) {
    const std::vector<std::vector<int>> gifts = GiftsOf(Row(pack));
    const int count = static_cast<int>(gifts.size());
    const auto show = [=](UI::MainMenu::SpecialGiftPropItem& item, int number) {
        const int place = number % count;
        const float x = count == 3 ? 248 * static_cast<float>(place - 1) : place == 0 ? -150.f : 150.f;
        item.gameObject->SetAnchoredPosition({x, 0});
        const std::vector<int>& gift = gifts[static_cast<size_t>(place)];
        item.Init(pack, gift[0], gift[1]);
        item.gameObject->SetActive(number < count);
    };
    TilesOf(pack).Fill("ui/MainMenu/items/SpecialGiftPropItem", parent, IsSellOut(pack) ? count : 2 * count, show);
}

bool SpecialGiftUIControl::BuyCoinProp(Vec3 flyTo) {
    if (IsSellOut(SpecialGiftType::coinGift) || !PlayerProgress::I().UseCoin(GiftPrice())) return false;
    HandOut(SpecialGiftType::coinGift, flyTo);
    AdControl::I().ReportActivityReward(ActivityLevelType::SpecialGift, Row(SpecialGiftType::coinGift).id);
    return true;
}

/// What stands in the row is the player's at once; the tiles that are there already fly.
void SpecialGiftUIControl::HandOut(SpecialGiftType pack, Vec3 flyTo) {
    if (IsSellOut(pack)) return;
    (pack == SpecialGiftType::coinGift ? dataManager->isSellOut1 : dataManager->isSellOut2) = true;
    const std::vector<std::vector<int>> gifts = GiftsOf(Row(pack));
    for (const std::vector<int>& gift : gifts) {
        const auto type = static_cast<ItemType>(gift[0]);
        if (type == ItemType::Coin)
            PlayerProgress::I().AddCoin(gift[1]);
        else if (MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type))
            prop->AddItemNum(gift[1], true);
    }
    PlayerProgress::I().SaveSoon();
    const Tiles& items = TilesOf(pack);
    for (size_t i = 0; i < items.size(); ++i) {
        if (!items[i]) continue;
        if (i < gifts.size())
            items[i]->GetAni(flyTo);
        else
            items[i]->gameObject->SetActive(true);
    }
    CheckSellOut();
}

void SpecialGiftUIControl::Recycle() {
    coinTiles.Recycle();
    adTiles.Recycle();
}

}  // namespace DrombPuzzle
