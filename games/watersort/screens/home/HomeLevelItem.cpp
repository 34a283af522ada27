#include "games/watersort/screens/home/HomeLevelItem.h"

#include "framework/ui/UIExtension.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/screens/home/HomeMenuUI.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "shell/widgets/Nudge.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
constexpr const char* BadgeSprite = "jyv_gkll_gk";
}  // namespace

void HomeLevelItem::InitializeComponent() {
    UtilityHelper::ChangeFont(gameObject.Get());
    AddClick(gameObject, &HomeLevelItem::OnNodeClick);
}

HomeLevelItemCtrl* HomeLevelItem::SetData(int levelIndex) {
    if (!itemCtrl) itemCtrl = New<HomeLevelItemCtrl>(this);
    itemCtrl->imgKeyRect = Img_Key.Get();
    itemCtrl->RefreshShowIndex(levelIndex);
    itemCtrl->CreateFsm();
    return itemCtrl.Get();
}

void HomeLevelItem::RefreshShowIndex(int levelIndex) {
    txt_LevelNum->SetText(ExtesionMethod::IntToString(levelIndex));
    RefreshPathLine(levelIndex);
    hasPlaxpuzzleIcon = ShowPlaxpuzzleIcon(levelIndex);
    RefreshSpecialFlag(levelIndex);
}

void HomeLevelItem::RefreshShow(LevelShowState state) {
    RefreshSelectState();
    imgLock->SetActive(state == LevelShowState::Lock);
    const bool locked = state == LevelShowState::Lock;
    const char* badge = locked ? "2" : state == LevelShowState::UnlockNoCom ? "3" : "1";
    // now: the disc comes out of the pool with the picture of another level
    UIExtension::SetSpriteNow(Img_LevelBG.Get(), std::string(BadgeSprite) + badge, homeItemAtlasName);
    txt_LevelNum->SetColor(locked ? HomeMenuUICtrl::Instance().lockColor : Color());
}

void HomeLevelItem::RefreshSelectState() { objSelectFlag->SetActive(itemCtrl && itemCtrl->IsSelect()); }

void HomeLevelItem::RefreshSpecialFlag(int levelIndex) {
    const ActivityLevelFactory& events = Events();
    const auto begins = [levelIndex](ActivityLevel& event) {
        return event.isOpenAcitivityFunc && !event.IsInActivity() && event.Data().startLevelIndex == levelIndex;
    };
    const auto ends = [levelIndex](ActivityLevel& event) {
        return event.isOpenAcitivityFunc && event.IsInActivity() && event.Data().endLevelIndex == levelIndex;
    };
    ActivityLevel &treasure = *events.treasureLevelCtrl, &gift = *events.giftLevelCtrl;
    const SceneObject* flyingKey = HomeMenuUICtrl::Instance().boxKeyRect.Get();
    const bool keyIsComing = ends(treasure) && flyingKey && flyingKey->Active();
    const bool key = ends(treasure) && !keyIsComing;
    Img_OpenCompete->SetActive(begins(*events.raceLevelCtrl));
    Img_EndCompete->SetActive(ends(*events.raceLevelCtrl));
    Img_box->SetActive(begins(treasure));
    Img_Key->SetActive(key);
    imgT->SetActive(key);
    if (key) RefreshBoxTimeShow();
    Img_gift->SetActive(gift.isOpenAcitivityFunc && gift.Data().startLevelIndex == levelIndex);
    BoxAndGift->SetActive(hasPlaxpuzzleIcon || keyIsComing || key || Img_box->ActiveSelf() || Img_gift->ActiveSelf());
}

bool HomeLevelItem::ShowPlaxpuzzleIcon(int levelIndex) {
    imgPlaxpuzzleIcon->SetAlpha(0);
    const auto* puzzle = ConfigMgr::Instance().diamondPlaxpuzzleUnlockDic.Find(levelIndex);
    if (!Switches().isOpenWorldTraActivity || !puzzle || levelIndex < PlayerProgress::I().ReachedLevel()) return false;
    const auto show = [this, levelIndex](Texture* texture) {
        if (!imgPlaxpuzzleIcon || !itemCtrl || itemCtrl->ShowIndex() != levelIndex) return;
        imgPlaxpuzzleIcon->SetTexture(texture);
        imgPlaxpuzzleIcon->SetAlpha(1);
    };
    const std::string path = "BlockShaps/Plaxpuzzle/Icon/" + (*puzzle)->iconImgName + ".png";
    GameServices::I().loadSpriteCtrl.SetTexture(path, {this, show});
    return true;
}

void HomeLevelItem::RefreshBoxTimeShow() {
    txt_LevelTime->SetText(ExtesionMethod::GetMinSecStr(Events().treasureLevelCtrl->CurTimeCount()));
}

void HomeLevelItem::ShowOnceFlg(bool show) {
    if (objOnceComEff) objOnceComEff->SetActive(show);
}

void HomeLevelItem::FlyKeyToTreasure() {
    constexpr float Seconds = 0.6f, CurtainSeconds = 0.5f;
    SceneObject* chest =
        GameFramework::UIOutlet::Find(*HomeMenuUICtrl::Instance().homeMenuUI()->gameObject, "btnTreasureBox");
    keyFlyTween.Stop();
    imgNTreasureKey->SetParent(gameObject->Parent()->Parent());  // out of the path, which may run meanwhile
    imgNTreasureKey->SetActive(true);
    keyFlyTween = MoveTo(imgNTreasureKey.Get(), chest->Position(), Seconds)
                      .SetEase(Ease::InOutQuad)
                      .SetDelay(CurtainSeconds)
                      .Under(this)
                      .OnComplete([this, chest = Ref(chest)] {
                          PutKeyBack();
                          if (!chest) return;
                          Tween::StopAll(chest.Get(), true);
                          PunchScale(chest.Get(), {0.2f, 0.2f, 0}, 0.4f, 3);
                      });
}

void HomeLevelItem::PutKeyBack() {
    keyFlyTween.Stop();
    if (!imgNTreasureKey || !gameObject) return;
    imgNTreasureKey->SetParent(gameObject.Get());
    imgNTreasureKey->SetAnchoredPosition({});
    imgNTreasureKey->SetActive(false);
}

void HomeLevelItem::OnNodeClick() {
    HomeMenuUICtrl& home = HomeMenuUICtrl::Instance();
    if (!Switches().isOpenSelectLevel || !home.levelUpAnimCom) return;
    SceneObject* disc = Img_LevelBG.Object();
    if (!onClick) return Nudge::Shake(disc);
    if (itemCtrl && itemCtrl->IsSelect() && home.homeMenuUI()) home.homeMenuUI()->PointAtStart();
    onClick();
    if (home.homeMenuUI()) home.homeMenuUI()->NameStart();
    Tween::StopAll(disc, true);
    PunchScale(disc, {0.12f, 0.12f, 0}, 0.35f, 4);
}

void HomeLevelItem::LetGo() {
    PutKeyBack();
    Destroy(std::exchange(itemCtrl, nullptr));
    onClick = nullptr;
}

void HomeLevelItem::Recycle() {
    LetGo();
    Pool().UnSpawn(gameObject.Get());
}

void HomeLevelItem::Dispose() {
    LetGo();
    BaseItem::Dispose();
}

}  // namespace DrombPuzzle::UI::MainMenu
