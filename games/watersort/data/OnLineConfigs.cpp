#include "games/watersort/data/OnLineConfigs.h"

#include "engine/base/Texts.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/CLog.h"
#include "games/watersort/data/ProcessControl.h"
#include "sdk/managers/AppInfoManager.h"

namespace DrombPuzzle {

namespace {

/// How a parameter is written, and what the log says of it.
struct Form {
    int id;
    const char* reader;
    size_t parts = 0;               // numbers joined by "_"; 0: one text
    std::vector<int> instead = {};  // of numbers that can't be read; without them, one wrong number closes all
    const char* wrong = "";         // before "配置参数格式错误"
    const char* notRead = "";       // behind "未读取在线参数配置"
};

const Form& FormOf(int id) {
    static const Form forms[] = {
        {1001, "InsertADOnlineConfig", 1, {-1}},  // off
        {1002, "ADOnlineConfig", 7, {1, 1, 4, 5, 18, 26, 5}, "通用插屏"},
        {1003, "JyvGamingInsertControl", 5, {}, "", ",不显示按完成试管数定时插屏"},
        {1004, "JyvTimingInsertControl", 8, {}, "插屏", ",不显示按操作步数定时插屏"},
        {1005, "JyvEndlessInsertControl", 3, {}, "插屏"},
        {1006, "JyvEnterH5SwiftControl", 4, {}, "", ":{0}"},
        {1007, "JyvEnterH5GameURL", 0, {}, "", ":{0}"},
        {1008, "JyvEnterH5GameName", 0, {}, "", ":{0}"},
        {1009, "JyvEnterH5GameCenterURL", 0, {}, "", ":{0}"},
        {1010, "JyvLevelListControl", 0, {}, "", ":{0}"},
    };
    return *std::find_if(std::begin(forms), std::end(forms) - 1, [id](const Form& form) { return form.id == id; });
}

void LogNotRead(const Form& form, const std::string& key) {
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00",
                     Format(std::string(form.reader) + "——未读取在线参数配置" + form.notRead, key));
}

/// The web games are only for certain stores, and for the app in which this game is the main one.
bool IsForThisApp(int id) {
    constexpr int webSwitch = 1006, webAddress = 1007, webCentre = 1009;
    if (id < webSwitch || id > webCentre) return true;
    const bool rightStore = ProcessControl::I().platform == GameFramework::EReleasePlatform::RPAndroid;
    if (id >= webAddress || !rightStore) return rightStore;
    const auto& channel = ProcessControl::I().channelInfo;
    CLog::Log(Format("当前渠道id:{0}:{1}", channel.first, channel.second));
    using GameFramework::UserDataPrefs;
    const bool isOpen = UserDataPrefs::GetString("MainGamName_dromb") == GameFramework::AppSetting::MineGameName() &&
                        UserDataPrefs::GetInt("IsOpenH5Ctrl") != 0;
    if (!isOpen) CLog::LogByColor(LogTAG::GameTAG1, "00FF00", "不开启h5在线配置！！！");
    return isOpen;
}

}  // namespace

std::string OnLineConfigBase::InitReadConfig(int onlineConfigID, std::string& key) {
    const OnlineValueConfig* row = nullptr;
    std::string value = ProcessControl::I().GetIsOpenOnline(onlineConfigID, row);
    if (!row) {
        CLog::Error(Format("OnlineValueConfig: parameter {0} is missing", onlineConfigID));
        return "";
    }
    key = row->OnlineKey;
    constexpr int webSwitch = 1006, levelList = 1010;
    if (onlineConfigID == webSwitch || onlineConfigID == levelList)
        CLog::Log(std::string("开始判断是否读取在线参数配置key:") + FormOf(onlineConfigID).reader);
    const bool isRead = IsForThisApp(onlineConfigID);
    if (!isRead && FormOf(onlineConfigID).parts > 0) return "";
    CLog::Log("开始读取在线参数配置key：" + key);
    if (value.empty()) {
        value = ZephSDK::AppInfoManager::GetOnlineConfigParams(key);
        CLog::Log("读取在线参数配置——key:" + key + "&value:" + value);
    }
    if (value.empty()) {
        value = row->defaultValue;
        CLog::Log("读取默认参数配置——key:" + key + "&value:" + value);
    }
    CLog::Log("当前参数配置——key:" + key + "&value:" + value);
    return isRead ? value : "";
}

bool OnLineConfigBase::HasText(const std::string& key) const {
    if (value.empty()) LogNotRead(FormOf(onlineConfigID), key);
    return !value.empty();
}

std::vector<int> OnLineConfigBase::Numbers(const std::string& key) const {
    const Form& form = FormOf(onlineConfigID);
    const std::vector<std::string> parts = Split(value, '_');
    if (value.empty() || parts.size() != form.parts) return LogNotRead(form, key), std::vector<int>();
    std::vector<int> numbers;
    for (const std::string& part : parts) {
        const auto number = ParseInt(part);
        if (!number) {
            CLog::LogByColor(LogTAG::GameTAG1, "00FF00",
                             Format("{0}——{1}配置参数格式错误:第{2}个参数信息格式错误", form.reader, form.wrong,
                                    numbers.size() + 1));
            if (form.instead.empty()) return {};
        }
        numbers.push_back(number ? *number : form.instead[numbers.size()]);
    }
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("{0}——{1}", form.reader, value));
    return numbers;
}

}  // namespace DrombPuzzle
