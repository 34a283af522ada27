#include "framework/components/VideoBtnBase.h"

#include "engine/canvas/Image.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/ReportManager.h"

namespace GameFramework {

namespace {
enum FunnelStep { Created = 1, VideoReady = 2, Clicked = 3 };
ZephSDK::ReportManager& Reports() { return ZephSDK::ReportManager::Instance(); }
}  // namespace

// --- the row ---

void VideoBtnBase::LoadRow() {
    IsCanShowAdsVideo = SDKExtension::IsOpen(SDKOpenFunction::AdsVideo);
    const VideoBtnData* found = VideoBtnManager::GetVideoBtnData(videoID);
    row = found ? std::optional(*found) : std::nullopt;
    if (row && !reportIsSet) report = {row->ReportLable, row->Video_param1, row->Video_param2};
}

void VideoBtnBase::SetVideoBtnData(const std::string& label, const std::string& param1, const std::string& param2) {
    report = {label, param1, param2};
    reportIsSet = true;
}

void VideoBtnBase::ResetVideoBtnData(int id) {
    if (id == videoID) {
        CLog::Log(Format("设置的ID与已有的ID是一样的=[{0}]", id));
        return;
    }
    videoID = id;
    LoadRow();
    if (!Usable()) Hide();
}

void VideoBtnBase::RemoveVideoBtnListeners() {
    BtnOnClick.Clear();
    VideoPlayCallBack.Clear();
}

// --- when it is seen ---

void VideoBtnBase::Hide() { Self().Owner()->SetActive(false); }

void VideoBtnBase::Create() {
    LoadRow();
    if (!row || row->showType == BtnShowType::Condition) Hide();
}

void VideoBtnBase::Activate() {
    if (!Usable()) return Hide();
    if (AutoCallBtnShow) VideoBtnShow(true);
    if (row->showType != BtnShowType::Condition) Self().StartRoutine(DelayReport());
}

bool VideoBtnBase::CheckCanShowVideo() {
    LoadRow();
    if (!Usable()) return false;
    if (row->showType != BtnShowType::Condition) return true;
    ReportCreated();
    const bool ready = SDKExtension::IsOpen(SDKOpenFunction::VideoIsReady, true);
    Self().Owner()->SetActive(ready);
    btnstate = ready ? BtnState::Active : BtnState::ActiveNotClick;
    if (ready) ReportReady();
    return ready;
}

void VideoBtnBase::SetButtonState(BtnState state) {
    if (!row) return;
    btnstate = state;
    if (state == BtnState::Hide) return Hide();
    SetGay(state == BtnState::ActiveNotClick);
    if (state == BtnState::Active && btnReportState == BtnReportState::Create) ReportReady();
}

void VideoBtnBase::VideoBtnShow(bool available) {
    if (!available)
        Reports().NewReportVideoUnable(report.label);
    else if (ZephSDK::AdsManager::Instance().isVideoReady())
        Reports().NewReportVideoShow(report.label, report.param1, report.param2);
    else
        Reports().NewReportVideoNoAds(report.label);
}

void VideoBtnBase::ReportCreated() {
    Reports().TrackVideo(Created);
    btnReportState = BtnReportState::Create;
}

void VideoBtnBase::ReportReady() {
    Reports().TrackVideo(VideoReady);
    btnReportState = BtnReportState::Ready;
}

Routine VideoBtnBase::DelayReport() {
    co_await Seconds(1);
    ReportCreated();
    if (SDKExtension::IsOpen(SDKOpenFunction::VideoIsReady)) ReportReady();
}

// --- click and video ---

void VideoBtnBase::PlayAudio() {
    if (row->AudioId != -1) UIAudioManager::PlaySound(row->AudioId);
}

/// Tells how long, too.
bool VideoBtnBase::CoolsDown(double now) const {
    if (now >= std::max(playCooldown, clickCooldown)) return false;
    if (now < playCooldown) {
        CLog::Log(Format("目前正处于视频播放CD中:{0}", static_cast<float>(playCooldown - now)));
        // A button that is silent seems broken; but whoever taps twice gets his video.
        if (now >= clickCooldown) appHooks.showToast(appHooks.frameworkText("Sdk_NoAdsTips"));
    } else {
        CLog::Log(Format("目前正处于视频点击CD中{0}", static_cast<float>(clickCooldown - now)));
    }
    return true;
}

bool VideoBtnBase::ClickVideo(int requestId, const std::function<void()>& ownClick) {
    if (!row) return false;
    const VideoBtnData clicked = *row;  // the button may change to another row while listeners or the video run
    const Report reported = report;
    const double now = Clock::I().unscaledTime;
    PlayAudio();
    if (CoolsDown(now)) return false;
    clickCooldown = now + CLICKBTNCD;
    Reports().TrackVideo(Clicked);
    Reports().NewReportVideoClick(reported.label, reported.param1, reported.param2);
    const Ref<Component> self = &Self();
    BtnOnClick(btnstate == BtnState::Active);
    if (ownClick) ownClick();
    if (self && btnstate == BtnState::Active) {
        playCooldown = now + PLAYVIDEOCD;
        RequestVideo(clicked, reported, requestId);
    }
    return true;
}

namespace {

/// From the tap until the video is there nothing else can be tapped: the video would come over whatever the player has
/// gone on to. Only for a moment, as it may never come.
Ref<SceneObject> CoverScreen() {
    constexpr float Seconds = 1.2f;
    auto* windows = GameFrameEntry::HaveModule<UIModule>();
    if (!windows || !windows->UIRoot) return {};
    SceneObject* cover = SceneObject::Make("VideoComes", windows->GetUINode(EUINode::UIMessage));
    cover->Stretch(-3000, 0, -3000, 0);  // beside the windows of a tablet, too
    cover->Add<Image>()->SetAlpha(0);
    Tween::Call([cover = Ref(cover)] { Destroy(cover); }, Seconds).SetUnscaled().Under(cover);
    return cover;
}

}  // namespace

void VideoBtnBase::RequestVideo(const VideoBtnData& clicked, const Report& reported, int requestId) {
    Reports().NewReportVideoPlay(reported.label, reported.param1, reported.param2);
    const Ref<SceneObject> cover = CoverScreen();
    // Whoever listened at the tap is told, though the button may be gone by then, or belong to another row of a list.
    const bool asked = ZephSDK::AdsManager::Instance().ShowVide(
        clicked.VideFlag,
        [this, self = Ref<Component>(&Self()), clicked, reported, listeners = VideoPlayCallBack, cover,
         &cooldown = playCooldown](const std::string&, bool success) {
            Destroy(cover);
            if (success) cooldown = 0;  // whoever has watched one may ask for the next
            if (self) VideoOver(clicked.showType);
            ReportResult(reported, clicked, success, self ? this : nullptr);
            listeners(success);
        },
        requestId);
    if (asked) return;
    Destroy(cover);  // too soon after a video of the other kind of button
    appHooks.showToast(appHooks.frameworkText("Sdk_NoAdsTips"));
}

/// A button for repeated plays reports itself again for its next use.
void VideoBtnBase::VideoOver(BtnShowType kind) {
    clickCooldown = Clock::I().unscaledTime + CLICKBTNCD;  // a tap that was meant for the video's end asks for nothing
    if (kind != BtnShowType::MultipleShow) return;
    btnReportState = BtnReportState::None;
    if (Self().Owner()->Active()) Self().StartRoutine(DelayReport());
}

void VideoBtnBase::ReportResult(const Report& report, const VideoBtnData& row, bool success, VideoBtnBase* button) {
    if (!success) return Reports().NewReportVideoFail(report.label, report.param1, report.param2);
    Reports().NewReportVideoSuccess(report.label, report.param1, report.param2);
    static constexpr const char* keys[] = {"videoreward", "videoalive", "videounlock"};
    const auto kind = static_cast<size_t>(row.VideFlag);
    const std::string key = kind < std::size(keys) ? keys[kind] : "";
    const std::string& game = AppSetting::MineGameName();
    Reports().ReportEvent(key, game, 1);
    if (!row.ReportLable.empty())
        Reports().ReportEvent(key.empty() ? "" : key + "_" + game, row.ReportLable, 1);
    else if (button)
        button->CustomizeReport();
}

}  // namespace GameFramework
