#pragma once
#include "games/parking/cityguide/GuideManager.h"

namespace Proj_Tavik {

struct IArrowTargetMono;

/// Carries out a step: it lights up what is to be pressed, tells what to do, and waits for it.
class GuideAction : public Object {
public:
    explicit GuideAction(GuideData& step) : data(step) {}
    GuideData& data;

    /// Only a locked step changes.
    void SetGuideState(EGuideState state);
    /// Begins it if it is due and all its targets are there.
    void Play();
    /// The player goes away from it; the next `Play` begins it anew.
    void Suspend();
    /// While it runs, one of its targets has come again.
    void PointAgain(IArrowTargetMono& target);
    void SendOver(EGuideOver kind, const std::string& name);
    void FinishGuide();

protected:
    void OnDestroyed() override { StopListening(); }

private:
    bool TryShow();
    void LightTargets(bool on) const;
    void OnTouch(float x, float y);
    void StopListening();
    bool listens = false;
};

}  // namespace Proj_Tavik
