#pragma once
#include "engine/base/ClassRegistry.h"

namespace CommonGameModule::Debugger {

void RegisterDebugClasses(ClassRegistry& registry);

}  // namespace CommonGameModule::Debugger
