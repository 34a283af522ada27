#pragma once
#include "engine/base/Base.h"

namespace ZephSDK {

/// What the app's callbacks throw ends in the log, and the app goes on. Here the SDK hears of it, too: of each origin
/// and message once in a run.
class ExceptionReports {
public:
    ExceptionReports();
    ~ExceptionReports();
    /// Tells what came since the last frame; `wanted` is asked by then, and what isn't wanted is forgotten.
    void Send(bool wanted);

private:
    static constexpr size_t Most = 100;
    struct Report {
        std::string name, message;
        CallStack stack;
    };
    void Take(const LogLine& line);

    std::mutex lock;  // callbacks of other threads throw as well
    std::set<std::string> known;
    std::vector<Report> waiting;
    int sink;
};

}  // namespace ZephSDK
