#include "games/packing/screens/MainUI.h"

#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/ui/OptionalParts.h"
#include "games/packing/data/Messages.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/helpers/GameHelp.h"
#include "games/packing/helpers/UIControl.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/screens/RestartUI.h"
#include "games/packing/screens/RewardCoinUI.h"
#include "games/packing/screens/SettingUI.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AdsManager.h"
#include "shell/widgets/Nudge.h"

namespace Proj_Sarn::UI::MainMenu {

namespace {

constexpr std::pair<const char*, const char*> praise[] = {
    {"Cool", "Cool2"},           {"Excellent", "Excellent2"}, {"Fabulous", "Fabulous2"}, {"Great1", "Great3"},
    {"Marvelous", "Marvelous2"}, {"Perfect1", "Perfect3"},    {"Superb", "Superb2"}};
constexpr Vec3 recallIdleScale{0.84f, 0.84f, 1};
constexpr Color recallOnColor = Color::Hex(0xfff849), timeWarnColor = Color::Hex(0xff5b45);
constexpr float shownX = -36, hiddenX = 200;

ProcessControl& Switches() { return ProcessControl::I(); }
void Say(const char* event, const Args& args = {}) { MsgDispatcher::SendMessage(event, args); }

}  // namespace

// --- life ---

std::vector<MainUI::Listening> MainUI::Listeners() {
    return {
        {Msg::LoadingLevelOver, Bind<&MainUI::OnLevelLoadFinish>(this)},
        {Msg::LevelWon, Bind<&MainUI::SetUIHide>(this)},
        {Msg::ScoreChange, Bind<&MainUI::OnScoreChange>(this)},
        {Msg::ClickFirstUIShow, Bind<&MainUI::OnClickFirstUIShow>(this)},
        {Msg::GridIsOpen, Bind<&MainUI::OnGridIsOpen>(this)},
        {Msg::GridIsFull, Bind<&MainUI::CallToClose>(this)},
        {Msg::CloseGrid, Bind<&MainUI::CloseGrid>(this)},
        {Msg::UseButtonFirst, Bind<&MainUI::OnUseButtonFirst>(this)},
        {Msg::FlyCoin, {this, [this](const Args& args) { FlyCoin(args[0].As<int>()); }}},
        {Msg::ClickFridge, {this, [this] { Show(btnOppo, false); }}},
        {Msg::RefreshGold, Bind<&MainUI::OnRefreshGold>(this)},
        {Msg::SetLevelText, Bind<&MainUI::OnSetLevelText>(this)},
        {Msg::SetArrorRotate, Bind<&MainUI::RecallIdle>(this)},
        {Msg::RefreshBanner, Bind<&MainUI::OnRefreshBanner>(this)},
        {Msg::HideImgTips, Bind<&MainUI::OnHideImgTips>(this)},
        {Msg::RefreshLimitChallengeTimeShow, Bind<&MainUI::OnTime>(this)},
        {Msg::ShowLimitTime, Bind<&MainUI::OnShowLimitTime>(this)},
        {Msg::SetTips, Bind<&MainUI::OnSetTips>(this)},
        {Msg::SetGridSlider, Bind<&MainUI::OnSetGridSlider>(this)},
        {Msg::SetChooseTip, Bind<&MainUI::OnSetChooseTip>(this)},
        {Msg::PutOutGridGuide, Bind<&MainUI::OnPutOutGridGuide>(this)},
        {Msg::PutOutGridGuideComplete, Bind<&MainUI::OnPutOutGridGuideComplete>(this)},
        {Msg::ClickItemGroupGuide, Bind<&MainUI::OnClickItemGroupGuide>(this)},
        {Msg::ClickItemGroupGuideComplete, Bind<&MainUI::OnClickItemGroupGuideComplete>(this)},
        {Msg::SlideGridGuide, Bind<&MainUI::OnSlideGridGuide>(this)},
        {Msg::SliderGridGuideComplete, Bind<&MainUI::OnSliderGridGuideComplete>(this)},
        {Msg::ClickRecallGuide, Bind<&MainUI::OnClickRecallGuide>(this)},
        {Msg::SliderRecallGuide, Bind<&MainUI::OnSliderRecallGuide>(this)},
        {Msg::SliderRecallGuideComplete, Bind<&MainUI::OnSliderRecallGuideComplete>(this)},
        {Msg::SliderItemGroup, Bind<&MainUI::OnSliderItemGroup>(this)},
        {Msg::SliderItemGroupComplete, Bind<&MainUI::OnSliderItemGroupComplete>(this)},
        {Msg::SetFingerActive, Bind<&MainUI::HideFinger>(this)},
    };
}

void MainUI::Awake() {
    SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowOppoGameCenter, {btnOppo.Get()});
    for (const Listening& each : Listeners()) MsgDispatcher::AddEventListener(each.event, each.handler);
    if (IsAdaptToWidth()) RaiseOnNarrowScreens();
    textLevelCanvas = textLevel->Owner()->GetAbove<AlphaGroup>();  // of its plate
    OnRefreshGold();
    OnSetLevelText();
    for (const Outlet<Text>* part : {&textRewardTitle, &textChooseTip, &textDrawer}) Show(*part, false);
    for (const Outlet<Image>* part : {&imgFinger, &imgGoldBg, &imgTips, &imgTimeBg}) Show(*part, false);
    for (const Outlet<SceneObject>* part : {&imgGetCoinBg, &objFlyPaperMoney}) Show(*part, false);
    Show(btnReStart, false);
    Show(GridSlider, false);
    Show(ScoreSlider, false);
    Show(OldScoreSlider, false);
    if (!Switches().ABProcess_IsNewUI())
        UIExtension::SetSprite(btnRecall->Owner()->Get<Image>(), "Sarn_yx_cxanniu2", "MainUI");
    for (SceneObject* button :
         {btnNextLevel.Object(), btnNextLevelByAD.Object(), btnCloseGrid.Object(), btnRecall.Object()})
        Show(button, false);
    btnRecall->Owner()->SetLocalScale(recallIdleScale);
    const ELangType language = LangModule::I().LangType();
    const bool chinese = language == ELangType::ZH_CN || language == ELangType::ZH_TW;  // both read the same pictures
    for (const auto& [english, mandarin] : praise)
        tipImageNames.push_back(std::string("Sarn_yx_") + (chinese ? mandarin : english));

