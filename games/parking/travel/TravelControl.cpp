#include "games/parking/travel/TravelControl.h"

#include "engine/device/Device.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/data/Messages.h"
#include "games/parking/days/GameTaskC.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/toolkit/RewardView.h"
#include "sdk/managers/AdsManager.h"

namespace Proj_Tavik {

void TravelControl::OnInit() { travelManager = GameFramework::DataManagerPool::GetModel<TravelManager>(); }

// --- the route ---

const StationInfo* TravelControl::GetStation(int id) const {
    for (const StationInfo& station : Travel().StationInfoList)
        if (station.id == id) return &station;
    return nullptr;
}

const TravelLevelConfig* TravelControl::GetTravelConfig(int id) const {
    const auto* row = Tables().dicTravelLevel.Find(id);
    if (!row) Log::Error(Format("CarTravelConfig配置不存在：{0}", id));
    return row;
}

// --- a try ---

bool TravelControl::MayPayGold() const {
    const StationInfo* station = GetStation(GetCurStationID());
    if (!station || station->isFirstchall || !ZephSDK::AdsManager::isVideoReady()) return true;
    const auto last = GameTaskC::ReadDate(Travel().lastTryDataStr);
    return !last || GameTaskC::I().GetDateTime().Date() != last->Date();  // a clock that was ahead keeps nobody waiting
}

bool TravelControl::PayForTry() {
    const TravelLevelConfig* row = GetTravelConfig(GetCurStationID());
    if (!row || isLastStation() || !User().SpendGold(row->SpendGold)) return false;
    ReportMediator::ReportGoldItemCost(row->SpendGold, "CarTravelMode");
    Travel().StationInfoList[size_t(Passed())].isFirstchall = false;
    Travel().triedFor = row->SpendGold;
    Travel().lastTryDataStr = GameTaskC::DateText(GameTaskC::I().GetDateTime());
    travelManager->OnSave();
    return true;
}

void TravelControl::EndTry() {
    Travel().triedFor = 0;
    travelManager->OnSave();
}

void TravelControl::ReturnGold() {
    const int paid = std::exchange(Travel().triedFor, 0);
    if (paid <= 0) return;
    User().SpendGold(-paid);  // undone: nothing was spent, nor gained
    if (!isLastStation()) Travel().StationInfoList[size_t(Passed())].isFirstchall = true;
    travelManager->OnSave();
}

// --- won ---

void TravelControl::WinStation() {
    lastWin = {};
    if (isLastStation()) return;
    const int station = GetCurStationID();
    PassStation();
    const TravelLevelConfig* row = GetTravelConfig(station);
    if (const auto open = OpenPostCards(); !open.empty())
        GivePiece(*RandomHelper::Random(open));
    else if (row)
        Pay(lastWin.gold = row->SpendGold);
    if (row && row->IsCityStation == 1) Pay(lastWin.cityGold = row->Reward);
    EndTry();
}

void TravelControl::Pay(int gold) {
    if (gold <= 0) return;
    User().AddGold(gold);
    ReportMediator::ReportGoldItemAdd(gold, "completeTravelChallengeLevel", false);
}

void TravelControl::PassStation() {
    Travel().StationInfoList[size_t(Passed())].isPassed = true;
    ++Travel().passedNum;
    CLog::Log(Format("passedNum:{0}, CurStationID:{1}, CurCityStationID:{2}, NextCityStationID:{3}", Passed(),
                     GetCurStationID(), GetCurCityStationID(), GetNextCityStationID()));
}

// --- postcards ---

const PostCardInfo* TravelControl::GetPostCard(int id) const {
    for (const PostCardInfo& card : PostCards())
        if (card.id == id) return &card;
    Log::Error(Format("该明信片不存在：{0}", id));
    return nullptr;
}

int TravelControl::PiecesOf(int postcard) const {
    const PostCardInfo* card = GetPostCard(postcard);
    if (!card) return 0;
    const auto& pieces = card->debrisInfos;
    return int(std::count_if(pieces.begin(), pieces.end(), [](const DebrisInfo& piece) { return piece.isGet; }));
}

const PostCardConfig* TravelControl::GetPostCardConfig(int id) const {
    const auto* row = Tables().dicPostCard.Find(id);
    if (!row) Log::Error(Format("明信片配置不存在！{0}", id));
    return row;
}

/// One set after the other: the next look is never far.
std::vector<PostCardInfo*> TravelControl::OpenPostCards() const {
    std::vector<PostCardInfo*> open;
    int set = 0;
    for (PostCardInfo& card : Travel().PostCardInfoList) {
        const auto* row = card.isCollected ? nullptr : Tables().dicPostCard.Find(card.id);
        if (!row) continue;
        if (open.empty()) set = row->type;
        if (row->type == set) open.push_back(&card);
    }
    return open;
}

bool TravelControl::IsAllGetPostcard() const { return OpenPostCards().empty(); }

void TravelControl::GivePiece(PostCardInfo& card) {
    CLog::Log(Format("随机一张明信片，ID为{0}", card.id));
    std::vector<DebrisInfo*> missing;
    for (DebrisInfo& piece : card.debrisInfos)
        if (!piece.isGet) missing.push_back(&piece);
    CLog::Log(Format("当前明信片未获得的碎片数量为：{0}", missing.size()));
    if (missing.empty()) return;
    DebrisInfo& found = *RandomHelper::Random(missing);
    CLog::Log(Format("随机一张碎片index：{0}", found.index));
    found.isGet = true;
    card.isCollected = found.isLastPiece = missing.size() == 1;
    Travel().curPostCardID = card.id;
    lastWin.postcard = card.id, lastWin.piece = found.index, lastWin.completed = card.isCollected;
    constexpr int pieceItem = 5;
    ReportMediator::ReportItemGet(pieceItem, 1, PiecesOf(card.id));
    if (!card.isCollected) return;
    ReportMediator::ReportItemGet(card.id, 1,
                                  int(std::count_if(PostCards().begin(), PostCards().end(),
                                                    [](const PostCardInfo& each) { return each.isCollected; })));
    travelManager->RefreshStatus();
    if (IsAllGetPostcard()) CLog::Log("明信片均已集齐 ");
}

void TravelControl::RandomInSamePostCard() {
    lastWin.piece = -1;
    const auto open = OpenPostCards();
    if (open.empty()) return;
    const auto same = std::find_if(open.begin(), open.end(),
                                   [this](const PostCardInfo* card) { return card->id == Travel().curPostCardID; });
    GivePiece(same != open.end() ? **same : *RandomHelper::Random(open));
    travelManager->OnSave();
}

std::vector<int> TravelControl::Types() const {
    std::vector<int> types;
    for (const auto& [id, row] : Tables().dicPostCard)
        if (std::find(types.begin(), types.end(), row.type) == types.end()) types.push_back(row.type);
    return types;
}

GetRewardStatus TravelControl::GetStatus(int type) const {
    return type >= 0 && type < int(Travel().getStatus.size()) ? Travel().getStatus[size_t(type)]
                                                              : GetRewardStatus::Lock;
}

void TravelControl::ClaimReward(int type) {
    if (GetStatus(type) != GetRewardStatus::UnlockAndNotGet) return;
    for (const auto& [id, row] : Tables().dicPostCard) {
        if (row.type != type) continue;
        Travel().getStatus[size_t(type)] = GetRewardStatus::UnlockAndGet;
        RewardView::Of(row.rewardID, 1).Give("PostCard");
        travelManager->OnSave();
        return;
    }
}

bool TravelControl::isShowPostcardRP() const {
    const auto& status = Travel().getStatus;
    return std::find(status.begin(), status.end(), GetRewardStatus::UnlockAndNotGet) != status.end();
}

bool TravelControl::IsShowRP() const {
    if (isShowPostcardRP() || Store::Int("FirstEnterTravel") == 0) return true;
    const TravelLevelConfig* row = isLastStation() ? nullptr : GetTravelConfig(GetCurStationID());
    return row && MayPayGold() && User().GetGold() >= row->SpendGold;
}

// --- testers' commands ---

void TravelControl::GM_SetTravelLevelId(int id) {
    if (id < 1 || id >= StationCount()) return;
    GameFramework::MsgDispatcher::SendMessage(Msg::ResetLevelState);
    while (GetCurStationID() < id) PassStation();
    Levels().CurrentID = id;
    Levels().StartLevel();
}

void TravelControl::UnLockAllPostcard() {
    for (PostCardInfo& card : Travel().PostCardInfoList) {
        card.isCollected = true;
        for (DebrisInfo& piece : card.debrisInfos) piece.isGet = true;
    }
    travelManager->RefreshStatus();
}

}  // namespace Proj_Tavik
