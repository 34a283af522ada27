#include "shell/widgets/SwfitNodeMono.h"

void SwfitNodeMono::RefreshSwift(bool on, bool animate) {
    constexpr float Seconds = 0.1f;
    isOn = on;
    knobTween.Stop();
    if (imgOff) imgOff->SetAlpha(on ? 0.f : 1.f);
    if (!imgOffNodeRect) return;
    const float from = on ? closePosX : openPosX, to = on ? openPosX : closePosX,
                y = imgOffNodeRect->AnchoredPosition().y;
    imgOffNodeRect->SetAnchoredPosition({animate ? from : to, y});
    if (animate)
        knobTween = MoveAnchoredAxisTo(imgOffNodeRect.Get(), Axis::X, to, Seconds)
                        .SetEase(Ease::OutExpo)
                        .SetUnscaled()
                        .Under(this);
}
