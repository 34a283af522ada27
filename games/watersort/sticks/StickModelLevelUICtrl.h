#pragma once
#include "engine/tween/Tween.h"
#include "framework/core/pools/PooledRows.h"
#include "framework/core/SingleClass.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

namespace UI::MainMenu {
class StickLevelItem;
}

/// The levels of the stick mode on their way round: a few nodes stand for any number of levels, as one that leaves over
/// the top of one side comes back on the other.
class StickModelLevelUICtrl : public GameFramework::SingleClass<StickModelLevelUICtrl> {
public:
    bool LevelUp = false;    // a new level was reached; the way there is shown once
    bool isAutoPop = false;  // the list has opened by itself, after a level

    /// `ready` once they stand.
    void InstanceLevelItems(SceneObject* list, std::function<void()> ready = {});
    /// They go, unless another screen has them by now.
    void CloseBefore(const SceneObject* list);
    /// They are those of the path: on the home screen, where start plays them.
    bool isPath = false;
    /// Null for one that is out of sight.
    UI::MainMenu::StickLevelItem* GetHomeLevelItemCtrlByIndex(int level) const;
    /// The mark of a first try is on its level.
    void AfterOnceFlgMoveCom();

    /// Parts of a side, forward above 0. True where the levels end.
    bool SetItemPos(float move);
    void StopMoving() { moving.Stop(); }
    /// The nearest level takes the middle.
    void NormalItemPos();
    /// Chooses the highest level that was reached, and goes there.
    void GotoCurLevel();
    void RefreshItemSelectState();
    int curMidLevelIndex() const { return static_cast<int>(std::lround(centre)); }

protected:
    void OnDestroyed() override { Clear(); }

private:
    void OnLevelItemSpawned(SceneObject* object);
    void Clear();
    void WalkOn();
    void GotoLevel(int level, float seconds);
    void SetCentre(float level);
    void CheckBtnGotoShow();

    GameFramework::ObjectPool::PooledRows rows;
    Ref<SceneObject> list;
    std::vector<Ref<UI::MainMenu::StickLevelItem>> levelItems;
    float topY = 0;
    float centre = 1;  // the level at the lowest point, and parts of the way to the next
    Tween moving;
};

}  // namespace DrombPuzzle
