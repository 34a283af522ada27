#pragma once
#include "framework/ui/VideoBtnManager.h"
#include "sdk/managers/Dispatch.h"
#include "sdk/managers/ZephSDKManager.h"

namespace ZephSDK {

using GameFramework::VideFlag;

/// The splash ad, as the phone's side configures it.
struct ImmersiveAdConfig {
    std::string pid, appid;
    int isClick = 0, splashTime = 0;
    FIELDS(pid, appid, isClick, splashTime)
};

/// All ads: banner, interstitials, rewarded videos, and feed ads that the phone draws over a place on the screen.
class AdsManager : public SdkManager<AdsManager>, public AdsOperations {
public:
    using VideoCallBack = Delegate<std::string, bool>;  // VideFlag number as text, watched to the end

    // --- banner ---
    void ShowBanner(int position, bool filterHighMemorySDK) { ShowBannerStatic(position, filterHighMemorySDK); }
    void HideBanner() { HideBannerStatic(); }

    // --- interstitials; `pauseGame` stops the game for the half second in which the ad comes up ---
    void ShowInterst(bool pauseGame);
    void ShowInterstNew(const std::string& interName, bool pauseGame) { ShowInterst(interName, "0", pauseGame); }
    void ShowTimerInterst(const std::string& interName, bool pauseGame) { ShowInterst(interName, "1", pauseGame); }
    bool IsCanShowInters() { return IsCanShowInters("0"); }
    bool IsCanShowTimerInters() { return IsCanShowInters("1"); }
    bool IsCanShowInters(const std::string& mtype);
    /// None is shown before the app has run that long.
    void SetFirstInterstTimes(float seconds) { FirstInterstTimes = seconds; }
    Event<bool> InterstPlayCallBack;  // whether it opened
    Event<> InterstCloseCallBack;
    std::string GameName = "SDKTest";  // sent with each request

    // --- rewarded videos ---
    /// The callback is called once, when the video has ended. A request within 4 seconds after another is dropped,
    /// together with its callback; false says so.
    bool ShowVide(VideFlag kind, VideoCallBack callback, int id);
    /// One was asked for and hasn't ended. It needs a moment to come up.
    bool AwaitsVideo() const { return static_cast<bool>(videoPlayAction); }
    static bool IsCanShowVideo();
    static bool isVideoReady();
    /// Also report each watched video to the old counters.
    bool IsOpenAdsRepory = false;

    // --- feed ads ---
    void SetInformationFlowUIColor(int titleR, int titleG, int titleB, int buttonBackgroundR, int buttonBackgroundG,
                                   int buttonBackgroundB, int buttonTextR, int buttonTextG, int buttonTextB);
    /// Shows an ad in the root's area and arranges the placeholder that lies there; answers the ad's id, or -1.
    int ShowInformationFlow(SceneObject* root) { return ShowFeedAd(root, InformationFlowscene, false); }
    /// For roots whose parts lie deeper.
    int ShowInformationFlowNew(SceneObject* root, int scene) { return ShowFeedAd(root, scene, true); }
    /// Removes the ad on screen; a negative id does nothing.
    void RemoveInformationFlow(int id);
    void NotifyScreenSizeChanged();
    /// x, y, width and height in pixels from the upper left corner of the screen, as the phone wants them.
    static Ints CalculationPlatformRect(const std::array<Vec2, 4>& corners);
    Event<ImmersiveAdConfig> ImmersiveAdConfigCallBack;
    int InformationFlowscene = 2, InformationFlowID = 99;

    void OnCreated() override;

private:
    /// The parts of a feed-ad root. A missing one is null.
    struct FeedParts {
        SceneObject *picture = nullptr, *mask = nullptr, *footer = nullptr, *afterAd = nullptr, *snowflake = nullptr;
    };

    bool MayShowInterst();
    void ShowInterst(const std::string& interName, const char* mtype, bool pauseGame);
    Routine PauseForInterst();
    Routine PlayVideo(VideFlag kind, int id);
    void VideoOver(const std::string& videoFlag, bool watched);

    FeedParts PartsOf(SceneObject& root) const;
    /// Empties the placeholder for a new ad.
    void ClearFeedParts(FeedParts& parts) const;
    void ArrangeFeedParts(const FeedParts& parts, int status) const;
    int ShowFeedAd(SceneObject* root, int scene, bool newForm);
    Routine ShowFeedAdAgain();

    void showInterstitialResult(const std::string& data);
    void showInterstitialClose();
    void afterVideo(const std::string& data);
    void setVideoButtonStatus(const std::string& data);
    void requestGameOverBigAdsCallback(const std::string& data);
    void setAdConfig(const std::string& data);

    float FirstInterstTimes = 0;
    int interstPauses = 0;
    float timeScaleBefore = 1;
    bool inputBefore = true;
    VideoCallBack videoPlayAction;
    double ShowVideoInterval = 0;  // real time before which a request is dropped

    Ints TitleColor{0, 0, 0}, ActionBackgroundColor{0, 0, 0}, ActionColor{0, 0, 0};
    int currInformationFlowId = -1;
    Ref<SceneObject> LstInformationFlowRoot;
    bool isUseNewInfoFlow = false;
    int lastFeedScene = 2;
};

}  // namespace ZephSDK
