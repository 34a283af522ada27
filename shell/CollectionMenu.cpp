#include "shell/CollectionMenu.h"

#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/ui/TransitionAnima.h"
#include "framework/ui/UIExtension.h"
#include "sdk/bridge/PermissionMgr.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppInfoManager.h"
#include "sdk/managers/AppUserManager.h"
#include "shell/LangSwitcher.h"
#include "shell/SettingUI.h"

using namespace GameFramework;
using namespace ZephSDK;

namespace GCFramework {

namespace {

template <class... A>
void Red(const A&... parts) {
    CLog::LogByColor(1, 0, 0, 1, parts...);
}
template <class... A>
void Green(const A&... parts) {
    CLog::LogByColor(0, 1, 0, 1, parts...);
}

}  // namespace

void CollectionMenu::OnCreated() {
    Green("申请IDFA");
    Permission::PermissionMgr::DefineRequestPermission(Permission::PermissionType::IDFA);
    Permission::PermissionMgr::DefineRequestPermission(Permission::PermissionType::Push);
    Red("GetAppChannelId:" + ToText(AppInfoManager::Instance().GetAppChannelId()));
    for (const Ref<SceneObject>& panel : {MoreGame, SingleGame})
        if (panel) panel->SetActive(false);
    if (!JumpChoiseGame) return;
    if (DefaultGame.empty()) {
        CLog::Error("跳过首页模式玩法为空");
        return;
    }
    if (UIRootCanvas) UIRootCanvas->Owner()->SetActive(false);
    GameFrameEntry::StartGame(DefaultGame, Scenes::ActiveName());
}

void CollectionMenu::OnFirstFrame() {
    AppUserManager::Instance().ShowUpdateDalogStatic();
    TransitionAnima::I().Show();
    StartRoutine(ShowLater());
    ShowLange(LangModule::LangTypeStatic == ELangType::ZH_CN || LangModule::LangTypeStatic == ELangType::ZH_TW);
    ShowChannelDifferences(GameHelp::GetAppChanneType());
    UIExtension::AddClick(btn_setting.Get(), Bind<&CollectionMenu::OpenSettings>(this));
    if (auto* settings = Owner()->GetBelow<SettingUI>(true))  // the agreement may have been opened there
        UIExtension::AddClick(settings->btn_close.Get(), Bind<&CollectionMenu::ShowOnceTip>(this));
    if (btn_article) SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowGameBanHao, {btn_article.Get()});
    Log::Info("是否显示版号信息：" + ToText(SDKToolManager::Instance().GetGameBanHaoType()));
}

void CollectionMenu::OpenSettings() {
    if (audioPlay) audioPlay->PlayButtonClick();
    if (SceneObject* panel = Owner()->Find("GameSettingUI")) panel->SetActive(true);
}

void CollectionMenu::ShowOnceTip() {
    if (imgOnceTip) imgOnceTip->Owner()->SetActive(GlobalData::ClickUserProtocol == 0);
}

/// What needs the menu's final layout.
Routine CollectionMenu::ShowLater() {
    co_await EndOfFrame();
    co_await EndOfFrame();
    SDKToolManager::Instance().U3DGameStart();
    ShowOnceTip();
    Log::Info("显示防沉迷");
    if (antiAddiction) {
        antiAddiction->InitAntiAddiction(Owner(), Owner(), false, -13);
        antiAddiction->ShowAntiAddiction("#FFFFFF");
    }
    Green("返回主页");
    GameFrameEntry::EnterHomeUI();
    // With the SDK off nobody says which game it should be.
    const bool several = AppSetting::IsIgnoreSDK || AppUserManager::IsShowGameCollection();
    Green("显示多玩法:" + ToText(several));
    Green("在线参数:" + AppInfoManager::GetOnlineConfigParams("ShowMoreGame"));
    ShowGameCollection(several);
}

void CollectionMenu::OnDestroyed() {
    if (antiAddiction) antiAddiction->CloseAntiAddiction();
}

void CollectionMenu::ShowGameCollection(bool showMore) {
    if (MoreGame) MoreGame->SetActive(showMore);
    if (SingleGame) SingleGame->SetActive(!showMore);
}

void CollectionMenu::ShowChannelDifferences(GameHelp::AppChanneType type) {
    for (ChannelDifference* each : Owner()->GetAllBelow<ChannelDifference>(true)) each->Show(type);
}

void CollectionMenu::ShowLange(bool isChinese) {
    for (LangSwitcher* each : Owner()->GetAllBelow<LangSwitcher>(true)) each->Switcher(isChinese);
}

}  // namespace GCFramework
