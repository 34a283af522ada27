#include "engine/device/Web.h"

#include <curl/curl.h>

#include <filesystem>

#include "engine/device/Device.h"
#include "engine/device/Files.h"

namespace engine {

struct WebRequest::Transfer {
    WebCall call;
    std::function<void(const WebAnswer&)> answered;
    Later<WebAnswer> later;

    std::atomic<int64_t> receivedBytes = 0, expectedBytes = -1;
    std::atomic<bool> aborted = false;
    // Main thread only.
    bool delivered = false;
    std::string taken;  // gives its memory back to `chunk`: new pages for each piece would slow a download down
    /// While the worker uses it, which owns none: what the callbacks hold, as each `Ref`, ends on the main thread.
    std::atomic<bool> carried = false;

    std::mutex lock;  // over what follows
    std::string chunk;
    WebAnswer answer;
    bool done = false;

    // The worker's own.
    CURL* handle = nullptr;
    curl_slist* sentHeaders = nullptr;
    std::string address, method;  // of the redirect that it follows
    int redirects = 0;
    bool amongStrangers = false;  // another host than the one that the caller's headers are for
    size_t headerBytes = 0, unreadBytes = 0;
    std::string refused;  // why it was ended
    double begun = 0;
    bool stalled = false;
    char errorText[CURL_ERROR_SIZE] = "";
};

namespace {

using Transfer = WebRequest::Transfer;
using TransferRef = std::shared_ptr<Transfer>;

constexpr size_t mostWaiting = 4 << 20;  // bytes that the main thread hasn't taken yet, before a download pauses

void Finish(Transfer& transfer, int status, std::string connectionError = {}) {
    std::lock_guard guard(transfer.lock);
    transfer.answer.status = status;
    transfer.answer.connectionError = std::move(connectionError);
    transfer.done = true;
}

/// Whether an answer only names another address. What else it says is for nobody.
bool LeadsOn(const Transfer& transfer) {
    long status = 0;
    curl_easy_getinfo(transfer.handle, CURLINFO_RESPONSE_CODE, &status);
    const auto& headers = transfer.answer.headers;
    return status / 100 == 3 && std::any_of(headers.begin(), headers.end(),
                                            [](const auto& header) { return EqualNoCase(header.first, "Location"); });
}

size_t TakeBody(char* bytes, size_t size, size_t count, void* target) {
    auto& transfer = *static_cast<Transfer*>(target);
    std::lock_guard guard(transfer.lock);
    constexpr size_t mostUnread = 1 << 20;
    if (LeadsOn(transfer) && (transfer.unreadBytes += size * count) <= mostUnread) return size * count;
    const auto length = static_cast<int64_t>(transfer.answer.body.size() + size * count);
    if (transfer.unreadBytes > mostUnread || (!transfer.call.received && length > transfer.call.mostBytes)) {
        transfer.refused = "the answer is too long";
        return 0;
    }
    if (transfer.call.received && transfer.chunk.size() > mostWaiting) {
        transfer.stalled = true;
        return CURL_WRITEFUNC_PAUSE;
    }
    (transfer.call.received ? transfer.chunk : transfer.answer.body).append(bytes, size * count);
    transfer.receivedBytes += static_cast<int64_t>(size * count);
    return size * count;
}

size_t TakeHeader(char* bytes, size_t size, size_t count, void* target) {
    auto& transfer = *static_cast<Transfer*>(target);
    const std::string_view line(bytes, size * count);
    constexpr size_t most = 1 << 20;
    if ((transfer.headerBytes += line.size()) > most) {
        transfer.refused = "the answer has too many headers";
        return 0;
    }
    std::lock_guard guard(transfer.lock);
    if (StartsWith(line, "HTTP/")) transfer.answer.headers.clear();  // those of a redirect don't count
    if (const size_t colon = line.find(':'); colon != std::string_view::npos)
        transfer.answer.headers.emplace_back(Trim(line.substr(0, colon)), Trim(line.substr(colon + 1)));
    return size * count;
}

int TakeProgress(void* target, curl_off_t expected, curl_off_t, curl_off_t, curl_off_t) {
    auto& transfer = *static_cast<Transfer*>(target);
    if (expected > 0) transfer.expectedBytes = expected;
    return transfer.aborted;
}

/// The file of the app that an address names, or nothing where it lies outside the app's folders.
std::optional<std::string> FileOf(std::string address) {
    if (const size_t inside = address.find("!/assets/"); StartsWith(address, "jar:") && inside != std::string::npos)
        address = Device::ContentFolder() + address.substr(inside + 9);
    if (StartsWith(address, "file://")) address.erase(0, 7);
    std::error_code error;
    const std::string path = std::filesystem::weakly_canonical(address, error).string();
    if (error) return std::nullopt;
    for (const std::string& folder : {Device::ContentFolder(), Device::DataFolder()}) {
        const std::string root = std::filesystem::weakly_canonical(folder, error).string();
        if (!error && StartsWith(path, EndsWith(root, "/") ? root : root + "/")) return path;
    }
    return std::nullopt;
}

bool IsSecure(const std::string& address) { return Lower(address.substr(0, 8)) == "https://"; }
bool IsWeb(const std::string& address) {
    return StartsWith(Lower(address.substr(0, 8)), "http://") || IsSecure(address);
}

/// "https://game.example:443"
std::string HostOf(const std::string& address) {
    CURLU* url = curl_url();
    std::string host;
    if (curl_url_set(url, CURLUPART_URL, address.c_str(), 0) == CURLUE_OK)
        for (const CURLUPart each : {CURLUPART_SCHEME, CURLUPART_HOST, CURLUPART_PORT}) {
            char* part = nullptr;
            if (curl_url_get(url, each, &part, CURLU_DEFAULT_PORT) == CURLUE_OK) host += Lower(part) + ':';
            curl_free(part);
        }
    curl_url_cleanup(url);
    return host;
}

/// One thread that carries all transfers.
class Worker {
public:
    Worker() : multi(curl_multi_init()), thread([this] { Run(); }) {}
    ~Worker() {
        ending = true;
        Wake();
        thread.join();
        for (Transfer* transfer : running) Close(*transfer);
        curl_multi_cleanup(multi);
    }
    void Add(Transfer& transfer) {
        transfer.carried = true;
        std::lock_guard guard(lock);
        added.push_back(&transfer);
        Wake();
    }
    void Wake() { curl_multi_wakeup(multi); }

private:
    void Run() {
        while (!ending) {
            std::vector<Transfer*> begun;
            {
                std::lock_guard guard(lock);
                begun.swap(added);
            }
            for (Transfer* transfer : begun) Begin(*transfer);
            for (Transfer* transfer : running) GoOnWhenTaken(*transfer);
            int count = 0;
            curl_multi_perform(multi, &count);
            int left = 0;
            while (CURLMsg* message = curl_multi_info_read(multi, &left))
                if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
            std::erase_if(running, [this](Transfer* transfer) {
                if (transfer->handle && transfer->aborted) Close(*transfer);
                return !transfer->handle && transfer->carried.exchange(false);
            });
            curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
        }
    }

