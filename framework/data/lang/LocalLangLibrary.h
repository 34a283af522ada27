#pragma once
#include "engine/scene/Component.h"
#include "framework/core/settings/Languages.h"

namespace GameFramework {

/// Notes in a scene for which languages it was made.
class LocalLangLibrary : public Component {
public:
    LocalELangLibrary localLibrary = LangBit(ELangType::ZH_CN);
    FIELDS(localLibrary)
};

}  // namespace GameFramework
