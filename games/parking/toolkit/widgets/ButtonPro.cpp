#include "games/parking/toolkit/widgets/ButtonPro.h"

#include "engine/tween/Tween.h"
#include "games/parking/player/Reports.h"

namespace Proj_Tavik {

void ButtonPro::ScaleAll(float scale) {
    if (interactable) ScaleTo(Owner(), scale, 0.1f).SetEase(Ease::InOutQuad).SetUnscaled();
}

void ButtonPro::OnClick(PointerEvent&) {
    if (!interactable) return;
    onClick();
    if (addClickAudio) AudioMediator::PlayClickAudio();
}

}  // namespace Proj_Tavik
