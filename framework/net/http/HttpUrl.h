#pragma once
#include "framework/net/http/HttpProtocol.h"
#include "framework/tools/CLog.h"

namespace GameFramework::Net::Http {

/// Addresses of protocols for callers with some of their own; the transmitters know theirs.
struct HttpUrl {
    static inline std::string baseUrl;
    static inline OrderedMap<HttpProtocolType, std::string> urls;

    static void AddUrl(HttpProtocolType protocol, const std::string& url, bool withBase) {
        if (!urls.Add(protocol, withBase ? baseUrl + url : url))
            CLog::Error("重复定义的协议Url" + ToText(static_cast<int>(protocol)));
    }
    static void ClearUrls() { urls.Clear(); }
};

}  // namespace GameFramework::Net::Http
