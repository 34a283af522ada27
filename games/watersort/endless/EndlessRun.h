#pragma once
#include "games/watersort/data/LevelConfig.h"

namespace DrombPuzzle {

/// A run without a limit, as it is saved.
struct EndlessLevelData {
    std::vector<int> cups;                           // tubes of each row
    std::vector<int> curUseLevels, curUseFifLevels;  // levels that are still to come; those with five layers apart
    bool isAlreadyUnlock = false;
    std::vector<std::string> levelDataStr, stepRecoder;  // the board and its pours
    std::vector<std::string> nextLevelDatas;             // tubes of the current level that are still to come
    int curUseLevelIndex = 0;                            // that level; 0 before the first one
    std::vector<int> curAlreadyUseLevelIndex;            // those before it, oldest first
    int culComCups = 0;                                  // tubes completed
    int curVirtualLevelIndex = 1;                        // how many levels the run has come to
    bool isFirstStart = true;                            // the player hasn't been told yet that he may deal anew
    int maxComCupNum = 0;                                // the best run
    int nextLevelCupInitNum = 0;                         // tubes that the current level had to give
    int curCulSavePortCoin = 0;                          // for the piggy bank
    int curRestartTimes = 0;                             // how often the board may still be dealt anew
    FIELDS(cups, curUseLevels, curUseFifLevels, isAlreadyUnlock, levelDataStr, stepRecoder, nextLevelDatas,
           curUseLevelIndex, curAlreadyUseLevelIndex, culComCups, curVirtualLevelIndex, isFirstStart, maxComCupNum,
           nextLevelCupInitNum, curCulSavePortCoin, curRestartTimes)
};

/// Which tubes come next in an endless run. Its levels are drawn one after the other; each gives its full tubes in an
/// order that helps the player, so that every colour comes whole. What was given can be taken back, the last one first.
class EndlessRun {
public:
    using Levels = OrderedMap<int, LevelConfig>;

    EndlessLevelData data;
    const LevelConfig* levelConfig = nullptr;  // the level that gives the tubes
    bool nextIsMaskModel = false;              // they hide their colours
    int curCupWaterNum = 4;                    // layers of the tube that came last

    /// Of the settings; a chance is in percent, and begins after its level of the run.
    struct Chances {
        int maskRatio = 0, startMaskLevel = 0, fifRatio = 0, startFifLevel = 0;
    } chances;
    /// Up to that level of the run, better none with that colour.
    std::vector<std::pair<int, int>> levelRules;
    static std::vector<std::pair<int, int>> ParseLevelRules(const std::vector<std::string>& texts);

    /// The table, and which of its rows may begin a run. Both must outlive the run.
    void SetLevels(const Levels& levels, const std::vector<const LevelConfig*>& first);

    /// Forgets everything but the best run.
    void Reset();
    /// The first level of a run, or the next one. Null only without a table.
    const LevelConfig* PickNextLevel();
    void RefreshMaskModel();
    /// An unfinished tube of the board: its top colour, 0 for an empty one, and how many layers still fit in.
    struct OpenTube {
        int colour = 0, room = 0;
        std::vector<int> layers{};
    };
    /// The next tube for that board; "#" where nothing is left.
    std::string GetNextLevelData(const std::vector<OpenTube>& board);
    /// Takes back the tube that was given last.
    void RevocaData(const std::string& tube);

private:
    void FillPools();
    size_t ChooseLevelIndex(const std::vector<int>& pool) const;
    bool IsNextFifLevel() const;
    void RefreshNextLevelData();
    /// Place in the queue of a tube whose top run can be poured away at once; else the first.
    size_t PickNextTubeData(const std::vector<OpenTube>& board) const;
    /// With that tube some colour can be completed.
    static bool GoesOn(const std::vector<OpenTube>& board, const std::string& tube);

    const Levels* levels = nullptr;
    std::vector<int> firstLevels;
};

}  // namespace DrombPuzzle
