#include "games/watersort/skins/NewSkinUIControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/AddClasses.h"
#include "framework/data/DataManagerPool.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/DataInfo.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/skins/BgSkinChange.h"
#include "games/watersort/skins/FoodShelf.h"
#include "games/watersort/skins/GetFoodShowUI.h"
#include "games/watersort/skins/NewSkinItem.h"
#include "games/watersort/skins/NewSkinUI.h"
#include "games/watersort/skins/UnlockUI.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

using GameFramework::DataManagerPool;
using UI::MainMenu::NewSkinUI;

void NewSkinUIControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<NewSkinUIManager, CupSkinManager, BgSkinManager, HeadSkinManager, HeadFrameSkinManager,
                              ComEffectSkinManager>(registry, "DrombPuzzle");
    using namespace UI::MainMenu;
    GameFramework::AddAll<NewSkinUI, NewSkinItem, FoodItem, GetFoodShowUI, UnlockUI, BgSkinChange>(registry);
}

void NewSkinUIControl::OnInit() {
    skinUIManager.Find();
    if (const auto old = DataManagerPool::GetModel<SkinUIManager>(); old && old->skinUIData()) {
        skinUIManager->curTimeCount = std::max(0, old->skinUIData()->curTimeDown);
        skinUIManager->lastExitTimeSpan = ParseInt64(old->skinUIData()->lastTimestampStr).value_or(0);
    }
    cupSkinControl.InitSkinState(DataManagerPool::GetModel<CupSkinManager>());
    bgSkinControl.InitSkinState(DataManagerPool::GetModel<BgSkinManager>());
    headSkinControl.InitSkinState(DataManagerPool::GetModel<HeadSkinManager>());
    headFrameSkinControl.InitSkinState(DataManagerPool::GetModel<HeadFrameSkinManager>());
    comEffectSkinControl.InitSkinState(DataManagerPool::GetModel<ComEffectSkinManager>());
    adCanAddCoinNum = Settings().skinUIAddCoinNumByAD;
    cooldown.onSecond = cooldown.onEnd = [] {
        if (auto* screen = GameFramework::UIModule::I().GetLoaded<NewSkinUI>()) screen->RefreshTimeCountShow();
    };
    cooldown.Resume();
}

NewSkinControl& NewSkinUIControl::Of(NewSkinConst::SkinType type) {
    switch (type) {
        case NewSkinConst::cupSkin: return cupSkinControl;
        case NewSkinConst::bgSkin: return bgSkinControl;
        case NewSkinConst::headSkin: return headSkinControl;
        case NewSkinConst::headFramSkin: return headFrameSkinControl;
        case NewSkinConst::comEffectSkin: break;
    }
    return comEffectSkinControl;
}

// --- the screen ---

/// Unless the player's own screen has them, or nobody would see them.
bool NewSkinUIControl::isNeedShowHeadSkinPage() const {
    if (ProcessControl::I().isUseCountryFlg) return false;
    return !Switches().isOpenPlayerInfo || !HasWindow("HeadSkinUI");
}
bool NewSkinUIControl::isNeedShowComEffSkinPage() const {
    return ProcessControl::I().comEffSetRule() == ComEffSetRule::SkinPageSet;
}

std::vector<NewSkinConst::SkinType> NewSkinUIControl::KindsOf(SkinUIPageType page) const {
    switch (page) {
        case SkinUIPageType::CupSkinPage: return {NewSkinConst::cupSkin};
        case SkinUIPageType::BgSkinPage: return {NewSkinConst::bgSkin};
        case SkinUIPageType::ComEffSkinPage:
            if (isNeedShowComEffSkinPage()) return {NewSkinConst::comEffectSkin};
            break;
        case SkinUIPageType::HeadSkinPage:
            if (isNeedShowHeadSkinPage()) return {NewSkinConst::headSkin, NewSkinConst::headFramSkin};
            break;
        case SkinUIPageType::FoodPage: break;
    }
    return {};
}

bool NewSkinUIControl::HasPage(SkinUIPageType page) const {
    return page == SkinUIPageType::FoodPage ? isNeedShowFoodPage : !KindsOf(page).empty();
}

