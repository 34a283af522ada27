#pragma once
#include "engine/base/Base.h"

namespace ZephSDK {

/// What the phone's side answers about the logged-in user. Never log it.
struct SDKLoginInfo {
    struct AccountInfo {
        std::string name, openId;
        int subType = 0, type = 0;
        std::string unionId;
        FIELDS(name, openId, subType, type, unionId)
    };
    struct UserInfo {
        std::string deviceId, fsLogin, icon, loginDays, openId, userName, userType;
        bool visitorFlag = false;
        FIELDS(deviceId, fsLogin, icon, loginDays, openId, userName, userType, visitorFlag)
    };
    std::vector<AccountInfo> accountInfo;
    std::string status, token, userId;
    UserInfo userInfo;
    FIELDS(accountInfo, status, token, userId, userInfo)
};

/// What a shared link leads to.
struct DynamicLinksData {
    std::string title, content, urlparam;
    FIELDS(title, content, urlparam)
};

}  // namespace ZephSDK
