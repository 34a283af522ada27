#include "games/packing/fridge/LockToast.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/data/lang/LangModule.h"
#include "sdk/bridge/SDKToolManager.h"

namespace Proj_Sarn {

void ShowAdNotReady() {
    const auto language = GameFramework::LangModule::I().LangType();
    ZephSDK::SDKToolManager::Instance().ShowToast(language == GameFramework::ELangType::ZH_CN   ? "广告没有准备好"
                                                  : language == GameFramework::ELangType::ZH_TW ? "廣告沒有準備好"
                                                                                                : "The ad is not ready");
}

}  // namespace Proj_Sarn
