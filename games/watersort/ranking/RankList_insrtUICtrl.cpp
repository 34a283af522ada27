#include "games/watersort/ranking/RankList_insrtUICtrl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/ranking/DymicRankInfo.h"
#include "games/watersort/ranking/Portraits.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/ranking/RankItem.h"
#include "games/watersort/tasks/TitleControl.h"
#include "shell/widgets/AutoLayout_M.h"

namespace DrombPuzzle {

using UI::MainMenu::RankItem;

namespace {
const ConfigMgr& Tables() { return ConfigMgr::Instance(); }

/// How many rows stand above and below the player.
std::pair<int, int> Neighbours() {
    if (Switches().isOpenPlayerInfo) return {Tables().settingConfig.aiUpNum, Tables().settingConfig.aiDownNum};
    if (ProcessControl::isStickHome) return {3, 6};
    return {Tables().newRankSettingConfig.HM_UpPlayerNum, Tables().newRankSettingConfig.HM_LowPlayerNum};
}
}  // namespace

RankList_insrtUICtrl::RankList_insrtUICtrl()
    : upNum(Neighbours().first),
      downNum(Neighbours().second),
      changeNameCoin(Tables().settingConfig.playerChangeNameCoin) {}

// --- the list ---

std::vector<std::string> RankList_insrtUICtrl::TakenNames() const {
    std::vector<std::string> names{ShownPlayerName()};
    for (const StaticRankData& row : RankControl::I().staticRankInfo) names.push_back(row.name);
    return names;
}

void RankList_insrtUICtrl::InitRankList(VerticalLayout_M* layout) {
    CloseUIBefore();
    const RankControl& ranks = RankControl::I();
    rows = DymicRankInfo(Tables().newRankSettingConfig.HM_RankGapRag)
               .InitRandomRankInfo(upNum + 1 + downNum,
                                   ranks.GetCurPlayerRankInfo(ranks.CurPlayerRank(), ranks.CurPlayerScore),
                                   ranks.CurPlayerScore, upNum + 1, TakenNames());
    std::reverse(rows.begin(), rows.end());
    if (Switches().isOpenPlayerInfo) {
        auto known = ranks.staticRankInfo.begin();
        for (RankItemData& row : rows) {
            if (row.isPlayer || known == ranks.staticRankInfo.end()) continue;
            row.name = known->name;
            row.countryN = known->headImgName;
            row.headFrameImgName = known->headFrameImgName;
            ++known;
        }
    }
    isInLoadItem = true;
    const auto show = [this, layout](RankItem& item, int place) {
        item.SetData(rows[static_cast<size_t>(place)]);
        layout->RefreshOneChildLayout(item.gameObject.Get());
    };
    rankItems.Fill("ui/MainMenu/items/RankItem", layout->Owner(), static_cast<int>(rows.size()), show,
                   [this] { isInLoadItem = false; });
}

void RankList_insrtUICtrl::CloseUIBefore() {
    isInLoadItem = false;
    rankItems.Recycle();
}

// --- names ---

bool RankList_insrtUICtrl::RandomPlayerName() {
    RankControl& ranks = RankControl::I();
    if (ranks.IsHaveChangeName() && !Purse::I().UseCoin(changeNameCoin)) {
        UtilityHelper::ShowTips(LangConfigHelper::SkinUI_LackCoinTip());
        return false;
    }
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
    ranks.SetIsHaveChangeName(true);
    for (const RankItemData& drawn : RandAIInfo(1, TakenNames())) ranks.SetPlayerName(drawn.name);
    TitleControl::I().SetChangeNameCount(TitleControl::I().ChangeNameCount() + 1);
    for (const Ref<RankItem>& item : rankItems)
        if (item && item->Data.isPlayer) item->RefreshName(ranks.PlayerName());
    return true;
}

void RankList_insrtUICtrl::UpdateStaticRankAIName() {
    if (isInLoadItem) return;
    std::vector<StaticRankData>& known = RankControl::I().staticRankInfo;
    known.clear();
    for (const RankItemData& drawn : RandAIInfo(upNum + downNum, {ShownPlayerName()}))
        known.push_back({drawn.name, drawn.countryN, GetAIRandomHeadFrameName()});
    auto next = known.begin();
    for (const Ref<RankItem>& item : rankItems)
        if (item && !item->Data.isPlayer && next != known.end()) item->RefreshName((next++)->name);
}

}  // namespace DrombPuzzle
