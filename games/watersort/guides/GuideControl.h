#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/data/ConfigRows.h"
#include "games/watersort/modes/LevelEvents.h"

namespace engine {
class Canvas;
class ClassRegistry;
class SceneObject;
}

namespace DrombPuzzle {

struct GuideConfig;

struct GuideConst {
    enum class GuideStartType : int { Level, ConfigArgs };  // by the level's number, by a count of the caller
    enum class GuideTargetType : int { cup, prop };
};

struct GuideData {
    int addCupGuideShowLevel = 0;  // from there on the player may be made to add a tube
    FIELDS(addCupGuideShowLevel)
};
class GuideManager : public GameFramework::RecordManager<GuideData> {};

/// Points the player at tubes and props of the normal levels, step by step, by the rows of "GuideConfig". A forced step
/// lets only its target be tapped; a soft one shows the bubble of a prop until the next press.
class GuideControl : public GameFramework::ControlBase<GuideControl>, public LevelEvents {
public:
    using GuideStartType = GuideConst::GuideStartType;
    using GuideTargetType = GuideConst::GuideTargetType;

    const GuideConfig* curGuideConfig = nullptr;  // the current step; null for none
    Ref<SceneObject> guideTarget;                 // of a forced step

    /// Looks for the step and starts it. `argument` counts only for `ConfigArgs`.
    bool CheckGuide(GuideStartType start, int step, int argument, ItemType target);
    /// Its target was tapped, or the level is left. `goOn`: the next step follows.
    void GuideOver(GuideTargetType target, bool goOn);
    void RestartGuide(GuideStartType start);
    void EndGuide();

    // --- what it hears of the board ---
    void OnBoardGone() override { EndGuide(); }  // it may point at one of the tubes
    /// After some restarts it points at the tube that can be added.
    void OnRestart() override;
    void OnTap() override { GuideOver(GuideTargetType::cup, true); }
    void OnTubeAdded() override;
    void OnForcedProp() override { GuideOver(GuideTargetType::prop, true); }

    void OnInit() override { record.Find(); }
    void Updata(float elapseSeconds, float realElapseSeconds) override;
    static void RegisterClasses(ClassRegistry& registry);

private:
    bool CheckPropGuideStart(int argument);
    void StartGuide();
    void RaiseTarget();
    void LowerTarget();
    static void ShowPropTip(ItemType prop, bool on);

    GameFramework::SavedRecord<GuideManager> record;
    int curGuideStep = 1;
    float idleTime = 0;  // seconds without a press
    // of the target's canvas, before it was raised
    bool isAddCanvas = false;
    int originSort = 0;
    std::string originLayName;
};

}  // namespace DrombPuzzle
