// Every operation of the SDK on its three roads: off, to another platform, to Java.
#include "framework/core/settings/AppSetting.h"
#include "sdk/bridge/ISDK.h"
#include "sdk/bridge/Java.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/Dispatch.h"
#include "sdk/managers/SdkHooks.h"

using namespace ZephSDK;
using GameFramework::AppSetting;

namespace {

struct Case {
    std::string javaClass, signature, javaLine, managerLine;
};
const std::vector<Case> cases = {
#include "tests/sdk/bridge/OperationCases.inc"
};

// --- arguments and results that can be told apart ---

template <class T>
T Sample(int place) {
    static const std::string texts[] = {"t0", "t1", "t2", "t3", "t4", "t5", "t6", "t7"};
    static const Ints ints = {1, 2};
    static const Texts list = {"a", "b"};
    if constexpr (std::is_base_of_v<TextArg, T>)
        return T(texts[place]);
    else if constexpr (std::is_same_v<T, const Ints&>)
        return ints;
    else if constexpr (std::is_same_v<T, const Texts*>)
        return &list;
    else if constexpr (std::is_same_v<T, bool>)
        return true;
    else if constexpr (std::is_same_v<T, int>)
        return 11 + place;
    else if constexpr (std::is_same_v<T, int64_t>)
        return 5000000000;
    else
        return 1.5f;
}

template <class R>
R SampleResult() {
    if constexpr (std::is_same_v<R, bool>)
        return true;
    else if constexpr (std::is_same_v<R, int>)
        return 7;
    else if constexpr (std::is_same_v<R, int64_t>)
        return 8000000000;
    else if constexpr (std::is_same_v<R, float>)
        return 0.5f;
    else if constexpr (!std::is_void_v<R>)
        return R("answer");
}

template <class T>
std::string AsText(const T& value) {
    if constexpr (std::is_same_v<T, Ints>)
        return ToText(value.size()) + " ints";
    else if constexpr (std::is_same_v<T, const Texts*>)
        return value ? Join(*value, "+") : "none";
    else
        return ToText(value);
}

/// "ShowBannerStatic 11 True", for an operation called with sample arguments.
template <class R, class... A>
std::string CallText(const std::string& name, R (*)(A...)) {
    std::string text = name;
    int place = 0;
    ((text += " " + AsText<std::remove_cvref_t<A>>(Sample<A>(place++))), ...);
    return text;
}

/// Calls an operation with sample arguments; its result as text.
template <class R, class... A>
std::string Call(R (*operation)(A...)) {
    return [&]<size_t... I>(std::index_sequence<I...>) -> std::string {
        if constexpr (std::is_void_v<R>)
            return operation(Sample<A>(I)...), "";
        else
            return ToText(operation(Sample<A>(I)...));
    }(std::index_sequence_for<A...>());
}

struct Row {
    std::string name;
    bool java;
    std::function<std::string()> call;
    std::string callText;
    std::string result, nothing;  // of a road that answers, and of none
};

template <class R>
std::string ResultText(bool answered) {
    if constexpr (std::is_void_v<R>)
        return "";
    else
        return answered ? ToText(SampleResult<R>()) : ToText(R());
}

const std::vector<Row> rows = {
#define ROW(Manager, java, result, name, parameters, ...)                    \
    {#name,                                                                  \
     java,                                                                   \
     [] { return Call(static_cast<result(*) parameters>(&Manager::name)); }, \
     CallText(#name, static_cast<result(*) parameters>(&Manager::name)),     \
     ResultText<result>(true),                                               \
     ResultText<result>(false)},
#define APP_INFO(...) ROW(AppInfoOperations, true, __VA_ARGS__)
#define APP_INFO_ELSEWHERE(...) ROW(AppInfoOperations, false, __VA_ARGS__)
#define ADS(...) ROW(AdsOperations, true, __VA_ARGS__)
#define ADS_ELSEWHERE(...) ROW(AdsOperations, false, __VA_ARGS__)
#define REPORT(...) ROW(ReportOperations, true, __VA_ARGS__)
#define APP_USER(...) ROW(AppUserOperations, true, __VA_ARGS__)
#define APP_USER_ELSEWHERE(...) ROW(AppUserOperations, false, __VA_ARGS__)
#define TOOLS(...) ROW(ToolOperations, true, __VA_ARGS__)
#define TOOLS_ELSEWHERE(...) ROW(ToolOperations, false, __VA_ARGS__)
#include "sdk/bridge/Operations.def"
};

// --- the two other sides ---

std::string JavaTypeOf(const Value& value) {
    if (value.Is<int>()) return "int";
    if (value.Is<bool>()) return "boolean";
    if (value.Is<int64_t>()) return "long";
    if (value.Is<float>()) return "float";
    if (value.Is<std::string>()) return "String";
    if (value.Is<Ints>()) return "int[]";
    if (value.Is<Texts>()) return "String[]";
    return "null";
}

/// Notes "game.GameActHelper boolean isWifi()" for each call.
struct RecordingJava : JavaBridge {
    std::vector<std::string> calls;

    struct Object : JavaObject {
        std::string name;
        RecordingJava& java;
        Object(std::string name, RecordingJava& java) : name(std::move(name)), java(java) {}
        Value CallStatic(const std::string& method, const std::vector<Value>& arguments, JavaType result) override {
            static const Value results[] = {{}, true, 7, int64_t{8000000000}, 0.5f, "answer"};
            static const char* types[] = {"void", "boolean", "int", "long", "float", "String"};
            const int kind = static_cast<int>(result);
            std::vector<std::string> kinds;
            for (const Value& each : arguments) kinds.push_back(JavaTypeOf(each));
            java.calls.push_back(name + " " + types[kind] + " " + method + "(" + Join(kinds, ", ") + ")");
            return results[kind];
        }
    };
    std::unique_ptr<JavaObject> Create(const std::string& className) override {
        return std::make_unique<Object>(Replace(className, "com.kalvoro.", ""), *this);
    }
};

template <class R>
struct Note {
    std::vector<std::string>& calls;
    std::string name;
    template <class... A>
    R operator()(const A&... arguments) {
        ((name += " " + AsText(arguments)), ...);
        calls.push_back(name);
        return SampleResult<R>();
    }
};

struct RecordingSdk : ISDK {
    std::vector<std::string> calls;
#define OTHER(result, name, parameters, arguments, ...) \
    result name parameters override { return Note<result>{calls, #name} arguments; }
#define APP_INFO OTHER
#define APP_INFO_ELSEWHERE OTHER
#define ADS OTHER
#define ADS_ELSEWHERE OTHER
#define REPORT OTHER
#define APP_USER OTHER
#define APP_USER_ELSEWHERE OTHER
#define TOOLS OTHER
#define TOOLS_ELSEWHERE OTHER
#include "sdk/bridge/Operations.def"
};

class Operations : public testing::Test {
protected:
    void SetUp() override {
        engine::Log::SetEcho(false);
        JavaBridge::Install(&java);
        FillAppHooks();
        SDKToolManager::Instance();
        ZephSDKManager::Instance().SetOtherPlatformSdk(&other);
        java.calls.clear();
    }
    void TearDown() override {
        AppSetting::ResetStatics();
        ZephSDKManager::useCommonGameActHelper = true;
        ZephSDKManager::Shutdown();
        JavaBridge::Install(nullptr);
    }
    RecordingJava java;
    RecordingSdk other;
};

/// The text behind the time stamp and the subject.
std::string Plain(const LogLine& line) {
    const std::string text = Replace(line.text, "</color>", "");
    return text.substr(text.find(":] ") == std::string::npos ? text.find(":]") + 2 : text.find(":] ") + 3);
}

}  // namespace

TEST_F(Operations, JavaIsCalledAsTheTableOfCasesSays) {
    ZephSDKManager::useCommonGameActHelper = false;
    std::set<std::string> seen;
    for (const Row& row : rows) {
        java.calls.clear();
        LogCapture log;
        EXPECT_EQ(row.call(), row.java ? row.result : row.nothing) << row.name;
        if (!row.java) {
            EXPECT_TRUE(java.calls.empty()) << row.name;
            continue;
        }
        ASSERT_EQ(java.calls.size(), 1u) << row.name;
        const auto expected = std::find_if(cases.begin(), cases.end(), [&](const Case& each) {
            return each.javaClass + " " + each.signature == java.calls[0];
        });
        ASSERT_NE(expected, cases.end()) << row.name << " called " << java.calls[0];
        EXPECT_TRUE(seen.insert(java.calls[0]).second) << java.calls[0];
        std::vector<std::string> lines;
        for (const std::string& line : {expected->javaLine, expected->managerLine})
            if (!line.empty()) lines.push_back(line);
        std::vector<std::string> logged;
        for (const LogLine& line : log.Lines()) logged.push_back(Plain(line));
        EXPECT_EQ(logged, lines) << row.name;
    }
    EXPECT_EQ(seen.size(), cases.size());
}

TEST_F(Operations, OneCommonHelperTakesAllCalls) {
    for (const Row& row : rows) row.call();
    EXPECT_EQ(java.calls.size(), cases.size());
    for (const std::string& call : java.calls) EXPECT_TRUE(call.starts_with("com.common.game.GameActHelper ")) << call;
}

TEST_F(Operations, AnotherPlatformTakesThemAllInItsMiniGameMode) {
    AppSetting::EPlatformType = GameFramework::EReleasePlatform::RPWebGL_DY;
    for (const Row& row : rows) {
        other.calls.clear();
        EXPECT_EQ(row.call(), row.result) << row.name;
        EXPECT_EQ(other.calls, std::vector{row.callText});
    }
    EXPECT_TRUE(java.calls.empty());

    ZephSDKManager::Instance().SetOtherPlatformSdk(nullptr);
    ToolOperations::IsDebugVersion();
    EXPECT_EQ(java.calls.size(), 1u) << "without the other platform's object, Java is asked";
}

TEST_F(Operations, SwitchedOffNobodyIsCalled) {
    AppSetting::IsIgnoreSDK = true;
    AppSetting::EPlatformType = GameFramework::EReleasePlatform::RPWebGL_DY;
    for (const Row& row : rows) EXPECT_EQ(row.call(), row.nothing) << row.name;
    EXPECT_TRUE(java.calls.empty());
    EXPECT_TRUE(other.calls.empty());
}

TEST_F(Operations, WhatTheLogMustNotShow) {
    struct Shown {
        const char* shows;
        std::function<void()> call;
        const char* line;
    };
    for (const Shown& c :
         {Shown{"a password", [] { AppUserOperations::ServerNoUiLoginAppStatic("1", "id", "secret"); },
                "unionPassword[]"},
          Shown{"the clipboard", [] { ToolOperations::CopyMsgToClipboard("mine"); }, "msg[]"},
          Shown{"the device's number", [] { AppInfoOperations::GetIMEI(); }, "返回值为：[]"},
          Shown{"a redeem code", [] { ToolOperations::RedeemVerifyCodeStatic("code"); }, "CdkCode[]"},
          Shown{"a cloud archive", [] { ToolOperations::UploadCloudArchive("k", "mine"); }, "key[k]value[]"}}) {
        SDKToolManager::Instance().IsDebugVer = true;
        LogCapture log;
        c.call();
        EXPECT_TRUE(log.Has(c.line)) << c.shows << ": " << log.Text();
    }
}

TEST_F(Operations, AbsentTextsAndListsArriveAsNull) {
    ToolOperations::ShowToast(nullptr);
    ToolOperations::ShowToast("");
    AppUserOperations::ShareApp(1, "t", "c", "i", nullptr, 0);
    EXPECT_THAT(java.calls,
                testing::ElementsAre(testing::EndsWith("showToast(null)"), testing::EndsWith("showToast(String)"),
                                     testing::EndsWith("shareApp(int, String, String, String, null, int)")));
}

TEST_F(Operations, AFailureOfJavaPassesThroughUnlogged) {
    struct Broken : JavaBridge {
        std::unique_ptr<JavaObject> Create(const std::string& name) override {
            throw std::runtime_error("no class " + name);
        }
    } broken;
    JavaBridge::Install(&broken);
    LogCapture log;
    EXPECT_THROW(ToolOperations::ShowToast("x"), std::runtime_error);
    EXPECT_TRUE(log.Lines().empty());
    JavaBridge::Install(&java);
    EXPECT_NO_THROW(ToolOperations::ShowToast("x")) << "the next call tries again";
}
