#include "shell/ABTestRunTime.h"

#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/CLog.h"
#include "sdk/managers/AppInfoManager.h"

using ZephSDK::AppInfoManager;

void ABTestRunTime::OnCreated() {
    if (instance) {
        DestroyNow(Owner());
        return;
    }
    instance = this;
    Scenes::KeepAlways(Owner());
    if (const TextAsset* table = BuiltIn::Load<TextAsset>("ABMappingData");
        table && !FromJson(table->text, mappingData))
        Log::Error("ABMappingData can't be read");
}

int ABTestRunTime::SetAB() {
    if (channelID) return *channelID;
    const int channel = AppInfoManager::Instance().GetAppChannelId();
    const bool installVersion = AppInfoManager::Instance().IsInstallVersion();
    if (!installVersion) ABTestManager::Instance().Init(mappingData);
    if (installVersion || mappingData.mappingItemDatas.empty())
        CheckCurrentVersion(channel);
    else
        TakeMapping(channel);
    if (!channelID) channelID = -1;
    return *channelID;
}

void ABTestRunTime::TakeMapping(int channel) {
    const auto& mapping = ABTestManager::Instance().runTimeMapping;
    if (mapping.Has(ChannelID::None)) {
        AppInfoManager::Instance().SetAppChannelId(-1);
        channelID = static_cast<int>(mappingData.mappingItemDatas.front().to.channelID);
        return;
    }
    // The SDK may keep the new id: it must not be mapped on from there at the next start. Stored as the channel + 2, as
    // 0 means that there is none.
    const std::string version = AppInfoManager::Instance().GetVersionName();
    if (const int stored = GameFramework::UserDataPrefs::GetInt(version); stored > 0) {
        channelID = stored - 2;
    } else if (const AbElement* target = mapping.Find(static_cast<ChannelID>(channel))) {
        channelID = static_cast<int>(target->channelID);
    } else {
        CheckCurrentVersion(channel);
        return;
    }
    GameFramework::UserDataPrefs::SetInt(version, *channelID + 2);
    if (*channelID != channel) AppInfoManager::Instance().SetAppChannelId(*channelID);
}

void ABTestRunTime::CheckCurrentVersion(int channel) {
    const std::vector<AbElement>& current = mappingData.currentABelements;
    CLog::Log("当前AB版本信息", current.size());
    for (const AbElement& element : current)
        if (static_cast<int>(element.channelID) == channel) {
            channelID = channel;
            return;
        }
    if (channel != -1) {
        channelID = -1;
        Log::Error(
            current.empty()
                ? Format("AB测试编辑器没添加当前版本各个包的信息，默认为不做AB测试，返回渠道号{0},渠道号设置为-1", -1)
                : Format("AB测试编辑器当前版本中不包含渠道号{0}，默认为不做AB测试，返回渠道号{1},渠道号设置为-1",
                         channel, -1));
    }
    AppInfoManager::Instance().SetAppChannelId(-1);
}
