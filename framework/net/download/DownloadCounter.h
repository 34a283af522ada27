#pragma once
#include <deque>

#include "framework/core/GameFrameworkException.h"

namespace GameFramework::Download {

/// Bytes per second, over what came in the last seconds. It counts real time.
class DownloadCounter {
public:
    /// How often the speed is worked out, and how far back it looks. Both must be above 0.
    DownloadCounter(float updateInterval, float recordInterval) {
        SetUpdateInterval(updateInterval);
        SetRecordInterval(recordInterval);
    }

    // Setting either begins anew.
    float UpdateInterval() const { return updateInterval; }
    void SetUpdateInterval(float seconds);
    float RecordInterval() const { return recordInterval; }
    void SetRecordInterval(float seconds);

    float CurrentSpeed() const { return speed; }
    void RecordDownloadedLength(int bytes);
    void Update(float elapseSeconds, float realElapseSeconds);
    void Shutdown() { Reset(); }

private:
    void Reset();

    struct Node {
        int64_t downloadedLength;
        float age;
    };
    std::deque<Node> nodes;  // one for each update interval
    float updateInterval = 0, recordInterval = 0;
    float speed = 0, accumulated = 0, timeLeft = 0;
};

}  // namespace GameFramework::Download