    void Begin(Transfer& transfer) {
        transfer.address = transfer.call.address;
        transfer.method = transfer.call.method;
        transfer.begun = Clock::I().RealTime();
        Ask(transfer);
        running.push_back(&transfer);
    }

    void Ask(Transfer& asked) {
        Transfer* transfer = &asked;
        const WebCall& call = transfer->call;
        CURL* handle = transfer->handle = curl_easy_init();
        for (const auto& [name, value] : call.headers) {
            if (transfer->amongStrangers && !EqualNoCase(name, "Content-Type")) continue;
            const std::string line = value.empty() ? name + ";" : name + ": " + value;
            transfer->sentHeaders = curl_slist_append(transfer->sentHeaders, line.c_str());
        }
        transfer->sentHeaders =
            curl_slist_append(transfer->sentHeaders, "Expect:");  // no extra round trip before a body
        transfer->headerBytes = transfer->unreadBytes = 0;
        curl_easy_setopt(handle, CURLOPT_URL, transfer->address.c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_SSL_VERIFYPEER, 1L);
        curl_easy_setopt(handle, CURLOPT_SSL_VERIFYHOST, 2L);
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // a silent name server holds up nobody
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, transfer->sentHeaders);
        curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, transfer->errorText);
        if (transfer->method == "HEAD") {
            curl_easy_setopt(handle, CURLOPT_NOBODY, 1L);
        } else if (transfer->method != "GET") {
            curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(call.body.size()));
            curl_easy_setopt(handle, CURLOPT_POSTFIELDS, call.body.data());
            if (transfer->method != "POST") curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, transfer->method.c_str());
        }
        curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, static_cast<long>(call.timeoutSeconds));
        if (call.received || call.isLarge) {
            curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
            curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, static_cast<long>(call.timeoutSeconds));
        } else if (call.timeoutSeconds > 0) {
            const double left = call.timeoutSeconds - (Clock::I().RealTime() - transfer->begun);
            curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, std::max(1L, std::lround(left * 1000)));
        }
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &TakeBody);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, transfer);
        curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, &TakeHeader);
        curl_easy_setopt(handle, CURLOPT_HEADERDATA, transfer);
        curl_easy_setopt(handle, CURLOPT_XFERINFOFUNCTION, &TakeProgress);
        curl_easy_setopt(handle, CURLOPT_XFERINFODATA, transfer);
        curl_easy_setopt(handle, CURLOPT_NOPROGRESS, 0L);
        curl_multi_add_handle(multi, handle);
    }

    /// Asks there where an answer leads to another address. Not every one that a server names is followed.
    bool GoOn(Transfer& transfer, long status) {
        constexpr int mostRedirects = 10;
        char* named = nullptr;
        curl_easy_getinfo(transfer.handle, CURLINFO_REDIRECT_URL, &named);
        if (!named) return false;
        const std::string next = named;
        if (!WebRequest::MayLead(transfer.address, next))
            transfer.refused = "the answer leads to an open connection";
        else if (++transfer.redirects > mostRedirects)
            transfer.refused = "too many redirects";
        if (HostOf(next) != HostOf(transfer.call.address)) transfer.amongStrangers = true;
        const bool asksAnew = status == 303 || ((status == 301 || status == 302) && transfer.method == "POST");
        if (asksAnew && transfer.method != "HEAD") transfer.method = "GET";
        const bool hasBody = transfer.method != "GET" && transfer.method != "HEAD" && !transfer.call.body.empty();
        if (transfer.amongStrangers && hasBody) transfer.refused = "the answer leads what was sent to another host";
        if (!transfer.refused.empty()) return false;
        transfer.address = next;
        Close(transfer);
        Ask(transfer);
        return true;
    }

    static void GoOnWhenTaken(Transfer& transfer) {
        if (!transfer.stalled) return;
        {
            std::lock_guard guard(transfer.lock);
            if (!transfer.chunk.empty()) return;
        }
        transfer.stalled = false;
        curl_easy_pause(transfer.handle, CURLPAUSE_CONT);
    }

    void End(CURL* handle, CURLcode result) {
        const auto found = std::find_if(running.begin(), running.end(),
                                        [handle](const Transfer* each) { return each->handle == handle; });
        if (found == running.end()) return;
        Transfer& transfer = **found;
        long status = 0;
        const char* address = nullptr;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        if (result == CURLE_OK && GoOn(transfer, status)) return;
        curl_easy_getinfo(handle, CURLINFO_EFFECTIVE_URL, &address);
        if (address) transfer.answer.finalAddress = address;
        std::string error = result == CURLE_OK    ? ""
                            : *transfer.errorText ? transfer.errorText
                                                  : curl_easy_strerror(result);
        if (!transfer.refused.empty()) error = transfer.refused;
        Close(transfer);
        Finish(transfer, static_cast<int>(status), error);
    }

    void Close(Transfer& transfer) {
        curl_multi_remove_handle(multi, transfer.handle);
        curl_easy_cleanup(transfer.handle);
        curl_slist_free_all(transfer.sentHeaders);
        transfer.handle = nullptr;
        transfer.sentHeaders = nullptr;
    }

    CURLM* multi;
    std::atomic<bool> ending = false;
    std::mutex lock;
    std::vector<Transfer*> added, running;
    std::thread thread;
};

