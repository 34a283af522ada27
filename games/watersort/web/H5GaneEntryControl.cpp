#include "games/watersort/web/H5GaneEntryControl.h"

#include "engine/draw/Texture.h"
#include "framework/data/AddClasses.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/guides/ForceGuideCtrl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/WebRequestTool.h"
#include "games/watersort/web/EnterH5UnlockPopUI.h"
#include "sdk/bridge/SDKToolManager.h"

namespace DrombPuzzle {

namespace {

const JyvEnterH5SwiftControlData& Online() { return ConfigMgr::Instance().jyvEnterH5SwiftControlData; }

}  // namespace

void H5GaneEntryControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<H5GaneEntryManager>(registry, "DrombPuzzle");
    registry.Add<UI::MainMenu::EnterH5UnlockPopUI>();
}

std::vector<HomeEntry> H5GaneEntryControl::HomeEntries() {
    return {{.button = "btnH5GameEntry",
             .isShown = [] { return I().IsUnlockH5Enter() || (IsOpenGuide() && I().record->havePopH5UnlockPopUI); },
             .tap = [] { I().EnterH5GameEntry(); },
             .text = [] { return ConfigMgr::Instance().jyvEnterH5GameNameData.h5GameName; },
             .refresh =
                 [](SceneObject& button) {
                     Image* icon = button.Find("Icon")->Get<Image>();
                     if (Sprite* own = I().sp_h5GameIcon.Get(); own && icon->sprite != own) icon->SetSprite(own);
                 },
             .guide =
                 [](SceneObject& button) {
                     return !I().IsUnlockH5Enter() && I().CheckH5GameGuide() && ForceGuideCtrl::PointAt(button);
                 },
             .calls = [] { return I().IsUnlockH5Enter() && I().CheckH5GameGuide(); }}};
}

bool H5GaneEntryControl::IsOpenGuide() { return Online().isOpen; }

void H5GaneEntryControl::OnInit() {
    record.Find();
    isGuiding = false;
    if (!IsOpenGuide()) return;
    LoadPicture("h5GameIcon.png", &H5GaneEntryControl::sp_h5GameIcon);
    LoadPicture("h5GameUnlockImg.png", &H5GaneEntryControl::sp__h5GameUnlockImg);
}

void H5GaneEntryControl::LoadPicture(const char* file, Ref<Sprite> H5GaneEntryControl::*picture) {
    WebRequestTool::I().LoadPicture(file, scope.Guard([this, picture](Texture* texture) {
        if (!texture) return;
        this->*picture = Sprite::FromTexture(texture);
        Home::I().RefreshEntries();
    }));
}

// --- when it is pointed out ---

void H5GaneEntryControl::CheckIsNeedPopUI() {
    if (!IsOpenGuide()) return;
    const bool isDue = IsUnlockH5Enter()
                           ? Online().isOpenTipGuide && ++record->curCulTipGuideLv == Online().perTipGuideLv
                           : !record->havePopH5UnlockPopUI && LevelControl::I().ReachedLevel() > Online().unlockLv;
    if (isDue) Home::I().AddInPopUI(PopUIType::EnterH5UnlockPopUI);
}

bool H5GaneEntryControl::CheckH5GameGuide() {
    const bool isFirst = IsOpenGuide() && !IsUnlockH5Enter() && record->havePopH5UnlockPopUI;
    const bool again =
        IsUnlockH5Enter() && Online().isOpenTipGuide && record->curCulTipGuideLv >= Online().perTipGuideLv;
    if (again) record->curCulTipGuideLv = 0;
    if (isFirst || again) isGuiding = true;
    return isFirst || again;
}

// --- going there ---

void H5GaneEntryControl::EnterH5GameEntry() {
    CLog::Log("进入H5游戏url：" + ConfigMgr::Instance().jyvEnterH5GameURLData.h5GameUrl);
    Open(ConfigMgr::Instance().jyvEnterH5GameURLData.h5GameUrl);
    isGuiding = false;
    record->isUnlockH5Enter = true;
}

void H5GaneEntryControl::EnterH5GameCenterEntry() {
    CLog::Log("进入H5游戏中心url：" + ConfigMgr::Instance().jyvEnterH5GameCenterURLData.gameCenterUrl);
    Open(ConfigMgr::Instance().jyvEnterH5GameCenterURLData.gameCenterUrl);
}

void H5GaneEntryControl::Open(const std::string& url) {
    if (url.empty()) return;
    if (!WebRequestTool::IsWebAddress(url)) return CLog::Error("H5: not a web address: " + url);
    ReportEnter();
    ZephSDK::SDKToolManager::OpenUrl(url);
}

void H5GaneEntryControl::ReportEnter() {
    CLog::Log(isGuiding ? "H5活动上报——上报引导进入h5" : "H5活动上报——上报主动进入h5");
    AdControl::I().ReportAcitivityEnter(isGuiding ? ActivityLevelType::EnterH5GameByGuide
                                                  : ActivityLevelType::EnterH5Game);
}

void H5GaneEntryControl::OnDispose() {
    for (const Ref<Sprite>& picture : {sp_h5GameIcon, sp__h5GameUnlockImg}) DestroyNow(picture);
    Drop();
    LevelControl::AllSingleClassToNull();
}

}  // namespace DrombPuzzle
