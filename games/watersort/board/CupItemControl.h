#pragma once
#include "engine/base/Object.h"
#include "games/watersort/board/BoardRules.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

class Column;
class CupItemCtrl;
struct CupItemData;

/// The tubes of the board in board order, and what screens, props and modes ask about all of them.
class CupItemControl : public Object {
public:
    std::vector<Ref<CupItemCtrl>> cupItemCtrls;  // a place is empty while its tube is built
    Ref<CupItemCtrl> CurSelectCupItem;           // lifted; once a target is picked, that one
    Ref<CupItemCtrl> CurEnterCupItem;            // under the finger while dragging
    /// A lifted tube is to be poured into one that still pours itself: it waits until that is home.
    struct {
        Ref<CupItemCtrl> lifted, target;
    } nextPour;
    bool isCheckDrag = false;
    int64_t dragEndFrame = -1;  // the click that belongs to its release comes in the same frame

    // --- questions ---
    bool CheckAllCupIsIdel() const;
    /// No tube pours. False while a tube is being built.
    bool CheckWaterOperateIsOver() const;
    bool CheckHaveEmptyCup() const;
    /// Tubes that are full with one colour.
    int GetCurComFillCup() const;
    CupItemCtrl* GetCupItemCtrlByIndex(int index) const;
    /// A completed tube waits to be refilled, or will soon.
    bool IsRefillDue() const;
    /// Some colour can be completed. On boards that are refilled it may be that none can.
    bool CanCompleteOne() const;
    /// A pour that leads on; none on a dead board.
    std::optional<IStep> GetNextStep() const;
    /// Out of the layers on screen.
    void GetCurCupDatas(Tubes& board) const;
    /// Level strings with the marks of hidden layers, as saved boards hold them.
    std::vector<std::string> GetCurCupStrA() const;
    bool HaveCupInRev() const;
    /// All layers of all tubes are there.
    bool IsLoaded() const;
    /// Tubes of each row.
    std::vector<int> CupsPerRow() const;

    // --- columns: the tubes, or what stands on the board instead ---
    /// In board order. A place is empty while its column is built.
    std::vector<Ref<Column>> Columns() const;
    Column* GetColumnByIndex(int index) const;
    /// Puts a new one in its place on the board: an object of `CupCtrl::cupItem_ABPath` with its layers.
    Column* BindColumn(SceneObject* object, const CupItemData& data);
    /// Nothing is selected any more, and what was lifted goes down.
    void PutDownSelected();

    // --- changes of the whole board ---
    void ResetAllCups();
    /// Deals the colours of unsorted tubes anew.
    void ResetAllCups_Endless();
    /// The level is done: one tube after the other leaps.
    void Cheer();
    void RecycleCups();
    Vec2 ResetCurCupSizeAndPos(SceneObject* area, SceneObject* reservedRow, int reservedSlot,
                               const std::vector<int>& cupsPerRow);
    void LoadCupItemInEndless(SceneObject* row, Vec2 position, int index, int slot, std::string waters);
    /// A tube more, behind that one, or one less. The two rows stay equally long.
    void InsertBehind(CupItemCtrl& cup, std::string waters);
    void TakeOut(CupItemCtrl& cup);

    void StopAllReceiveWaterAudio(bool keepId);
    void ContinueReceiveWaterAudio();
    void PlayRearrAnim();
    void StopAnim();

private:
    struct InsertedCup {
        Ref<SceneObject> row;
        Vec2 position;
        int index = 0, slot = 0;
        std::string waters;
    };
    bool LeadsOn(const Column& from, const Column& to) const;
    void OnEndlessCupSpawned(SceneObject* object, const InsertedCup& request);
    /// Places the tubes anew and keeps a place free for one with that number; none for -1.
    InsertedCup LayOutRows(int reserved);
};

}  // namespace DrombPuzzle
