#include "tests/gameserver/GameServer.h"

#include <httplib.h>

#include <condition_variable>
#include <filesystem>

#include "engine/assets/AppKeys.h"
#include "engine/base/Json.h"
#include "engine/device/Files.h"
#include "framework/net/http/HttpProtocol.h"
#include "framework/resources/PatchManifest.h"
#include "framework/tools/AES.h"
#include "framework/tools/MD5Utils.h"
#include "framework/tools/XXTEAHelper.h"

using namespace GameFramework;
using namespace GameFramework::Net::Http;
using Tools::AES, Tools::XXTEAHelper;

namespace {

using Bytes = std::shared_ptr<const std::string>;

/// A player in one game.
struct Account {
    int64_t uid = 0;
    std::string token;
    std::map<std::string, GameServer::Record> records;
};

template <class T>
std::string Answer(const T& data) {
    return ToJson(Response<T>{.msg = "ok", .data = data});
}
std::string Refusal(int code, const std::string& why) { return ToJson(IResponseData{why, code}); }

}  // namespace

struct GameServer::State {
    httplib::Server server;
    std::thread thread;
    int port = 0;
    const std::string bodyKey = AppKeys::Get("httpBodyKey");  // the keys themselves belong to the main thread

    mutable std::mutex lock;  // over what follows
    std::condition_variable ended;
    bool ending = false;
    std::vector<Request> seen;
    struct Spoilt {
        std::string ending;
        Fault fault;
        int times;
    };
    std::vector<Spoilt> faults;
    std::map<std::string, int64_t> uids;      // by the phone's user id
    std::map<std::string, Account> accounts;  // by the same and the game, "ann/TestGame"
    std::map<std::string, Bytes> files;
    std::map<std::string, std::string> folders;     // files below a path, as they lie on the disk
    std::map<std::string, AppVersionInfo> patches;  // by game

    std::optional<Fault> TakeFault(const std::string& path) {
        for (Spoilt& each : faults)
            if (each.times > 0 && EndsWith(path, each.ending)) return --each.times, each.fault;
        return std::nullopt;
    }

    Account& AccountOf(const std::string& userId, const std::string& game) {
        if (int64_t& uid = uids[userId]; uid == 0) uid = 1000 + static_cast<int64_t>(uids.size());
        Account& account = accounts[userId + "/" + game];
        account.uid = uids[userId];
        return account;
    }
    Account* LoggedIn(const std::string& token) {
        for (auto& [user, account] : accounts)
            if (account.token == token) return &account;
        return nullptr;
    }

    // --- the protocol ---

    std::string Login(const std::string& body) {
        RequestLogin request;
        if (!FromJson(body, request) || request.userId.empty()) return Refusal(400, "no user");
        const bool isNew = !uids.contains(request.userId);
        Account& account = AccountOf(request.userId, request.packId.substr(request.packId.rfind('.') + 1));
        account.token = MD5Utils::MD5(request.userId + ToText(seen.size()));
        return Answer(LoginInfoData{.uid = account.uid,
                                    .isNewPlayer = isNew,
                                    .token = account.token,
                                    .openId = "open-" + request.userId,
                                    .serverGroupId = "1"});
    }

    std::string Private(Account& account, const std::string& path, const std::string& body) {
        if (EndsWith(path, "/update")) {
            RequestSendGameData request;
            FromJson(body, request);
            DataVersionData versions;
            for (const auto& [key, json] : request.Datas) {
                Record& record = account.records[key];
                record = {json, record.version + 1};
                versions.version.Put(key, record.version);
            }
            return Answer(versions);
        }
        RequestList request;
        FromJson(body, request);
        PlayerData found;
        for (const std::string& key : request.keys) {
            if (!account.records.contains(key)) continue;
            found.data.Put(key, account.records[key].json);
            found.version.Put(key, account.records[key].version);
        }
        return EndsWith(path, "/version") ? Answer(DataVersionData{found.version}) : Answer(found);
    }

