#include "framework/patches/PatchHooks.h"

#include "framework/patches/ContentUpdate.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {

void FillPatchHooks() { appHooks.updateContent = &CommonGameModule::Patch::ContentUpdate::Begin; }

}  // namespace GameFramework
