#pragma once
#include "engine/base/Base.h"

/// The other side of the net, on this machine: the game's server with its accounts and records, and the store that
/// patches come from. It notes what it is asked, and goes wrong where it is told to.
class GameServer {
public:
    /// On a port of its own where none is given.
    explicit GameServer(int port = 0);
    ~GameServer();
    GameServer(const GameServer&) = delete;
    /// "http://127.0.0.1:4711"
    std::string Address() const;

    struct Request {
        std::string method, path, body;              // the body as it was meant, deciphered
        std::map<std::string, std::string> headers;  // names in lower case
    };
    /// Those whose path ends so, in their order.
    std::vector<Request> Seen(std::string_view ending = {}) const;
    int Count(std::string_view ending) const { return static_cast<int>(Seen(ending).size()); }

    /// `Unheard` does what is asked, and the answer never comes.
    enum class Fault { Refused, Silent, Cut, Damaged, Nonsense, Slow, Unheard };
    /// What the next requests go through whose path ends so; without a number, all.
    void Spoil(std::string_view ending, Fault fault, int times = INT32_MAX);
    void Mend();
    int slowBytesPerSecond = 100'000;

    // --- accounts, by the phone's user id ---
    struct Record {
        std::string json;
        int version = -1;
    };
    std::map<std::string, Record> RecordsOf(const std::string& userId, const std::string& game = "TestGame") const;
    void SetRecord(const std::string& userId, const std::string& key, const std::string& json, int version);
    /// As if somebody had logged in on another phone.
    void EndLogins();

    // --- files and patches ---
    bool enciphersLists = true;  // as a released app expects them
    void PutFile(const std::string& path, std::string bytes);
    struct File {
        std::string name, bytes;  // as it is stored; the name may lead below a folder
    };
    /// A game's newest patch: bundles by their names. What isn't in it stays as the app has it.
    void Publish(const std::string& game, int version, const OrderedMap<std::string, File>& bundles,
                 const std::string& seed = {});
    /// A library of bundles that the game fetches one by one, in that folder.
    void PublishCommon(const std::string& game, int version, const std::string& folder);
    /// All games of packed content, each as a patch of that version.
    void PublishContent(const std::string& folder, int version);

private:
    struct State;
    std::unique_ptr<State> state;
};
