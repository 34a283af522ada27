#pragma once
#include "tools/drawlinelevels/Level.h"

/// The level as a scene, as content/README.md describes them.
std::string SceneText(const LevelPlan& plan);
