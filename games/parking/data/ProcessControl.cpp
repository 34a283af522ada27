#include "games/parking/data/ProcessControl.h"

#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"
#include "sdk/managers/AppInfoManager.h"

using ZephSDK::AppInfoManager;

namespace Proj_Tavik {

namespace {
enum class ChannelType : int { NoAB = -1, ChannelA, ChannelB, ChannelC, ChannelD };
}  // namespace

ProcessControl& ProcessControl::I() {
    if (!instance) {
        instance = New<ProcessControl>();
        AppInfoManager::Instance().GetOnlineOsCountryCode_Override(
            Bind<&ProcessControl::OnCountryCode>(instance.Get()));
    }
    return *instance;
}

void ProcessControl::ClearProcessControl() { DestroyNow(std::exchange(instance, nullptr)); }

void ProcessControl::InitProcess() {
    const int channel = AppInfoManager::Instance().GetAppChannelId();
    CLog::Log(Format("当前渠道id为：{0}",
                     EnumHas<ChannelType>(channel) ? std::string(EnumName(ChannelType(channel))) : ToText(channel)));
    curProcrssConfig = GetProcessConfig(GameFramework::APPInfo::releasePlatform, channel);
}

const ProcessConfig* ProcessControl::GetProcessConfig(int platform, int channel) const {
    const ProcesChannelConfig* row = Tables().dicProcesChannel.Find(platform);
    if (!row) return nullptr;
    int process = row->noAB;
    switch (ChannelType(channel)) {
        case ChannelType::NoAB: break;
        case ChannelType::ChannelA: process = row->channelA; break;
        case ChannelType::ChannelB: process = row->channelB; break;
        case ChannelType::ChannelC: process = row->channelC; break;
        case ChannelType::ChannelD: process = row->channelD; break;
    }
    return Tables().dicProcess.Find(process);
}

void ProcessControl::OnCountryCode(const std::string& code) {
    ConfigMgr::Instance().InitCountryRandomList(code);
    if (code.empty()) return;
    CLog::Log(Format("result:{0}", code));
    const auto oneOf = [&](std::initializer_list<const char*> codes) {
        return std::find(codes.begin(), codes.end(), code) != codes.end();
    };
    countryProcess = oneOf({"br", "in", "mx", "za"}) ? CountryProcessType::ULMO
                     : oneOf({"eg", "ar", "id"})     ? CountryProcessType::KORV
                                                     : CountryProcessType::Other;
}

}  // namespace Proj_Tavik
