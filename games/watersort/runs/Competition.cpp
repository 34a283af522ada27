#include "games/watersort/runs/Competition.h"

#include "common/game/GameClock.h"
#include "common/players/InventedPlayers.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/ranking/Portraits.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/runs/RaceProShowUI.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle {

using CommonGameModule::GameClock;

std::string RaceJointData::Info() const { return isPlayer ? GetPlayerInfo() : infoName; }
std::string RaceJointData::Portrait() const { return Info().substr(0, Info().find(';')); }
std::string RaceJointData::Name() const { return Info().substr(Info().find(';') + 1); }

std::string RaceJointData::Frame(const char* plain) const {
    if (*plain && !ProcessControl::I().raceModelNeedFrame) return plain;
    return isPlayer ? NewSkinUIControl::I().headFrameSkinControl.curSkinName() : imgFramName;
}

std::string RaceJointData::DataToStr() const {
    const std::string info = Info();
    return info.empty() ? "" : Format("{0};{1};{2};{3};{4}", info, racePro, raceSp, raceRunTime, imgFramName);
}

// --- who takes part ---

/// Names and faces are those of nobody else as long as there are enough.
RaceJointData Competition::NewOpponent(size_t place) const {
    const ConfigMgr& tables = ConfigMgr::Instance();
    std::vector<std::string> names = CommonGameModule::DrawNames(
        tables.dicAIName_M, static_cast<int>(raceJointDatas.size()) + 2, GameFramework::LangModule::I().LangType());
    std::vector<int> heads = ProcessControl::I().isUseCountryFlg ? std::vector<int>() : tables.aiRandomHeadResIdList;
    std::vector<RaceJointData> others = raceJointDatas;
    others.emplace_back().isPlayer = true;
    for (const RaceJointData& other : others) {
        std::erase(names, other.Name());
        std::erase_if(heads, [&](int head) { return NewSkinConst::GetHeadName(head) == other.Portrait(); });
    }
    RaceJointData opponent;
    opponent.infoName =
        (heads.empty() ? GetAIRandomHeadName() : NewSkinConst::GetHeadName(RandomHelper::Random(heads))) + ";" +
        (names.empty() ? "?" : names.front());
    opponent.imgFramName = GetAIRandomHeadFrameName();
    opponent.raceSp = Speeds()[place];
    return opponent;
}

RaceJointData Competition::ThePlayer() {
    RaceJointData player;
    player.racePro = PlayerProgress();
    player.isPlayer = true;
    return player;
}

void Competition::UpdateRaceInfo() {
    RaceLevelData& data = Data();
    data.raceAiInfos.clear();
    data.lastTimeSpan = data.endRank = 0;
    ReadRaceInfo();
}

std::optional<RaceJointData> Competition::ReadOpponent(const std::string& record, size_t place) const {
    const std::vector<std::string> parts = Split(record, ';');
    if (parts.size() < 3 || parts[1].empty() || IsPlayerName(parts[1])) return {};
    const auto number = [&](size_t part, const char* what, int otherwise) {
        if (const auto read = part < parts.size() ? ParseInt(parts[part]) : std::optional(otherwise))
            return std::max(0, *read);
        CLog::Error(Format("Error:竞赛存档错误：读取竞赛{0}失败：{1}", what, record));
        return otherwise;
    };
    RaceJointData opponent;
    opponent.infoName = KnownPortrait(parts[0]) + ";" + parts[1];
    opponent.racePro = number(2, "进度", 0);
    opponent.raceSp = number(3, "速度", Speeds()[place]);
    opponent.raceRunTime = number(4, "时长", 0);
    opponent.imgFramName = parts.size() > 5 ? parts[5] : GetAIRandomHeadFrameName();
    return opponent;
}

void Competition::ReadRaceInfo() {
    raceJointDatas.clear();
    for (const std::string& record : Data().raceAiInfos)
        if (raceJointDatas.size() < Speeds().size())
            if (auto opponent = ReadOpponent(record, raceJointDatas.size()))
                raceJointDatas.push_back(std::move(*opponent));
    while (raceJointDatas.size() < Speeds().size()) raceJointDatas.push_back(NewOpponent(raceJointDatas.size()));
    raceJointDatas.insert(raceJointDatas.begin(), ThePlayer());
    UpdateRaceRank();
}