    AddClick(btnSetting, [] {
        if (!UIControl::I().IsMainUITop()) return;
        AudioHelp::PlayClickAudio();
        UIModule::I().Show<SettingUI>();
    });
    AddClick(btnReStart, &MainUI::ClickReStart);
    AddClick(btnNextLevel, [] {
        if (!UIControl::I().IsMainUITop()) return;
        AudioHelp::PlayClickAudio();
        LevelControl::I().LevelSuccess();
    });
    AddClick(btnCloseGrid, &MainUI::ClickCloseGrid);
    AddClick(btnRecall, &MainUI::ClickRecall);
    AddClick(btnOppo, &AudioHelp::PlayClickAudio);
    for (UIVideoBtn* button : {btnNextLevelByAD.Get(), btnGetRecall.Get()})
        if (button) button->AddVideoPlayCallBack({this, [](bool) { AudioHelp::PlayClickAudio(); }});
    // A challenge only waits while the video plays: one that isn't watched changes nothing.
    VideoReward([] { LevelControl::I().SkipLevel(); }).Bind(btnNextLevelByAD.Get(), this);
    VideoReward([] { Levels().SetRecallCount(Levels().RecallCount() + 5); }).Bind(btnGetRecall.Get(), this);
}

void MainUI::OpenLater() {
    BaseUI::OpenLater();
    SetBanner(true);
}

void MainUI::Dispose() {
    for (const Listening& each : Listeners()) MsgDispatcher::RemoveEventListener(each.event, each.handler);
    SetBanner(false);
    BaseUI::Dispose();
}

bool MainUI::IsAdaptToWidth() {
    const Vec2 screen = Device::ScreenSize();
    return screen.x / std::max(screen.y, 1.f) < 0.5625f;
}

void MainUI::RaiseOnNarrowScreens() {
    for (SceneObject* button : {btnReStart.Object(), btnNextLevel.Object(), btnNextLevelByAD.Object()})
        if (button) button->SetAnchoredPosition(button->AnchoredPosition() + Vec2(0, 70));
}

void MainUI::SetBanner(bool show) {
    CLog::LogByColor(0, 1, 0, 1, show ? "显示横幅广告" : "隐藏横幅广告");
    auto& ads = ZephSDK::AdsManager::Instance();
    show ? ads.ShowBanner(1, true) : ads.HideBanner();
}

// --- buttons come and go ---

