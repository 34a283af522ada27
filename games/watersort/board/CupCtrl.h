#pragma once
#include "engine/base/Routine.h"
#include "engine/tween/Tween.h"
#include "framework/core/SingleClass.h"
#include "games/watersort/board/BoardTool.h"
#include "games/watersort/board/CupItemControl.h"
#include "games/watersort/board/CupSizeAdpatSystem.h"
#include "games/watersort/board/LevelDataRecoder.h"
#include "games/watersort/board/LevelLoader.h"

namespace DrombPuzzle {

/// The board: its loader, its tubes, its record and its sizes, the tuning of pours, and the way from the last completed
/// tube to the result screen.
class CupCtrl : public GameFramework::SingleClass<CupCtrl> {
public:
    CupCtrl();

    // --- tuning: seconds, degrees, ratios ---
    float cupUpT = 0.1f, cupDownT = 0.1f;
    float cubeRotInitAngle = 45;  // tilt at which a source arrives over its target
    float cupMoveToCupT = 0.5f, cupResetPosT = 0.5f;
    float waterOriFlowSp = 0;  // layers a second
    float clickAddRatio = 0;   // by a tap on a receiving tube
    float cupInitOperateSpRatio = 1, cupCurOperateSpRatio = 1;
    Ease CupUpEaseType = Ease::OutQuart, CupDownEaseType = Ease::OutQuart;

    // --- kept by the tubes' views ---
    float curCupUpH = 0;
    int cupMaxSort = 0;  // highest drawing order handed out

    int tempNameIndex = 0;             // for names of state machines
    std::vector<int> curInComingCups;  // tubes whose completion is being shown
    int lastComCupItemIndex = 0;       // tube of the pour that completed the level
    std::string cupItem_ABPath;
    std::vector<int> shiningColours;
    Ref<BoardTool> faucet, hint;   // props that change what a tap does
    Ref<SceneObject> cupAreaRect;  // the rows of tubes are its children
    bool isHaveComing = false;     // the way to the result screen has begun
    bool isReRanking = false;      // its colours are being dealt anew

    CupItemControl itemControl;
    CupSizeAdpatSystem cupSizeAdpatSystem;
    LevelLoader levelLoader;
    LevelDataRecoder levelDataRecoder;

    void LoadLevelCups(SceneObject* area, std::function<void()> loaded);
    void RecycleCups();
    /// Something on it has come to rest: perhaps no pour is left.
    void TellRest();
    bool IsHintPlaying() const { return hint && hint->isStartUse; }
    bool IsFaucetReady() const { return faucet && faucet->IsReady(); }
    bool IsFaucetOpen() const { return faucet && faucet->isUsing; }
    /// The first levels mark where the lifted tube can pour.
    bool IsShowPutTip() const;
    /// Restarts the board.
    void ResetAllCups();

    void AddInComingCups(int index);
    void RemoveCoimingCups(int index);
    /// The completion of that tube has been shown: once no tube pours, looks whether the level is done.
    void StartCheckLvComAfterComCup(int index);
    void StopCheckComCor();
    Routine CheckLevelCom();
    /// Brings the result of a level that was won when the app ended, now that it is entered again.
    void GoOnIfWon();

    void AddCupPushSpRatio(int factor) { cupCurOperateSpRatio = cupInitOperateSpRatio * static_cast<float>(factor); }
    void ResetCupPushSpRatio() { AddCupPushSpRatio(usualFactor); }
    int usualFactor = 1;  // by which the player has made it faster
    int remainNoComCupNum() const;

    /// Sizes and places the tubes anew for other row lengths; answers the place kept free for a new tube.
    Vec2 ResetCurCupSizeAndPos(SceneObject* area, SceneObject* reservedRow, int reservedSlot, int longestRow,
                               const std::vector<int>& cupsPerRow);
    /// Adds one tube with those layers; the record gets them when it arrives.
    void LoadCupItemInEndless(SceneObject* row, Vec2 position, int index, int slot, std::string waters);

protected:
    void OnDestroyed() override;

private:
    void ReadTuning();
    void OnBoardSounds(const Args& args);
    Routine AnnounceLevelCom();
    /// Opens the result, or, where it can't be opened, the next level.
    Routine ShowResult();

    RoutineHandle checkComRoutine;
};

inline CupSizeAdpatSystem& Sizes() { return CupCtrl::Instance().cupSizeAdpatSystem; }

}  // namespace DrombPuzzle
