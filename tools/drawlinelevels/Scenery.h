#pragma once
#include "tools/drawlinelevels/Level.h"

/// What stands about and lies in the earth, for the eye only; the same for the same level.
std::string SceneryText(const LevelPlan& plan);
