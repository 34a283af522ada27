#include "shell/widgets/UScrollRect.h"

#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "engine/scene/SceneObject.h"
#include "shell/widgets/DragRouting.h"

namespace {
constexpr float SmallestMove = 0.1f;
float Part(float rate) { return std::clamp(Clock::I().delta * rate, 0.f, 1.f); }
}  // namespace

// --- a row ---

void ChildItem::SetTargetPos(Vec2 position, bool smooth) {
    targetPos = position;
    if (!smooth) ForceToTarget();
}

void ChildItem::ForceToTarget() {
    SceneObject* row = RectTrans();
    if (!row) return;
    if (!isFixedX) targetPos.x = item->GetItemPosX();
    row->SetAnchoredPosition(targetPos);
}

bool ChildItem::UpdatePos(float rate) {
    SceneObject* row = RectTrans();
    if (!row) return false;
    Vec2 position = row->AnchoredPosition();
    position += (targetPos - position) * Part(rate);
    if (!isFixedX) position.x = targetPos.x = item->GetItemPosX();
    const bool arrived = std::abs(position.y - targetPos.y) <= 1;
    row->SetAnchoredPosition(arrived ? targetPos : position);
    return arrived;
}

// --- setting up ---

void UScrollRect::SetShowContent(float topHide, float downHide) {
    topHideItemPosY = topHide;
    downHideItemPosY = downHide;
}

void UScrollRect::InitData(int count, int index, float positionY, int first, int last, RangeAction rangeChanged) {
    curTarShowIndex = index;
    gotoTargetPosY = positionY;
    firstIndex = first;
    lastIndex = last;
    onShowRangeChanged = std::move(rangeChanged);
    SetBoundComPos(topHideItemPosY - perItemH, downHideItemPosY + perItemH);
    childItems.assign(static_cast<size_t>(std::max(0, count)), {});
}

void UScrollRect::InitData(std::span<IUScrollRectItem* const> items, int index, float positionY, int first, int last,
                           RangeAction rangeChanged) {
    InitData(static_cast<int>(items.size()), index, positionY, first, last, std::move(rangeChanged));
    for (size_t i = 0; i < items.size(); ++i) InitChildRect(items[i], static_cast<int>(i));
}

void UScrollRect::InitChildRect(IUScrollRectItem* item, int slot) {
    ChildItem& row = childItems.at(static_cast<size_t>(slot));
    row = {.item = item, .isFixedX = UsesFixedX()};
    if (SceneObject* object = row.RectTrans()) {
        object->SetAnchors({0.5f, 1});
        object->SetPivot({0.5f, 1});
    }
    row.SetTargetPos(GetItemInitPos(row.ShowIndex()), false);
    row.startPos = row.targetPos;
}

void UScrollRect::SetBoundComPos(float topBound, float downBound) {
    topBoundPosY = topBound;
    downBoundPosY = downBound;
}

void UScrollRect::StartRun() {
    RecordStartState();
    TellRange();
    isStartBoundBack = isAutoGoto = false;
    isStartRun = true;
}

void UScrollRect::DisableScroll() {
    isStartRun = isStartBoundBack = isAutoGoto = isMoving = isTouching = isHeld = false;
    onGotoComplete = nullptr;
    childItems.clear();
}

Vec2 UScrollRect::GetItemInitPos(int showIndex) const {
    const float steps = static_cast<float>(showIndex - curTarShowIndex);
    return {0, gotoTargetPosY + steps * Step() * (indexSortType == 0 ? 1.f : -1.f)};
}

// --- moving ---

void UScrollRect::RecordStartState() {
    bool first = true;
    for (ChildItem& row : childItems) {
        const SceneObject* object = row.RectTrans();
        if (!object) continue;
        row.startPos = object->AnchoredPosition();
        const int index = row.ShowIndex();
        if (first || row.startPos.y > topPos.y) topPos = row.startPos;
        if (first || row.startPos.y < downPos.y) downPos = row.startPos;
        maxShowIndex = first ? index : std::max(maxShowIndex, index);
        minShowIndex = first ? index : std::min(minShowIndex, index);
        first = false;
    }
}

void UScrollRect::MoveContent(bool smooth) {
    if (std::abs(moveDis) < SmallestMove) {
        moveDis = 0;
        return;
    }
    RecordStartState();
    const bool moveUp = moveDis > 0;
    for (ChildItem& row : childItems) {
        const float y = row.startPos.y;
        if (row.RectTrans() && (moveUp ? y >= topHideItemPosY : y <= downHideItemPosY)) RecycleItem(row, moveUp);
    }
    if (!ClampToBounds()) {
        overBoundResist = 0;
    } else if (isOpenBound) {
        overBoundResist = std::clamp(overBoundResist + Clock::I().delta * scrollSlideOverD, 0.f, scrollSlideOverD);
        moveDis *= 1 - overBoundResist;
    } else {
        moveDis = 0;
        return;
    }
    isMoving = smooth;
    for (ChildItem& row : childItems) row.SetTargetPos(row.startPos + Vec2(0, moveDis), smooth);
    RecordStartState();
    TellRange();
}

