#include "sdk/managers/AppUserManager.h"

#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/settings/ResourceCollection.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileCryptoHelper.h"
#include "framework/ui/UIModule.h"
#include "sdk/bridge/EvaluateUI.h"
#include "sdk/bridge/LoginRecords.h"
#include "sdk/bridge/SdkDefine.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/bridge/Util.h"
#include "sdk/managers/AppInfoManager.h"
#include "sdk/managers/IAntiAddiction.h"

namespace ZephSDK {

using namespace GameFramework;
using Login::ILoginProcedure;
using Login::LoginUserData;

void AppUserManager::OnCreated() {
    RECEIVE_BY_NAME(loginCallback);
    RECEIVE_BY_NAME(serverNoUiLoginCallBack);
    RECEIVE_BY_NAME(serverLoginResultCallBack);
    RECEIVE_BY_NAME(serverLoginStateExitCallBack);
    RECEIVE_BY_NAME(serverNoUiLoginAccountExitCallBack);
    RECEIVE_BY_NAME(serverLoginUserOverCallBack);
    RECEIVE_BY_NAME(certificationDialogCallback);
    if (auto* notice = BuiltIn::Load<Template>("AntiAddiction"))
        antiAddiction = notice->Make(Owner())->GetBelow<IAntiAddiction>(true);
    ListenToServer();
}

void AppUserManager::OnDestroyed() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::HttpServerErrorCode,
                                       Bind<&AppUserManager::HttpServerErrorCode>(this));
}

void AppUserManager::ListenToServer() {
    ZephSDKManager::ListenAnew(GlobalEventType::HttpServerErrorCode, Bind<&AppUserManager::HttpServerErrorCode>(this));
}

// --- login ---

void AppUserManager::LoginComStatic_Override(int inOrOut, Delegate<int, std::string> callBack) {
    LoginCallBack = std::move(callBack);
    LoginComStatic(inOrOut);
}

bool AppUserManager::ShowLogin_Override() { return !AppSetting::IsVersionPackage && ShowLogin(); }

void AppUserManager::loginCallback(const std::string& data) {
    CLog::SDKLog("Login:收到登陆回调" + Length(data));
    const auto payload = Util::DataParse(data, true);
    if (!payload) CLog::Warning("登录回调数据解析异常no JSON object");
    const int code = payload ? payload->Int("code") : 0;
    const std::string userInfo = payload ? payload->Text("userInfo") : "";
    if (ILoginProcedure::current)
        ILoginProcedure::current->loginCallback(code, userInfo);
    else
        CLog::Warning("登录流程为null");
    const auto callBack = std::exchange(LoginCallBack, {});
    callBack(code, userInfo);
}

int AppUserManager::ParseLoginCode(const std::string& data, const std::string& key) {
    if (data.empty() || key.empty()) {
        CLog::Warning("ParseLoginCode: Invalid input data or key");
        return 0;
    }
    const auto payload = Util::DataParse(data, true);
    const auto code = payload ? ParseInt(payload->Text(key)) : std::nullopt;
    if (!code) CLog::Warning("ParseLoginCode: Failed to parse login code for key: " + key);
    return code.value_or(0);
}

void AppUserManager::serverNoUiLoginCallBack(const std::string& data) {
    CLog::SDKLog("Login:收到3.0serverNoUiLoginCallBack登陆回调" + Length(data));
    loginCallBack(ParseLoginCode(data, "state"));
}

void AppUserManager::serverLoginResultCallBack(const std::string& data) {
    CLog::SDKLog("Login:收到serverLoginResultCallBack3.0登陆回调" + Length(data));
    loginCallBack(ParseLoginCode(data, "type"));
}

std::optional<LoginUserData> AppUserManager::ReadUser() {
    std::string error;
    const auto info = Util::ReadRecord<SDKLoginInfo>(ServerLoginGetUserInfoStatic(), &error);
    if (!info) {
        CLog::Error("Login:登录异常，SDK返回的用户信息无法解析" + error);
        return {};
    }
    CLog::Log("Login:解析SDK用户信息");
    static const std::map<int64_t, const char*> accountTypes = {{21, "2"}, {22, "1"},  {23, "7"}, {26, "5"},
                                                                {27, "8"}, {28, "11"}, {50, "0"}};
    LoginUserData user;
    if (info->accountInfo.empty()) {
        CLog::Error("Login:登录异常，SDK返回的accountInfo账号信息为空");
    } else {
        const auto& account = info->accountInfo.front();
        const auto type = accountTypes.find(int64_t{account.type} * 10 + account.subType);
        if (type != accountTypes.end()) user.type = type->second;
    }
    user.userId = info->userId;
    user.deviceId = info->userInfo.deviceId;
    if (user.type == "0") {
        CLog::Log("Login:当前账号是游客，设备ID作为userid");
        user.userId = user.deviceId;
    }
    CLog::Log("Login:登录用户信息 type[" + user.type + "]");
    return user;
}

