#include "sdk/host/HostPhone.h"

#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "sdk/bridge/LoginRecords.h"
#include "sdk/bridge/Operation.h"
#include "sdk/bridge/ToolRecords.h"
#include "sdk/host/HostScreen.h"
#include "sdk/managers/ZephSDKManager.h"

namespace ZephSDK {

using enum JavaHelper;

namespace {

std::unique_ptr<HostPhone> phone;

constexpr int64_t hour = 3600000, day = 24 * hour;

// --- which methods there are ---

template <class T>
bool Fits(const Value& value) {
    if constexpr (std::is_base_of_v<TextArg, T>)
        return value.IsNull() || value.Is<std::string>();
    else if constexpr (std::is_same_v<T, const Texts*>)
        return value.IsNull() || value.Is<Texts>();
    else
        return value.Is<std::remove_cvref_t<T>>();
}

struct Signature {
    JavaType result;
    bool (*takes)(const std::vector<Value>&);
};

template <class R, class... A>
Signature SignatureOf(std::type_identity<R(A...)>) {
    return {detail::javaType<R>, [](const std::vector<Value>& arguments) {
                size_t place = 0;
                return arguments.size() == sizeof...(A) && (Fits<A>(arguments[place++]) && ...);
            }};
}

const std::unordered_multimap<std::string, Signature>& Signatures() {
    static const std::unordered_multimap<std::string, Signature> all = {
#define METHOD(result, name, parameters, arguments, ...)                              \
    {Operation(LogTAG::SDK, #name, #arguments __VA_OPT__(, ) __VA_ARGS__).JavaName(), \
     SignatureOf(std::type_identity<result parameters>())},
#define APP_INFO METHOD
#define ADS METHOD
#define REPORT METHOD
#define APP_USER METHOD
#define TOOLS METHOD
#include "sdk/bridge/Operations.def"
#undef METHOD
    };
    return all;
}

bool Exists(const std::string& method, const std::vector<Value>& arguments, JavaType result) {
    const auto [from, to] = Signatures().equal_range(method);
    return std::any_of(from, to,
                       [&](const auto& each) { return each.second.result == result && each.second.takes(arguments); });
}

/// The phone's numbers for languages; the longer name comes first.
int LanguageCode(const std::string& language) {
    static constexpr std::pair<const char*, int> codes[] = {
        {"en", 0},  {"zh-Hant", 2}, {"zh-TW", 2}, {"zh-HK", 2}, {"zh-MO", 2}, {"zh", 1},  {"fr", 3},
        {"it", 4},  {"de", 5},      {"es", 6},    {"nl", 8},    {"ru", 9},    {"ko", 10}, {"ja", 11},
        {"hu", 12}, {"pt", 13},     {"ar", 14},   {"nb", 15},   {"pl", 16},   {"tr", 17}, {"ro", 19},
        {"id", 22}, {"vi", 23},     {"ms", 25},   {"th", 26},   {"sv", 27},   {"fi", 28}, {"cs", 29}};
    for (const auto& [name, code] : codes)
        if (language.starts_with(name)) return code;
    return -1;
}

/// As the phone speaks.
const char* Words(const char* simplified, const char* traditional, const char* english) {
    const int language = LanguageCode(Device::SystemLanguage());
    return language == 1 ? simplified : language == 2 ? traditional : english;
}

class HostObject : public JavaObject {
public:
    using Runner = std::function<Value(const std::string&, const std::vector<Value>&, JavaType)>;
    explicit HostObject(Runner run) : run(std::move(run)) {}
    Value CallStatic(const std::string& method, const std::vector<Value>& arguments, JavaType result) override {
        return run(method, arguments, result);
    }

private:
    Runner run;
};

}  // namespace

HostPhone& HostPhone::I() {
    if (!phone) phone.reset(new HostPhone);
    return *phone;
}

void HostPhone::Reset() {
    AndroidClass::Forget();
    phone.reset();
}

HostPhone::HostPhone() {
    const std::string path = Device::ContentFolder() + "phone.json";
    std::string error;
    if (const auto text = Files::Read(path); text && !FromJson(*text, settings, &error))
        Log::Error(path + ": " + error);
    AddDevice();
    AddAds();
    AddPlayer();
    AddServices();
}

std::unique_ptr<JavaObject> HostPhone::Create(const std::string& className) {
    if (!className.starts_with("com.")) throw std::runtime_error("no Java class " + className);
    return std::make_unique<HostObject>([](const std::string& method, const Arguments& arguments, JavaType result) {
        return I().Run(method, arguments, result);
    });
}

Value HostPhone::Run(const std::string& method, const Arguments& arguments, JavaType result) {
    if (!Exists(method, arguments, result))
        throw std::runtime_error("no Java method " + method + " with these arguments");
    if (keepsCalls) calls.push_back({method, arguments});
    const auto found = methods.find(method);
    return found == methods.end() ? FixedAnswer(method, result) : found->second(arguments);
}

Value HostPhone::FixedAnswer(const std::string& method, JavaType result) const {
    const std::string* text = settings.answers.Find(method);
    const Value answer = text ? Value(*text) : Value();
    switch (result) {
        case JavaType::Void: return {};
        case JavaType::Boolean: return answer.Bool();
        case JavaType::Int: return answer.As<int>();
        case JavaType::Long: return answer.Int();
        case JavaType::Float: return answer.As<float>();
        case JavaType::String: return answer;
    }
    return {};
}

void HostPhone::Answer(const std::string& method, Method answer) { methods[method] = std::move(answer); }

int HostPhone::CountCalls(std::string_view method) const {
    return static_cast<int>(
        std::count_if(calls.begin(), calls.end(), [&](const Call& call) { return call.method == method; }));
}

std::string HostPhone::EventLines() const {
    std::string lines;
    for (const Call& call : calls) {
        if (!call.method.starts_with("onNewEvent") || call.arguments.empty()) continue;
        lines += "{\"event\":";
        AppendJsonText(lines, call.arguments[0].Text());
        const std::string properties = call.arguments.size() > 1 ? call.arguments[1].Text() : "";
        lines += ",\"properties\":" + (properties.empty() ? "{}" : properties) + "}\n";
    }
    return lines;
}

Routine HostPhone::Send(float seconds, std::string method, std::string text) {
    co_await RealSeconds(seconds);
    ZephSDKManager::SendMessage(method, text);
}

void HostPhone::AnswerLater(float seconds, const std::string& method, const std::string& text) {
    if (seconds >= 0) scope.Start(Send(seconds, method, text));
}

void HostPhone::AnswerLater(const std::string& method, const OrderedMap<std::string, std::string>& fields) {
    AnswerLater(settings.answerSeconds, method, ToJson(fields));
}

void HostPhone::AddDevice() {
    const auto text = [](const Arguments& arguments) { return arguments[0].Text(); };

    methods["showToast"] = [=](const Arguments& a) { return HostScreen::ShowToast(text(a)), Value(); };
    methods["showExitDialog"] = [until = 0.](const Arguments&) mutable {
        const double now = Clock::I().unscaledTime;
        if (now < until) return Device::Quit(), Value();
        until = now + 2;
        return HostScreen::ShowToast(Words("再按一次退出", "再按一次退出", "Press again to leave")), Value();
    };
    for (const char* page :
         {"shareApp", "shareText", "showFeedback", "showEvaluate", "gotoPrivacyPolicyStatic", "gotoTermsServiceStatic",
          "showGDPRDialogStatic", "showGameBanHao", "openOppoGameCenterStatic", "openPrivacyRecallActStatic", "openUrl",
          "jumpToPermissionSettingStatic", "showEligibleAgeAlertStatic", "startSettingStatic"})
        methods[page] = [](const Arguments&) {
            return HostScreen::ShowToast(Words("这一页在手机上打开", "這一頁在手機上打開", "This opens on a phone")),
                   Value();
        };
    // It has no page of games of its own: the app's menu stands in for that, too.
    methods["goUnionGameHomeStatic"] = [](const Arguments&) {
        return Scenes::Load(GameFramework::GameFrameEntry::GameMenuSceneName), Value();
    };
    methods["vibrateStatic"] = [](const Arguments& a) {
        return Device::Vibrate(a[0].As<int>(), a[1].As<float>()), Value();
    };
    methods["copyMsgToClipboard"] = [=](const Arguments& a) { return Device::SetClipboard(text(a)), Value(); };
    methods["getClipboardMsg"] = [](const Arguments&) { return Device::Clipboard(); };
    // The phone's test mode: on in a test build, until a tester switches it.
    methods["setAppDebugStatic"] = [this](const Arguments& a) {
        settings.answers.Put("getAppDebugStatic", ToText(a[0].As<int>()));
        return Value();
    };
    methods["getAppDebugStatic"] = [this](const Arguments&) {
        const std::string *set = settings.answers.Find("getAppDebugStatic"),
                          *build = settings.answers.Find("isDebugVersion");
        return set ? ParseInt(*set).value_or(0) : int(build && *build == "true");
    };
    methods["setAppChannelId"] = [this](const Arguments& a) {
        settings.answers.Put("getAppChannelId", ToText(a[0].As<int>()));
        return Value();
    };
    methods["getVersionName"] = [](const Arguments&) { return Device::AppVersion(); };
    methods["getPhoneInfo"] = [](const Arguments&) { return Device::Model(); };
    methods["getScreenWidth"] = [](const Arguments&) { return ToInt(Device::ScreenSize().x); };
    methods["getScreenHeight"] = [](const Arguments&) { return ToInt(Device::ScreenSize().y); };

    for (const std::string method : {"getLocaleLanguageCode", "getSystemLanguage"})
        methods[method] = [this, method](const Arguments&) {
            const std::string* set = settings.answers.Find(method);
            return set ? ParseInt(*set).value_or(0) : LanguageCode(Device::SystemLanguage());
        };

    // The device remembers when the app first ran, and how often.
    if (!Store::Has("phone.firstStart")) Store::Set("phone.firstStart", ToText(Clock::I().UtcMs()));
    Store::Set("phone.starts", Store::Int("phone.starts") + 1);
    const auto firstStart = [] { return ParseInt64(Store::Text("phone.firstStart")).value_or(0); };
    methods["getFirstInstallTime"] = [=](const Arguments&) { return firstStart(); };
    methods["getStartNum"] = [](const Arguments&) { return Store::Int("phone.starts"); };
    methods["getDaysByFirstLaunch"] = [=](const Arguments&) {
        return static_cast<int>((Clock::I().UtcMs() + 8 * hour) / day - (firstStart() + 8 * hour) / day);
    };
    methods["getDurationTimeStatic"] = [](const Arguments&) { return ToInt(Clock::I().RealTime()); };
    // One clock counts in the server's time zone, eight hours ahead.
    methods["getServerTimeStatic"] = [](const Arguments&) { return Clock::I().UtcMs(); };
    methods["getServerTimeByServerTimeZoneStatic"] = [](const Arguments&) { return Clock::I().UtcMs() + 8 * hour; };

    methods["getOnlineConfigParams"] = methods["getOnlineConfigParamsByAppVer"] = [this, text](const Arguments& a) {
        const std::string* value = settings.online.Find(text(a));
        return value ? Value(*value) : Value();
    };
    methods["getAllOnlineConfigJsonParamsStatic"] =
        methods["getAllOnlineConfigParamsStatic"] = [this](const Arguments&) { return ToJson(settings.online); };
    methods["getOnlineOsCountryCode"] = [this](const Arguments&) {
        AnswerLater("OnlineIsoCountryCodeCallback",
                    {{"result", FixedAnswer("getOsCountryCode", JavaType::String).Text()}});
        return Value();
    };
    methods["getGameCDNDomainStatic"] = [this, text](const Arguments& a) {
        const std::string* domain = settings.domains.Find(text(a));
        return domain ? Value(*domain) : Value();
    };
    methods["getGameBizDomainStatic"] = [this, text](const Arguments& a) {
        const std::string* domain = settings.domains.Find(text(a) + "/" + a[1].Text());
        return domain ? Value(*domain) : Value();
    };
}

void HostPhone::AddAds() {
    methods["showVideoStatic"] = [this](const Arguments& a) {
        HostSettings::Ad ad = settings.video;
        if (!nextVideos.empty()) {
            ad = nextVideos.front();
            nextVideos.pop_front();
        }
        if (ad.end == "silent") return Value();
        const char* result = ad.end == "watched" ? "0" : ad.end == "closed" ? "1" : "2";
        AnswerLater(ad.seconds, "afterVideo",
                    ToJson(OrderedMap<std::string, std::string>{{"videoFlag", a[0].Text()}, {"result", result}}));
        return Value();
    };
    const auto showInterstitial = [this] {
        if (settings.interstitial.end == "silent") return false;
        const bool opens = settings.interstitial.end != "failed";
        AnswerLater(0, "showInterstitialResult", opens ? R"({"result":"1"})" : R"({"result":"0"})");
        if (opens) AnswerLater(settings.interstitial.seconds, "showInterstitialClose", "");
        return opens;
    };
    methods["showInterstitialStatic"] = [=](const Arguments&) { return showInterstitial(), Value(); };
    methods["showInterstitialResult"] = [=](const Arguments&) { return showInterstitial(); };

    methods["getAdsStatusStatic"] = [this](const Arguments&) { return settings.feedStatus; };
    methods["showAdsStatic"] = [this](const Arguments& a) {
        HostScreen::ShowFeedAd(++lastFeedAd, a[2].Get<Ints>());
        return lastFeedAd;
    };
    methods["removeAdsWidgetStatic"] = [](const Arguments& a) {
        return HostScreen::RemoveFeedAd(a[0].As<int>()), Value();
    };
}

void HostPhone::AddPlayer() {
    methods["loginComStatic"] = [this](const Arguments&) {
        AnswerLater("loginCallback", {{"code", ToText(settings.loginCode)}, {"userInfo", settings.user.userId}});
        return Value();
    };
    const auto serverLogin = [this](const char* answer, const char* key) {
        return [=, this](const Arguments&) {
            return AnswerLater(answer, {{key, ToText(settings.loginCode)}}), Value();
        };
    };
    methods["serverLoginAppStatic"] = methods["serverLoginAppOtherTypeStatic"] =
        serverLogin("serverLoginResultCallBack", "type");
    methods["serverNoUiLoginAppStatic"] = methods["serverNoUiLoginSwitchAccount"] =
        serverLogin("serverNoUiLoginCallBack", "state");
    methods["serverLoginGetUserInfoStatic"] = [this](const Arguments&) {
        SDKLoginInfo info;
        info.accountInfo = {{.subType = settings.user.subType, .type = settings.user.type}};
        info.userId = settings.user.userId;
        info.userInfo.userName = settings.user.userName;
        info.userInfo.deviceId = settings.user.deviceId;
        return ToJson(info);
    };
    methods["serverLoginExitStatic"] = [this](const Arguments&) {
        return AnswerLater(settings.answerSeconds, "serverNoUiLoginAccountExitCallBack", ""), Value();
    };
    methods["showCertificationDialog"] = [this](const Arguments&) {
        return AnswerLater("certificationDialogCallback", {{"type", "1"}, {"status", "1"}}), Value();
    };
}

void HostPhone::AddServices() {
    methods["checkThirdSensitiveInfoStatic"] = [this](const Arguments& a) {
        const std::string text = a[1].Text();
        SensitiveInfo verdict{.code = "200"};
        verdict.data.levelFlag =
            std::none_of(settings.forbiddenWords.begin(), settings.forbiddenWords.end(),
                         [&](const std::string& word) { return text.find(word) != std::string::npos; });
        AnswerLater("checkThirdSensitiveInfoCallback", {{"result", ToJson(verdict)}});
        return Value();
    };
    methods["createQRcodeAsyncStatic"] = [this](const Arguments&) {
        return AnswerLater(settings.answerSeconds, "createQRcodeCallback", Device::DataFolder() + "qrcode.png"),
               Value();
    };
    methods["showPhotoCameraAuthorizationStatic"] = [this](const Arguments& a) {
        return AnswerLater("showPhotoCameraAuthorizationCallback", {{"type", a[0].Text()}, {"result", "1"}}), Value();
    };
    methods["fileSelectorStatic"] = [this](const Arguments&) {
        return AnswerLater("serverFileSelectorCallBack",
                           {{"path", FixedAnswer("fileSelectorStatic", JavaType::String).Text()}}),
               Value();
    };
    methods["uploadCloudArchive"] = [this](const Arguments& a) {
        archive.Put(a[0].Text(), a[1].Text());
        AnswerLater(settings.answerSeconds, "uploadCloudArchiveCallback",
                    ToJson(UpLoadCloudArchiveResult{1, a[0].Text(), ""}));
        return Value();
    };
    methods["pullCloudArchive"] = [this](const Arguments& a) {
        const std::string* value = archive.Find(a[0].Text());
        AnswerLater(settings.answerSeconds, "pullCloudArchiveCallback",
                    ToJson(PullCloudArchiveResult{value ? 1 : 0, a[0].Text(), value ? *value : "", ""}));
        return Value();
    };
    methods["downloadGoogleAsset"] = [this](const Arguments& a) {
        const std::string name = a[0].Text();
        AnswerLater("downloadGoogleAssetScheduleCallBack",
                    {{"moduleName", name}, {"totalSize", "100"}, {"downloadSize", "100"}});
        AnswerLater("downloadGoogleAssetSuccessCallBack", {{"moduleName", name}});
        return Value();
    };
    for (const auto& [method, answer] : {std::pair("redeemGetAllInfoStatic", "redeemGetAllInfoCallback"),
                                         std::pair("redeemGetCodeStatic", "redeemGetCodeCallback"),
                                         std::pair("redeemVerifyCodeStatic", "redeemVerifyCodeCallback"),
                                         std::pair("redeemOffCodeStatic", "redeemOffCodeCallback")})
        methods[method] = [this, answer](const Arguments&) {
            return AnswerLater(answer, {{"code", "0"}, {"msg", ""}}), Value();
        };
}

}  // namespace ZephSDK
