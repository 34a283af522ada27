#pragma once
#include "framework/core/settings/ResourceCollection.h"
#include "framework/data/ILoginProcedure.h"
#include "sdk/managers/Dispatch.h"
#include "sdk/managers/ZephSDKManager.h"

namespace ZephSDK {

class IAntiAddiction;
class IDriveEvaluateProcedure;

/// The player as a person: login and account, sharing, feedback, the store rating, age and real-name checks, notices.
class AppUserManager : public SdkManager<AppUserManager>, public AppUserOperations {
public:
    // --- login ---
    /// Whether records are also kept on the game server.
    static bool IsUseServer() { return GameFramework::Login::ILoginProcedure::UsesServer(); }
    void Login(int inOrOut) { LoginComStatic(inOrOut); }
    /// The callback gets the next login answer: code and user info.
    void LoginComStatic_Override(int inOrOut, Delegate<int, std::string> callBack);
    static bool ShowLogin_Override();
    Event<> SDKLoginOutUserOver;  // the account was cancelled
    /// The game server may refuse the login.
    void ListenToServer();

    // --- sharing ---
    static bool IsShowShare_Override();
    /// Shares a text that ends in the app's link; the title comes from an online parameter if there is one.
    void ShowShare(const std::string& defaultTitle, const std::string& url = {});
    void ShowShareApp(int shareType, const std::string& title, const std::string& content);
    void ShowShareApp(int shareType, const std::string& title, const std::string& content, const Texts* args);
    void ShowShareApp(int shareType, const std::string& title, const std::string& content, const std::string& shareImg,
                      const Texts* args);
    void WXShareAppMessage(const std::string& title, const std::string& imgURL);
    void FirebaseDynamicLinks(const std::string& title, const std::string& content, const std::string& urlparam);
    std::string FirebaseGetDynamicLinks() { return GameGetCurDynamicLinks(); }
    static bool IsShowGameCollection();

    // --- age and real name ---
    /// The callback gets each answer: type and status.
    void ShowCertificationDialog_M(Delegate<int, int> callback);
    /// The advisory that runs along an edge of the home screen.
    void ShowAntiAddiction(bool isTop, float offsetY, const std::string& contentColor, const std::string& txtContent);
    void CloseAntiAddiction();

    // --- the store rating; see EvaluateUI ---
    /// Network, switches, review mode, once a day, three times in all. Logs why not.
    bool IsCanShowEvaluate();
    /// Each asks `IsCanShowEvaluate` first and answers whether the dialog came up.
    bool ShowEvaluate_M(Delegate<> closeBackCall = {});
    bool ShowEvaluate_M(GameFramework::DomainGroup domainGroup, Delegate<> closeBackCall);
    bool ShowEvaluate_M(SceneObject* layout, Delegate<> closeBackCall);
    void SetFirstEvaluateTimes(float seconds) { FirstEvaluateTimes = seconds; }
    /// A game's own dialog that rewards a good rating; not owned.
    void SetDriveEvaluateProcedure(IDriveEvaluateProcedure* procedure);
    void DriveEvaluateUserChoise(int starNum);

    void OnCreated() override;

protected:
    void OnDestroyed() override;

private:
    int ParseLoginCode(const std::string& data, const std::string& key);
    /// The answer of a login to the game server; `loginCallback` is that of the phone's own.
    void loginCallBack(int code);
    std::optional<GameFramework::Login::LoginUserData> ReadUser();
    void HttpServerErrorCode(const Args& args);

    void loginCallback(const std::string& data);
    void serverNoUiLoginCallBack(const std::string& data);
    void serverLoginResultCallBack(const std::string& data);
    void serverLoginStateExitCallBack();
    void serverNoUiLoginAccountExitCallBack();
    void serverLoginUserOverCallBack();
    void certificationDialogCallback(const std::string& data);

    Delegate<int, std::string> LoginCallBack;
    Delegate<int, int> m_certificationDialogCallback;
    Ref<IAntiAddiction> antiAddiction;
    float FirstEvaluateTimes = 0;
    Ref<IDriveEvaluateProcedure> driveEvaluate;
};

}  // namespace ZephSDK
