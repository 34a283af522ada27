#include "games/watersort/screens/popups/SettingUI.h"

#include "debug/core/DebuggerSystemUGUI.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/audio/AudioManager.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/guides/GuideControl.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/screens/level/MainFunUI.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/speed/ThreeRatioUIControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "games/watersort/web/H5GaneEntryControl.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppInfoManager.h"
#include "sdk/managers/AppUserManager.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

using ZephSDK::SDKToolManager;

bool InLevel() { return IsWindowOpen("MainFunUI") || IsWindowOpen("MainFun_StickModelUI"); }

/// Whether a volume that is fully on or off turns over; one that lies in between is left alone.
bool Turned(float& volume) {
    if (volume >= 0.01f && volume <= 0.99f) return false;
    volume = volume > 0.5f ? 0.f : 1.f;
    return true;
}

}  // namespace

// --- opening ---

void SettingUI::InitializeComponent() {
    UtilityPopUIBase::InitializeComponent();
    opener = GetArg<UI_Name>(0);
    H5GaneEntryControl::I().isGuiding = false;
    texExitGame->SetText(ProcessControl::I().exitGameBtnNameInSet());

    using Function = SDKOpenFunction;
    const std::pair<Function, Button*> sdkPages[] = {{Function::GDPRUser, btnGDPR.Get()},
                                                     {Function::ShowShare, btnShare.Get()},
                                                     {Function::ShowFeedback, btnFeedback.Get()},
                                                     {Function::ShowPolicy, btnPricy.Get()},
                                                     {Function::ShowUserProtocol, btnUserPro.Get()}};
    for (const auto& [function, button] : sdkPages) SDKExtension::BindFunctionBtn(function, {button});
    btnRevoPrivacy.Object()->SetActive(false);
    if (ProcessControl::I().channelInfo.first == 3 && ProcessControl::I().isUseApplicationGame)
        SDKExtension::BindFunctionBtn(Function::PrivacyRecall, {btnRevoPrivacy.Get()});
    btnSetPrivacy.Object()->SetActive(btnRevoPrivacy.Object()->ActiveSelf());

    const bool more = GlobalData::IsReleaseVersion() && SDKToolManager::IsShowMoreSettingStatic();
    if (GlobalData::IsReleaseVersion())
        CLog::Log(Format("更多设置：SDKToolManager.Instance.IsShowMoreSettingStatic()：{0}", more));
    btnMoreSetting.Object()->SetActive(more);

    btnGM_swift.Object()->SetActive(ProcessControl::I().isVideoStickModel);
    RefreshConsoleText();
    AddClick(btnGM_swift, &SettingUI::SwitchConsole);
}

void SettingUI::Refresh() {
    const bool quickPass = LevelControl::I().IsAlreadyUnlockPassLv() && Switches().openQuickPassLv;
    const bool ratio = Switches().isOpenThreeRatioCtrl && Switches().isOpenThreeRatioInSet;
    objMusic->SetActive(Switches().isAddMusicCtrl);
    objQuickPassLv->SetActive(quickPass && opener != UI_Name::HomeUI);
    objThreeRatio->SetActive(ratio && opener == UI_Name::MainFun_2UI);
    if (ratio) ThreeRatioSlider->SetValueSilently(static_cast<float>(ThreeRatioUIControl::I().CurRatio()));
    ShowFor(opener);
    RefreshSwitches(false);
}

void SettingUI::ShowFor(UI_Name screen) {
    const bool inLevel = screen == UI_Name::MainFun_2UI;
    btnHome.Object()->SetActive(screen == UI_Name::HomeMenuUI);
    btnExitGame.Object()->SetActive(inLevel && !LipstickLevelControl::I().isInModelState);
    const EndlessLevelFactory& endless = Endless();
    btnReplay.Object()->SetActive(inLevel && endless.isInModelState() &&
                                  endless.curEndlessType() == CurEndlessType::NoLimit);
    if (!inLevel) return;
    for (const auto* button :
         {&btnFeedback, &btnShare, &btnPricy, &btnUserPro, &btnGDPR, &btnRevoPrivacy, &btnSetPrivacy, &btnMoreSetting})
        button->Object()->SetActive(false);
    if (LevelMode::Current().LeadsBack()) texExitGame->SetText(LangConfigHelper::TrophyGBack_btn());
}

void SettingUI::OpenLater() {
    if (InLevel()) {
        AdControl::I().ReportLevelPause();
        LevelControl::I().StopTimeLevelCount();
    }
    UtilityPopUIBase::OpenLater();
    RefreshLayout();
}

