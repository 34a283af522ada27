#pragma once
#include <memory>
#include <string>

#include "framework/tools/CLog.h"

namespace GameFramework::Activity {

/// An event in a game that the player takes part in. What the texts and numbers mean is its maker's business.
struct Activity {
    std::string text1, text2, text3;
    int progress1 = 0, progress2 = 0;
};

/// Remembers the activity that was entered last, so that its progress can be told without knowing which it is.
class ActivityManager {
public:
    void EnterActivity(std::string text1, std::string text2, std::string text3, int progress1, int progress2) {
        EnterActivity(std::make_shared<Activity>(
            Activity{std::move(text1), std::move(text2), std::move(text3), progress1, progress2}));
    }
    /// The caller's own: later changes show on both sides.
    void EnterActivity(std::shared_ptr<Activity> activity) { current = std::move(activity); }
    void ChangeProgress(int progress1, int progress2) {
        if (!current) return CLog::Log("Activity:请先进入某个活动");
        current->progress1 = progress1;
        current->progress2 = progress2;
    }
    const std::shared_ptr<Activity>& CurrentActivity() const { return current; }

private:
    std::shared_ptr<Activity> current;
};

}  // namespace GameFramework::Activity
