// What the phone's side answers later: asset packs, content checks, codes, archives.
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Web.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GameConst.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/bridge/Util.h"

namespace ZephSDK {

using namespace GameFramework;

// --- asset packs of the store ---

Routine SDKToolManager::LoadGameInfo() {
    const WebAnswer answer =
        co_await WebRequest::Send({.address = Device::ContentFolder() + GameConst::GameInfoFileName}).Answer();
    if (answer.Ok()) Guarded(GameConst::GameInfoFileName, [&] { ReadGameInfo(answer.body); });
    m_gameInfoReadOver = true;  // whatever came of it: the version module waits for this
    CLog::FrameworkLog("加载玩法信息文件完成");
}

void SDKToolManager::ReadGameInfo(const std::string& json) {
    std::vector<GameInfo> rows;
    if (!FromJson(json, rows)) return CLog::Warning("多玩法信息表无法解析");
    dicGameInfo.emplace();
    for (GameInfo& row : rows) {
        if (dicGameInfo->Has(row.GameName))
            CLog::Warning("多玩法信息表中有重复的GameName=[" + row.GameName + "]");
        else
            dicGameInfo->Put(row.GameName, row);
    }
    if (!GlobalData::IsReleaseVersion()) ShowToast("警告：，请确认是否开启谷歌资源分包");
    CLog::FrameworkLog("加载多玩法信息配置表成功" + json);
}

Routine SDKToolManager::AwaitLoadGameInfo() {
    co_await Until([] { return m_gameInfoReadOver; });
}

GPAssetPackType SDKToolManager::GetGameAssetType(const std::string& gameName) {
    const GameInfo* info = dicGameInfo ? dicGameInfo->Find(gameName) : nullptr;
    return info ? info->GPAssetPackType : GPAssetPackType::Disable;
}

int SDKToolManager::GetGameAssetState(const std::string& gameName) {
    if (!dicGameInfo) {
        CLog::Warning("GameInfo集合未null");
        return 0;
    }
    if (GetGameAssetType(gameName) == GPAssetPackType::Disable) {
        CLog::FrameworkLog("[" + gameName + "]不进行资源分包");
        return 1;
    }
    if (GetGoogleAssetPath(gameName).empty()) return downingGameAssets.contains(gameName) ? 2 : 0;
    downingGameAssets.erase(gameName);
    return 1;
}

void SDKToolManager::DownGameAsset(const std::string& gameName) {
    if (GetGameAssetType(gameName) == GPAssetPackType::Disable)
        return CLog::FrameworkLog("[" + gameName + "]不进行资源分包,不触发下载");
    if (!GetGoogleAssetPath(gameName).empty())
        return CLog::FrameworkLog("本地拥有[" + gameName + "]资源包,不进行重复下载");
    CLog::FrameworkLog("本地未拥有[" + gameName + "]资源包");
    if (downingGameAssets.insert(gameName).second)
        CLog::FrameworkLog("开始下载[" + gameName + "]资源");
    else
        CLog::FrameworkLog("[" + gameName + "] 重新下载");
    DownloadGoogleAsset(gameName);
}

void SDKToolManager::downloadGoogleAssetSuccessCallBack(const std::string& data) {
    CLog::SDKLog("downloadGoogleAssetSuccessCallBack回调" + data);
    DownloadGoogleAssetResultCallBack(Util::Expect(data).Text("moduleName"), 0);
}

void SDKToolManager::downloadGoogleAssetFailCallBack(const std::string& data) {
    CLog::SDKLog("downloadGoogleAssetFailCallBack回调" + data);
    const Payload payload = Util::Expect(data);
    DownloadGoogleAssetResultCallBack(payload.Text("moduleName"), ParseInt(payload.Text("errorCode")).value_or(2));
}

void SDKToolManager::downloadGoogleAssetScheduleCallBack(const std::string& data) {
    CLog::SDKLog("downloadGoogleAssetScheduleCallBack回调" + data);
    const Payload payload = Util::Expect(data);
    const auto size = [&](const char* key) { return ParseInt64(payload.Text(key)).value_or(0); };
    DownloadGoogleAssetProgressEvent(payload.Text("moduleName"), size("downloadSize"), size("totalSize"));
}

// --- services that answer later ---

void SDKToolManager::createQRcodeAsyncStatic_Override(const std::string& content, int widthPix, int heightPix,
                                                      int padding, Delegate<std::string> callback) {
    QRcodeCallback = std::move(callback);
    CreateQRcodeAsyncStatic(content, widthPix, heightPix, padding);
}

void SDKToolManager::createQRcodeCallback(const std::string& path) { QRcodeCallback(path); }

void SDKToolManager::CheckThirdSensitiveInfo_M(const std::string& checkInfo, Delegate<CheckSensitiveReult> callBack,
                                               int etype, const std::string& scenestr) {
    // An answer says nothing of its question. One that never came must not give each later verdict to the wrong text.
    constexpr double patience = 10;
    const double now = Clock::I().unscaledTime;
    while (!sensitiveChecks.empty() && now - sensitiveChecks.front().askedAt > patience) sensitiveChecks.pop_front();
    sensitiveChecks.push_back({now, std::move(callBack)});
    CheckThirdSensitiveInfoStatic(etype, checkInfo, scenestr);
}

void SDKToolManager::AnswerSensitiveCheck(const CheckSensitiveReult& result) {
    if (sensitiveChecks.empty()) return;
    const auto callBack = std::move(sensitiveChecks.front().callBack);
    sensitiveChecks.pop_front();
    callBack(result);
}

namespace {

/// None, with a warning, when the text is no verdict.
std::optional<SensitiveInfo> ReadVerdict(const std::string& json) {
    std::string error;
    auto verdict = Util::ReadRecord<SensitiveInfo>(json, &error);
    if (!verdict) CLog::Warning("解析checkThirdSensitiveInfoCallback回调数据异常：" + error);
    return verdict;
}

}  // namespace

void SDKToolManager::checkThirdSensitiveInfoCallback(const std::string& data) {
    CLog::SDKLog("checkThirdSensitiveInfoCallback回调：" + Length(data));
    const auto verdict = ReadVerdict(Util::DataParse(data, true).value_or(Payload()).Text("result"));
    AnswerSensitiveCheck({.IsOk = verdict && verdict->code == "200" && verdict->data.levelFlag});
}

void SDKToolManager::MiniGameSensitiveInfoCallback(const std::string& data) {
    CLog::SDKLog("checkThirdSensitiveInfoCallback_XYX回调：" + Length(data));
    const auto verdict = ReadVerdict(data);
    if (!verdict) return AnswerSensitiveCheck({});
    AnswerSensitiveCheck(
        {verdict->code == "200" && verdict->data.levelFlag, verdict->data.riskDescription, verdict->data.riskresult});
}

void SDKToolManager::checkThirdSensitiveInfoCallback_XYX(const std::string& code, const std::string&, bool levelFlag) {
    CLog::SDKLog(Format("checkThirdSensitiveInfoCallback_XYX：code[{0}] levelFlag[{1}]", code, levelFlag));
    AnswerSensitiveCheck({.IsOk = levelFlag && code == "200"});
}

void SDKToolManager::ShowPhotoCameraAuthorizationStatic_Override(int type, Delegate<int, int> result) {
    ShowPhotoCameraAuthorizationCallback = std::move(result);
    ShowPhotoCameraAuthorizationStatic(type);
}

void SDKToolManager::showPhotoCameraAuthorizationCallback(const std::string& data) {
    const Payload payload = Util::Expect(data);
    ShowPhotoCameraAuthorizationCallback(payload.Int("type"), payload.Int("result"));
}

void SDKToolManager::FileSelector(const std::string& fileFormat, Delegate<std::string> callBack) {
    fileSelectorCallBack = std::move(callBack);
    FileSelectorStatic(fileFormat);
}

void SDKToolManager::serverFileSelectorCallBack(const std::string& data) {
    CLog::SDKLog("serverFileSelectorCallBack：" + Length(data));
    fileSelectorCallBack(Util::Expect(data, true).Text("path"));
}

void SDKToolManager::redeemGetAllInfoCallback(const std::string& data) {
    CLog::SDKLog("CDK活动相关信息回调：" + data);
    const Payload payload = Util::Expect(data);
    const int code = payload.Int("code");
    if (code != 1) return CDKActivityInfo(code, {});
    const auto entries = Util::DataParses(payload.Text("msg"));
    if (!entries) return CLog::ReleaseLog("解析CDK活动信息错误=====" + Length(data));
    std::vector<CDKActivity> activities;
    for (const Payload& entry : *entries) activities.push_back({entry.Int("id"), entry.Text("name")});
    CDKActivityInfo(code, activities);
}

void SDKToolManager::redeemGetCodeCallback(const std::string& data) {
    CLog::SDKLog("生成CDK回调：" + Length(data));
    const Payload payload = Util::Expect(data, true);
    GenerateCdk(payload.Int("code"), payload.Text("msg"));
}

void SDKToolManager::redeemVerifyCodeCallback(const std::string& data) {
    CLog::SDKLog("校验CDK回调：" + Length(data));
    const Payload payload = Util::Expect(data, true);
    const int code = payload.Int("code");
    if (code != 1) return VerifyCdk(code, {});
    const Payload details = Util::Expect(payload.Text("msg"), true);
    CDKInfo info;
    VisitFields(info, [&](std::string_view name, auto& field) {
        if constexpr (std::is_same_v<decltype(field), int&>)
            field = details.Int(name);
        else
            field = details.Text(name);
    });
    VerifyCdk(code, info);
}

void SDKToolManager::redeemOffCodeCallback(const std::string& data) {
    CLog::SDKLog("核销CDK回调：" + Length(data));
    const Payload payload = Util::Expect(data, true);
    OffCodeCdk(payload.Int("code"), payload.Text("msg"));
}

namespace {

/// Throws for anything else: the answer then ends without effect, and the engine logs it.
template <class Record>
Record ExpectRecord(const std::string& json) {
    if (auto record = Util::ReadRecord<Record>(json)) return std::move(*record);
    throw std::runtime_error("an answer of " + ToText(json.size()) + " bytes that is no " + ClassName<Record>());
}

}  // namespace

void SDKToolManager::uploadCloudArchiveCallback(const std::string& data) {
    Log::Info("上传游戏数据uploadCloudArchiveCallback回调：" + Length(data));
    UploadCloudArchiveCallBack(ExpectRecord<UpLoadCloudArchiveResult>(data));
}

void SDKToolManager::pullCloudArchiveCallback(const std::string& data) {
    Log::Info("下载游戏数据pullCloudArchiveCallback回调：" + Length(data));
    PullCloudArchiveCallBack(ExpectRecord<PullCloudArchiveResult>(data));
}

void SDKToolManager::certificationCallback(const std::string& data) {
    CLog::SDKLog("certificationCallback：" + Length(data));
    const auto payload = Util::DataParse(data, true);
    if (!payload) return CLog::Error("实名认证发生异常:no JSON object");
    const std::string& result = payload->Text("result");
    if (const auto number = ParseInt(result))
        MsgDispatcher::SendMessage(GlobalEventType::GF_CertificationCallback, {*number});
    else
        CLog::Error("实名认证结果解析失败，原始值：" + result);
}

}  // namespace ZephSDK