struct Requests {
    std::unique_ptr<Worker> worker;
    std::vector<TransferRef> open;  // in the order of sending
    std::function<bool(const WebCall&, WebAnswer&)> fake;
};

Requests& AllRequests() {
    static auto& requests = *new Requests;
    return requests;
}

bool BreaksLine(std::string_view text) { return text.find_first_of("\r\n") != std::string_view::npos; }

void ReadFile(Transfer& transfer) {
    const auto path = FileOf(transfer.call.address);
    if (!path) return Finish(transfer, 0, "not a file of the app: " + transfer.call.address);
    auto bytes = Files::Read(*path);
    if (!bytes) return Finish(transfer, 404);
    transfer.receivedBytes = transfer.expectedBytes = static_cast<int64_t>(bytes->size());
    (transfer.call.received ? transfer.chunk : transfer.answer.body) = std::move(*bytes);
    transfer.answer.finalAddress = transfer.call.address;
    Finish(transfer, 200);
}

}  // namespace

WebRequest WebRequest::Send(WebCall call, std::function<void(const WebAnswer&)> answered) {
    auto transfer = std::make_shared<Transfer>();
    transfer->call = std::move(call);
    transfer->answered = std::move(answered);
    AllRequests().open.push_back(transfer);
    WebRequest request;
    request.state = transfer;

    const auto& headers = transfer->call.headers;
    WebAnswer faked;
    if (AllRequests().fake && AllRequests().fake(transfer->call, faked)) {
        transfer->receivedBytes = transfer->expectedBytes = static_cast<int64_t>(faked.body.size());
        if (transfer->call.received) transfer->chunk = std::exchange(faked.body, {});
        transfer->answer = std::move(faked);
        transfer->done = true;
    } else if (!IsWeb(transfer->call.address)) {
        ReadFile(*transfer);
    } else if (std::any_of(headers.begin(), headers.end(),
                           [](const auto& header) { return BreaksLine(header.first) || BreaksLine(header.second); })) {
        Finish(*transfer, 0, "a header holds a line break");
    } else {
        if (!AllRequests().worker) AllRequests().worker = std::make_unique<Worker>();
        AllRequests().worker->Add(*transfer);
    }
    return request;
}

