#pragma once
#include <span>

#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"

/// A row that a `UScrollRect` moves about and gives ever new indices.
class IUScrollRectItem {
public:
    virtual ~IUScrollRectItem() = default;
    virtual SceneObject* RectTrans() const = 0;
    virtual int ShowIndex() const = 0;
    virtual void RefreshShowIndex(int showIndex) = 0;
    virtual float GetItemPosX() const { return 0; }
};

/// A row of the pool and where it is heading.
struct ChildItem {
    Ref<IUScrollRectItem> item;
    bool isFixedX = false;     // off: the row says where it stands across the list
    Vec2 targetPos, startPos;  // startPos: when the current move began

    int ShowIndex() const { return item ? item->ShowIndex() : 0; }
    SceneObject* RectTrans() const { return item ? item->RectTrans() : nullptr; }
    void SetTargetPos(Vec2 position, bool smooth);
    void ForceToTarget();
    /// A step towards the target; true once it is there.
    bool UpdatePos(float rate);
};

/// A vertical list over any number of indices with a few rows, which are taken from one end and put back at the other.
/// It glides on after a drag, springs back from its ends, and can run to an index by itself.
///
/// Rows hang from the top of the content: 0 is its upper edge, and lower means below 0. Set up with `SetShowContent`,
/// `InitData`, `InitChildRect` for each row and `SetBoundComPos`; `StartRun` lets it go.
class UScrollRect : public Component,
                    public DragBeginHandler,
                    public DragHandler,
                    public DragEndHandler,
                    public ExitHandler {
public:
    using RangeAction = std::function<void(const ChildItem& low, const ChildItem& high)>;

    float perItemH = 0, itemGapH = 0;
    int indexSortType = 0;                  // 0: higher indices stand higher; 1: lower
    int legMaxIndex = -1, legMinIndex = 1;  // rows outside are hidden; -1: no limit
    bool isOpenInertia = false;
    float inertiaSliderSensitivity = 1;  // how fast a glide is made, per second
    float scrollSlideInMoveP = 2;        // its length, in rows
    bool isOpenBound = false;            // the ends can be pulled, and spring back
    float boundSliderSensitivity = 50;
    float scrollSlideOverD = 1;  // how fast a pulled end grows heavy
    float moveDisRatio = 1;      // way of the list for a way of the finger
    bool vertical = true;        // takes drags
    FIELDS(perItemH, itemGapH, indexSortType, legMaxIndex, legMinIndex, isOpenInertia, inertiaSliderSensitivity,
           scrollSlideInMoveP, isOpenBound, boundSliderSensitivity, scrollSlideOverD, moveDisRatio, vertical)

    /// Rows that pass these heights are used again at the other end.
    void SetShowContent(float topHide, float downHide);
    /// `index` is the one that stands at `positionY` to begin with; `firstIndex` and `lastIndex` are the ends of the
    /// data.
    void InitData(int count, int index, float positionY, int firstIndex, int lastIndex, RangeAction onShowRangeChanged);
    void InitData(std::span<IUScrollRectItem* const> items, int index, float positionY, int firstIndex, int lastIndex,
                  RangeAction onShowRangeChanged);
    void InitChildRect(IUScrollRectItem* item, int slot);
    /// Where the rows of the two ends come to rest.
    void SetBoundComPos(float topBound, float downBound);
    void StartRun();

    /// Runs until the index stands at that height; then `onComplete`. False, and nothing happens, while the list
    /// springs back or runs already.
    bool SetStartGoto(int showIndex, float positionY, float speed, std::function<void()> onComplete);
    /// Ends a run where it is; its completion is called.
    void ForceStopAutoGoto();
    /// Lets go of the rows. `InitData` begins anew.
    void DisableScroll();

    virtual Vec2 GetItemInitPos(int showIndex) const;
    /// The legal rows with the lowest and the highest index.
    std::pair<const ChildItem*, const ChildItem*> GetShowRange() const;
    bool Moving() const { return isMoving || isAutoGoto; }

    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;
    void OnExit(PointerEvent& event) override;
    void OnUpdate() override;

protected:
    /// Puts a row that has got a new index beyond the edge row; `edgeIndex` is that one's.
    virtual Vec2 PlaceRecycledItem(bool moveUp, SceneObject& row, int newIndex, int edgeIndex);
    virtual bool UsesFixedX() const { return false; }
    float Step() const { return perItemH + itemGapH; }
    Vec2 topPos, downPos;  // of the highest and the lowest row
    float gotoTargetPosY = 0;
    int curTarShowIndex = 0;

private:
    bool PrepareForInput();
    void StopMoving();
    void RecordStartState();
    void MoveContent(bool smooth);
    void RecycleItem(ChildItem& row, bool moveUp);
    /// Shortens a move at the ends; true when the end row stands at its end or past it.
    bool ClampToBounds();
    /// The row of the upper or the lower end of the data, when it is in the pool.
    ChildItem* EndRow(bool top);
    ChildItem* FindItemByShowIndex(int index);
    bool CheckBoundBack();
    void StartInertia();
    void EndTouch();
    void AutoGotoStep();
    void CompleteGoto();
    void TellRange();

    std::vector<ChildItem> childItems;
    RangeAction onShowRangeChanged;
    std::function<void()> onGotoComplete;
    float topHideItemPosY = 0, downHideItemPosY = 0, topBoundPosY = 0, downBoundPosY = 0;
    float lastPointerY = 0, moveDis = 0, overBoundResist = 0, autoMoveSpParam = 500;
    double lastDragTime = 0;
    int firstIndex = 0, lastIndex = 0, minShowIndex = 0, maxShowIndex = 0, moveDirection = 1;
    bool isStartRun = false, isStartBoundBack = false, isAutoGoto = false, isMoving = false, isTouching = false,
         isHeld = false, hasMoved = false;
};

/// Indices in rows of fixed columns.
class UScrollRectGrid : public UScrollRect {
public:
    std::vector<float> itemPosXs;  // one for each column
    FIELDS_OF(UScrollRect, itemPosXs)
    Vec2 GetItemInitPos(int showIndex) const override;

protected:
    Vec2 PlaceRecycledItem(bool moveUp, SceneObject& row, int newIndex, int edgeIndex) override;
    bool UsesFixedX() const override { return true; }

private:
    int Columns() const { return std::max(1, static_cast<int>(itemPosXs.size())); }
    int RowOf(int index) const;
    float ColumnX(int index) const;
};
