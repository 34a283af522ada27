#include "sdk/bridge/CacheDataUtility.h"

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GamePath.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileCryptoHelper.h"
#include "sdk/bridge/Util.h"

namespace ZephSDK::CacheData {

using GameFramework::AppSetting;
using GameFramework::DateTime;
using GameFramework::FileCryptoHelper;
using GameFramework::TimeHelper;

namespace {

/// None for a game whose name can't be part of a file's.
std::optional<std::string> GameFile(const std::string& name) {
    if (Files::SafeName(name)) return GameFramework::GamePath::Instance().UserDataPath() + name + "CacheData.txt";
    CLog::Error("SDK数据：非法的游戏名称，长度=" + ToText(name.size()));
    return {};
}
std::string GlobalFile() { return GameFramework::GamePath::Instance().UserDataPath() + "GlobalCacheData.txt"; }

/// A file that holds no record is set aside, so that the next save doesn't destroy it.
template <class T>
void Load(const std::string& path, T& record, const std::string& read, const std::string& broken) {
    if (!Files::Exists(path)) return;
    const std::string text = FileCryptoHelper::ReadGameDataFile(path);
    if (auto stored = Util::ReadRecord<T>(text)) {
        record = std::move(*stored);
        CLog::SDKLog(read + Length(text));
    } else {
        CLog::SDKLog(broken + Length(text));
        Files::SetAside(path);
    }
}

template <class T>
bool Save(const std::string& path, const T& record, const std::string& saved) {
    const std::string text = ToJson(record);
    CLog::SDKLog(saved + Length(text));
    return FileCryptoHelper::SaveEncryptedText(path, text);
}

}  // namespace

GuideCacheData* CacheData::GetGuideCacheData(int guideId, std::vector<GuideCacheData>* list) {
    if (!list) return nullptr;
    for (GuideCacheData& each : *list)
        if (each.guideId == guideId) return &each;
    return &list->emplace_back(GuideCacheData{guideId, 0});
}

void CacheDataUtility::LoadCacheData() {
    // Another game's once-only events must not count for this one.
    if (loadedGame != AppSetting::MineGameName()) game = {};
    loadedGame = AppSetting::MineGameName();
    if (const auto file = GameFile(loadedGame)) Load(*file, game, "读取SDK数据:", "CacheData数据异常：");
    Load(GlobalFile(), global, "读取SDK全局数据:", "GlobalCacheData数据异常：");
    if (global.dev_id.value_or("").empty()) {
        const std::string guid = Lower(Replace(Device::NewGuid(), "-", ""));
        global.dev_id = guid + ToText(TimeHelper::ToTimestampLong(DateTime::Now()));
    }
}

bool CacheDataUtility::IsLoaded() { return !loadedGame.empty() && loadedGame == AppSetting::MineGameName(); }

bool CacheDataUtility::SaveCacheData() {
    const auto file = GameFile(loadedGame);
    return file && Save(*file, game, "缓存SDK数据:");
}

bool CacheDataUtility::SaveGlobalCacheData() { return Save(GlobalFile(), global, "缓存SDK全局数据:"); }

bool CacheDataUtility::WasReported(const std::string& eventId) {
    if (!IsLoaded()) LoadCacheData();  // a game has its name long before it starts
    if (std::find(game.OnceReportKeys.begin(), game.OnceReportKeys.end(), eventId) == game.OnceReportKeys.end())
        return false;
    CLog::SDKLog("WX：单次上报事件[" + eventId + "]已经上报过");
    return true;
}

void CacheDataUtility::MarkReported(const std::string& eventId) {
    game.OnceReportKeys.push_back(eventId);
    SaveCacheData();
}

void CacheDataUtility::ResetStatics() {
    game = {};
    global = {};
    loadedGame.clear();
}

}  // namespace ZephSDK::CacheData
