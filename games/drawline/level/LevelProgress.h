#pragma once
#include "engine/base/Clock.h"
#include "engine/base/Delegate.h"
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"
#include "games/drawline/data/SavedRecords.h"

namespace Proj_Quib {
class Car;
}

namespace Proj_Quib::Level {

/// What an attempt leaves behind. The next one begins with `{}`.
struct Attempt {
    bool IsWin = false, IsFail = false;
    bool lineLies = false;                    // the cars are off
    bool firstLevelRepeat = false;            // the very first level has been won
    bool CanShot = false, OpenClose = false;  // of traps
    bool hideBgmapSlid = true;                // the map strip goes with the next stroke
    float lineLength = 0;                     // drawn so far
    int CurlevelXingCount = 0;                // stars for a short line
    double lostAt = 0, comesAgainAt = 0;      // 0 while it isn't lost
};

/// How far the player has come, and how the level in play goes: whatever cars, lines, features and screens ask and
/// note. `LevelControl` goes on from there.
class LevelProgress : public Attempt {
public:
    virtual ~LevelProgress() = default;
    /// Of the running game.
    static inline Ref<LevelProgress> current;

    // --- which level ---
    int CurLevelId() const { return Saved().levelId; }
    /// Also raises the highest level reached.
    void SetCurLevelId(int level);
    void SetLevelId(int level);  // ignores 0 and less
    /// The higher of the two; `MaxLevelId` also raises the stored one to it.
    int MaxLevel() const { return std::max(Saved().levelId, Saved().maxLevelId); }
    int MaxLevelId();
    int MapLevelId() const;
    int CurLevelIdTrue() const { return CurLevelId() < 101 ? CurLevelId() : MapLevelId(); }
    /// -1, with a warning, for a level that the table lacks.
    int GetSceneIdByLevelID(int level) const;
    const LevelConfig* GetLevelConfig(int level) const;
    /// What the current level plays; a level without a row, or whose scene is missing, plays the first one's.
    int CurSceneId() const;
    const LevelConfig* curLevelConfig() const { return ConfigMgr::Instance().dicLevel.Find(CurSceneId()); }
    /// What a special level demands; none in an ordinary one.
    const SpecialLevelConfig* SpecialRow() const {
        return curlevelisSpecial ? ConfigMgr::Instance().dicSpecialLevel.Find(curSpecialLevelId) : nullptr;
    }
    /// Where its cars begin.
    const CarPlaces* Places() const {
        return curlevelisSpecial ? static_cast<const CarPlaces*>(SpecialRow()) : curLevelConfig();
    }
    /// An earlier level is played again; with a number: whether having passed that one was a repeat.
    bool CurLevelisRepeat() const { return Saved().levelId < Saved().maxLevelId; }
    bool CurLevelisRepeat(int level);
    /// The level just won had been won before.
    bool WonAgain();
    /// As players read it, and reports name it.
    int SpecialNumber() const { return (CurLevelId() - 1) / 5; }
    /// How far the player has come towards the next special level: 0 to 4, and 5 in it.
    int StepToSpecial() const { return curlevelisSpecial ? 5 : std::max(0, CurLevelId() - 1) % 5; }
    bool OpenLengthLimit() const;
    bool OpenSelectLevel() const;
    /// Whether the game waits while the phone has no net. To be set before it starts.
    static inline bool isOpenNetOutage = false;
    bool IsOpenNetOutage() const { return isOpenNetOutage; }

    // --- its stars ---
    /// The line grows, and with it what the attempt earns changes.
    void Draw(float length);
    bool PencilIsEmpty() const;
    const std::vector<XingData>& LevelXingCount() const { return Saved().levelXingCount; }
    int GetXingNumberById(int level) const;
    bool LevelXingDataContainid(int level) const;
    void SetXingNumByid(int level, int count);
    void SaveLevelXingNumber();

    // --- its looks ---
    const LevelSceneBgConfig* GetMapBgConfig();
    const LevelSceneBgConfig* GetNextMapBgConfig(int index) const;
    int CurMapBgid() const { return Saved().curMagBgid; }
    Ref<Material> XianMaterial, blockMaterial;
    OrderedMap<std::string, Ref<Material>> dicMapBgMat;
    OrderedMap<std::string, Ref<Texture>> dicMapBlockMat_Tex;
    /// A sky is as large as the screen, so it is loaded only when its levels come. At once where it is there already.
    void WithSky(const std::string& material, Delegate<Material*> use);

    // --- lost ---
    /// The level comes again a little later; only the first call of an attempt counts, and none once it is won.
    void RestartIn(float seconds);
    void Restart() { RestartIn(1); }
    void PeopleDieRestart() { RestartIn(0.5f); }
    /// Whether the attempt is lost and the level is about to come again.
    bool Restarting() const { return comesAgainAt > 0; }
    void RestartNow() { comesAgainAt = lostAt; }
    /// Long enough for a touch to begin anew at once.
    bool LossWasSeen() const { return Restarting() && Clock::I().time > lostAt + 0.25; }
    bool IsLoading() const { return !comingScene.empty(); }
    /// All cars are there, or won't come.
    bool Stands() const { return !IsLoading() && carsToCome == 0; }

    // --- the level in play ---
    std::vector<Ref<Car>> CurLevelCar;  // all its cars
    std::vector<Ref<Car>> WinCar;       // those that must arrive
    bool IsStartGame = false;           // the start screen is gone
    bool IsCanDraw = true;              // until the stroke falls
    bool IsCanOffset = true;            // until the finger lifts
    int DeadTime = 0, TipTime = 0;      // restarts of this level, and tips given
    int restartTime = 0;                // since the last win
    int wonCoins = 0;                   // which the last win has paid
    bool curlevelisSpecial = false, lastLevelisSpecial = false;
    bool curSpecialLevelAlreadyShowTip = false;
    bool skipIsPaid = false;  // by a video that ended in the garage: there the level waits as it is

    // --- what screens ask for ---
    bool restartCarBoom = false;           // the restart button was tapped: the yellow car bursts, quietly
    bool shieldHit = false;                // the stroke that a button's press began ends
    bool netOutAge = false;                // no strokes without a net
    bool canShowSpecialLevelUI = true;     // the end of a race has been seen
    bool gameUI_btn_Skin_CanClick = true;  // comes back by itself after a while

protected:
    LevelData& Saved() const { return levelManager ? levelManager->data : noRecord; }

    Ref<LevelManager> levelManager;
    mutable int sceneId = 0;  // of the current level; 0 until somebody asks
    int curSpecialLevelId = 0;
    std::string comingScene;
    int carsToCome = 0;
    std::set<std::string> missingScenes;

private:
    static constexpr int levelLoopCount = 70;
    mutable LevelData noRecord;  // until the records are there
    int lastMaxLevelID = 0;
};

}  // namespace Proj_Quib::Level

namespace Proj_Quib {

inline Level::LevelProgress& Levels() { return *Level::LevelProgress::current; }

}  // namespace Proj_Quib
