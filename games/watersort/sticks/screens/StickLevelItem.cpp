#include "games/watersort/sticks/screens/StickLevelItem.h"

#include "framework/core/pools/NormalPool.h"
#include "framework/ui/UIExtension.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/sticks/screens/NHomeMenuUICtrl.h"
#include "games/watersort/sticks/screens/StickModelLevelUICtrl.h"
#include "games/watersort/sticks/StickLevelControl.h"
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
    const int reached = StickModelLevelUICtrl::Instance().CurMaxLevelIndex();
    const bool isLocked = level > reached, isWon = level < reached;
    txt_LevelNum->SetText(ExtesionMethod::IntToString(level));
    txt_LevelNum->SetColor(isLocked ? HomeMenuUICtrl::Instance().lockColor : Color::White());
    const char* badge = isWon ? "jyv_gkll_gk1" : isLocked ? "jyv_gkll_gk2" : "jyv_gkll_gk3";
    AtlasExtension::SetSpriteNew(Img_LevelBG.Get(), badge, "HomeLevelItem");
    AtlasExtension::SetSpriteNew(imgIcon.Get(), isWon ? "level-won" : "level", "Sticks");
    UIExtension::SetAlpha(imgIcon.Get(), isLocked ? 0.5f : 1);
    RefreshSelectState();
    RefreshMarks();
}

void StickLevelItem::RefreshMarks() {
    const bool isPath = StickModelLevelUICtrl::Instance().isPath;
    const LevelConfig* row = isPath ? NormalLevelControl::I().GetRealLvConfig(levelIndex)
                                    : StickLevelControl::I().GetRealLvConfig(levelIndex);
    const DiffType type = row ? static_cast<DiffType>(row->Difficult) : DiffType::None;
    const bool isHard = type == DiffType::Diff || type == DiffType::SuperDiff || type == DiffType::TimeLimt;
    diffFlag.Refresh(isHard ? type : DiffType::None, "HomeLevelItem");
    const PlayerProgress& path = PlayerProgress::I();
    const bool flies = levelIndex == path.CurMaxLevelIndex() && !NHomeMenuUICtrl::Instance().onceFlgAnimIsCom;
    ShowOnceFlg(isPath && Contains(path.oncePassLv(), levelIndex) && !flies);
    objPlaxpuzzle->SetActive(false);
    if (isPath && levelIndex >= path.ReachedLevel()) ShowPlaxpuzzleIcon();
}

void StickLevelItem::ShowPlaxpuzzleIcon() {
    const auto* pictures = ConfigMgr::Instance().unlockPlaxpuzzleDic.Find(levelIndex);
    if (!pictures) return;
    const auto show = [this, level = levelIndex](Texture* icon) {
        if (!icon || level != levelIndex) return;
        imgPlaxpuzzleIcon->SetTexture(icon);
        objPlaxpuzzle->SetActive(true);
    };
    GameServices::I().loadSpriteCtrl.SetTexture(PlaxpuzzleLevelControl::GetActivityIconPath((*pictures)->iconImgName),
                                                {this, show});
}

void StickLevelItem::ShowOnceFlg(bool show) { objOnceComEff->SetActive(show); }

void StickLevelItem::RefreshSelectState() {
    UIExtension::SetAlpha(objSelectFlag.Get(),
                          levelIndex == StickModelLevelUICtrl::Instance().CurSelectLevelIndex() ? 1 : 0);
}

void StickLevelItem::OnItemClick() {
    StickModelLevelUICtrl& way = StickModelLevelUICtrl::Instance();
    if (levelIndex > way.CurMaxLevelIndex()) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    way.SetCurSelectLevelIndex(levelIndex);
}

void StickLevelItem::Recycle() {
    if (!gameObject) return;
    Pool().UnSpawn(gameObject.Get());
    Destroy(this);
}

}  // namespace DrombPuzzle::UI::MainMenu
