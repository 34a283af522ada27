#pragma once
#include "framework/core/machines/ComFsmManager.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/board/BoardTool.h"
#include "games/watersort/data/ConfigRows.h"
#include "games/watersort/data/MainFunPropManagers.h"
#include "games/watersort/data/SaveRecords.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

class CupItemControl;
class MainFunUICtrl;
struct ItemConfig;
namespace UI::MainMenu {
class MainFunPropItem;
}

/// The face of a prop's button.
enum class ItemState : int { None, NormalBtn, NormalBtnGray, VideoBtn, VideoBtnGray, ForceGuide };

/// One of the five helpers below the board: how many the player holds, whether it may be used now, and what using it
/// does.
///
/// A use begins with `UseDirect` and ends with `UseOver`.
class MainFunPropControl : public BoardTool {
public:
    const ItemType propType;
    int unlockLv = 0, initNum = 0, addNumByAD = 0, videoID = 0;
    bool isNeedGray = false;  // the grey button looks dimmed and explains itself when it is tapped
    std::string iconName, iconAtlasName;
    int rawIndex = 0;  // place among the buttons, from 0
    float posX = 0;
    Ref<UI::MainMenu::MainFunPropItem> mainFunPropItem;
    ItemState curItemState = ItemState::None;
    bool isShowTipGuide = false, isStartForceGuide = false;
    std::string guideStr, grayTipStr;
    float introTime = 0;  // seconds for which a new prop still says what it does

    bool IsUnlock() const { return Data().isUnlock; }
    int curHaveNum() const { return Data().curHaveNum; }
    void SetCurHaveNum(int count);

    virtual bool IsCanClickItem() const;
    /// Takes `num` from those held; nothing happens with fewer.
    virtual void Use(int num, bool fromButton);
    /// Takes none. `report`: the use is reported as a cost. False when there was nothing to do.
    bool UseDirect(int num, bool report) { return StartUse(0, num, report); }
    /// After a watched video.
    void UseItemByAD();
    void AddItemNum(int num, bool report);
    /// The running use can't be done: it ends, and what it has cost comes back.
    void GiveBack();
    virtual std::string GetGuideStr() const { return guideStr; }
    virtual std::string GetGrayTipStr() const { return grayTipStr; }
    /// Once the level is high enough; it then brings a few along.
    void CheckUnlockItem();

    // --- its button ---
    void AfterLoadMainFunItem(SceneObject* object);
    void SetPosX(float x);
    void RecycleItem();
    void CreateFsm();

protected:
    /// The concrete prop sets its own texts and icon afterwards, then calls `Begin`.
    explicit MainFunPropControl(ItemType type);
    void Begin();

    static CupItemControl& Cups();
    static MainFunUICtrl& Screen();

    virtual MainFunPropData& Data() = 0;
    const MainFunPropData& Data() const { return const_cast<MainFunPropControl*>(this)->Data(); }
    /// Takes over what an earlier release has kept.
    virtual void ReadOldPropData(const PropData&) {}
    virtual bool IsOffered() const { return true; }
    /// Starts the effect; false when it can't be done and `GiveBack` was called.
    virtual bool PropOperate() = 0;

    void ReportItemCost(int num);
    void ReportItemGet(int num);

private:
    bool StartUse(int payment, int num, bool report);
    template <ItemState Face>
    friend class PropButtonState;
    /// Every frame of its button; answers the face to show next.
    ItemState Step(ItemState face);

    const ItemConfig* itemConfig = nullptr;
    int paid = 0;          // for the running use
    bool isBegun = false;  // its cost has been reported
    GameFramework::ComFsmManager<MainFunPropControl> fsmManager;
};

/// A prop with its saved record.
template <class Manager>
class SavedProp : public MainFunPropControl {
protected:
    using MainFunPropControl::MainFunPropControl;
    auto& Record() {
        if (!record) record.Find();
        return *record;
    }
    MainFunPropData& Data() override { return Record(); }

private:
    GameFramework::SavedRecord<Manager> record;
};

}  // namespace DrombPuzzle
