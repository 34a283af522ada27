#pragma once
#include "engine/scene/Component.h"
#include "framework/ui/VideoBtnManager.h"

namespace GameFramework {

/// What both kinds of rewarded-video buttons do: `UIVideoBtn` on a canvas, `ModelVideoBtn` in the world. A row of the
/// video-button table says which video, when the button is seen, and under which label it reports. The reward is
/// granted by who listens to the video's end.
class VideoBtnBase : public IZEPHVideoBtn {
public:
    static constexpr float PLAYVIDEOCD = 5;  // seconds from one request to the next, unless the video was watched
    static constexpr float CLICKBTNCD = 1;   // seconds in which a second click on the same button doesn't count

    // set in the template
    int videoID = 0;              // the row
    bool AutoCallBtnShow = true;  // reports itself whenever it is seen

    /// Called with whether the click started a video, and with whether the reward was earned.
    void AddVideoBtnEvent(Delegate<bool> listener) { BtnOnClick.Add(std::move(listener)); }
    void AddVideoPlayCallBack(Delegate<bool> listener) { VideoPlayCallBack.Add(std::move(listener)); }
    void RemoveVideoBtnListeners();

    /// Label and parameters of the reports, in place of the row's.
    void SetVideoBtnData(const std::string& label, const std::string& param1, const std::string& param2);
    /// Switches to another row.
    void ResetVideoBtnData(int id);
    /// Whether the button may be seen now. One whose row wants a video to be ready appears or hides here.
    bool CheckCanShowVideo();
    BtnState State() const { return btnstate; }

    void SetButtonState(BtnState state) override;
    void VideoBtnShow(bool available) override;

protected:
    /// `playCooldown`: when the next video may be asked for; shared by all buttons of a kind.
    explicit VideoBtnBase(double& playCooldown) : playCooldown(playCooldown) {}
    virtual Component& Self() = 0;

    // for subclasses of games
    virtual void PlayAudio();
    virtual void SetGay(bool /*grey*/) {}
    virtual void CustomizeReport() {}

    // steps of the button's life
    void Create();
    void Activate();
    /// False when the click was refused. `ownClick` runs between the click's report and the video.
    bool ClickVideo(int requestId, const std::function<void()>& ownClick = {});
    /// Whether the SDK lets videos be shown and the row exists.
    bool Usable() const { return IsCanShowAdsVideo && row.has_value(); }

    std::optional<VideoBtnData> row;
    BtnState btnstate = BtnState::Hide;

private:
    enum class BtnReportState : uint8_t { None, Create, Ready };
    struct Report {
        std::string label, param1, param2;
    };
    void LoadRow();
    void Hide();
    void ReportCreated();
    void ReportReady();
    Routine DelayReport();
    bool CoolsDown(double now) const;
    void RequestVideo(const VideoBtnData& clicked, const Report& reported, int requestId);
    void VideoOver(BtnShowType kind);
    static void ReportResult(const Report& report, const VideoBtnData& row, bool success, VideoBtnBase* button);

    Report report;
    bool reportIsSet = false;
    BtnReportState btnReportState = BtnReportState::None;
    bool IsCanShowAdsVideo = true;
    double clickCooldown = 0;
    double& playCooldown;
    VideoBtnEvent BtnOnClick, VideoPlayCallBack;
};

}  // namespace GameFramework
