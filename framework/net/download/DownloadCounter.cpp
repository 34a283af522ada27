#include "framework/net/download/DownloadCounter.h"

namespace GameFramework::Download {

void DownloadCounter::SetUpdateInterval(float seconds) {
    if (seconds <= 0) throw GameFrameworkException("Update interval is invalid.");
    updateInterval = seconds;
    Reset();
}

void DownloadCounter::SetRecordInterval(float seconds) {
    if (seconds <= 0) throw GameFrameworkException("Record interval is invalid.");
    recordInterval = seconds;
    Reset();
}

void DownloadCounter::Reset() {
    nodes.clear();
    speed = accumulated = timeLeft = 0;
}

void DownloadCounter::RecordDownloadedLength(int bytes) {
    if (bytes <= 0) return;
    if (!nodes.empty() && nodes.back().age < updateInterval)
        nodes.back().downloadedLength += bytes;
    else
        nodes.push_back({bytes, 0});
}

void DownloadCounter::Update(float, float realElapseSeconds) {
    if (nodes.empty()) return;
    accumulated = std::min(accumulated + realElapseSeconds, recordInterval);
    timeLeft -= realElapseSeconds;
    for (Node& node : nodes) node.age += realElapseSeconds;
    while (!nodes.empty() && nodes.front().age >= recordInterval) nodes.pop_front();
    if (nodes.empty()) return Reset();
    if (timeLeft > 0) return;
    const auto total = std::accumulate(nodes.begin(), nodes.end(), int64_t{0},
                                       [](int64_t sum, const Node& node) { return sum + node.downloadedLength; });
    speed = accumulated > 0 ? static_cast<float>(total) / accumulated : 0;
    timeLeft += updateInterval;
}

}  // namespace GameFramework::Download
