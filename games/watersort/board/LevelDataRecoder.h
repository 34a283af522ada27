#pragma once
#include "engine/base/Object.h"
#include "games/watersort/board/BoardRules.h"

namespace DrombPuzzle {

class CupItemCtrl;

/// The truth of the board while a level is played: the colours of every tube. The tubes' pictures follow it.
///
/// Asking for a tube or layer that isn't there yet makes it. Where there is no board, changes do nothing and questions
/// get the neutral answer.
class LevelDataRecoder : public Object {
public:
    Tubes curCupDatas;
    Tubes originCupDatas;                     // where a restart goes back to
    std::vector<std::string> cupStepRecoder;  // the pours that led here: `StepRecord` texts, oldest first
    int changes = 0;                          // pours and undos so far

    // --- pours ---
    void PushWater(int from, int to, int count, int colour, int pushType);
    /// Takes back a pour, given as it was made.
    void RevocaWater(int from, int to, int count, int colour, int pushType, bool check);

    /// A pour of the player's begins.
    void RecodeCupStep(int from, int to, int amount, int colourId, int pourType, int recordType);
    /// An endless mode has put in a tube behind that one.
    void StepCorrect(int startIndex, int insertedAfter);

    // --- the whole board ---
    void Restart();
    void ClearCupDatas();
    /// The start position, out of this record or out of the layers on screen.
    void RecordOriginLevelDatas(bool fromRecord);
    void UpdateLevelDatas(const Tubes& board);
    void CopyLevelDatas(Tubes& board) const;

    // --- one tube ---
    void AddCupData(int index);
    void AddCupData(int index, int layer, int colour);
    void ClearCupData(int index);
    void RemoveCupData(int index);
    void InsertCupData(int index, std::string_view text);
    void RefreshCupData(int index, std::string_view text);
    /// Record to pictures; a complete tube only with `force`.
    void SyncCupData(CupItemCtrl* cup, bool force);
    /// Pictures to record.
    void SyncCupDataToList(CupItemCtrl* cup);

    // --- questions ---
    /// Without making it.
    const Tube& TubeAt(int index) const;
    const Tube* GetCupData(const CupItemCtrl* cup);
    Tube& GetCupData(int index);
    int GetCurWaterNum(int index) const;
    bool CheckIsPure(int index) const;
    /// Length of the run at the top or bottom; its slots go into `slots`.
    int CurCanPushNum(int index, bool top, std::vector<int>* slots = nullptr) const;
    /// Its colour, 0 for an empty tube.
    int GetPareOperateColorID(int index, bool top, std::vector<int>* slots = nullptr) const;
    std::string GetCupDataStr(int index) const;
    bool IsTubeFullOneColour(const CupItemCtrl* cup) const;

    /// Starts the quick pass when at most one tube still mixes colours; true when it starts now.
    bool CheckCanPassLevelCom();
    /// Writes the tube's completion marks.
    void RefreshCupState(CupItemCtrl* cup);

private:
    static bool IsRecordLocked();
    static int CapacityOf(int index);
    void CheckAfterPour(int index);
    void RefreshLevelCom();
};

}  // namespace DrombPuzzle
