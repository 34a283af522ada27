#pragma once
#include "engine/scene/Component.h"

namespace Proj_Quib {

/// Dots along the stroke that is stored with the level.
class GuideDots : public Component {
public:
    void OnCreated() override;
};

}  // namespace Proj_Quib
