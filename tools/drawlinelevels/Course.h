#pragma once
#include "tools/drawlinelevels/Level.h"

/// The levels from 1 on, as the player meets them.
std::vector<LevelPlan> Course();
