#pragma once
#include "engine/base/Base.h"

namespace CommonGameModule::Debugger {

class DebuggerSystemSetting;

/// Sends log lines to the testers' chat group. Off until the device's settings name a service, an app and a group.
class FeiShuTools {
public:
    static void Init(const DebuggerSystemSetting& setting);
    /// One line, as a message.
    static void SendLogsTextToFeishu(const std::string& text);
    /// The whole log, as a packed file.
    static void SendLogsFileToFeishu(const std::string& path, const std::string& text);

private:
    template <class TOrder>
    static void Send(const std::string& text);
    static inline std::string chatGroupId;  // enciphered
};

}  // namespace CommonGameModule::Debugger
