#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"

namespace CommonGameModule {

/// Shows the app's age rating on a home screen, where the SDK wants one; a tap opens its notice.
class UnderAgeLimitLevel : public Component {
public:
    Ref<Button> m_button;
    std::vector<Ref<Sprite>> imgs;  // for 8, 12 and 16 years
    FIELDS(m_button, imgs)

    void OnFirstFrame() override;

private:
    void OnClickBtn();
};

}  // namespace CommonGameModule
