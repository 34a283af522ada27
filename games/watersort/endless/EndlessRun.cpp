#include "games/watersort/endless/EndlessRun.h"

#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/watersort/board/BoardRules.h"

namespace DrombPuzzle {

namespace {

constexpr int fiveLayers = 5;

bool IsFull(const std::string& tube) { return tube.size() > 1; }  // "#" stands for an empty one

bool HasColour(const LevelConfig& level, int colour) {
    const std::string text = std::to_string(colour);
    return std::any_of(level.waters.begin(), level.waters.end(),
                       [&](const std::string& tube) { return tube.find(text) != std::string::npos; });
}

}  // namespace

std::vector<std::pair<int, int>> EndlessRun::ParseLevelRules(const std::vector<std::string>& texts) {
    std::vector<std::pair<int, int>> rules;
    for (const std::string& text : texts) {
        const std::vector<std::string> parts = Split(text, '_');
        if (parts.size() == 2)
            rules.emplace_back(ParseInt(parts[0]).value_or(0), ParseInt(parts[1]).value_or(0));
        else
            rules.emplace_back(0, 0);  // never holds
    }
    return rules;
}

void EndlessRun::SetLevels(const Levels& table, const std::vector<const LevelConfig*>& first) {
    levels = &table;
    firstLevels.clear();
    for (const LevelConfig* level : first) firstLevels.push_back(level->id);
}

void EndlessRun::Reset() {
    const int best = data.maxComCupNum;
    const bool isUnlocked = data.isAlreadyUnlock;
    data = {};
    data.maxComCupNum = best;
    data.isAlreadyUnlock = isUnlocked;
    nextIsMaskModel = false;
    levelConfig = nullptr;
}

// --- levels ---

void EndlessRun::FillPools() {
    const auto fill = [this](std::vector<int>& pool, bool five) {
        if (!pool.empty()) return false;
        for (const auto& [id, level] : *levels)
            if ((level.Difficult == fiveLayers) == five) pool.push_back(id);
        RandomHelper::Shuffle(pool);
        return true;
    };
    fill(data.curUseFifLevels, true);
    if (!fill(data.curUseLevels, false) || !data.nextLevelDatas.empty() || firstLevels.empty()) return;
    const int first = RandomHelper::Random(firstLevels);
    std::erase(data.curUseLevels, first);
    data.curUseLevels.insert(data.curUseLevels.begin(), first);
}

size_t EndlessRun::ChooseLevelIndex(const std::vector<int>& pool) const {
    for (const auto& [lastLevel, colour] : levelRules) {
        if (lastLevel < data.curVirtualLevelIndex) continue;
        for (size_t place = 1; place < pool.size(); ++place)
            if (const LevelConfig* level = levels->Find(pool[place]); level && !HasColour(*level, colour)) return place;
    }
    return 0;
}

bool EndlessRun::IsNextFifLevel() const {
    if (data.curUseFifLevels.empty()) return false;
    return data.curVirtualLevelIndex == chances.startFifLevel ||
           (RandomHelper::RandomPercent(chances.fifRatio) && data.curVirtualLevelIndex > chances.startFifLevel);
}

const LevelConfig* EndlessRun::PickNextLevel() {
    if (!levels || levels->Empty()) return nullptr;
    FillPools();
    std::vector<int>&used = data.curAlreadyUseLevelIndex, &pool = data.curUseLevels;
    if (data.curUseLevelIndex) used.push_back(data.curUseLevelIndex);
    std::vector<int>& from = IsNextFifLevel() ? data.curUseFifLevels : pool;
    levelConfig = nullptr;
    while (!levelConfig && !from.empty()) {  // one that a new table lacks is forgotten
        const auto chosen = from.begin() + static_cast<std::ptrdiff_t>(ChooseLevelIndex(from));
        levelConfig = levels->Find(*chosen);
        from.erase(chosen);
    }
    if (!levelConfig) levelConfig = &levels->begin()->second;
    data.curUseLevelIndex = levelConfig->id;
    return levelConfig;
}

void EndlessRun::RefreshMaskModel() {
    CLog::Log(Format("RefreshMaskModel:{0}", data.curVirtualLevelIndex));
    nextIsMaskModel =
        data.curVirtualLevelIndex == chances.startMaskLevel ||
        (RandomHelper::RandomPercent(chances.maskRatio) && data.curVirtualLevelIndex > chances.startMaskLevel);
}

// --- tubes ---

void EndlessRun::RefreshNextLevelData() {
    if (!data.nextLevelDatas.empty()) return;
    if (levelConfig) data.curCulSavePortCoin += levelConfig->savePortCoin;
    ++data.curVirtualLevelIndex;
    if (!PickNextLevel()) return;
    RefreshMaskModel();
    for (const std::string& tube : levelConfig->waters)
        if (IsFull(tube)) data.nextLevelDatas.push_back(tube);
    RandomHelper::Shuffle(data.nextLevelDatas);
    data.nextLevelCupInitNum = static_cast<int>(data.nextLevelDatas.size());
}

std::string EndlessRun::GetNextLevelData(const std::vector<OpenTube>& board) {
    RefreshNextLevelData();
    std::vector<std::string>& queue = data.nextLevelDatas;
    if (queue.empty()) return "#";
    auto next = queue.begin() + static_cast<std::ptrdiff_t>(PickNextTubeData(board));
    if (!GoesOn(board, *next)) {  // the run would be over, whatever the player does
        const auto saves = [&](const std::string& tube) { return GoesOn(board, tube); };
        if (const auto better = std::find_if(queue.begin(), queue.end(), saves); better != queue.end()) next = better;
    }
    std::string tube = std::move(*next);
    queue.erase(next);
    curCupWaterNum = static_cast<int>(Split(tube, '/').size());
    return tube;
}

size_t EndlessRun::PickNextTubeData(const std::vector<OpenTube>& board) const {
    if (std::any_of(board.begin(), board.end(), [](const OpenTube& tube) { return tube.colour == 0; })) return 0;
    for (size_t place = 0; place < data.nextLevelDatas.size(); ++place) {
        const Tube next = ReadTube(data.nextLevelDatas[place]);
        const auto takesIt = [&](const OpenTube& tube) {
            return tube.colour == RunColour(next) && tube.room > 0 && tube.room >= RunLength(next);
        };
        if (std::any_of(board.begin(), board.end(), takesIt)) return place;
    }
    return 0;
}

bool EndlessRun::GoesOn(const std::vector<OpenTube>& board, const std::string& tube) {
    Tube layers = ReadTube(tube);
    const auto needed = static_cast<int>(layers.size());
    for (const OpenTube& open : board) layers.insert(layers.end(), open.layers.begin(), open.layers.end());
    return HasWholeColour(layers, needed);
}

void EndlessRun::RevocaData(const std::string& tube) {
    std::vector<std::string>& queue = data.nextLevelDatas;
    CLog::Log(Format("RevocaData:{0}:{1}", queue.size(), data.nextLevelCupInitNum));
    if (static_cast<int>(queue.size()) + 1 != data.nextLevelCupInitNum) {
        queue.insert(queue.begin(), tube);
        return;
    }
    // it was the first of its level, which is still to come now
    --data.curVirtualLevelIndex;
    RefreshMaskModel();
    if (const LevelConfig* level = levels ? levels->Find(data.curUseLevelIndex) : nullptr) {
        std::vector<int>& pool = level->Difficult == fiveLayers ? data.curUseFifLevels : data.curUseLevels;
        pool.insert(pool.begin(), level->id);
    }
    queue.clear();
    std::vector<int>& used = data.curAlreadyUseLevelIndex;
    data.curUseLevelIndex = used.empty() ? 0 : used.back();
    levelConfig = levels ? levels->Find(data.curUseLevelIndex) : nullptr;
    if (levelConfig) data.curCulSavePortCoin -= levelConfig->savePortCoin;
    if (levelConfig && data.curVirtualLevelIndex != 1)
        data.nextLevelCupInitNum =
            static_cast<int>(std::count_if(levelConfig->waters.begin(), levelConfig->waters.end(), IsFull));
    if (!used.empty()) used.pop_back();
}

}  // namespace DrombPuzzle
