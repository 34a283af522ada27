#include "common/components/UnderAgeLimitLevel.h"

#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppUserManager.h"

using ZephSDK::AppUserManager;

namespace CommonGameModule {

void UnderAgeLimitLevel::OnFirstFrame() {
    if (!m_button) return CLog::Warning("SDK:适龄提醒按钮未找到");
    if (imgs.size() < 3) return CLog::Warning("SDK:适龄提醒所需的按钮图不全");
    const bool hasNoNotice = ZephSDK::SDKToolManager::GetAppInfoPageVersion() == 2;
    const int years = hasNoNotice ? 0 : AppUserManager::GetUnderAgeLimitLevelStatic();
    if (years == 0) {
        CLog::Log("SDK:适龄提醒返回值是0，隐藏适龄提醒按钮");
        return m_button->Owner()->SetActive(false);
    }
    if (auto* image = m_button->Owner()->Get<Image>()) {
        image->SetSprite(imgs[years == 16 ? 2 : years == 12 ? 1 : 0].Get());
        image->SetAlpha(1);  // unseen until now: most phones want none
    }
    m_button->AddClick(Bind<&UnderAgeLimitLevel::OnClickBtn>(this));
}

void UnderAgeLimitLevel::OnClickBtn() { AppUserManager::ShowEligibleAgeAlertStatic(); }

}  // namespace CommonGameModule
