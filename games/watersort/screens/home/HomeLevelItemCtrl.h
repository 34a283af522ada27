#pragma once
#include "framework/core/machines/ComFsmManager.h"
#include "games/watersort/data/LevelConfig.h"
#include "shell/widgets/UScrollRect.h"

namespace DrombPuzzle {

enum class LevelShowState : int { None = 0, Lock = 1, UnlockNoCom = 2, Com = 3 };

/// The picture of one level on the home screen's path.
class IHomeLevelItem {
public:
    virtual ~IHomeLevelItem() = default;
    std::function<void()> onClick;  // none while the level is locked

    virtual SceneObject* RectTrans() const = 0;
    /// Where the mark of a first try lands.
    virtual SceneObject* OncePassFlagRect() const { return nullptr; }
    virtual void RefreshShow(LevelShowState state) = 0;
    virtual void RefreshSelectState() = 0;
    virtual void RefreshShowIndex(int levelIndex) = 0;
    virtual void RefreshDiffFlag(DiffType type) = 0;
    /// The signs of events that begin or end here. Asked for every frame.
    virtual void RefreshSpecialFlag(int levelIndex) = 0;
    virtual void FlyKeyToTreasure() {}
    virtual void ShowOnceFlg(bool show) = 0;
    virtual void Recycle() = 0;

    // --- a winding path, whose line fills on the way up; the usual one is straight and has none ---
    virtual float GetItemPosX(int /*levelIndex*/) { return 0; }
    virtual void FillLinePro(std::function<void()> /*done*/) {}
    virtual void ForceComFillLinePro() {}
};

/// One level on the path: which one it shows, and whether that is locked, open or done. It follows the player's
/// progress by itself.
class HomeLevelItemCtrl : public Object, public IUScrollRectItem {
public:
    explicit HomeLevelItemCtrl(IHomeLevelItem* view) : view(view) {}

    Ref<SceneObject> imgKeyRect;

    /// Shows another level; `CreateFsm` then settles its state.
    void RefreshShowIndex(int levelIndex) override;
    void CreateFsm();
    int ShowIndex() const override { return showIndex; }
    LevelShowState ShowState() const { return showState; }
    bool IsSelect() const { return isSelect; }
    SceneObject* RectTrans() const override { return view ? view->RectTrans() : nullptr; }
    float GetItemPosX() const override { return view ? view->GetItemPosX(showIndex) : 0; }
    SceneObject* OncePassFlagRect() const { return view ? view->OncePassFlagRect() : nullptr; }
    void ShowOnceFlg(bool show);
    /// The key that was found on this level goes to the treasure's entry.
    void FlyKeyToTreasure();
    void FillLinePro(std::function<void()> done);
    void ForceComFillLinePro();
    /// The level has just been reached.
    void PlayUnlockEffect();
    /// The view goes back to its pool.
    void Recycle();

    // for its states
    LevelShowState StateByProgress() const;
    void Enter(LevelShowState state);
    void FollowSelection();
    void RefreshSpecialFlag();

protected:
    void OnDestroyed() override { machine.DestoryFsm(); }

private:
    Ref<IHomeLevelItem> view;
    GameFramework::ComFsmManager<HomeLevelItemCtrl> machine;
    int showIndex = 0;
    LevelShowState showState = LevelShowState::None;
    bool isSelect = false;
    int unlockEffect = -1;  // -1: none shows
};

}  // namespace DrombPuzzle