void UScrollRect::RecycleItem(ChildItem& row, bool moveUp) {
    const bool toHighEnd = (indexSortType == 0) != moveUp;
    int& edge = toHighEnd ? maxShowIndex : minShowIndex;
    const int oldEdge = edge;
    edge += toHighEnd ? 1 : -1;
    const bool legal = toHighEnd ? legMaxIndex == -1 || edge <= legMaxIndex : legMinIndex == -1 || edge >= legMinIndex;
    row.item->RefreshShowIndex(edge);
    row.RectTrans()->SetActive(legal);
    row.startPos = PlaceRecycledItem(moveUp, *row.RectTrans(), edge, oldEdge);
    (moveUp ? downPos : topPos) = row.startPos;
}

Vec2 UScrollRect::PlaceRecycledItem(bool moveUp, SceneObject& row, int, int) {
    const Vec2 place = moveUp ? downPos - Vec2(0, Step()) : topPos + Vec2(0, Step());
    row.SetAnchoredPosition(place);
    return place;
}

ChildItem* UScrollRect::FindItemByShowIndex(int index) {
    for (ChildItem& row : childItems)
        if (row.RectTrans() && row.ShowIndex() == index) return &row;
    return nullptr;
}

ChildItem* UScrollRect::EndRow(bool top) {
    if (indexSortType != 0 && indexSortType != 1) return nullptr;
    return FindItemByShowIndex(top == (indexSortType == 0) ? lastIndex : firstIndex);
}

bool UScrollRect::ClampToBounds() {
    const bool canPull = isOpenBound && !isStartBoundBack;
    if (moveDis < 0) {
        const ChildItem* end = EndRow(true);
        if (!end) return false;
        moveDis = std::max(moveDis, (canPull ? downBoundPosY : topBoundPosY) - end->startPos.y);
        return end->startPos.y <= topBoundPosY;
    }
    const ChildItem* end = EndRow(false);
    if (!end) return false;
    moveDis = std::min(moveDis, (canPull ? topBoundPosY : downBoundPosY) - end->startPos.y);
    return end->startPos.y >= downBoundPosY;
}

bool UScrollRect::CheckBoundBack() {
    if (!isOpenBound || isStartBoundBack) return false;
    float missing = 0;
    if (const ChildItem* end = EndRow(true); end && end->RectTrans()->AnchoredPosition().y < topBoundPosY)
        missing = topBoundPosY - end->RectTrans()->AnchoredPosition().y;
    else if (end = EndRow(false); end && end->RectTrans()->AnchoredPosition().y > downBoundPosY)
        missing = downBoundPosY - end->RectTrans()->AnchoredPosition().y;
    if (std::abs(missing) < SmallestMove) return false;
    isStartBoundBack = true;
    moveDirection = missing > 0 ? 1 : -1;
    moveDis = missing;
    MoveContent(true);
    return true;
}

void UScrollRect::StartInertia() {
    if (CheckBoundBack() || !isOpenInertia || std::abs(moveDis) < SmallestMove) return;
    moveDis = Step() * scrollSlideInMoveP * static_cast<float>(moveDirection);
    if (const ChildItem* end = EndRow(moveDis < 0))
        moveDis = moveDis < 0 ? std::max(moveDis, topBoundPosY - end->startPos.y)
                              : std::min(moveDis, downBoundPosY - end->startPos.y);
    MoveContent(true);
}

void UScrollRect::TellRange() {
    if (!onShowRangeChanged || childItems.empty()) return;
    const auto [low, high] = GetShowRange();
    onShowRangeChanged(*low, *high);
}

std::pair<const ChildItem*, const ChildItem*> UScrollRect::GetShowRange() const {
    if (childItems.empty()) return {};
    const auto legal = [this](int index) {
        return (legMinIndex == -1 || index >= legMinIndex) && (legMaxIndex == -1 || index <= legMaxIndex);
    };
    const ChildItem *low = &childItems.front(), *high = low;
    for (const ChildItem& row : childItems) {
        const int index = row.ShowIndex();
        if (!legal(index)) continue;
        if (!legal(low->ShowIndex()) || index < low->ShowIndex()) low = &row;
        if (!legal(high->ShowIndex()) || index > high->ShowIndex()) high = &row;
    }
    return {low, high};
}

// --- the finger ---

void UScrollRect::StopMoving() {
    isStartBoundBack = isMoving = false;
    RecordStartState();
}

bool UScrollRect::PrepareForInput() {
    if (!isStartRun || isStartBoundBack || isAutoGoto) return false;
    StopMoving();
    return true;
}

