#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/data/LevelConfig.h"
#include "games/watersort/home/HomeTypes.h"
#include "games/watersort/modes/LevelModelConst.h"

namespace DrombPuzzle {

using LevelTable = OrderedMap<int, LevelConfig>;

/// Reads a level file. One that is missing, damaged or empty changes nothing and answers false.
bool ReadLevelTable(std::string_view text, LevelTable& levels);

/// What every level mode answers and does. `LevelControl` asks the one that runs.
///
/// A mode's levels go round when their table has ended; colours and tubes change places with every round, so that a
/// level doesn't look the same again.
class LevelMode {
public:
    using LevelModelType = LevelModelConst::LevelModelType;
    virtual ~LevelMode() = default;

    LevelModelType levelModelType = LevelModelType::None;
    std::string LevelModelName;   // for reports
    bool isInModelState = false;  // between entering and leaving
    int curCirMixParam = 0;       // by how much the current level is shifted

    /// The mode's own table; the main one until that has been read.
    const LevelTable& dicLevel() const;

    virtual int LevelColorMix(int colourId);
    /// Turns the list of tubes; empty ones at its end stay there.
    void LevelDataMix(std::vector<std::string>& tubes);
    virtual const LevelConfig* GetModelLevelConfig() { return nullptr; }
    virtual int GetLevelReportIndex() = 0;
    virtual bool IsMaskLevel() const { return false; }

    /// Shows the mode's current level.
    virtual void EnterModel();
    /// To the next level, or home. `isPassLevelBack`: a level was won.
    virtual void ExitModel(bool backHome, bool isPassLevelBack);
    void ExitModel_BackHomePage(PageType page, bool isPassLevelBack);

protected:
    /// Brings `curCirMixParam` up to date.
    virtual void OnLevelDataMixed() {}
    virtual void OnModelLevelStart() {}
    /// Reads the mode's table. One that is missing or damaged leaves the old one.
    void ReadLevels(LevelConfigType type);

private:
    static void OpenHome(PageType page, bool isPassLevelBack);

    LevelTable levels;
};

/// Base of the mode controllers: `class StickLevelControl : public LevelModelControl<StickLevelControl>`.
template <class T>
class LevelModelControl : public GameFramework::ControlBase<T>, public LevelMode {};

}  // namespace DrombPuzzle