void AppUserManager::loginCallBack(int code) {
    CLog::SDKLog(Format("Login:3.0登陆结果{0}", code));
    const auto user = code == 1 ? ReadUser() : std::nullopt;
    if (code == 1 && !user) code = 0;  // a login without a user is none
    if (ILoginProcedure::current) ILoginProcedure::current->loginCallback3p0(code, user ? &*user : nullptr);
}

void AppUserManager::serverLoginStateExitCallBack() {
    CLog::FrameworkLog("收到登出回调：serverLoginStateExitCallBack");
    FileCryptoHelper::ClearLocalData();
    Device::Quit();
}

void AppUserManager::serverNoUiLoginAccountExitCallBack() {
    CLog::FrameworkLog("收到登出回调：serverNoUiLoginAccountExitCallBack");
    Util::DeleteLoginInfo();
    if (ILoginProcedure::current) ILoginProcedure::current->SdkLinginExitCallBack();
}

void AppUserManager::serverLoginUserOverCallBack() {
    CLog::FrameworkLog("收到注销回调：serverLoginUserOverCallBack");
    SDKLoginOutUserOver();
    // Whatever the game does: the data of a cancelled account don't stay on the device.
    if (ILoginProcedure::current) Guarded("login", [] { ILoginProcedure::current->SdkLinginOutCallBack(); });
    FileCryptoHelper::ClearLocalData();
}

void AppUserManager::HttpServerErrorCode(const Args& args) {
    if (args.Count() < 2) return;
    const int code = args[0].As<int>();
    if (code != 1004 && code != 1006 && code != 1019 && code != 3302) return;
    ILoginProcedure::IsLoginInvalid = true;
    const Ref procedure = ILoginProcedure::current;
    if (procedure) procedure->LoginInvalid();
    if (procedure) procedure->LoginInvalid(code);
}

// --- sharing ---

bool AppUserManager::IsShowShare_Override() { return !AppSetting::IsVersionPackage && IsShowShare(); }

void AppUserManager::ShowShare(const std::string& defaultTitle, const std::string&) {
    std::string title = AppInfoManager::GetOnlineConfigParams("EnShare");
    if (title.empty()) title = defaultTitle;
    const std::string link = GetShareUrl();
    ShareText(title + link, title + link, link);
}

void AppUserManager::ShowShareApp(int shareType, const std::string& title, const std::string& content) {
    const Texts none;
    ShowShareApp(shareType, title, content, &none);
}

void AppUserManager::ShowShareApp(int shareType, const std::string& title, const std::string& content,
                                  const Texts* args) {
    ShowShareApp(shareType, title, content, "", args);
}

void AppUserManager::ShowShareApp(int shareType, const std::string& title, const std::string& content,
                                  const std::string& shareImg, const Texts* args) {
    ShareApp(shareType, title, content, shareImg, args, args ? static_cast<int>(args->size()) : 0);
}

void AppUserManager::WXShareAppMessage(const std::string& title, const std::string& imgURL) {
    ShareApp(0, title, "", imgURL, nullptr, 0);
}

void AppUserManager::FirebaseDynamicLinks(const std::string& title, const std::string& content,
                                          const std::string& urlparam) {
    GameShareDynamicLinks(ToJson(DynamicLinksData{title, content, urlparam}));
}

bool AppUserManager::IsShowGameCollection() { return AppInfoManager::ShowMoreGameStatic(); }

// --- age and real name ---

void AppUserManager::ShowCertificationDialog_M(Delegate<int, int> callback) {
    m_certificationDialogCallback = std::move(callback);
    ShowCertificationDialog();
}

void AppUserManager::certificationDialogCallback(const std::string& data) {
    CLog::SDKLog("收到实名认证回调:certificationDialogCallback" + Length(data));
    const Payload payload = Util::DataParse(data, true).value_or(Payload());
    m_certificationDialogCallback(payload.Int("type"), payload.Int("status"));
}

void AppUserManager::ShowAntiAddiction(bool isTop, float offsetY, const std::string& contentColor,
                                       const std::string& txtContent) {
    if (SDKToolManager::GetAppInfoPageVersion() == 2) return CLog::SDKLog("显示防沉迷失败----启用公共信息页");
    if (!antiAddiction) return;
    UIModule& ui = UIModule::I();
    antiAddiction->InitAntiAddiction(ui.GetUINode(EUINode::UIMessage), ui.UIRoot.Get(), isTop, offsetY);
    antiAddiction->ShowAntiAddiction(contentColor, txtContent);
}

