#include "framework/components/AntiAddiction.h"

#include "engine/base/FieldText.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

void AntiAddiction::OnFirstFrame() {
    if (!shown) Owner()->SetActive(false);  // a menu may have shown it before its first frame
}

std::string AntiAddiction::DefaultText() const {
    constexpr const char* tips1 =
        "抵制不良游戏,拒绝盗版游戏.注意自我保护,谨防受骗上当.适度游戏益脑,沉迷游戏伤身.合理安排时间,享受健康生活。";
    constexpr const char* tipsBy8 = "本游戏适合8周岁(含)以上的用户使用，为了您的健康，请合理控制游戏时间。";
    return appHooks.underAgeLimitLevel() == 0 ? std::string(tips1) + tipsBy8 : tips1;
}

void AntiAddiction::InitAntiAddiction(SceneObject* parent, SceneObject* area, bool isTop, float offsetY) {
    if (IsShowAntiAddiction) return;
    constexpr float stripHeight = 50;
    UIrect = area;
    SceneObject& strip = *Owner();
    strip.SetParent(parent, Keep::Local);
    strip.SetLocalScale(1);
    const bool besideNotch = AppSetting::IsBangs && !AppSetting::IsPortrait;
    strip.SetWidth(area->Size().x + (besideNotch ? 2 * AppSetting::BangsPixel : 0));
    strip.SetAnchoredPosition({0, isTop ? offsetY : -(area->Size().y - stripHeight + offsetY)});
}

bool AntiAddiction::CheckCanShow() {
    constexpr int publicInfoPage = 2;
    if (appHooks.appInfoPageVersion() != publicInfoPage) return appHooks.isChinaPhone();
    CLog::Log("显示防沉迷失败----启用公共信息页");
    return false;
}

void AntiAddiction::ShowAntiAddiction(const std::string& contentColor, const std::string& content) {
    if (std::exchange(IsShowAntiAddiction, true)) {
        CLog::Log("已经显示过防沉迷提示了");
        return;
    }
    if (!CheckCanShow() || !AntiAddictionTxt) return;
    Color color;
    ReadField(contentColor, color);  // stays white for a text that is no colour
    AntiAddictionTxt->SetColor(color);
    AntiAddictionTxt->SetText(content.empty() ? DefaultText() : content);
    shown = true;
    Owner()->SetActive(true);
    StartRoutine(ChangeAntiAddictionTxtDoT());
}

Routine AntiAddiction::ChangeAntiAddictionTxtDoT() {
    co_await NextFrame();  // the strip may not have its width before
    const float area = UIrect ? UIrect->Size().x : Owner()->Size().x;
    AntiAddictionTxtTweener =
        MoveAnchoredTo(AntiAddictionTxt->Owner(), {-AntiAddictionTxt->PreferredWidth() - area, 0}, 20);
    AntiAddictionTxtTweener.SetEase(Ease::Linear).SetLoops(-1);
}

void AntiAddiction::CloseAntiAddiction() {
    if (!IsShowAntiAddiction || std::exchange(IsCloseAntiAddiction, true)) return;
    Owner()->SetActive(false);
    AntiAddictionTxtTweener.Stop();
}

}  // namespace GameFramework
