#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Routine.h"

namespace engine {

struct WebAnswer {
    int status = 0;               // 0 where no answer came
    std::string connectionError;  // empty where the server answered, whatever it said
    std::string body;
    std::string finalAddress;
    std::vector<std::pair<std::string, std::string>> headers;
    bool Ok() const { return connectionError.empty() && status >= 200 && status < 300; }
    /// Why it isn't `Ok`.
    std::string Error() const { return connectionError.empty() ? "HTTP " + std::to_string(status) : connectionError; }
};

struct WebCall {
    /// http, https, or a file below the app's folders: a path, "file://..." or "jar:...!/assets/..."
    std::string address;
    std::string method = "GET";
    std::string body;
    std::vector<std::pair<std::string, std::string>> headers;
    int timeoutSeconds = 30;       // for all of it; with `received`, or where it `isLarge`: without a byte. 0 is none
    bool isLarge = false;          // takes as long as a slow net needs
    int64_t mostBytes = 64 << 20;  // a longer answer is an error; with `received` it is up to the caller
    /// Bytes as they come, on the main thread; the answer's body then stays empty.
    std::function<void(std::string_view)> received;
};

/// Requests run beside the frame and answer on the main thread, once, in a later frame. Certificates are always
/// checked. A redirect never leads from https to http, and another host gets neither the call's own headers nor its
/// body. A missing file of the app answers with the status 404.
class WebRequest {
public:
    static WebRequest Send(WebCall call, std::function<void(const WebAnswer&)> answered = {});
    /// Safe from inside its own callbacks; nothing is called afterwards.
    void Abort();
    bool Running() const;
    int64_t ReceivedBytes() const;
    int64_t ExpectedBytes() const;  // -1 while unknown
    Later<WebAnswer> Answer() const;

    /// Whether a redirect is followed.
    static bool MayLead(const std::string& from, const std::string& to);

    /// The frame loop hands out what has arrived.
    static void Deliver();
    /// Tests answer requests by themselves: return true where the answer was filled in.
    static void SetFake(std::function<bool(const WebCall&, WebAnswer&)> fake);
    /// Ends all requests and their thread; the next `Send` starts it again.
    static void Shutdown();

    struct Transfer;

private:
    std::shared_ptr<Transfer> state;
};

}  // namespace engine
