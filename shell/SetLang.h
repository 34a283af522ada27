#pragma once
#include "engine/scene/Component.h"

/// Shows one of the menu's own texts on the text beside it, anew each time it is switched on.
class SetLang : public Component {
public:
    std::string langKey;
    FIELDS(langKey)
    void OnEnabled() override;
};
