#include "framework/net/gamedata/NetworkDataContainer.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/UpdateManager.h"
#include "framework/net/gamedata/GameDataVersionMgr.h"
#include "framework/net/http/HttpManager.h"
#include "framework/tools/CLog.h"
#include "framework/tools/MD5Utils.h"

namespace GameFramework {

using Net::Http::HttpErrorCode, Net::Http::HttpManager, Net::Http::TextMap, Net::Http::VersionMap;

void NetworkDataContainer::StartCurrent() {
    DropCurrent();
    current = New<NetworkDataContainer>();
    current->Start();
}

void NetworkDataContainer::DropCurrent() { DestroyNow(std::exchange(current, nullptr)); }

void NetworkDataContainer::Start() {
    items.clear();
    updateHandleId = UpdateManager::AddHandle(Bind<&NetworkDataContainer::Tick>(this));
    MsgDispatcher::AddEventListener(GlobalEventType::HttpServerErrorCode,
                                    Bind<&NetworkDataContainer::OnServerErrorCode>(this));
    MsgDispatcher::AddEventListener(GlobalEventType::HttpWebRequestError,
                                    Bind<&NetworkDataContainer::OnWebRequestError>(this));
    MsgDispatcher::AddEventListener(GlobalEventType::HttpServerSuccess,
                                    Bind<&NetworkDataContainer::OnServerSuccess>(this));
}

void NetworkDataContainer::Dispose() {
    if (updateHandleId == -999) return;
    UpdateManager::RemoveHandleById(std::exchange(updateHandleId, -999));
    MsgDispatcher::RemoveEventListener(GlobalEventType::HttpServerErrorCode,
                                       Bind<&NetworkDataContainer::OnServerErrorCode>(this));
    MsgDispatcher::RemoveEventListener(GlobalEventType::HttpWebRequestError,
                                       Bind<&NetworkDataContainer::OnWebRequestError>(this));
    MsgDispatcher::RemoveEventListener(GlobalEventType::HttpServerSuccess,
                                       Bind<&NetworkDataContainer::OnServerSuccess>(this));
}

void NetworkDataContainer::AddData(const std::string& key, const std::string& json) {
    if (key.empty()) return CLog::FrameworkLog("NetworkDataContainer:数据的key不能为空");
    auto found = std::find_if(items.begin(), items.end(), [&](const UploadDataItem& item) { return item.key == key; });
    if (found == items.end()) found = items.insert(items.end(), UploadDataItem{.key = key});
    found->UpdateValue(json);
}

void NetworkDataContainer::SetAutoUpload(bool on) {
    isAutoUpload = on;
    CLog::FrameworkLog(Format("NetworkDataContainer:设置是否自动上传服务器：[{0}]", on));
}

void NetworkDataContainer::Forget() {
    items.clear();
    sentPackets.clear();
}

void NetworkDataContainer::Forget(const std::string& key) {
    std::erase_if(items, [&](const UploadDataItem& item) { return item.key == key; });
}

bool NetworkDataContainer::IsWaiting(const std::string& key) const {
    return std::any_of(items.begin(), items.end(),
                       [&](const UploadDataItem& item) { return item.key == key && item.state == 1; });
}

bool NetworkDataContainer::IsOnItsWay(const std::string& key) const {
    return std::any_of(sentPackets.begin(), sentPackets.end(), [&](const UploadPacket& packet) {
        return std::find(packet.keys.begin(), packet.keys.end(), key) != packet.keys.end();
    });
}

// --- sending ---

void NetworkDataContainer::Tick() {
    const double now = Clock::I().unscaledTime;
    if (!isAutoUpload || now <= nextUploadTime) return;
    nextUploadTime = now + (uploadInterval << std::min(failures, 5));
    SendPending();
}

void NetworkDataContainer::SendNow() {
    CLog::FrameworkLog("NetworkDataContainer:手动触发数据上传");
    SendPending();
    nextUploadTime += uploadInterval;
}

std::vector<std::vector<UploadDataItem*>> NetworkDataContainer::BuildBatches() {
    std::vector<UploadDataItem*> waiting;
    for (UploadDataItem& item : items)
        if (item.state == 1 && !IsOnItsWay(item.key)) waiting.push_back(&item);
    std::stable_sort(waiting.begin(), waiting.end(), [](const auto* a, const auto* b) { return a->size > b->size; });

    std::vector<std::vector<UploadDataItem*>> batches;
    int64_t total = sizeLimit + 1;  // the first begins a batch
    for (UploadDataItem* item : waiting) {
        total += item->size;
        if (total > sizeLimit) {
            batches.emplace_back();
            total = item->size;
        }
        batches.back().push_back(item);
    }
    return batches;
}

void NetworkDataContainer::SendPending() {
    if (loginEnded) return;
    if (IsUnsure()) return AskWhatArrived();
    for (const auto& batch : BuildBatches()) {
        UploadPacket packet;
        TextMap records;
        for (const UploadDataItem* item : batch) {
            records.Put(item->key, item->value);
            packet.keys.push_back(item->key);
            packet.md5s.push_back(MD5Utils::MD5(item->value));
        }
        packet.serialId = HttpManager::Instance().UploadGameData(records);
        if (packet.serialId == -1) {
            CLog::FrameworkLog("NetworkDataContainer:发送数据包发送失败");
            continue;
        }
        for (UploadDataItem* item : batch) item->state = 0;
        GameDataVersionMgr::Instance().Sent(packet.keys);
        sentPackets.push_back(std::move(packet));
    }
}

// --- what became of it ---

void NetworkDataContainer::OnServerErrorCode(const Args& args) {
    if (args.Count() != 4) return;
    // Asking again with a login that has ended only brings the same answer.
    loginEnded |= HttpErrorCode::EndsLogin(args[0].As<int>());
    OnPacketResult(args[3].As<int>(), false);
}

void NetworkDataContainer::OnWebRequestError(const Args& args) {
    if (args.Count() == 4) OnPacketResult(args[3].As<int>(), false);
}

void NetworkDataContainer::OnServerSuccess(const Args& args) {
    if (args.Count() == 1) OnPacketResult(args[0].As<int>(), true);
}

void NetworkDataContainer::OnPacketResult(int serialId, bool succeeded) {
    CLog::FrameworkLog(Format("NetworkDataContainer:发送数据包[{0}] 发送成功[{1}]", serialId, succeeded));
    const auto packet = std::find_if(sentPackets.begin(), sentPackets.end(),
                                     [&](const UploadPacket& sent) { return sent.serialId == serialId; });
    if (packet == sentPackets.end()) {
        if (!succeeded) CLog::FrameworkLog(Format("NetworkDataContainer：{0}未找到对象", serialId));
        return;
    }
    failures = succeeded ? 0 : failures + 1;
    if (!succeeded) unheard.insert(unheard.end(), packet->keys.begin(), packet->keys.end());
    sentPackets.erase(packet);
    if (IsUnsure()) AskWhatArrived();
}

void NetworkDataContainer::AskWhatArrived() {
    if (loginEnded || !sentPackets.empty()) return;
    ++failures;
    HttpManager::Instance().RequestAllDataVersions();
}

void NetworkDataContainer::GoOn(const VersionMap& arrived) {
    --failures;
    for (const std::string& key : std::exchange(unheard, {}))
        for (UploadDataItem& item : items) {
            if (item.key != key || item.state != 0 || arrived.Has(key)) continue;
            item.state = 1;
            CLog::FrameworkLog("NetworkDataContainer:改变数据类[" + key + "]的状态，等待重发");
        }
}

}  // namespace GameFramework
