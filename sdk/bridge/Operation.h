#pragma once
#include "framework/tools/CLog.h"
#include "sdk/bridge/Java.h"
#include "sdk/bridge/SdkTypes.h"

namespace ZephSDK {

enum CallRule : uint8_t { Silent = 1, Told = 2, KeepName = 4, WideGap = 8 };

/// One row of the operation table: what is called, and what the log says about it.
struct Operation {
    template <class... Exceptions>
    constexpr Operation(LogTAG tag, std::string_view name, std::string_view parameters, Exceptions... exceptions)
        : tag(tag), name(name), parameters(parameters) {
        (Take(exceptions), ...);
    }
    std::string JavaName() const;

    LogTAG tag;
    std::string_view name;        // "ShowBannerStatic"
    std::string_view parameters;  // "(pos, filterHighMemorySDK)"
    JavaHelper helper = JavaHelper::GameActHelper;
    int rules = 0;

private:
    constexpr void Take(JavaHelper other) { helper = other; }
    constexpr void Take(CallRule rule) { rules |= rule; }
};

/// An argument or a result as it is logged.
class Shown {
public:
    template <class T>
    Shown(const T& value) : text(ToText(value)) {}
    Shown(const TextArg& value) : text(value) {}
    Shown(const SecretArg&) {}
    Shown(const SecretText&) {}
    Shown(const Ints&) : text("int[]") {}
    Shown(const Texts* value) : text(value ? "String[]" : "") {}
    std::string text;
};
using ShownList = std::vector<Shown>;

/// The line about a call to Java, and the managers' own about a call on whatever road.
void LogJavaCall(const Operation& operation, const ShownList& arguments, const Shown* result);
void LogTold(const Operation& operation, const ShownList& arguments, const Shown* result);

namespace detail {

template <class T>
Value ForJava(const T& value) {
    if constexpr (std::is_base_of_v<TextArg, T>)
        return value.given ? Value(std::string_view(value)) : Value();
    else if constexpr (std::is_same_v<T, const Texts*>)
        return value ? Value(*value) : Value();
    else
        return Value(value);
}

template <class R>
constexpr JavaType javaType = std::is_same_v<R, void>      ? JavaType::Void
                              : std::is_same_v<R, bool>    ? JavaType::Boolean
                              : std::is_same_v<R, int>     ? JavaType::Int
                              : std::is_same_v<R, int64_t> ? JavaType::Long
                              : std::is_same_v<R, float>   ? JavaType::Float
                                                           : JavaType::String;

}  // namespace detail

/// Calls the static Java method of an operation, then logs the call. When the other side fails, the failure passes
/// through and nothing is logged.
template <class R>
struct JavaCall {
    Operation operation;

    template <class... A>
    R operator()(const A&... arguments) const {
        Value answer = AndroidClass::Get(operation.helper)
                           .CallStatic(operation.JavaName(), {detail::ForJava(arguments)...}, detail::javaType<R>);
        const bool logged = !(operation.rules & Silent) && CLog::GetIsShowLog();
        if constexpr (std::is_void_v<R>) {
            if (logged) LogJavaCall(operation, {Shown(arguments)...}, nullptr);
        } else {
            using Kind = std::conditional_t<std::is_convertible_v<R, std::string>, std::string, R>;
            R result = answer.Get<Kind>();
            if (logged) {
                const Shown shown(result);
                LogJavaCall(operation, {Shown(arguments)...}, &shown);
            }
            return result;
        }
    }
};

}  // namespace ZephSDK
