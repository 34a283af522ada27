#pragma once
#include "engine/base/Base.h"
#include "sdk/bridge/Java.h"

namespace ZephSDK {

/// How the stand-in behaves: `phone.json` beside the app's content.
struct HostSettings {
    struct Ad {
        std::string end = "watched";  // "closed", "failed", or "silent": no answer at all
        float seconds = 1;            // until the answer
        FIELDS(end, seconds)
    };
    Ad video, interstitial;
    int feedStatus = 2;          // of a feed ad: 0 there is none, 1 to 3 its kinds
    float answerSeconds = 0.2f;  // of what else answers later; below 0: never

    struct User {
        std::string userId = "1001", userName = "Player", deviceId = "host-device";
        int type = 5, subType = 0;  // a guest
        FIELDS(userId, userName, deviceId, type, subType)
    };
    User user;
    int loginCode = 1;  // another one: the login fails
    std::vector<std::string> forbiddenWords;
    OrderedMap<std::string, std::string> online;   // online parameters
    OrderedMap<std::string, std::string> domains;  // by download key, and by "game/business"
    OrderedMap<std::string, std::string> answers;  // of all other methods, by the Java method's name
    FIELDS(video, interstitial, feedStatus, answerSeconds, user, loginCode, forbiddenWords, online, domains, answers)
};

/// Stands in for the phone's side of the SDK where there is none: it answers every Java method by name, and sends what
/// is answered later. Unknown names and wrong arguments fail as they do on a phone.
class HostPhone : public JavaBridge {
public:
    using Arguments = std::vector<Value>;
    using Method = std::function<Value(const Arguments&)>;

    static HostPhone& I();
    /// A new one with the settings of the file. Answers under way are dropped.
    static void Reset();
    std::unique_ptr<JavaObject> Create(const std::string& className) override;

    HostSettings settings;
    /// Ends the next rewarded videos in this way, before the settings count again.
    std::deque<HostSettings::Ad> nextVideos;
    /// Answers a Java method from now on.
    void Answer(const std::string& method, Method answer);

    struct Call {
        std::string method;
        Arguments arguments;
    };
    std::vector<Call> calls;
    bool keepsCalls = false;
    int CountCalls(std::string_view method) const;
    /// The new-style analytics events among the calls, one JSON object a line.
    std::string EventLines() const;

private:
    HostPhone();
    Value Run(const std::string& method, const Arguments& arguments, JavaType result);
    Value FixedAnswer(const std::string& method, JavaType result) const;
    /// Sends an answer to the SDK object after some real time.
    void AnswerLater(float seconds, const std::string& method, const std::string& text);
    void AnswerLater(const std::string& method, const OrderedMap<std::string, std::string>& fields);
    Routine Send(float seconds, std::string method, std::string text);

    void AddDevice();
    void AddAds();
    void AddPlayer();
    void AddServices();

    std::unordered_map<std::string, Method> methods;
    OrderedMap<std::string, std::string> archive;
    int lastFeedAd = 0;
    Scope scope;
};

}  // namespace ZephSDK
