#include "games/watersort/sticks/screens/StickModelLevelUICtrl.h"

#include "framework/ui/UIModule.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/sticks/screens/CircleListMono.h"
#include "games/watersort/sticks/screens/HomeMenu_StickModelUI.h"
#include "games/watersort/sticks/screens/StickLevelItem.h"
#include "games/watersort/sticks/screens/StickModelLevelUI.h"
#include "games/watersort/sticks/StickLevelControl.h"

namespace DrombPuzzle {

using UI::MainMenu::StickLevelItem;

namespace {

constexpr int stepsASide = 5, itemCount = 2 * (stepsASide + 1);  // and one step each along the bow
StickLevelControl& Sticks() { return StickLevelControl::I(); }

}  // namespace

void StickModelLevelUICtrl::InstanceLevelItems(SceneObject* area, std::function<void()> ready) {
    constexpr float Step = 300;
    Clear();
    list = area;
    topY = std::ceil(area->Size().y / Step) * Step;
    NHomeMenuUICtrl& home = NHomeMenuUICtrl::Instance();
    isPath = home.homeMenuUI() && home.homeMenuUI()->objMiddle.Object() == area;
    selectedOnPath = std::max(1, PlayerProgress::I().CurLevelIndex());
    const bool walks = isPath ? home.isPassLevelBack && PlayerProgress::I().WentOn()
                              : std::exchange(Sticks().LevelUp, false) && isAutoPop;
    home.onceFlgAnimIsCom = !walks;
    centre = static_cast<float>(CurSelectLevelIndex() - walks);
    rows.Fill(
        Pool(), "ui/MainMenu/items/StickLevelItem", itemCount,
        [this](SceneObject* object, int) { OnLevelItemSpawned(object); },
        [this, walks, ready = std::move(ready)] {
            SetCentre(centre);
            if (walks) WalkOn();
            CheckBtnGotoShow();
            if (ready) ready();
        },
        itemCount);
}

/// To the new level. After a first try its mark flies to the one before first.
void StickModelLevelUICtrl::WalkOn() {
    NHomeMenuUICtrl& home = NHomeMenuUICtrl::Instance();
    const bool hasFlag = isPath && PlayerProgress::I().isNeedOnceFlagAnim() && !LevelControl::I().isSkipLevel;
    if (hasFlag && home.homeMenuUI()->PlayOncePassLvEff()) return;
    home.onceFlgAnimIsCom = true;
    GotoLevel(CurSelectLevelIndex(), 0.6f);
}

void StickModelLevelUICtrl::AfterOnceFlgMoveCom() {
    if (StickLevelItem* passed = GetHomeLevelItemCtrlByIndex(PlayerProgress::I().CurMaxLevelIndex()))
        passed->ShowOnceFlg(true);
    NHomeMenuUICtrl::Instance().onceFlgAnimIsCom = true;
    GotoLevel(CurSelectLevelIndex(), 0.6f);
}

StickLevelItem* StickModelLevelUICtrl::GetHomeLevelItemCtrlByIndex(int level) const {
    for (const auto& item : levelItems)
        if (item && item->levelIndex == level) return item.Get();
    return nullptr;
}

void StickModelLevelUICtrl::OnLevelItemSpawned(SceneObject* object) {
    if (!list) return Pool().UnSpawn(object);
    ExtesionMethod::NodeInitSetV(object, list.Get());
    levelItems.emplace_back(BindItem<StickLevelItem>(object));
}

void StickModelLevelUICtrl::CloseBefore(const SceneObject* area) {
    if (list == area) Clear();
}

void StickModelLevelUICtrl::Clear() {
    moving.Stop();
    rows.Stop();
    for (const auto& item : std::exchange(levelItems, {}))
        if (item) item->Recycle();
}

// --- which levels ---

int StickModelLevelUICtrl::CurMaxLevelIndex() const {
    const PlayerProgress& path = PlayerProgress::I();
    return isPath ? path.ReachedLevel() : Sticks().CurMaxLevelIndex();
}

int StickModelLevelUICtrl::CurSelectLevelIndex() const {
    return isPath ? selectedOnPath : Sticks().CurSelectLevelIndex();
}

void StickModelLevelUICtrl::SetCurSelectLevelIndex(int level) {
    if (isPath)
        selectedOnPath = level;
    else
        Sticks().SetCurSelectLevelIndex(level);
    for (const auto& item : levelItems)
        if (item) item->RefreshSelectState();
}

// --- moving ---

void StickModelLevelUICtrl::SetCentre(float level) {
    centre = level;
    const int lowest = static_cast<int>(std::ceil(level)) - itemCount / 2;
    for (int i = 0; i < static_cast<int>(levelItems.size()); ++i) {
        StickLevelItem* item = levelItems[static_cast<size_t>(i)].Get();
        if (!item) continue;
        // each node keeps every so manieth level
        const int beyond = ((i - lowest) % itemCount + itemCount) % itemCount, shown = lowest + beyond;
        const Vec2 place = CircleListMono::GetPointPos(static_cast<float>(shown) - level, topY);
        item->RefreshLevelIndex(shown);
        item->SetPos(place);
        // it shrinks on its way out, and never comes behind the title
        const float room = (list->Size().y - place.y) / (item->gameObject->Size().y / 2);
        item->gameObject->SetLocalScale(std::clamp(room, 0.f, 1.f));
        item->gameObject->SetActive(shown > 0 && room > 0);
    }
}

bool StickModelLevelUICtrl::SetItemPos(float move) {
    const int shown = CurMaxLevelIndex() + Settings().TopShowLevelNum;
    const float last = static_cast<float>(std::max(CurMaxLevelIndex(), shown - stepsASide));
    const float wanted = centre + move * stepsASide, reachable = std::clamp(wanted, 1.f, last);
    constexpr float Stretch = 0.01f;  // what is left of a drag beyond the end
    SetCentre(reachable + (wanted - reachable) * Stretch);
    CheckBtnGotoShow();
    return wanted != reachable;
}

void StickModelLevelUICtrl::NormalItemPos() { GotoLevel(std::max(1, curMidLevelIndex()), 0.2f); }

void StickModelLevelUICtrl::GotoCurLevel() {
    SetCurSelectLevelIndex(CurMaxLevelIndex());
    GotoLevel(CurMaxLevelIndex(), 0.5f);
}

void StickModelLevelUICtrl::GotoLevel(int level, float seconds) {
    moving.Stop();
    moving =
        Tween::To([this] { return centre; }, [this](float now) { SetCentre(now); }, static_cast<float>(level), seconds)
            .OnComplete([this] { CheckBtnGotoShow(); })
            .Under(this);
}

void StickModelLevelUICtrl::CheckBtnGotoShow() {
    if (!list) return;
    const float away = static_cast<float>(CurMaxLevelIndex()) - centre;
    const bool isOutOfSight = CircleListMono::GetPointPos(away, topY).y > list->Size().y;
    const auto tell = [&](auto* window) {
        if (window) window->RefreshBtnGotoShow(isOutOfSight, !moving.Playing());
    };
    tell(GameFramework::UIModule::I().GetUI<UI::MainMenu::StickModelLevelUI>());
    tell(GameFramework::UIModule::I().GetUI<UI::MainMenu::HomeMenu_StickModelUI>());
}

}  // namespace DrombPuzzle