void AppUserManager::CloseAntiAddiction() {
    if (antiAddiction && SDKToolManager::GetAppInfoPageVersion() != 2) antiAddiction->CloseAntiAddiction();
}

// --- the store rating ---

bool AppUserManager::IsCanShowEvaluate() {
    const auto refuse = [](const char* why) {
        CLog::SDKLog("显示评价失败----" + std::string(why));
        return false;
    };
    const auto isOpen = [](SDKOpenFunction function) {
        return ZephSDKManager::Instance().GetSDKOpenFunctionState(function);
    };
    const std::string version = AppInfoManager::GetOnlineConfigParams("pingjia2020");
    if (SDKToolManager::GetNetworkingStateStatic() == 0) return refuse("网络未打开");
    if (GlobalData::IsShowEvaluate != 0) return refuse("已经弹出了评价");
    GlobalData::CheckNewDay();
    if (GlobalData::LastShowEvaluateUIDay >= GlobalData::Day) return refuse("今天已经弹出了评价了");
    if (!isOpen(SDKOpenFunction::ShowEvaluate)) return refuse("评价开关被关闭");
    if (version == SdkDefine::EvaluateDefine::EvaluateType0) return refuse("pingjia2020在线参数为0");
    if (!isOpen(SDKOpenFunction::DesignMode)) return refuse("开了审核");
    const int runTime = SDKToolManager::GetDurationTimeStatic();
    const bool longEnough = static_cast<float>(runTime) >= FirstEvaluateTimes;
    CLog::SDKLog(Format("App运行时长为[{0}],设置的评价第一次显示时间为[{1}] 是否显示评价[{2}]", runTime,
                        FirstEvaluateTimes, longEnough));
    if (!longEnough) return refuse("时长还未达到");
    if (version == SdkDefine::EvaluateDefine::EvaluateType3p4 ||
        version == SdkDefine::EvaluateDefine::EvaluateType3p5) {
        CLog::SDKLog("使用激励评价");
        CLog::SDKLog("显示激励评价失败----该用户是自然量用户");
        return false;
    }
    return true;
}

namespace {

std::string EvaluateVersion() { return AppInfoManager::GetOnlineConfigParams("pingjia2020"); }

SceneObject* MakeBuiltIn(const std::string& path) {
    auto* layout = BuiltIn::Load<Template>(path);
    return layout ? layout->Make() : nullptr;
}

}  // namespace

bool AppUserManager::ShowEvaluate_M(Delegate<> closeBackCall) {
    if (!IsCanShowEvaluate()) return false;
    EvaluateUI::MakeLayout makeLayout;
    if (const auto resources = ResourceCollection::Load();
        resources && resources->domainGroup != DomainGroup::None && !resources->Evaluate.empty()) {
        CLog::Log(Format("评价采取域名[{0}]的资源[{1}]", resources->domainGroup, resources->Evaluate));
        makeLayout = [path = resources->Evaluate] {
            SceneObject* layout = MakeBuiltIn(path);
            if (!layout) CLog::Warning("线上评价异常：no template " + path);
            return layout;
        };
    }
    EvaluateUI::ShowEvaluateUI(EvaluateVersion(), makeLayout, std::move(closeBackCall));
    return true;
}

bool AppUserManager::ShowEvaluate_M(DomainGroup domainGroup, Delegate<> closeBackCall) {
    if (!IsCanShowEvaluate()) return false;
    const std::string path = "Evaluate" + EnumName(domainGroup);
    if (!BuiltIn::Load<Template>(path)) {
        CLog::Warning(Format("显示评价失败：请导入对应域名[{0}]的相应评价资源", domainGroup));
        return false;
    }
    EvaluateUI::ShowEvaluateUI(
        EvaluateVersion(), [path] { return MakeBuiltIn(path); }, std::move(closeBackCall));
    return true;
}

bool AppUserManager::ShowEvaluate_M(SceneObject* layout, Delegate<> closeBackCall) {
    if (!IsCanShowEvaluate()) return false;
    EvaluateUI::ShowEvaluateUI(
        EvaluateVersion(), [layout] { return layout; }, std::move(closeBackCall));
    return true;
}

void AppUserManager::SetDriveEvaluateProcedure(IDriveEvaluateProcedure* procedure) { driveEvaluate = procedure; }

void AppUserManager::DriveEvaluateUserChoise(int starNum) {
    if (driveEvaluate)
        driveEvaluate->OnStarsChosen(starNum);
    else
        CLog::Log("激励评价流程未赋值，请调用:SetDriveEvaluateProcedure");
}

}  // namespace ZephSDK
