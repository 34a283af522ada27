#include "framework/data/DataManagerBase.h"

#include "framework/data/DataManagerPool.h"
#include "framework/data/ILoginProcedure.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileCryptoHelper.h"
#include "framework/tools/MD5Utils.h"

namespace GameFramework {

using Login::ILoginProcedure;

bool DataManagerBase::SaveLocalData(const std::string& json) {
    const bool logining = ILoginProcedure::current && ILoginProcedure::current->IsLogining();
    // With all that goes with it. What a login reads is perhaps not yet the newest, and is saved after it.
    if (saveLocal && DataManagerPool::SaveSoon(this)) return true;
    const std::string digest = MD5Utils::MD5(json);
    if (!logining && digest == lastSaveMD5) {
        if (!DataManagerPool::SavesInPlay()) CLog::Log("[" + DataKey() + "]数据没有发生变化，不存储");
        return true;
    }
    const bool upload = autoSyn && (ILoginProcedure::UsesServer() || (logining && ILoginProcedure::IsLoginInvalid));
    const bool written = saveLocal && WriteLocalFile(json);
    if (upload) {
        if (saveLocal) appHooks.addGameVersion(DataKey());
        appHooks.uploadRecord(DataKey(), json);
    }
    if (written && !logining) lastSaveMD5 = digest;
    return written || upload;
}

bool DataManagerBase::WriteLocalFile(const std::string& json) {
    return ILoginProcedure::KeepsLocalFiles() && FileCryptoHelper::SaveDataFile(DataKey(), json, autoSyn);
}

std::string DataManagerBase::ReadLocalData() {
    std::string text = FileCryptoHelper::ReadDataFile(DataKey(), autoSyn);
    const bool lost = text.empty() && !emptiesItself && FileCryptoHelper::SetDataFileAside(DataKey(), autoSyn);
    return lost ? ReadLocalData() : text;
}

bool DataManagerBase::Take(const std::string& json) {
    damaged = false;
    UpdateDataCallBack(json);
    // What it would save in the same words is no news: the server counts saves to tell which device has the newer
    // record.
    lastSaveMD5 = damaged || json.empty() ? "" : MD5Utils::MD5(json);
    return !damaged;
}

void DataManagerBase::UpdataData(bool fromServer) {
    // The local record comes first in any case: a save before the server's answer would write an empty one over it.
    while (!Take(ReadLocalData()) && FileCryptoHelper::SetDataFileAside(DataKey(), autoSyn)) {}
    if (fromServer && autoSyn && ILoginProcedure::UsesServer()) appHooks.requestRecords({DataKey()});
}

}  // namespace GameFramework