/// The panel is as high as its switches and buttons need. Neighbouring buttons take different pictures, all blue for
/// now.
void SettingUI::RefreshLayout() {
    objTopSwift->ResetLayOut();
    objBtn->topHaveGap = true;
    objBtn->topGap = objTopSwift.Object()->Size().y + objBtn->itemGapH;
    SceneObject& column = *objBtn.Object();
    column.SetHeight(objBtn->topGap);
    objBtn->RefreshChildsLayout();
    const float height = column.Size().y + imgTitle->Size().y + objBtn->itemGapH;
    constexpr float BelowSwitches = 300;
    const bool onlySwitches = opener == UI_Name::MainFun_2UI && LipstickLevelControl::I().isInModelState;
    objBottom->SetHeight(onlySwitches ? objTopSwift.Object()->Size().y + BelowSwitches : height);
    obj->SetHeight(height + btnContinue.Object()->Size().y);
    if (LevelControl::I().UIScreenHeight() < obj->Size().y + 2 * LevelControl::I().bannerH) AdControl::I().HideBanner();

    static constexpr const char* colours[] = {"anniuduan01", "anniuduan02", "anniuduan03"};
    size_t place = 0;
    for (const SceneObject* button : column.Children())
        if (button->ActiveSelf())
            UIExtension::SetSprite(button->Get<Image>(), colours[place++ % std::size(colours)], "PublickBtn");
}

void SettingUI::RegisterClickEvents() {
    const auto click = [this](const Outlet<Button>& button, void (SettingUI::*action)()) {
        AddClick(button, Clicks([this, action] { (this->*action)(); }));
    };
    const std::pair<const Outlet<Button>&, const char*> logged[] = {
        {btnGDPR, "点击了GDPR"},
        {btnShare, "点击了分享"},
        {btnRevoPrivacy, "点击了撤回隐私设置"},
        {btnSetPrivacy, "点击了隐私设置"},
        {btnMoreSetting, "更多设置：点击按钮StartSettingStatic_M"}};
    for (const auto& [button, line] : logged) AddClick(button, [line = line] { CLog::Log(line); });
    click(btnContinue, &SettingUI::Continue);
    AddClick(imgMask, &SettingUI::Continue);
    AddClick(btnSoundSwift, &SettingUI::SwitchSound);
    click(btnMusicSwift, &SettingUI::SwitchMusic);
    click(btnVibraSwift, &SettingUI::SwitchVibration);
    click(btnQuickPassLv, &SettingUI::SwitchQuickPass);
    AddClick(btnQuickPassLvIntro, [] { OpenWindow("QuickPassPopUI"); });
    AddChange(ThreeRatioSlider, &SettingUI::SetRatio);
    if (Switches().isOpenThreeRatioCtrl) SetRatio(static_cast<float>(ThreeRatioUIControl::I().CurRatio()));
    click(btnHome, &SettingUI::LeaveGame);
    click(btnExitGame, &SettingUI::ExitLevel);
    click(btnReplay, &SettingUI::Replay);
    click(btnShare, &SettingUI::Share);
    AddClick(btnSetPrivacy, [] { ZephSDK::AppInfoManager::JumpToPermissionSettingStatic(); });
    AddClick(btnMoreSetting, [] { SDKToolManager::Instance().StartSettingStatic_M("更多设置"); });
    for (const auto* button : {&btnQuickPassLvIntro, &btnSetPrivacy, &btnMoreSetting, &btnGDPR, &btnFeedback, &btnPricy,
                               &btnUserPro, &btnRevoPrivacy})
        AddClick(*button, [] { AudioCtrl::PlayAudio(SoundId::Click); });
}

// --- switches ---

void SettingUI::RefreshSwitches(bool animate) {
    const std::pair<SwfitNodeMono*, bool> switches[] = {
        {imgSoundOff.Get(), GlobalData::SoundGameVolume >= 0.01f},
        {imgMusicOff.Get(), GlobalData::MusicGameVolume >= 0.01f},
        {imgVirbaOff.Get(), GlobalData::Vibration != 0},
        {imgQuickPassLvOff.Get(), LevelControl::I().IsOpenQuickPassLv()}};
    for (const auto& [knob, on] : switches)
        if (knob && (!animate || knob->isOn != on)) knob->RefreshSwift(on, animate);
}

