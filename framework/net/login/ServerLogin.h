#pragma once
#include "framework/data/ILoginProcedure.h"

namespace GameFramework {

/// The login that every game begins with where the app knows a game server: the phone says who plays, the server takes
/// him in, and his records are brought to the same state here and there. Only then does the game read them.
///
/// A server that is away or slow keeps nobody waiting for long: the game begins with what the device has, and the next
/// login sees to the rest. What the server sends after that is not taken, as the game is being played.
class ServerLogin : public Login::ILoginProcedure {
public:
    /// Calls back once; inside the call where there is no server.
    static void Begin(std::function<void()> ready);
    /// Whether the running game is in step with the server.
    static bool IsJoined() { return joined; }
    /// Before the records of a game are read: the last game's login is over.
    static void Leave();

    static constexpr float LongestWait = 5;  // real seconds without any answer

    void Init(const std::string&, const std::string&) override {}
    void loginCallback(int, const std::string&) override {}
    void loginCallback3p0(int code, const Login::LoginUserData* user) override;
    void LoginInvalid(int code) override;

private:
    Routine Run(std::string address, std::function<void()> ready);
    void AskServer(const Login::LoginUserData& user);
    void OnAnswer() { lastNews = Clock::I().unscaledTime; }
    void OnLogin(const Args& args);
    void OnSynced();
    void OnFailure(const Args& args);
    void Listen(bool on);
    void End(bool worked) { over = true, joined = worked; }

    bool hasAnswer = false;  // of the phone: who plays
    bool over = false;
    double lastNews = 0;
    static inline bool joined = false;
};

}  // namespace GameFramework
