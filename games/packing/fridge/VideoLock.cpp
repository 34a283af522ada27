#include "games/packing/fridge/VideoLock.h"

#include "framework/data/lang/LangModule.h"
#include "sdk/bridge/SDKToolManager.h"

namespace Proj_Sarn {

void LockByVideo(GameFramework::ModelVideoBtn& lock, Delegate<bool> played) {
    lock.RemoveVideoBtnListeners();
    lock.AddVideoPlayCallBack(std::move(played));
    lock.AddVideoBtnEvent([](bool ready) {
        if (!ready) ZephSDK::SDKToolManager::Instance().ShowToast(GameFramework::LangText("SARN_Tips_NoAd"));
    });
}

}  // namespace Proj_Sarn
