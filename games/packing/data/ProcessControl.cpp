#include "games/packing/data/ProcessControl.h"

#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"
#include "games/packing/data/ConfigMgr.h"
#include "sdk/managers/AppInfoManager.h"

using namespace GameFramework;

namespace Proj_Sarn {

const ChannelProcedureConfig* ABProcess::ABProcessConst::GetChannelProcedureConfig(ABChannelType channel,
                                                                                   int platform) {
    const ConfigMgr& tables = ConfigMgr::Instance();
    const ChannelConfig* row = tables.dicChannel.Find(platform);
    if (!row) return nullptr;
    switch (channel) {
        case ABChannelType::NOAB: return tables.dicChannelProcedure.Find(row->noAB);
        case ABChannelType::channelA: return tables.dicChannelProcedure.Find(row->channelA);
        case ABChannelType::channelB: return tables.dicChannelProcedure.Find(row->channelB);
        case ABChannelType::channelC: return tables.dicChannelProcedure.Find(row->channelC);
        case ABChannelType::channelD: return tables.dicChannelProcedure.Find(row->channelD);
    }
    return nullptr;
}

void ProcessControl::InitProcedure() {
    using namespace ABProcess;
    constexpr ABChannelType channel = ABChannelType::channelA;
    const int platform = APPInfo::releasePlatform;
    if (const auto* row = ABProcessConst::GetChannelProcedureConfig(channel, platform)) {
        chosen = *row;
    } else {
        CLog::Error("渠道流程配置不存在:", channel, platform);
        chosen = {};
        chosen.IsFridge = chosen.IsNewEntityPos = 1;  // the plainest game that can be played
    }
    CLog::LogByColor(0, 1, 0, 1, "当前获取到的AB测试: ", channel);
    CLog::LogByColor(0, 1, 0, 1, "当前渠道: ", static_cast<EReleasePlatform>(platform));
    CLog::LogByColor(0, 1, 0, 1, "当前流程id: ", chosen.id);
}

void ProcessControl::OnInit() {
    ActiveUpdate = false;
    chapingcelueConfigStr = ZephSDK::AppInfoManager::GetOnlineConfigParams(NET_chapingcelue);
    chapingcelue = chapingcelueConfigStr.empty() ? 2 : ParseInt(chapingcelueConfigStr).value_or(chapingcelue);
    CLog::LogByColor(1, 0, 0, 1, "chapingcelueConfigStr = " + chapingcelueConfigStr, chapingcelue);
}

}  // namespace Proj_Sarn
