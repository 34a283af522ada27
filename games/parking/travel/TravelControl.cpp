#include "games/parking/travel/TravelControl.h"

#include "engine/device/Device.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/data/Messages.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/helpers/Reports.h"
#include "games/parking/screens/toolkit/RewardView.h"
#include "games/parking/tasks/GameTaskC.h"
#include "sdk/managers/AdsManager.h"

namespace Proj_Tavik {

void TravelControl::OnInit() {
    travelManager = GameFramework::DataManagerPool::GetModel<TravelManager>();
    FillRecord();
    if (const int paid = std::exchange(Travel().triedFor, 0); paid > 0) {  // the app was ended in the middle of it
        User().AddGold(paid);
        if (!isLastStation()) Travel().StationInfoList[size_t(Passed())].isFirstchall = true;
        travelManager->OnSave();
    }
}

/// Later versions may have more stations and postcards.
void TravelControl::FillRecord() {
    TravelData& travel = Travel();
    for (const auto& [id, row] : Tables().dicTravelLevel)
        if (!GetStation(id)) travel.StationInfoList.push_back({.id = id, .isCityStation = row.IsCityStation == 1});
    travel.passedNum = std::clamp(travel.passedNum, 0, StationCount());
    for (const auto& [id, row] : Tables().dicPostCard) {
        if (!GetPostCard(id)) travel.PostCardInfoList.push_back({.id = id});
        if (row.type >= 0 && row.type >= int(travel.getStatus.size())) travel.getStatus.resize(size_t(row.type) + 1);
    }
    for (PostCardInfo& card : travel.PostCardInfoList)
        while (card.debrisInfos.size() < debrisCount)
            card.debrisInfos.push_back({int(card.debrisInfos.size()), card.isCollected});
}

// --- the route ---

int TravelControl::GetCurStationID() const {
    const auto& stations = Travel().StationInfoList;
    return stations.empty() ? 0 : stations[size_t(std::min(Passed(), StationCount() - 1))].id;
}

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

// --- won ---

void TravelControl::WinStation() {
    lastWin = {};
    if (isLastStation()) return;
    const int station = GetCurStationID();
    PassStation();
    std::vector<PostCardInfo*> open;
    for (PostCardInfo& card : Travel().PostCardInfoList)
        if (!card.isCollected) open.push_back(&card);
    if (!open.empty()) GivePiece(*RandomHelper::Random(open));
    const TravelLevelConfig* row = GetTravelConfig(station);
    if (row && row->IsCityStation == 1 && row->Reward > 0) {
        lastWin.cityGold = row->Reward;
        User().AddGold(row->Reward);
        ReportMediator::ReportGoldItemAdd(row->Reward, "completeTravelChallengeLevel", false);
    }
    EndTry();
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

bool TravelControl::IsAllGetPostcard() const {
    return std::all_of(PostCards().begin(), PostCards().end(),
                       [](const PostCardInfo& card) { return card.isCollected; });
}

void TravelControl::GivePiece(PostCardInfo& card) {
    std::vector<DebrisInfo*> missing;
    for (DebrisInfo& piece : card.debrisInfos)
        if (!piece.isGet) missing.push_back(&piece);
    if (missing.empty()) return;
    DebrisInfo& found = *RandomHelper::Random(missing);
    found.isGet = true;
    card.isCollected = missing.size() == 1;
    Travel().curPostCardID = card.id;
    lastWin.postcard = card.id, lastWin.piece = found.index, lastWin.completed = card.isCollected;
    constexpr int pieceItem = 5;
    ReportMediator::ReportItemGet(pieceItem, 1, PiecesOf(card.id));
    if (!card.isCollected) return;
    ReportMediator::ReportItemGet(card.id, 1,
                                  int(std::count_if(PostCards().begin(), PostCards().end(),
                                                    [](const PostCardInfo& each) { return each.isCollected; })));
    RefreshStatus();
}

void TravelControl::RandomInSamePostCard() {
    std::vector<PostCardInfo*> open;
    for (PostCardInfo& card : Travel().PostCardInfoList) {
        if (card.isCollected) continue;
        if (card.id == Travel().curPostCardID) open = {&card};
        if (card.id == Travel().curPostCardID) break;
        open.push_back(&card);
    }
    lastWin.piece = -1;
    if (open.empty()) return;
    GivePiece(*RandomHelper::Random(open));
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

void TravelControl::RefreshStatus() {
    for (int type : Types()) {
        bool complete = true;
        for (const PostCardInfo& card : PostCards())
            if (const auto* row = Tables().dicPostCard.Find(card.id); row && row->type == type)
                complete &= card.isCollected;
        if (complete && GetStatus(type) == GetRewardStatus::Lock)
            Travel().getStatus[size_t(type)] = GetRewardStatus::UnlockAndNotGet;
    }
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
    LevelControl::I().CurrentID = id;
    LevelControl::I().StartLevel();
}

void TravelControl::UnLockAllPostcard() {
    for (PostCardInfo& card : Travel().PostCardInfoList) {
        card.isCollected = true;
        for (DebrisInfo& piece : card.debrisInfos) piece.isGet = true;
    }
    RefreshStatus();
}

}  // namespace Proj_Tavik
