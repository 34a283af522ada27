#include "games/packing/fridge/LockToast.h"

#include "framework/data/lang/LangModule.h"
#include "sdk/bridge/SDKToolManager.h"

namespace Proj_Sarn {

void ShowAdNotReady() { ZephSDK::SDKToolManager::Instance().ShowToast(GameFramework::LangText("SARN_Tips_NoAd")); }

}  // namespace Proj_Sarn
