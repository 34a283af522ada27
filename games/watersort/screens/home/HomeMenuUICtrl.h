#pragma once
#include "engine/base/Maths.h"
#include "engine/tween/Tween.h"
#include "framework/core/pools/PooledRows.h"
#include "framework/core/SingleClass.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "games/watersort/home/Home.h"

namespace engine {
class SceneObject;
}

class UScrollRect;
struct ChildItem;

namespace DrombPuzzle {

using GameFramework::NormalTimeHelper;
using GameFramework::TimeType;

class HomeLevelItemCtrl;
namespace UI::MainMenu {
class HomeMenuUI;
}

/// What the home screen shows and does: the path of levels, the pages beside it, and the way into the next level.
class HomeMenuUICtrl : public GameFramework::SingleClass<HomeMenuUICtrl>, public Home {
public:
    HomeMenuUICtrl();

    // --- the screen ---
    /// The entries that were there last; none before the first home screen.
    std::optional<std::set<std::string>> shownEntries;
    UI::MainMenu::HomeMenuUI* homeMenuUI() const;
    HomeScreen* Screen() const override;
    void OnInit();
    void CloseUIBefore();
    PageType directOpenPage = PageType::HomePage;
    bool tempClick = false;  // a page change is under way
    NormalTimeHelper uiShowTime{TimeType::SecTimeCount, 2};

    // --- pages that are windows of their own, each opened once in the life of the home screen ---
    void OpenSkinUI(SceneObject* page, Object* carousel);
    void OpenHomeMenuLeftUI(SceneObject* page, Object* carousel);
    void OpenTrophyPage(SceneObject* page);

    // --- the path ---
    float homeItemH = 280;         // of a level on the path
    float perHomeItemSpace = 476;  // from one to the next
    Color lockColor = Color::Hex(0x5F6174);
    int topShowLevelNum = 0;       // levels to be seen beyond the newest
    int curSelectLevelIndex = 0;   // the level that the start button plays
    int curShowIndex = 0;          // as high as the water stands
    bool onceFlgAnimIsCom = true;  // the mark of a first try has landed on its level
    bool levelUpAnimCom = true;    // the way up to a new level is done
    bool isShowLevelPro = false;   // the path runs by itself
    float waveUpT = 0, onceComFlagScaleUT = 0, onceComFlagScaleDT = 0, onceComFlagSV = 0, onceComFlagMoveT = 0;
    float sliderMoveDisRatio = 1, inertiaSliderSensitivity = 1,
          scrollSlideInMoveP = 2;  // how the path follows a finger
    void UpdateSlideParam();
    Ref<UScrollRect> homeLevelItemScroll;
    Ref<SceneObject> levelItemContent, boxKeyRect;  // the latter flies to the treasure's level
    std::optional<Vec3> championshipPosInGs;        // where points come from that a level has just brought

    /// Hangs the levels in; `over` is called with the last. `onSlide` gets the lowest and the highest level in
    /// view whenever the path has moved.
    void LoadHomeLevelItems(std::function<void()> over,
                            std::function<void(const ChildItem&, const ChildItem&)> onSlide);
    void ShowKeyLevel() override;
    void ShowKeyLevelPro() override;
    void ShowRaceLevelPro() override;
    /// False when the path can't run now; then `done` isn't called.
    bool ShowLevelPro(int levelIndex, float speed, std::function<void()> done);
    float GetShowLevelPos(int levelIndex, float contentHeight) const;
    int curShowMaxLevelIndex() const;
    HomeLevelItemCtrl* GetHomeLevelItemCtrlByIndex(int levelIndex) const;
    void UpdateCurShowLevel();
    /// In the other layout the line to the current level fills, in place of the water.
    void PlayWaveUpAnim(std::function<void()> done = {});
    void ForeceStopWaveUpAnim();
    void AfterWaveUpAnim();
    void AfterOnceFlgMoveCom();

    /// Plays the selected level.
    void StartGame();

protected:
    void OnDestroyed() override { RecycleItems(); }

private:
    void OnHomeLevelItemLoaded(SceneObject* object, int place);
    void StartLevelPath();
    void AfterUpOver();
    void ShowEventLevel(int levelIndex, std::function<void()> done);
    void StartBackTimeCount();
    void GoBack();
    void RecycleItems();

    GameFramework::ObjectPool::PooledRows levelRows;
    std::vector<Ref<HomeLevelItemCtrl>> homeLevelItems;
    int needLoadHomeItemNum = 0, loadMinLevelIndex = 1;
    float keyShakeMaxAngele = 0, keyShakeT = 0, keyFlyToLevelT = 0;
    int keyShakeV = 0;
    NormalTimeHelper backTimer{TimeType::SecTimeCount, 1};
    Tween keyTween;
    bool isOpenSkinUI = false, isOpenLeftUI = false, isOpenTrophyInsertUI = false;
};

}  // namespace DrombPuzzle
