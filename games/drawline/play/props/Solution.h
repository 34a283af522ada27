#pragma once
#include "engine/scene/Component.h"

namespace Proj_Quib {

/// A stroke that wins the level: what guide lines show, and what tests draw.
class Solution : public Component {
public:
    std::vector<Vec2> stroke;
    Vec2 enough{0, 1};  // the part of it, from 0 to 1, that wins as well: who finds that gets all stars
    FIELDS(stroke, enough)
};

}  // namespace Proj_Quib
