#include "games/parking/travel/TravelManager.h"

#include "games/parking/data/ConfigMgr.h"
#include "games/parking/travel/TravelControl.h"

namespace Proj_Tavik {

namespace {
template <class Info>
bool Has(const std::vector<Info>& list, int id) {
    return std::any_of(list.begin(), list.end(), [id](const Info& each) { return each.id == id; });
}
}  // namespace

int TravelData::CurStation() const {
    return StationInfoList.empty() ? 0 : StationInfoList[std::min(size_t(passedNum), StationInfoList.size() - 1)].id;
}

void TravelManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    FillRecord();
}

void TravelManager::OnSave() {
    TellOthers();
    RecordManager::OnSave();
}

void TravelManager::TellOthers() {
    constexpr int perCity = TravelControl::perCity;
    data.throughStation = data.passedNum % perCity;
    data.curStationID = data.CurStation();
    data.curCityStationID = data.passedNum - data.throughStation;
    data.nextCityStationID = data.curCityStationID + perCity;
    for (StationInfo& station : data.StationInfoList)
        station.stationType = station.isCityStation ? station.isPassed ? CurStationType::ReachedCountry
                                                                       : CurStationType::NotReachedCountry
                              : station.isPassed    ? CurStationType::ReachedStation
                                                    : CurStationType::NotReachedStation;
    data.isAllGetPostcard = std::all_of(data.PostCardInfoList.begin(), data.PostCardInfoList.end(),
                                        [](const PostCardInfo& card) { return card.isCollected; });
}

/// Later versions may have more stations and postcards. Each won station has brought a piece: those that were won when
/// there was none left bring it now.
void TravelManager::FillRecord() {
    const ConfigMgr& tables = Tables();
    for (const auto& [id, row] : tables.dicTravelLevel)
        if (!Has(data.StationInfoList, id))
            data.StationInfoList.push_back({.id = id, .isCityStation = row.IsCityStation == 1});
    data.passedNum = std::clamp(data.passedNum, 0, int(data.StationInfoList.size()));
    for (const auto& [id, row] : tables.dicPostCard)
        if (!Has(data.PostCardInfoList, id)) data.PostCardInfoList.push_back({.id = id});

    int found = 0;
    for (PostCardInfo& card : data.PostCardInfoList) {
        while (card.debrisInfos.size() < debrisCount)
            card.debrisInfos.push_back({int(card.debrisInfos.size()), card.isCollected});
        for (const DebrisInfo& piece : card.debrisInfos) found += piece.isGet;
    }
    for (PostCardInfo& card : data.PostCardInfoList) {
        for (DebrisInfo& piece : card.debrisInfos)
            if (!piece.isGet && found < data.passedNum) piece.isGet = true, ++found;
        card.isCollected |= std::all_of(card.debrisInfos.begin(), card.debrisInfos.end(),
                                        [](const DebrisInfo& piece) { return piece.isGet; });
    }
    RefreshStatus();
}

void TravelManager::RefreshStatus() {
    const ConfigMgr& tables = Tables();
    std::map<int, bool> complete;  // by type
    for (const PostCardInfo& card : data.PostCardInfoList)
        if (const auto* row = tables.dicPostCard.Find(card.id); row && row->type >= 0)
            complete.try_emplace(row->type, true).first->second &= card.isCollected;
    for (const auto& [type, whole] : complete) {
        if (type >= int(data.getStatus.size())) data.getStatus.resize(size_t(type) + 1);
        GetRewardStatus& status = data.getStatus[size_t(type)];
        if (whole && status == GetRewardStatus::Lock) status = GetRewardStatus::UnlockAndNotGet;
    }
}

}  // namespace Proj_Tavik
