#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/scene/Component.h"
#include "games/parking/cityguide/GuideSystem.h"

namespace Proj_Tavik {

/// Something in the city. While it is lit, only the guide's camera sees it, before a dark screen.
class GuideArrowTarget3D : public Component, public IArrowTargetMono {
public:
    int id = -1;
    Ref<SceneObject> target;  // to press; the object itself where none is given
    Vec2 screenPos;
    Ref<SceneObject> fingerObj;
    FIELDS(id, target, screenPos, fingerObj)
    static constexpr const char* Layer = "Enemy1";

    int Id() const override { return id; }
    Vec2 ScreenPos() const override { return screenPos; }
    bool UserUIPos() const override { return false; }
    SceneObject* Target() const override { return target ? target.Get() : Owner(); }
    bool is3D() const override { return true; }
    void Active(bool on) override;
    void BringIntoSight() const override;

    void OnFirstFrame() override;
    void OnDestroyed() override;
};

/// A place of the city that takes taps.
class GuideArrowTarget3DArea : public GuideArrowTarget3D {
public:
    FIELDS_OF(GuideArrowTarget3D)
    void Active(bool on) override;
};

/// A button or picture that hangs over such a place. The guide's screen covers it, so a box takes the taps.
class GuideArrowTarget3DUI : public GuideArrowTarget3D {
public:
    FIELDS_OF(GuideArrowTarget3D)
    void Active(bool on) override;
};

/// An element of a screen, lifted above the guide's own while it is lit.
class GuideArrowTargetUI : public Component, public IArrowTargetMono {
public:
    int id = -1;
    Ref<SceneObject> target;
    Ref<SceneObject> foucsPos;  // where the finger points; else where the step says
    Vec2 screenPos, Offset;     // pixels
    Ref<Canvas> addCanvas;      // what is lifted; the target itself where none is given
    bool waitUIOpenAni = false;
    FIELDS(id, target, foucsPos, screenPos, Offset, addCanvas, waitUIOpenAni)

    int Id() const override { return id; }
    Vec2 ScreenPos() const override;
    bool UserUIPos() const override { return static_cast<bool>(foucsPos); }
    SceneObject* Target() const override { return target ? target.Get() : Owner(); }
    bool is3D() const override { return false; }
    void Active(bool on) override;

    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    void Register();
    Routine BlinkOutline();
    Ref<SceneObject> outline;
};

}  // namespace Proj_Tavik