bool NewSkinUIControl::isUnlockAllCoinSkin(SkinUIPageType page) const {
    const auto kinds = KindsOf(page);
    return std::all_of(kinds.begin(), kinds.end(), [this](auto kind) { return Of(kind).isUnlockAllCoinSkin(); });
}

namespace {
constexpr SkinUIPageType pages[] = {SkinUIPageType::CupSkinPage, SkinUIPageType::ComEffSkinPage,
                                    SkinUIPageType::BgSkinPage, SkinUIPageType::HeadSkinPage};
}

bool NewSkinUIControl::isUnlockAllCoinSkin() const {
    return std::all_of(std::begin(pages), std::end(pages), [this](auto page) { return isUnlockAllCoinSkin(page); });
}

int NewSkinUIControl::curUnlockSkinNum() const {
    int count = 0;
    for (const SkinUIPageType page : pages)
        for (const auto kind : KindsOf(page)) count += Of(kind).unlockSkinNums();
    return count;
}

NewSkinControl* NewSkinUIControl::NextSurprise(SkinUIPageType page) {
    std::vector<NewSkinConst::SkinType> kinds = KindsOf(page);
    std::erase_if(kinds, [this](auto kind) { return Of(kind).isUnlockAllCoinSkin(); });
    if (kinds.empty()) return nullptr;
    if (!Contains(kinds, nextSurprise)) nextSurprise = RandomHelper::Random(kinds);
    return &Of(nextSurprise);
}

bool NewSkinUIControl::RandomUnlockOneCoinSkin(const NewSkinControl::Got& show) {
    NewSkinControl* surprise = NextSurprise(curShowPageType);
    return surprise && surprise->CheckRandomIsCanUnlockByCoin([&](const NewSkinConfig& skin) {
        nextSurprise = RandomHelper::Random(KindsOf(curShowPageType));
        show(skin);
    });
}

void NewSkinUIControl::ShowUnlocked(const NewSkinConfig& skin) {
    CLog::Log(Format("RandomUnlockOneCoinSkin：AfterRandomUnlockCom：{0}", skin.skinType));
    GameFramework::UIModule::I().Open("DrombPuzzle.UI.MainMenu", "UnlockUI", Args::Of(skin.skinType, skin.resIndex));
}

void NewSkinUIControl::CheckSkinUnlockRedPoint(const Delegate<bool>& show) {
    const int coins = LevelControl::I().CurCoinNum();
    bool canBuy = false;
    for (const SkinUIPageType page : pages)
        for (const auto kind : KindsOf(page))
            canBuy = canBuy || (coins >= Of(kind).unlockCoinParam() && !Of(kind).isUnlockAllCoinSkin());
    if (show)
        show(canBuy);
    else
        GameFramework::MsgDispatcher::SendMessage(Msg::RrfreshSkinRedPointShow, Args::Of(canBuy));
}

void NewSkinUIControl::StartVideoCooldown() {
    cooldown.Start(Settings().skinUIVideoBtnCD);
    cooldown.onSecond();
}

void NewSkinUIControl::HideTaskFlag(const UI::MainMenu::NewSkinItem* except) {
    if (lastClickItem && lastClickItem.Get() != except) lastClickItem->ShowTaskFlagDescriShow(false);
}

// --- foods ---

void NewSkinUIControl::RecordFoodGet(int food) {
    if (food > foods || Contains(UnlockFoods(), food)) return;
    UnlockFoods().push_back(food);
    const GameFramework::DateTime today = CommonGameModule::GameClock::GetCurDataTime();
    skinUIManager->recodUnlockFoodDatas.push_back(
        Format("{0}_{1}/{2}/{3}", food, today.Year(), today.Month(), today.Day()));
}

std::string NewSkinUIControl::FoodDay(int food) const {
    for (const std::string& record : skinUIManager->recodUnlockFoodDatas) {
        const std::vector<std::string> parts = Split(Replace(record, "/", "_"), '_');
        if (NumberAt(parts, 0) != food) continue;
        return DataInfo(NumberAt(parts, 1), NumberAt(parts, 2), NumberAt(parts, 3)).Date().Text("yyyy.MM.dd");
    }
    return "";
}

}  // namespace DrombPuzzle
