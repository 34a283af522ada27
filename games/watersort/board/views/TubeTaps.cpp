#include "games/watersort/board/views/TubeTaps.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {

using GameFramework::UIExtension;

namespace {

bool IsDragOn() { return Switches().isOpenDragPush; }
Ref<CupItemCtrl>& Entered() { return CupCtrl::Instance().itemControl.CurEnterCupItem; }

}  // namespace

void TubeTaps::Listen() {
    SceneObject* object = tube->gameObject.Get();
    const auto run = [this](std::function<void()> ICupItem::*action) {
        return Delegate<PointerEvent&>(tube, [this, action] {
            if (tube->*action) (tube->*action)();
        });
    };
    UIExtension::AddClick(object, {tube, [this] { Click(); }});
    UIExtension::AddDown(object, run(&ICupItem::onClickDown));
    UIExtension::AddUp(object, run(&ICupItem::onClickUp));
    UIExtension::AddEnter(object, {tube, [this] { Enter(); }});
    UIExtension::AddExit(object, {tube, [this] { Exit(); }});
}

void TubeTaps::Click() {
    if (isClicking || !tube->onClick || !LevelControl::I().levelLoadCom) return;
    isClicking = true;
    Guarded("tube", [click = tube->onClick] { click(); });  // the tube's logic may bind another one meanwhile
    isClicking = false;
}

void TubeTaps::Enter() {
    if (IsDragOn()) Entered() = tube->itemCtrl;
}

void TubeTaps::Exit() {
    if (IsDragOn() && Entered() == tube->itemCtrl) Entered() = nullptr;
}

bool TubeTaps::IsTouchedAtHome() const {
    const SceneObject& object = *tube->gameObject;
    const SceneObject* row = object.Parent();
    const Canvas* window = row ? Canvas::Of(row) : nullptr;
    if (!window) return false;
    const Vec2 size(Sizes().CupRankSpaceW(), object.Size().y);
    const Vec2 origin = Vec2(object.LocalPosition()) - tube->AnchoredPosition();
    return std::any_of(Input::Touches().begin(), Input::Touches().end(), [&](const Touch& touch) {
        if (touch.phase != TouchPhase::Began) return false;
        const Vec2 away = ScreenToLocal(*row, touch.position) - origin - tube->itemCtrl->cupItemData.initPos;
        if (std::abs(away.x) > size.x / 2 || away.y > 0 || away.y < -size.y) return false;
        const std::vector<SceneObject*> hits = Pointers::HitsAt(touch.position);
        return hits.empty() || (hits.front()->IsUnder(window->Owner()) && !Pointers::Taker<ClickHandler>(hits.front()));
    });
}

}  // namespace DrombPuzzle
