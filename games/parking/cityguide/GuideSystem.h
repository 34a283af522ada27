#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/games/ControlBase.h"
#include "games/parking/cityguide/GuideManager.h"

namespace Proj_Tavik {

class GuideAction;

/// What a step of the guide points at, under the number that the step names.
struct IArrowTargetMono {
    virtual int Id() const = 0;
    virtual Vec2 ScreenPos() const = 0;
    virtual bool UserUIPos() const = 0;  // whether the finger goes to that point
    virtual SceneObject* Target() const = 0;
    virtual void Active(bool on) = 0;  // it stands out from all that is dark
    virtual bool is3D() const = 0;
    virtual void BringIntoSight() const {}
    virtual ~IArrowTargetMono() = default;
};

/// Teaches the city: shows one step after the other, and waits for what ends each. What a step points at may come later
/// than the step.
class GuideSystem : public GameFramework::ControlBase<GuideSystem> {
public:
    /// The player is in the city.
    void StartGuideSystem(int next);
    /// He leaves it: what begins meanwhile waits for his next visit.
    void StopGuideSystem();
    /// To the next step that he needs, 0 for none, unless he is on the way there. Nobody gets past a dialog that points
    /// at nothing, so this comes whenever he may have left the road: as he enters the city, as a window closes there,
    /// and when he is quicker than the guide.
    void LeadOn(int next);
    // --- what the city tells ---
    void SendClickTarget(const SceneObject* pressed);
    void SendStarEvnet(const std::string& name);

    // --- what it is asked ---
    /// 0 is over: no step. An unknown one is locked.
    EGuideState GetGuideState(int id) const;
    bool IsAllOver = false;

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
    bool CheckAllOver() const;
    Routine PlayAllGuides();
    Routine OpenDialog(int id);

    Ref<GuideManager> guideManager;
    OrderedMap<int, IArrowTargetMono*> arrowTargets;  // they take themselves out
    OrderedMap<int, Ref<GuideAction>> guideActions;
    bool isStarted = false;
};

}  // namespace Proj_Tavik