void SettingUI::SwitchSound() {
    float volume = GlobalData::SoundGameVolume;
    if (Turned(volume)) {
        AudioManager::Instance().SetMusicGameVolume(VoiceType::Sound, volume);
        if (!Switches().isAddMusicCtrl) AudioManager::Instance().SetMusicGameVolume(VoiceType::Music, volume);
    }
    CLog::Log(Format("GlobalData.SoundGameVolume:{0}", GlobalData::SoundGameVolume.Get()));
    AudioCtrl::PlayAudio(SoundId::Click);  // now, so that sound that comes back is heard
    RefreshSwitches(true);
}

void SettingUI::SwitchMusic() {
    CLog::Log(Format("GlobalData.SoundGameVolume:{0}", GlobalData::SoundGameVolume.Get()));
    float volume = GlobalData::MusicGameVolume;
    if (Turned(volume)) AudioManager::Instance().SetMusicGameVolume(VoiceType::Music, volume);
    RefreshSwitches(true);
}

void SettingUI::SwitchVibration() {
    GlobalData::Vibration = GlobalData::Vibration == 1 ? 0 : 1;
    RefreshSwitches(true);
}

void SettingUI::SwitchQuickPass() {
    LevelControl& level = LevelControl::I();
    level.SetIsOpenQuickPassLv(!level.IsOpenQuickPassLv());
    if (level.IsOpenQuickPassLv())
        CupCtrl::Instance().itemControl.PutDownSelected();  // a lifted tube would keep it waiting
    else
        level.StopQuickPass();
    CupCtrl::Instance().ResetCupPushSpRatio();
    RefreshSwitches(true);
}

void SettingUI::SetRatio(float ratio) {
    const int times = static_cast<int>(ratio);
    ThreeRatioUIControl::I().OpenThreeRatio(times);
    texRatio->SetText("X" + std::to_string(times));
}

// --- ways out ---

void SettingUI::Continue() {
    ContinueG();
    if (opener == UI_Name::MainFun_2UI && LevelControl::I().IsOpenQuickPassLv())
        CupCtrl::Instance().levelDataRecoder.CheckCanPassLevelCom();
}

void SettingUI::ContinueG() {
    if (InLevel()) {
        LevelControl& level = LevelControl::I();
        AdControl::I().ReportLevelContinue(true);
        level.StartTimeLevelCount(level.curTimeLevelCount);
    } else if (CupCtrl* board = CupCtrl::TryGet()) {
        board->itemControl.StopAllReceiveWaterAudio(false);
    }
    CloseSelf();
}

void SettingUI::Share() {
    ZephSDK::AppUserManager::Instance().ShowShareApp(0, LangText("SettingUI_Share"), LangText("ShareContent_Tip"));
}

void SettingUI::LeaveGame() {
    AdControl::I().HideBanner();
    AdControl::I().ReportGameQuit();
    ZephSDK::ReportManager::Instance().StartGameModel(MineGameModel::None);
    UIModule::I().CloseAllNow();
    GameFrameEntry::BackToGameGameMenu();
}

void SettingUI::ExitLevel() {
    LevelControl& level = LevelControl::I();
    if (level.Mode().IsOnPath() && level.CurLevelIndex() == level.CurMaxLevelIndex())
        LevelEvents::TellAll(&LevelEvents::OnTryLost);
    level.EndFirstTry();
    AdControl::I().HideBanner();
    AdControl::I().ReportGameQuit();
    level.ExitModel(true, false);
    GuideControl::I().EndGuide();
    CloseSelf();
}

void SettingUI::Replay() {
    ContinueG();
    if (auto* screen = UIModule::I().GetUI<MainFunUI>()) screen->FadeCrown();
    Endless().RestartModel();
}

// --- for those who record films ---

void SettingUI::SwitchConsole() {
    using CommonGameModule::Debugger::DebuggerSystemUGUI;
    if (auto* console = DebuggerSystemUGUI::I()) console->SetActiveWindow(!console->ActiveWindow());
    RefreshConsoleText();
}

void SettingUI::RefreshConsoleText() {
    const auto* console = CommonGameModule::Debugger::DebuggerSystemUGUI::I();
    texGM_S->SetText(console && console->ActiveWindow() ? "隐藏GM" : "显示GM");
}

void SettingUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    if (opener == UI_Name::MainFun_2UI)
        AdControl::I().ShowBanner();
    else
        AdControl::I().HideBanner();
}

}  // namespace DrombPuzzle::UI::MainMenu
