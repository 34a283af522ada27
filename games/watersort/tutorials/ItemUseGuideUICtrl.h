#pragma once
#include "engine/base/Routine.h"
#include "framework/core/SingleClass.h"

namespace engine {
class ClassRegistry;
class SceneObject;
}

namespace DrombPuzzle {

class DemoColumn;
struct AnimaGuideConfig;

enum class GuideAnimType : int { TapGuide = 0, ThreeRatioGuide = 1, QucikPassGuide = 2, ComEffPreView = 3 };

/// A pour of a demonstration: from which tube into which, and how many layers of what colour.
struct GuideStepData {
    int pIndex = 0, rIndex = 0, col = 0, num = 0;
    /// "2_0_5_1"; what is no number counts as 0.
    static GuideStepData Read(const std::string& text);
};

/// Plays pours on a few tubes, again and again, inside the windows that explain something. They look like those of the
/// level behind the window.
class ItemUseGuideUICtrl : public GameFramework::SingleClass<ItemUseGuideUICtrl> {
public:
    /// What the next demonstration shows: a row of "AnimaGuideConfig". Null shows nothing.
    void SetGuideData(const AnimaGuideConfig* row, GuideAnimType type);
    /// Fills the place with tubes, as large as they fit, and begins.
    void LoadGuideDataCups(SceneObject* place);
    void ClosePropGuideUI();
    static void RegisterClasses(ClassRegistry& registry);

protected:
    void OnDestroyed() override { playing.Stop(); }  // the tubes end with their window; their skins may be gone by now

private:
    Routine Play();
    float Speed() const;

    const AnimaGuideConfig* guideConfig = nullptr;
    GuideAnimType type = GuideAnimType::TapGuide;
    std::vector<GuideStepData> guideSteps;
    std::vector<Ref<DemoColumn>> tubes;
    RoutineHandle playing;
};

}  // namespace DrombPuzzle
