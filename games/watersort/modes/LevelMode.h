#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/watersort/data/LevelConfig.h"
#include "games/watersort/home/HomeTypes.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/modes/LevelModelConst.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

class CupItemCtrl;
struct CupItemData;
enum class SoundId : int;
using LevelTable = OrderedMap<int, LevelConfig>;

/// Reads a level file. One that is missing, damaged or empty changes nothing and answers false.
bool ReadLevelTable(std::string_view text, LevelTable& levels);

/// What the level screen shows on top in place of steps or time.
struct LevelHeader {
    std::string first, second{};       // without a second line, none shows
    std::optional<int> secondsLeft{};  // a clock stands where the first line was
    bool hasExit = false;              // a way out in place of the settings
};

/// What every level mode answers and does. Nobody asks which mode runs: `LevelMode::Current()` is asked what it does.
/// The answers here are those of most modes.
///
/// A mode's levels go round when their table has ended; colours and tubes change places with every round, so that a
/// level doesn't look the same again.
class LevelMode : public LevelEvents {
public:
    using LevelModelType = LevelModelConst::LevelModelType;
    static constexpr int UsualLayers = 4;
    /// The one that runs; between levels, that of the path.
    static LevelMode& Current();

    LevelModelType levelModelType = LevelModelType::None;
    std::string LevelModelName;   // for reports
    bool isInModelState = false;  // between entering and leaving
    int curCirMixParam = 0;       // by how much the current level is shifted
    bool noWayIsShow = false;     // the screen says that no pour is left

    /// The mode's own table; the main one until that has been read.
    const LevelTable& dicLevel() const;

    virtual int LevelColorMix(int colourId);
    /// Turns the list of tubes; empty ones at its end stay there.
    void LevelDataMix(std::vector<std::string>& tubes);
    virtual const LevelConfig* GetModelLevelConfig() { return nullptr; }
    /// The row that a level number plays, in modes whose levels have numbers.
    virtual const LevelConfig* GetRealLvConfig(int /*level*/) const { return nullptr; }
    virtual int GetLevelReportIndex() = 0;
    virtual bool IsMaskLevel() const { return false; }
    /// Its levels are those of the home screen's path: progress, first tries and events count them.
    virtual bool IsOnPath() const { return false; }

    // --- the board ---
    /// The template of a tube, and its class; null for the usual one.
    virtual std::string TubePath() const { return "ui/MainMenu/items/cupitem"; }
    virtual CupItemCtrl* BindTube(SceneObject* /*object*/, const CupItemData& /*data*/) const { return nullptr; }
    /// In place of the one that the player has chosen.
    virtual std::optional<int> TubeSkin() const { return {}; }
    /// Each tube's layers, as level files write them; the current row's, like the next two.
    virtual std::vector<std::string> LevelStrings();
    virtual std::vector<int> CupsPerRow() const;
    virtual int LayersPerTube() const;
    /// The board goes on where it was left: its colours and their order are final.
    virtual bool IsBoardKept() const { return false; }
    /// Keeps it as it stands, unless something still moves.
    virtual void SaveCurLevelCups() {}
    virtual bool KeepsSteps() const { return IsBoardKept(); }
    virtual bool HasSticks() const { return false; }  // in place of tubes
    virtual bool HasProps() const { return true; }
    virtual bool HasFaucet() const { return true; }
    virtual bool CountsSteps() const { return true; }
    /// The game may play its last pours.
    virtual bool HasQuickPass() const { return IsOnPath(); }
    /// Tubes that are complete from the start on aren't celebrated.
    virtual bool BeginsWithFullTubes() const { return false; }

    // --- completed tubes ---
    /// They are filled anew: the board has no end, and no start to go back to.
    virtual bool RefillsTubes() const { return false; }
    /// The same while the run goes on.
    bool IsRefilling() const { return isInModelState && RefillsTubes(); }
    /// The layers of the next one; `IsMaskLevel` tells whether they hide their colours.
    virtual std::string GetNextLevelData() { return ""; }
    virtual void RevocaData(const std::string& /*tube*/) {}  // the last one was taken back
    /// One that is completed now is followed by two.
    virtual bool CheckIsNeedRefreshDoub() const { return false; }
    virtual void AddComCupNum(int /*tubes*/) {}
    /// Those of the run, or of the level.
    virtual int CulComCupNum() const;

    // --- screens ---
    /// What is played, above the board.
    virtual std::string Title() const { return ""; }
    virtual std::optional<LevelHeader> Header() { return {}; }
    virtual std::string NoWayText() const;
    /// No pour is left; `isOver`: nothing new can come either. False: the player is offered help.
    virtual bool DealsWithNoWay(bool /*isOver*/) { return false; }
    virtual std::string NextText() const;  // on the button of a result
    /// The player has followed the hand to its first level, which tells what to do. True once.
    virtual bool EndGuide() { return false; }
    /// Its screens lead back to where it was entered, not home.
    virtual bool LeadsBack() const { return false; }
    virtual bool PaysAlways() const { return false; }  // each level, whatever the player's progress
    virtual bool ShowsRanks() const { return !PaysAlways(); }
    virtual SoundId Music() const;

    /// Shows the mode's current level. Whichever home screen is open closes.
    virtual void EnterModel();
    /// Its current level was won.
    virtual void ComOneLevel() {}
    /// To the next level, or home. `isPassLevelBack`: a level was won.
    virtual void ExitModel(bool backHome, bool isPassLevelBack);
    /// How the player leaves a result: `toRankPage` asks for the page beside the home screen.
    virtual void LeaveResult(bool backHome, bool isLevelUp, bool toRankPage);
    void ExitModel_BackHomePage(PageType page, bool isPassLevelBack);
    /// To the stick mode's home, whichever is in use.
    void ExitModel_BackHomePage(NPageType page, bool isPassLevelBack);

protected:
    /// Brings `curCirMixParam` up to date.
    virtual void OnLevelDataMixed() {}
    virtual void OnModelLevelStart() {}
    virtual bool StaysInMode() const { return false; }  // after a level comes its next one, not one of the path
    /// Has the mode's table read, which takes some frames. One that is missing or damaged leaves the old one.
    void ReadLevels(LevelConfigType type);
    /// What needs the table, levels to be drawn from it above all, waits until then.
    virtual void OnLevelsRead() {}

private:
    void LeaveLevel();

    LevelTable levels;
};

/// Base of the mode controllers: `class StickLevelControl : public LevelModelControl<StickLevelControl>`.
template <class T>
class LevelModelControl : public GameFramework::ControlBase<T>, public LevelMode {};

inline LevelMode& Mode() { return LevelMode::Current(); }

}  // namespace DrombPuzzle
