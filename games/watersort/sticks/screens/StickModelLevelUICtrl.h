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

/// Levels on their way round: those of the path on the stick mode's home, or the mode's own in their list. A few nodes
/// stand for any number of levels, as one that leaves over the top of one side comes back on the other.
class StickModelLevelUICtrl : public GameFramework::SingleClass<StickModelLevelUICtrl> {
public:
    bool isAutoPop = false;  // its list has opened by itself, after a level

    /// `ready` once they stand.
    void InstanceLevelItems(SceneObject* list, std::function<void()> ready = {});
    /// They go, unless another screen has them by now.
    void CloseBefore(const SceneObject* list);
    bool isPath = false;
    /// The highest level that can be played, and the one that is played next.
    int CurMaxLevelIndex() const;
    int CurSelectLevelIndex() const;
    void SetCurSelectLevelIndex(int level);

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
    int selectedOnPath = 1;  // it becomes the path's level with its start
    std::vector<Ref<UI::MainMenu::StickLevelItem>> levelItems;
    float topY = 0;
    float centre = 1;  // the level at the lowest point, and parts of the way to the next
    Tween moving;
};

}  // namespace DrombPuzzle
