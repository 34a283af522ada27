#pragma once
#include "engine/base/Json.h"
#include "framework/core/GameFrameworkException.h"
#include "framework/net/http/HttpProtocol.h"

namespace GameFramework::Net::Http {

/// Sends one protocol with one record to the game server and turns the answer into events, then into a call of the
/// protocol's handler. Every request ends in exactly one of the events "GF_HttpServerSuccess", "GF_HttpServerErrorCode"
/// and "GF_HttpWebRequestError", each with the serial id that `Send` gave.
class BaseHttpNetTransmitter : public Object {
public:
    using Handler = std::function<void(const std::string& answer)>;

    void Setup(const std::string& baseUrl, bool encrypts) { m_baseUrl = baseUrl, encryptBody = encrypts; }
    /// The first registration of an id stays.
    void AddHttpProtocol(HttpProtocolType protocol, const std::string& url, Handler handler);

    /// The web request's serial id, or -1 where nothing was sent.
    int Send(HttpProtocolType protocol) { return SendText(protocol, ""); }
    template <class Record>
    int Send(HttpProtocolType protocol, const Record& record) {
        return SendText(protocol, ToJson(record));
    }

    int Id() const { return id; }
    void SetId(int value) { id = value; }
    /// For good.
    void Dispose();

    virtual void Update() {}
    virtual void InitProtocol() {}

protected:
    std::string m_baseUrl;

private:
    int SendText(HttpProtocolType protocol, const std::string& json);
    void OnWebRequestEvent(int outcome, GameFrameworkEventArgs* args);
    void OnFailure(HttpProtocolType protocol, const std::string& error, const std::string& url, int serialId);
    void OnAnswer(HttpProtocolType protocol, const std::string& bytes, const std::string& url, int serialId);
    bool Enciphers(HttpProtocolType protocol) const { return encryptBody && protocol != HttpProtocolType::ServerTime; }
    /// The plain text of an answer; none where it can't be read.
    std::optional<std::string> Decipher(const std::string& text) const;

    bool encryptBody = true;
    int id = 0;
    OrderedMap<HttpProtocolType, std::string> urlTable;
    OrderedMap<HttpProtocolType, Handler> handlerTable;
    bool isDisposed = false;
};

}  // namespace GameFramework::Net::Http