void Competition::RaceDataToStr() {
    std::vector<std::string>& records = Data().raceAiInfos;
    records.clear();
    for (const RaceJointData& one : raceJointDatas)
        if (!one.isPlayer && !one.infoName.empty()) records.push_back(one.DataToStr());
}

const RaceJointData& Competition::Player() const {
    static const RaceJointData nobody;
    const auto player =
        std::find_if(raceJointDatas.begin(), raceJointDatas.end(), [](auto& one) { return one.isPlayer; });
    return player == raceJointDatas.end() ? nobody : *player;
}

void Competition::SetPlayerProgress(int progress) {
    for (RaceJointData& one : raceJointDatas)
        if (one.isPlayer) one.racePro = progress;
    UpdateRaceRank();
}

int Competition::PlayerReward() const {
    const int rank = Player().raceRank;
    return rank > 0 && rank <= static_cast<int>(Rewards().size()) ? Rewards()[static_cast<size_t>(rank) - 1] : 0;
}

// --- who is ahead ---

/// Whoever was there first stays ahead.
void Competition::UpdateRaceRank() {
    std::stable_sort(raceJointDatas.begin(), raceJointDatas.end(),
                     [this](const RaceJointData& one, const RaceJointData& other) {
                         if (one.racePro != other.racePro) return one.racePro > other.racePro;
                         return one.isPlayer && !other.isPlayer && PlayerWinsTie(one.racePro);
                     });
    if (const int ended = Data().endRank; ended > 0) {  // read again: where the player was when it ended
        const auto player =
            std::find_if(raceJointDatas.begin(), raceJointDatas.end(), [](auto& one) { return one.isPlayer; });
        const RaceJointData kept = *player;
        raceJointDatas.erase(player);
        raceJointDatas.insert(raceJointDatas.begin() + std::min<ptrdiff_t>(ended - 1, std::ssize(raceJointDatas)),
                              kept);
    }
    int rank = 0;
    for (RaceJointData& one : raceJointDatas) one.raceRank = ++rank;
    auto& windows = GameFramework::UIModule::I();
    UI::MainMenu::RaceProShowUI* standings = windows.GetLoaded<UI::MainMenu::RaceProShowUI>();
    if (!standings) standings = windows.GetLoaded<UI::MainMenu::ChampionshipProShowUI>();
    if (standings) standings->RefreshRankInfo();
}

// --- time ---

void Competition::StartActivity() {
    ActivityLevel::StartActivity();
    if (int64_t& counted = Data().lastTimeSpan; counted <= 0) counted = GameClock::GetUtcTimeSpan();
}

void Competition::OnSecond() {
    constexpr int64_t Minute = 60'000, Year = 365 * 24 * 60;
    RaceLevelData& data = Data();
    if (!data.isInActivity || data.endRank > 0) return;
    const int64_t now = GameClock::GetUtcTimeSpan();
    int64_t& counted = data.lastTimeSpan;
    // it begins, or the clock was set back; or nobody can overtake the player any more
    if (counted <= 0 || counted > now || HasArrived()) counted = now;
    const int64_t minutes = (now - counted) / Minute;
    if (minutes < 1) return;
    counted += minutes * Minute;
    AddTime(static_cast<int>(std::min(minutes, Year)));
}

void Competition::AddTime(int minutes) {
    for (RaceJointData& opponent : raceJointDatas) {
        if (opponent.raceSp < 1) continue;
        opponent.raceRunTime = std::min(opponent.raceRunTime, 1'000'000'000) + minutes * 60;
        const int steps = opponent.raceRunTime / 60 / opponent.raceSp;
        if (steps < 1) continue;
        opponent.raceRunTime %= 60;
        Advance(opponent, steps);
    }
    UpdateRaceRank();
}

// --- the end ---

void Competition::EndActivity(bool) {
    RaceLevelData& data = Data();
    if (data.endRank < 1) {
        data.endRank = Player().raceRank;
        PlayerProgress::I().SaveSoon();
    }
    Announce(ResultPopup(HasWon(data.endRank)), {"RaceCompleSucUI", "RaceCompleFailUI"});
}

void Competition::Finish() {
    RaceLevelData& data = Data();
    data.isInActivity = false;
    data.lastTimeSpan = data.endRank = 0;
}

}  // namespace DrombPuzzle