/// Out of the window, and then off: beside it there may still be screen.
void MainUI::Slide(Component* button, bool in, Vec3 restScale) {
    if (!button) return;
    SceneObject* object = button->Owner();
    if (in) object->SetActive(true);
    Tween::StopAll(object);
    ScaleTo(object, restScale, 0.3f);
    MoveAnchoredAxisTo(object, Axis::X, in ? shownX : hiddenX, 0.3f).OnComplete([object, in] {
        object->SetActive(in);
    });
}

void MainUI::ShowCloseGrid() {
    if (Levels().isGridEntityLimitChallenge) return;
    Slide(btnCloseGrid.Get(), true);
}

void MainUI::CallToClose() {
    if (btnCloseGrid) ScaleTo(btnCloseGrid->Owner(), 1.2f, 0.3f).SetLoops(6, Loop::Yoyo);
}

void MainUI::ShowRecall(bool show) {
    if (Levels().isGameOver) return;
    Slide(btnRecall.Get(), show, recallIdleScale);
    if (imgArror) imgArror->SetColor(Color::White());
}

void MainUI::OnGridIsOpen(const Args& args) {
    ShowCloseGrid();
    if (args[0].As<bool>()) ShowRecall(true);
}

/// What was tapped has to wait until then.
void MainUI::OnUseButtonFirst(const Args& args) {
    SceneObject* button = (args[0].As<bool>() ? btnCloseGrid : btnRecall).Object();
    Nudge::Shake(button);
    PunchScale(button, Vec3::One() * 0.2f, 0.35f, 3);  // some are round
    AudioHelp::PlayRefuseAudio();
}

void MainUI::OnScoreChange(const Args& args) {
    RefreshScoreSlider(args[0].As<bool>());
    if (Levels().isGameOver) return;  // it was the last thing
    if (args[0].As<bool>() && MoveControl::Instance() && MoveControl::Instance()->curGridEntity) ShowRecall(true);
    const bool star = Stars().Earned() > 0;
    Slide(btnNextLevel.Get(), star);
    Slide(btnNextLevelByAD.Get(), !star && GameHelp::isVideoReady());
}

void MainUI::OnClickFirstUIShow() {
    Show(btnReStart, true);
    Show(ScoreSlider, true);
    Show(imgGoldBg, true);
    Show(OldScoreSlider, false);
    if (auto* clips = gameObject ? gameObject->Get<ClipPlayer>() : nullptr) clips->Play("MainUI2");
}

void MainUI::OnHideImgTips() {
    Show(imgTips, false);
    Slide(btnNextLevel.Get(), false);
    Slide(btnNextLevelByAD.Get(), false);
    Slide(btnCloseGrid.Get(), false);
    Slide(btnRecall.Get(), false, recallIdleScale);
}

void MainUI::SetUIHide() {
    ClearGuide();
    if (auto* clips = gameObject ? gameObject->Get<ClipPlayer>() : nullptr) clips->Play("MainUI2_2");
    OnHideImgTips();
    RecallIdle();
    HideFinger();
    Show(GridSlider, false);
    Show(textRewardTitle, false);
    Show(btnOppo, ZephSDK::SDKToolManager::Instance().CanShowOppoGameCenterStatic());
    if (ProcessControl::chapingcelue != 3) return;
    Show(textChooseTip, false);
    Show(textDrawer, false);
}

// --- texts ---

void MainUI::OnSetLevelText() {
    SetText(textLevel, Format(LangModule::I().Get("SARN_MainUI_Level"), Levels().GetCurrentLevel()));
    if (textLevelCanvas) textLevelCanvas->SetAlpha(1);
}

void MainUI::OnRefreshGold() { SetText(textGold, ToText(Item::ItemManager::GetGoldCount())); }

void MainUI::OnShowLimitTime(const Args& args) { Show(imgTimeBg, args[0].As<bool>()); }

void MainUI::OnTime(const Args& args) {
    const int seconds = args[0].As<int>();
    SetText(textTime, Format(seconds <= 9 ? "00:0{0}" : "00:{0}", seconds));
    if (!textTime) return;
    textTime->SetColor(seconds <= 5 ? timeWarnColor : Color::Black());
    SceneObject* object = textTime->Owner();
    Tween::StopAll(object);
    ScaleTo(object, 1.2f, 0.5f).OnComplete([object] { ScaleTo(object, 1.f, 0.5f); });
}

