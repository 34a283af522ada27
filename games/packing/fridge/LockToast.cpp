#include "games/packing/fridge/LockToast.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/data/lang/LangModule.h"
#include "sdk/bridge/SDKToolManager.h"

namespace Proj_Sarn {

void ShowAdNotReady() {
    const bool chinese = GameFramework::LangModule::I().LangType() == GameFramework::ELangType::ZH_CN;
    ZephSDK::SDKToolManager::Instance().ShowToast(chinese ? "广告没有准备好" : "The ad is not ready");
}

}  // namespace Proj_Sarn
