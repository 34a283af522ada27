#pragma once
#include "engine/base/Maths.h"
#include "framework/core/games/ControlBase.h"

namespace engine {
class Image;
class SceneObject;
}

namespace DrombPuzzle {

namespace UI::MainMenu {
class ForceGuideUI;
}

/// The hole in the guide's cover.
class IHoleShape {
public:
    virtual ~IHoleShape() = default;
    virtual void DigHole(Image& hole) const = 0;
};
struct CircleHoleShape : IHoleShape {
    explicit CircleHoleShape(float radius) : radius(radius) {}
    void DigHole(Image& hole) const override;
    float radius;
};
struct RectHoleShape : IHoleShape {
    explicit RectHoleShape(Vec2 size) : size(size) {}
    void DigHole(Image& hole) const override;
    Vec2 size;
};

struct ForceGuideData {
    Ref<SceneObject> targetRect;
    std::shared_ptr<const IHoleShape> holeShape;
    float maskAphaValue = 0.8f;
    std::function<void()> ClickGuideTar;                     // when the target is tapped, which it then is itself, too
    std::function<void(SceneObject&)> SetClickCallBackArea;  // once: adjusts the place that takes taps
};

/// Darkens the screen but for one place, which alone can be tapped.
///
///     entry.guide = [](SceneObject& button) { return ForceGuideCtrl::PointAt(button, LangText("EndgameGuideT")); };
class ForceGuideCtrl : public GameFramework::ControlBase<ForceGuideCtrl> {
public:
    ForceGuideData forceGuideData;  // the last that was shown

    /// A round hole over a button, a hand, and a text below it. A tap on the button closes the guide.
    static bool PointAt(SceneObject& button, const std::string& text = "");

    /// True when the guide stands.
    static bool ShowGuiCircleView(SceneObject* target, std::function<void()> onTap, float radius, float darkness);
    static bool ShowGuiRectView(SceneObject* target, std::function<void()> onTap, float width, float height,
                                float darkness);
    /// For the guides that are shown from now on.
    static void SetClickAreaRect(std::function<void(SceneObject&)> adjust);
    static void SetHandRectPos(float x, float y, float z = 0);
    static void SetGuideTexShow(const std::string& text, float x, float y);
    static void CloseForceGuideUI();

private:
    static bool Show(SceneObject* target, std::function<void()> onTap, std::shared_ptr<const IHoleShape> hole,
                     float darkness);
    static UI::MainMenu::ForceGuideUI* Window();
};

}  // namespace DrombPuzzle
