#pragma once
#include "engine/canvas/Button.h"
#include "engine/tween/Tween.h"
#include "framework/core/time/NormalTimeHelper.h"

// Components that screens carry, each for one thing.
namespace DrombPuzzle {

/// A pressed button grows smaller, and all pictures on it darker.
class BtnChildGray : public Component, public PressHandler, public ReleaseHandler, public ExitHandler {
public:
    bool isOpenGrayAnim = true, isOpenScaleAnim = true;
    FIELDS(isOpenGrayAnim, isOpenScaleAnim)

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPress(PointerEvent&) override;
    void OnRelease(PointerEvent&) override;
    void OnExit(PointerEvent&) override { Restore(); }

private:
    void Restore();
    void Scale(float to);
    bool CanPress() const { return button && button->CanInteract(); }

    Ref<Button> button;
    Color tint;
    std::vector<std::pair<Ref<Graphic>, Color>> savedColors;  // while it is pressed
    Tween pressTween;
};

/// Buys at once, where windows lie over it: the second tap of a double tap that closes one means nothing here.
class RestsUnderWindows : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnWindowClosed(const Args&);
};

/// Ends endless sounds that nobody keeps any more.
class AudioSpecialDeal : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Check();
    Ref<SceneObject> audioRoot;
    GameFramework::NormalTimeHelper secondTimer{GameFramework::TimeType::EverySec};
};

/// Hides things while films of the stick mode are recorded.
class VideoVersionHide : public Component {
public:
    std::vector<Ref<SceneObject>> objs;
    FIELDS(objs)
    void OnCreated() override;
};

/// Tries other speeds of the wheel of fortune, in a scene that has one of these.
class WheelConfigTool : public Component {
public:
    struct SpedData {
        float t = 0, rotValue = 0;  // seconds, degrees
        /// "0.4 120"
        friend bool ReadField(std::string_view text, SpedData& into) {
            Vec2 both;
            return engine::ReadField(text, both) && (into = {both.x, both.y}, true);
        }
    };
    static inline Ref<WheelConfigTool> I;
    std::vector<SpedData> wheelAddSpeValue;
    int wheelTempSped = 0, wheelTempSpedT = 0;
    bool isUseConfig = false;
    FIELDS(wheelAddSpeValue, wheelTempSped, wheelTempSpedT, isUseConfig)
    void OnCreated() override { I = this; }
};

}  // namespace DrombPuzzle
