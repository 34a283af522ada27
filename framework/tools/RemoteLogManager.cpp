/*
 * Collects log lines as records, packs them into JSON messages and starts one upload at a time.
 * `Activate` hooks a sink into the engine's log, which feeds `AddRecord`; `SendStep`, called each
 * frame, takes the oldest ready text or builds one from the waiting records. Nothing is sent until
 * `Activate` has found a device id.
 */
#include "framework/tools/RemoteLogManager.h"

#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/Utils.h"

using namespace GameFramework;

namespace {
struct Message {
    std::string uuid;
    std::vector<MsgLogData> data;
    FIELDS(uuid, data)
};
}  // namespace

RemoteLogManager& RemoteLogManager::Instance() { return *Helper::FindOrCreate<RemoteLogManager>(); }

void RemoteLogManager::OnCreated() {
    appVersion = appHooks.appFact("version");
    package = appHooks.appFact("package");
    zephId = appHooks.appFact("zephId");
}

void RemoteLogManager::OnDestroyed() {
    if (sink) engine::Log::RemoveSink(sink);
}

void RemoteLogManager::Activate() {
    // A sink that is already there means the log is being listened to; a second one would record
    // each line twice.
    if (sink) return;
    deviceId = appHooks.appFact("deviceId");
    // Nothing has been changed but the id, so a later call can try again.
    if (deviceId.empty()) return;
    CLog::ReleaseLog("获取到设备ID，激活远端日志");
    IsActive = true;
    CLog::ReleaseLog("远端日志工具初始化信息appVer=" + appVersion + " pkg=" + package +
                     " zeph_id=" + zephId);  // no device id in logs
    sink = engine::Log::AddSink([this](const LogLine& line) {
        if (CLog::GetIsShowLog() && engine::Log::OnMainThread())
            AddRecord("Engyn:" + EnumName(line.level) + line.text + "\n" + line.stack.Text() + "\n");
    });
    if (AppSetting::IsXYXEnvironment()) appHooks.logDomainConfig();
}

void RemoteLogManager::AddRecord(const std::string& message) {
    // Tested before adding, so the 51st line still gets in. Dropped lines don't raise `count`, and
    // the sequence numbers stay without gaps.
    if (records.size() > 50) return;
    records.push_back({DateTime::Now().Text(), appVersion, package, deviceId, message, zephId, ++count});
}

std::string RemoteLogManager::BuildMessage() {
    // The records move into the message and leave an empty list behind, so no line is packed
    // twice.
    Message message{Replace(Device::NewGuid(), "-", "") + std::to_string(TimeHelper::ToTimestampLong(DateTime::Now())),
                    std::exchange(records, {})};
    return ToJson(message);
}

void RemoteLogManager::StopLater(float seconds) { stopAt = Clock::I().time + seconds; }

void RemoteLogManager::SendStep() {
    if (!IsActive) return;
    if (stopAt && Clock::I().time >= *stopAt) {
        stopAt.reset();
        IsActive = false;
        return CLog::Warning("远程日志:发送消息失败次数过多，停止远程日志模块");
    }
    // Uploads are counted before they start, which makes the 21st the last one.
    if (uploads > 20) return CLog::Warning("远程日志：发送数据过多");
    if (Clock::I().time < nextSend) return;
    // Set before looking for work, so an idle check also waits a second.
    nextSend = Clock::I().time + 1;
    if (ready.empty() && records.empty()) return;
    if (ready.empty()) ready.push_back(BuildMessage());
    ++uploads;
    // `Upload` takes its text by value; the queue can drop the entry while the routine still runs.
    StartRoutine(Upload(ready.front()));
    ready.pop_front();
}

Routine RemoteLogManager::Upload(std::string) { co_await NextFrame(); }
