#include "sdk/bridge/Operation.h"

namespace ZephSDK {

std::string Operation::JavaName() const {
    std::string javaName(name);
    if (!(rules & KeepName)) javaName[0] = static_cast<char>(javaName[0] | 0x20);
    return javaName;
}

namespace {

/// "pos[1]visible[True]"
std::string NamedValues(const Operation& operation, const ShownList& arguments) {
    const auto names = Split(operation.parameters.substr(1, operation.parameters.size() - 2), ',');
    std::string text;
    for (size_t i = 0; i < arguments.size(); ++i) text += std::string(Trim(names[i])) + "[" + arguments[i].text + "]";
    return text;
}

}  // namespace

void LogJavaCall(const Operation& operation, const ShownList& arguments, const Shown* result) {
    std::string line = "调用安卓" + operation.JavaName() + (result ? ":: " : ": ");
    if (operation.rules & WideGap) line += ' ';
    line += NamedValues(operation, arguments);
    if (result) line += " 返回值为：[" + result->text + "]";
    if (operation.tag == LogTAG::Report)
        CLog::ReportLog(line);
    else
        CLog::Log(operation.tag, line);
}

void LogTold(const Operation& operation, const ShownList& arguments, const Shown* result) {
    std::string line = "调用代理层" + operation.JavaName() + ":" + NamedValues(operation, arguments);
    if (result) line += " 结果为:[" + result->text + "]";
    CLog::Log(operation.tag, line);
}

}  // namespace ZephSDK
