#include "games/watersort/tasks/TitleControl.h"

#include "engine/base/Texts.h"
#include "framework/tools/Utils.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/DataInfo.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/tasks/TaskControl.h"

namespace DrombPuzzle {

namespace {

/// Whether this game has what a kind of title counts.
bool IsPlayable(TitleType type) {
    switch (type) {
        case TitleType::ChangeName: return TaskControl::IsPlayable(TaskConst::TaskType::RankTask);
        case TitleType::SignDay: return TaskControl::IsPlayable(TaskConst::TaskType::SignTask);
        case TitleType::GetHeadAndHeadFrame:
        case TitleType::GetSkin: return TaskControl::IsPlayable(TaskConst::TaskType::GetSkinTask);
        default: return true;
    }
}

}  // namespace

void TitleControl::OnInit() {
    titleManager.Find();
    titleManager->getCoinNum = std::max(titleManager->getCoinNum, PlayerProgress::I().CurCoinNum());
    needShowRedPointIDs.clear();
    CheckAll();
}

void TitleControl::OnPaid(int coins) {
    if (coins > 0) SetGetCoinNum(GameFramework::Utils::Sum(GetCoinNum(), coins));
}

void TitleControl::AddComLevelNoItem(int level) {
    if (!Contains(titleManager->comLevelNoItem, level)) titleManager->comLevelNoItem.push_back(level);
    CheckHaveComTitle(TitleType::ComLevelNoItem);
}

int TitleControl::CurValue(TitleType type) const {
    const TitleData& data = *titleManager;
    switch (type) {
        case TitleType::ComLevel: return TaskControl::I().CurValue(TaskConst::TaskType::ComLevelTask);
        case TitleType::ComLevelNoItem: return static_cast<int>(data.comLevelNoItem.size());
        case TitleType::ChangeName: return data.changeNameCount;
        case TitleType::SignDay: return TaskControl::I().SignDays();
        case TitleType::VideoPlay: return data.videoPlayNum;
        case TitleType::GetHeadAndHeadFrame:
            return NewSkinUIControl::I().headSkinControl.unlockSkinNums() +
                   NewSkinUIControl::I().headFrameSkinControl.unlockSkinNums();
        case TitleType::GetSkin: return NewSkinUIControl::I().curUnlockSkinNum();
        case TitleType::GetCoin: return data.getCoinNum;
    }
    return 0;
}

std::vector<const PlayerTitleConfig*> TitleControl::TitleList() const {
    std::vector<const PlayerTitleConfig*> won, next, later;
    int lastType = 0;
    for (const auto& [id, title] : ConfigMgr::Instance().dicPlayerTitle) {  // by kind, and there by target
        if (!IsPlayable(TypeOf(title))) continue;
        if (IsWon(title))
            won.push_back(&title);
        else
            (std::exchange(lastType, id / 1000) == id / 1000 ? later : next).push_back(&title);
    }
    won.insert(won.end(), next.begin(), next.end());
    won.insert(won.end(), later.begin(), later.end());
    return won;
}

void TitleControl::SetCurUseTitleID(int titleId) {
    titleManager->curUseTitleID = titleId;
    PlayerProgress::I().SaveSoon();
    TaskControl::I().TellNews();  // whoever shows it hears that
}
const PlayerTitleConfig* TitleControl::GetCurUseTitle() const {
    return ConfigMgr::Instance().dicPlayerTitle.Find(CurUseTitleID());
}

// --- what is won ---

void TitleControl::Check(const std::function<bool(TitleType)>& isMeant) {
    if (!Switches().isOpenPlayerInfo) return;
    for (const auto& [id, title] : ConfigMgr::Instance().dicPlayerTitle)
        if (isMeant(TypeOf(title)) && IsPlayable(TypeOf(title)) && IsWon(title)) Win(id);
}

void TitleControl::Win(int titleId) {
    TitleData& data = *titleManager;
    if (GetDataStr(titleId).empty()) {
        const DataInfo today = DataInfo::Today();
        data.getTitleDateRecord.push_back(Format("{0}_{1}_{2}_{3}", titleId, today.year, today.month, today.day));
        PlayerProgress::I().SaveSoon();
    }
    if (Contains(needShowRedPointIDs, titleId) || Contains(data.noNeedShowRedPointTitleIDs, titleId)) return;
    needShowRedPointIDs.push_back(titleId);
    TaskControl::I().TellNews();
}

void TitleControl::AddNoNeedShowRedPoint(int titleId) {
    if (std::erase(needShowRedPointIDs, titleId) == 0) return;
    titleManager->noNeedShowRedPointTitleIDs.push_back(titleId);
    PlayerProgress::I().SaveSoon();
    TaskControl::I().TellNews();
}

std::string TitleControl::GetDataStr(int titleId) const {
    for (const std::string& record : titleManager->getTitleDateRecord) {
        const std::vector<std::string> parts = Split(record, '_');
        if (parts.size() != 4 || ParseInt(parts[0]) != titleId) continue;
        const DataInfo day(ParseInt(parts[1]).value_or(0), ParseInt(parts[2]).value_or(0),
                           ParseInt(parts[3]).value_or(0));
        return Format(LangConfigHelper::Plaxpuzzle_ComData(), day.Date().Text("yyyy.MM.dd"));
    }
    return "";
}

}  // namespace DrombPuzzle
