#include "tools/drawlinelevels/Course.h"

std::vector<LevelPlan> Course() { return Ideas(); }