// --- what they do ---

void MainUI::ClickReStart() {
    if (!UIControl::I().IsMainUITop()) return;
    AudioHelp::PlayClickAudio();
    btnRecall->Owner()->SetLocalScale(recallIdleScale);
    if (Switches().ABProcess_IsRestartUI()) {
        UIModule::I().Show<RestartUI>();
        return;
    }
    SetUIHide();
    ResetGuideState();
    LevelControl::I().ReStartLevel();
}

void MainUI::ClickCloseGrid() {
    if (!UIControl::I().IsMainUITop()) return;
    AudioHelp::PlayClickAudio();
    if (ProcessControl::chapingcelue == 2 && !Levels().isGameOver) {
        const Stars stars;
        if (stars.Earned() > 0 && stars.packed <= stars.two && !std::exchange(Levels().isGetFirstProcessReward, true))
            UIModule::I().Show<RewardCoinUI>();
        if (stars.Earned() > 1 && !std::exchange(Levels().isGetSecondProcessReward, true))
            UIModule::I().Show<RewardCoinUI>();
    }
    CloseGrid();
    if (Guides(1) && Levels().InGridBlockCount == 0) waiting = scope.Start(ShowDrawerAgain());
}

void MainUI::CloseGrid() {
    if (MoveControl* board = MoveControl::Instance()) {
        board->IsRecallState = board->isReportRecall = board->isReduceRecallCount = false;
        board->SetItemShake();
        board->SetGridEntityDeselect();
        if (ProcessControl::chapingcelue == 3) {
            board->ShowBelt(false);
            Say(Msg::SetChooseTip, {true});
        }
    }
    Show(GridSlider, false);
    Show(textRewardTitle, false);
    Slide(btnCloseGrid.Get(), false);
    RecallIdle();
    Slide(btnRecall.Get(), false, recallIdleScale);
    HideFinger();
}

/// Small and white while it is off, large, yellow and turning while things may be taken out.
void MainUI::RecallIdle() {
    if (isRecallGuideComplete && Guides(1)) HideFinger();  // it pointed here
    ScaleTo(btnRecall->Owner(), recallIdleScale, 0.3f);
    if (!imgArror) return;
    if (auto* turning = imgArror->Owner()->Get<ClipPlayer>()) turning->Stop();
    imgArror->Owner()->SetLocalEuler({});
    imgArror->SetColor(Color::White());
}

void MainUI::ClickRecall() {
    AudioHelp::PlayClickAudio();
    isRecallClicked = true;
    MoveControl* board = MoveControl::Instance();
    if (!board) return;
    board->IsRecallState = !board->IsRecallState;
    board->isReduceRecallCount = board->IsRecallState;
    if (board->IsRecallState) {
        Say(Msg::SliderRecallGuide);
        ScaleTo(btnRecall->Owner(), 1.f, 0.3f);
        if (imgArror) {
            imgArror->SetColor(recallOnColor);
            if (auto* turning = imgArror->Owner()->Get<ClipPlayer>()) turning->Play();
        }
    } else {
        board->isReportRecall = false;
        RecallIdle();
    }
    if (!Switches().ABProcess_IsNewMoveRule()) board->SetLastGroupEntitySelect();
    board->SetItemShake();
}

void MainUI::FlyCoin(int count) {
    if (count == 0) return;
    AudioHelp::PlayHuobiAudio();
    Item::ItemManager::AddGoldCount(count);
    SceneObject* group = objFlyPaperMoney.Get();
    if (!group || !imgGold) return OnRefreshGold();
    if (coins) coins->Stop();
    Show(objFlyPaperMoney, true);
    const Vec3 from = Switches().ABProcess_InsertRule() && imgGetCoinBg ? imgGetCoinBg->Position() : Vec3(),
               to = imgGold->Owner()->Position();
    group->SetPosition(from);
    coins.emplace();
    for (SceneObject* coin : group->Children()) {
        coin->SetPosition(from);
        const float angle = Random::I().Range(0.f, 2 * Pi);
        coins->Join(MoveAlong(coin, {from + Vec3(std::cos(angle), std::sin(angle), 0), to},
                              Random::I().Range(0.5f, 0.7f), Curve::Linear));
    }
    coins->Under(this).OnComplete([this] {
        OnRefreshGold();
        Show(objFlyPaperMoney, false);
    });
}

}  // namespace Proj_Sarn::UI::MainMenu
