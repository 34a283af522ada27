#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/parking/cityguide/ArrowTarget.h"
#include "games/parking/cityguide/GuideManager.h"

namespace Proj_Tavik {

class GuideAction;

/// Teaches the city: shows one step after the other, and waits for what ends each. What a step points at may come later
/// than the step.
class GuideSystem : public GameFramework::ControlBase<GuideSystem> {
public:
    /// The player is in the city.
    void StartGuideSystem();
    /// He leaves it: what begins meanwhile waits for his next visit.
    void StopGuideSystem();
    /// To what he hasn't done yet, unless he is on the way there. Nobody gets past a dialog that points at nothing, so
    /// this comes whenever he may have left the road: as he enters the city, as a window closes there, and when he is
    /// quicker than the guide.
    void LeadOn();
    // --- what the city tells ---
    void SendClickTarget(const SceneObject* pressed);
    void SendStarEvnet(const std::string& name);

    // --- what it is asked ---
    /// 0 is over: no step. An unknown one is locked.
    EGuideState GetGuideState(int id) const;
    bool IsAllOver = false;
    /// While he is taught, only the first place takes taps: the screen that covers the others may still be loading.
    bool MayTap(int area) const;

    // --- targets ---
    IArrowTargetMono* GetArrowMono(int id) const;
    void AddArrowMono(IArrowTargetMono& target);
    void RemoveArrowMono(const IArrowTargetMono& target);

    // --- for the steps and their screen ---
    void ShowDiglogGuide(const GuideData& step);
    void SendClickEveryWhereOver(const GuideData& step);
    bool CanCloseGuideUI(const GuideData& step) const { return guideManager->CanCloseGuideUI(step); }
    /// A step is over, or the system begins: others may follow.
    void SendGuideOver();
    void SaveData() { guideManager->OnSave(); }
    int guideContextInterval() const;  // letters a second
    bool showWholeTxt = false;

    void OnInit() override;
    void OnDispose() override;

private:
    void RefreshGuides();
    int NextStep() const;
    bool CheckAllOver() const;
    Routine PlayAllGuides();
    Routine OpenDialog(int id);

    Ref<GuideManager> guideManager;
    OrderedMap<int, IArrowTargetMono*> arrowTargets;  // they take themselves out
    OrderedMap<int, Ref<GuideAction>> guideActions;
    bool isStarted = false;
};

}  // namespace Proj_Tavik
