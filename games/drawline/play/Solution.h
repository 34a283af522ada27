#pragma once
#include "engine/scene/Component.h"

namespace Proj_Quib {

/// A stroke that wins the level: what guide lines show, and what tests draw.
class Solution : public Component {
public:
    std::vector<Vec2> stroke;
    FIELDS(stroke)
};

}  // namespace Proj_Quib
