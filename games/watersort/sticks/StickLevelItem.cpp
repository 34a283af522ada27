#include "games/watersort/sticks/StickLevelItem.h"

#include "framework/core/pools/NormalPool.h"
#include "framework/ui/UIExtension.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/home/HomeMenuUICtrl.h"
#include "games/watersort/sticks/StickLevelControl.h"
#include "games/watersort/sticks/StickModelLevelUICtrl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

void StickLevelItem::InitializeComponent() {
    UtilityHelper::ChangeFont(gameObject.Get());
    AddClick(gameObject, &StickLevelItem::OnItemClick);
}

void StickLevelItem::RefreshLevelIndex(int level) {
    if (std::exchange(levelIndex, level) == level) return;
    gameObject->SetActive(level > 0);
    if (level < 1) return;
    const int reached = StickLevelControl::I().CurMaxLevelIndex();
    const bool isLocked = level > reached, isWon = level < reached;
    txt_LevelNum->SetText(ExtesionMethod::IntToString(level));
    txt_LevelNum->SetColor(isLocked ? HomeMenuUICtrl::Instance().lockColor : Color::White());
    const char* badge = isWon ? "jyv_gkll_gk1" : isLocked ? "jyv_gkll_gk2" : "jyv_gkll_gk3";
    AtlasExtension::SetSpriteNew(Img_LevelBG.Get(), badge, "HomeLevelItem");
    AtlasExtension::SetSpriteNew(imgIcon.Get(), isWon ? "level-won" : "level", "Sticks");
    UIExtension::SetAlpha(imgIcon.Get(), isLocked ? 0.5f : 1);
    RefreshSelectState();
}

void StickLevelItem::RefreshSelectState() {
    UIExtension::SetAlpha(objSelectFlag.Get(), levelIndex == StickLevelControl::I().CurSelectLevelIndex() ? 1 : 0);
}

void StickLevelItem::OnItemClick() {
    if (levelIndex > StickLevelControl::I().CurMaxLevelIndex()) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    StickLevelControl::I().SetCurSelectLevelIndex(levelIndex);
    StickModelLevelUICtrl::Instance().RefreshItemSelectState();
}

void StickLevelItem::Recycle() {
    if (!gameObject) return;
    GameServices::I().normalPool.UnSpawn(gameObject.Get());
    Destroy(this);
}

}  // namespace DrombPuzzle::UI::MainMenu
