#pragma once
#include "framework/net/http/HttpProtocol.h"

namespace GameFramework::Net::Http {

/// What the answers of the game server lead to. Each handler gets the plain text of an answer, whatever its code.
class HttpNetAcion {
public:
    static void ServerTimeNetAction(const std::string& answer);
    static void LoginNetAction(const std::string& answer);
    static void UpLoadPlayerDataNetAction(const std::string& answer);
    static void GetPlayerDataNetAction(const std::string& answer);
    static void GetOtherPlayerDataNetAction(const std::string& answer);
    static void ReceiveGameDataVersion(const std::string& answer);
    static void ReceiveCutoverLoginData(const std::string& answer);
    static void LoginOutNetAction(const std::string& answer);
    static void ReceiveForcedBind(const std::string& answer);
    static void DataUploadedNetAction(const std::string& answer);
    static void ReceiveUserAttachment(const std::string& answer);

    // Lists of listeners for callers that ask for them; answers go to the handlers above alone.
    using ResponseAction = Delegate<const std::string&>;
    static void SetResponseActcion(HttpProtocolType protocol, ResponseAction action);
    static void RemoveResponseActcion(HttpProtocolType protocol, const ResponseAction& action);
    static const std::vector<ResponseAction>* GetResponseActions(HttpProtocolType protocol);
    static void ClearResponseActions() { responseActions.Clear(); }

private:
    static inline OrderedMap<HttpProtocolType, std::vector<ResponseAction>> responseActions;
};

}  // namespace GameFramework::Net::Http