void UScrollRect::OnDragBegin(PointerEvent& event) {
    const bool handedOn = event.dragged && event.dragged != Owner();
    if (!vertical || handedOn) return;
    lastPointerY = event.position.y;
    moveDis = 0;
    hasMoved = false;
    if (isTouching || !PrepareForInput()) return;
    isHeld = isTouching = true;
}

void UScrollRect::OnDrag(PointerEvent& event) {
    if (!vertical) return;
    if (!PrepareForInput()) {  // once the list is free again it goes on from here
        lastPointerY = event.position.y;
        return;
    }
    isTouching = true;
    // A resting finger trembles. Once it moves the list, it moves it all the time: steps would be seen.
    const Vec2 screen = Device::ScreenSize();
    const float deadZone = hasMoved ? 0 : 10 * std::floor(std::min(screen.y / 1920, screen.x / 1080));
    const float way = event.position.y - lastPointerY;
    if (std::abs(way) < deadZone || way == 0) return;
    hasMoved = true;
    lastPointerY = event.position.y;
    lastDragTime = Clock::I().unscaledTime;
    moveDis = CanvasUnits(Owner(), way) * moveDisRatio;
    moveDirection = moveDis >= 0 ? 1 : -1;
    MoveContent(false);
    isHeld = false;
}

void UScrollRect::OnDragEnd(PointerEvent&) { EndTouch(); }
void UScrollRect::OnExit(PointerEvent&) { EndTouch(); }

void UScrollRect::EndTouch() {
    if (!std::exchange(isTouching, false)) return;
    isHeld = false;
    constexpr double Rest = 0.15;  // a finger that has come to rest leaves the list where it is
    if (Clock::I().unscaledTime - lastDragTime > Rest) moveDis = 0;
    if (PrepareForInput()) StartInertia();
}

// --- running to an index ---

bool UScrollRect::SetStartGoto(int showIndex, float positionY, float speed, std::function<void()> onComplete) {
    if (!PrepareForInput()) return false;
    autoMoveSpParam = speed;
    gotoTargetPosY = positionY;
    onGotoComplete = std::move(onComplete);
    curTarShowIndex = showIndex;
    isAutoGoto = true;
    isHeld = false;
    return true;
}

void UScrollRect::ForceStopAutoGoto() {
    isAutoGoto = false;
    CompleteGoto();
}

void UScrollRect::CompleteGoto() {
    if (const auto done = std::exchange(onGotoComplete, nullptr)) done();
}

void UScrollRect::AutoGotoStep() {
    const float step = std::min(Clock::I().delta * autoMoveSpParam, Step());
    if (const ChildItem* target = FindItemByShowIndex(curTarShowIndex)) {
        const float missing = gotoTargetPosY - target->startPos.y;
        const bool arrives = std::abs(missing) <= step;
        moveDis = arrives ? missing : std::copysign(step, missing);
        if (arrives) isAutoGoto = false;
        MoveContent(false);
        if (arrives) CompleteGoto();
        return;
    }
    const bool up = (curTarShowIndex > maxShowIndex) == (indexSortType == 1);
    moveDis = up ? step : -step;
    MoveContent(false);
}

void UScrollRect::OnUpdate() {
    if (!isStartRun || isHeld || childItems.empty()) return;
    if (isAutoGoto && !isStartBoundBack) {
        StopMoving();
        AutoGotoStep();
    }
    if (!isMoving) return;
    bool arrived = false;
    for (ChildItem& row : childItems)
        arrived = row.UpdatePos(isStartBoundBack ? boundSliderSensitivity : inertiaSliderSensitivity);
    if (arrived) {
        isMoving = false;
        if (!std::exchange(isStartBoundBack, false)) CheckBoundBack();
    }
    TellRange();
}

// --- with columns ---

int UScrollRectGrid::RowOf(int index) const {
    return static_cast<int>(std::ceil(static_cast<float>(index) / static_cast<float>(Columns())));
}

float UScrollRectGrid::ColumnX(int index) const {
    if (itemPosXs.empty()) return 0;
    const int column = std::abs(index) % Columns();
    return itemPosXs[static_cast<size_t>(column == 0 ? Columns() - 1 : column - 1)];
}

Vec2 UScrollRectGrid::GetItemInitPos(int showIndex) const {
    const float rows = static_cast<float>(RowOf(showIndex) - RowOf(curTarShowIndex));
    return {ColumnX(showIndex), gotoTargetPosY + rows * Step() * (indexSortType == 0 ? 1.f : -1.f)};
}

Vec2 UScrollRectGrid::PlaceRecycledItem(bool moveUp, SceneObject& row, int newIndex, int edgeIndex) {
    const float step = RowOf(newIndex) == RowOf(edgeIndex) ? 0 : Step();
    const Vec2 place(ColumnX(newIndex), moveUp ? downPos.y - step : topPos.y + step);
    row.SetAnchoredPosition(place);
    return place;
}