    std::optional<std::string> Protocol(const Request& request) {
        if (request.path == "/sys/nowTime") {
            const int64_t now = Clock::I().UtcMs();
            return Answer(ServerTimeData{now, AES::Encode(bodyKey, now)});
        }
        if (request.path == "/auth/login") return Login(request.body);
        if (!StartsWith(request.path, "/data/")) return std::nullopt;
        const auto token = request.headers.find("token");
        if (token == request.headers.end()) return Refusal(HttpErrorCode::TOKEN_NO, "no token");
        Account* account = LoggedIn(token->second);
        if (!account) return Refusal(HttpErrorCode::TOKEN_Replaced, "logged in elsewhere");
        if (StartsWith(request.path, "/data/private/")) return Private(*account, request.path, request.body);
        return Refusal(0, "ok");
    }

    // --- files ---

    Bytes FileAt(const std::string& path) {
        if (const auto found = files.find(path); found != files.end()) return found->second;
        if (EndsWith(path, "/AppVersionInfo.txt"))
            for (const auto& [game, info] : patches)
                if (path.find("/" + game + "/") != std::string::npos)
                    return std::make_shared<std::string>(ToJson(info));
        for (const auto& [from, folder] : folders)
            if (StartsWith(path, from) && path.find("..") == std::string::npos)
                if (auto bytes = engine::Files::Read(folder + path.substr(from.size())))
                    return std::make_shared<std::string>(std::move(*bytes));
        return nullptr;
    }

    void Send(httplib::Response& response, Bytes bytes, std::optional<Fault> fault, int bytesPerSecond) {
        if (fault == Fault::Damaged && !bytes->empty()) {
            std::string damaged = *bytes;
            damaged[damaged.size() / 2] ^= 1;
            bytes = std::make_shared<std::string>(std::move(damaged));
        }
        if (bytes->empty()) return response.set_content("", "application/octet-stream");
        response.set_content_provider(
            bytes->size(), "application/octet-stream",
            [=, this](size_t offset, size_t length, httplib::DataSink& sink) {
                const size_t most = fault == Fault::Slow  ? static_cast<size_t>(bytesPerSecond / 20 + 1)
                                    : fault == Fault::Cut ? bytes->size() / 2
                                                          : 1 << 18;
                if (fault == Fault::Cut && offset >= bytes->size() / 2) return false;
                if (fault == Fault::Slow) {
                    std::unique_lock guard(lock);
                    if (ended.wait_for(guard, std::chrono::milliseconds(50), [this] { return ending; })) return false;
                }
                return sink.write(bytes->data() + offset, std::min(length, most));
            });
    }

    // --- each request ---

    void Handle(const httplib::Request& asked, httplib::Response& response, int bytesPerSecond) {
        Request request{asked.method, asked.path, asked.body, {}};
        for (const auto& [name, value] : asked.headers) request.headers[Lower(name)] = value;
        RequestEncryptData envelope;
        const bool enciphered = asked.get_header_value("X-Encrypted") == "true" && FromJson(asked.body, envelope) &&
                                !envelope.encrypt.empty();
        if (enciphered) request.body = AES::Decrypt(envelope.encrypt, bodyKey).value_or("");

        std::unique_lock guard(lock);
        seen.push_back(request);
        const auto fault = TakeFault(request.path);
        if (fault == Fault::Unheard) Protocol(request);
        if (fault == Fault::Silent || fault == Fault::Unheard) {
            ended.wait_for(guard, std::chrono::minutes(5), [this] { return ending; });
            return;
        }
        if (fault == Fault::Refused) {
            response.status = 503;
            return response.set_content("not now", "text/plain");
        }
        if (fault == Fault::Nonsense)
            return response.set_content("<html>Welcome to our hotel's network</html>", "text/html");
        if (auto answer = Protocol(request)) {
            if (enciphered && request.path != "/sys/nowTime")
                answer = ToJson(ResponseEncryptData{AES::Encrypt(*answer, bodyKey).value_or("")});
            return Send(response, std::make_shared<std::string>(std::move(*answer)), fault, bytesPerSecond);
        }
        if (const Bytes file = FileAt(request.path)) return Send(response, file, fault, bytesPerSecond);
        response.status = 404;
        response.set_content("there is no " + request.path, "text/plain");
    }
};

