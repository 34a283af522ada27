#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Base.h"

namespace GameFramework::Login {

/// The numbers count: above 9 the app keeps save files, from 11 on it uses the game server.
enum class AccountType : int { TryGame = 1, OnlyLogin = 2, None = 10, Tourist = 11, Account = 12 };

/// The logged-in user as the SDK tells it. Never log it.
struct LoginUserData {
    std::string userId, userName, password, nickName, icon, phone, age, gender, email, type, openId, unionId,
        qq_vipLevel, qq_yellowVipLevel, city, province, country, lon, lat, app_version, app_name, plat, ext, deviceId;
    FIELDS(userId, userName, password, nickName, icon, phone, age, gender, email, type, openId, unionId, qq_vipLevel,
           qq_yellowVipLevel, city, province, country, lon, lat, app_version, app_name, plat, ext, deviceId)
};

/// Base of a game's login procedure. Its static state decides how records are kept, also without any procedure.
class ILoginProcedure : public Object {
public:
    static inline AccountType accountType = AccountType::None;
    static inline bool IsLoginInvalid = false;  // the game server refused the login
    /// The one that the SDK's answers go to; a game sets it. (`AppUserManager.LoginProcedure` is this.)
    static inline Ref<ILoginProcedure> current;

    static bool UsesServer() { return accountType >= AccountType::Tourist && !IsLoginInvalid; }
    static bool KeepsLocalFiles() { return static_cast<int>(accountType) > 9; }

    bool IsLogining() const { return isLogining; }
    /// No record is saved while a login runs.
    void SetIsLogining(bool on);

    virtual void LoginInvalid() {}
    virtual void SdkLinginOutCallBack() {}   // the user logged out
    virtual void SdkLinginExitCallBack() {}  // the account login ended without a screen
    virtual void LoginInvalid(int) {}        // with the server's error code
    virtual void Init(const std::string& first, const std::string& second) = 0;
    virtual void loginCallback(int code, const std::string& userInfo) = 0;
    virtual void loginCallback3p0(int, const LoginUserData*) {}  // null after a failure

private:
    bool isLogining = false;
};

}  // namespace GameFramework::Login