bool WebRequest::MayLead(const std::string& from, const std::string& to) {
    return IsSecure(to) || (IsWeb(to) && !IsSecure(from));
}

void WebRequest::Deliver() {
    if (AllRequests().open.empty()) return;
    bool anyTaken = false;
    for (const TransferRef& transfer : std::vector(AllRequests().open)) {
        bool done = false;
        transfer->taken.clear();
        {
            std::lock_guard guard(transfer->lock);
            transfer->taken.swap(transfer->chunk);
            done = transfer->done;
        }
        if (!transfer->taken.empty() && !transfer->aborted) {
            anyTaken = true;
            Guarded("web bytes", [&] { transfer->call.received(transfer->taken); });
        }
        if (!done || transfer->aborted || transfer->delivered) continue;
        transfer->delivered = true;
        const auto later = transfer->later;
        // Let go of what the callback holds: that may be this very request.
        if (const auto answered = std::exchange(transfer->answered, nullptr))
            Guarded("web answer", [&] { answered(transfer->answer); });
        if (!transfer->aborted) later.Set(transfer->answer);
    }
    std::erase_if(AllRequests().open, [](const TransferRef& transfer) {
        return (transfer->delivered || transfer->aborted) && !transfer->carried;
    });
    if (anyTaken && AllRequests().worker) AllRequests().worker->Wake();
}

void WebRequest::Abort() {
    if (!state) return;
    state->aborted = true;
    if (AllRequests().worker) AllRequests().worker->Wake();
}

bool WebRequest::Running() const { return state && !state->delivered && !state->aborted; }
int64_t WebRequest::ReceivedBytes() const { return state ? state->receivedBytes.load() : 0; }
int64_t WebRequest::ExpectedBytes() const { return state ? state->expectedBytes.load() : -1; }
Later<WebAnswer> WebRequest::Answer() const { return state ? state->later : Later<WebAnswer>(); }

void WebRequest::SetFake(std::function<bool(const WebCall&, WebAnswer&)> fake) { AllRequests().fake = std::move(fake); }

void WebRequest::Shutdown() {
    const auto ended = std::exchange(AllRequests().open, {});
    for (const TransferRef& transfer : ended) transfer->aborted = true;
    AllRequests().worker.reset();
}

}  // namespace engine