GameServer::GameServer(int port) : state(std::make_unique<State>()) {
    httplib::Server& server = state->server;
    server.new_task_queue = [] { return new httplib::ThreadPool(64); };  // silent answers keep theirs
    server.set_keep_alive_max_count(100'000);
    server.set_keep_alive_timeout(1);
    server.set_tcp_nodelay(true);
    const auto handle = [this](const httplib::Request& request, httplib::Response& response) {
        state->Handle(request, response, slowBytesPerSecond);
    };
    server.Get(".*", handle);
    server.Post(".*", handle);
    state->port = port ? port : server.bind_to_any_port("127.0.0.1");
    if (port && !server.bind_to_port("127.0.0.1", port)) throw std::runtime_error("port " + ToText(port) + " is taken");
    state->thread = std::thread([&server] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

GameServer::~GameServer() {
    {
        std::lock_guard guard(state->lock);
        state->ending = true;
    }
    state->ended.notify_all();
    state->server.stop();
    state->thread.join();
}

std::string GameServer::Address() const { return "http://127.0.0.1:" + ToText(state->port); }

std::vector<GameServer::Request> GameServer::Seen(std::string_view ending) const {
    std::lock_guard guard(state->lock);
    std::vector<Request> found;
    std::copy_if(state->seen.begin(), state->seen.end(), std::back_inserter(found),
                 [&](const Request& each) { return EndsWith(each.path, ending); });
    return found;
}

void GameServer::Spoil(std::string_view ending, Fault fault, int times) {
    std::lock_guard guard(state->lock);
    state->faults.push_back({std::string(ending), fault, times});
}

void GameServer::Mend() {
    std::lock_guard guard(state->lock);
    state->faults.clear();
}

std::map<std::string, GameServer::Record> GameServer::RecordsOf(const std::string& userId,
                                                                const std::string& game) const {
    std::lock_guard guard(state->lock);
    const auto found = state->accounts.find(userId + "/" + game);
    return found == state->accounts.end() ? std::map<std::string, Record>() : found->second.records;
}

void GameServer::SetRecord(const std::string& userId, const std::string& key, const std::string& json, int version) {
    std::lock_guard guard(state->lock);
    state->AccountOf(userId, "TestGame").records[key] = {json, version};
}

void GameServer::EndLogins() {
    std::lock_guard guard(state->lock);
    for (auto& [user, account] : state->accounts) account.token = "taken over";
}

void GameServer::PutFile(const std::string& path, std::string bytes) {
    std::lock_guard guard(state->lock);
    state->files[path] = std::make_shared<std::string>(std::move(bytes));
}

void GameServer::Publish(const std::string& game, int version, const OrderedMap<std::string, File>& bundles,
                         const std::string& seed) {
    const std::string folder = "patches/" + game + "/", place = "/" + folder + ToText(version) + "/";
    std::string list = ToText(version) + "|patch|0" + (seed.empty() ? "" : "|" + seed);
    for (const auto& [name, file] : bundles) {
        list += Format("\n{0}|{1}|{2}|{3}", name, file.name, MD5Utils::MD5(file.bytes), file.bytes.size());
        PutFile(place + file.name, file.bytes);
    }
    PutFile(place + "ABFiles.txt", enciphersLists ? XXTEAHelper::Encrypt(list, AppKeys::Get("bundleKey")) : list);
    std::lock_guard guard(state->lock);
    state->patches[game] = {.CoreResVersion = version, .CoreResURL = folder};
}

void GameServer::PublishCommon(const std::string& game, int version, const std::string& folder) {
    std::lock_guard guard(state->lock);
    state->patches[game].CommonResVersion = version;
    state->patches[game].CommonResURL = folder;
}

void GameServer::PublishContent(const std::string& folder, int version) {
    for (const auto& entry : std::filesystem::directory_iterator(folder + "/Android")) {
        const std::string game = entry.path().filename(), place = "patches/" + game + "/";
        const auto packed = engine::Files::Read(entry.path() / "ABFiles.txt");
        if (!packed) continue;  // what games share
        const std::string list = XXTEAHelper::Decrypt(*packed, AppKeys::Get("bundleKey"));
        const std::string patch = ToText(version) + list.substr(list.find('|'));
        const std::string here = "/" + place + ToText(version) + "/";
        PutFile(here + "ABFiles.txt", XXTEAHelper::Encrypt(patch, AppKeys::Get("bundleKey")));
        std::lock_guard guard(state->lock);
        const std::string shared(PatchElement::Common);
        state->folders[here + shared] = folder + "/Android/" + shared;
        state->folders[here] = entry.path().string() + "/";
        state->patches[game] = {.CoreResVersion = version, .CoreResURL = place};
    }
}
