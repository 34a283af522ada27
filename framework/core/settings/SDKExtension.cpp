#include "framework/core/settings/SDKExtension.h"

#include "framework/tools/AppHooks.h"

namespace GameFramework {

bool SDKExtension::IsOpen(SDKOpenFunction function, bool refresh) {
    return (refresh ? appHooks.askSdkFunctionOpen : appHooks.isSdkFunctionOpen)(static_cast<int>(function));
}

void SDKExtension::BindFunctionBtn(SDKOpenFunction function, const std::vector<Object*>& buttons, const Args& args) {
    appHooks.bindFunctionButtons(static_cast<int>(function), buttons, args);
}

}  // namespace GameFramework
