#include "games/watersort/endgames/EndgameLevelItem.h"

#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/endgames/EndgameLevelContrl.h"

namespace DrombPuzzle::UI::MainMenu {

void EndgameLevelItem::Awake() {
    AddClick(gameObject, [this] {
        if (onClick) onClick(levelIndex);
    });
}

void EndgameLevelItem::SetData(int level) {
    levelIndex = level;
    texIndex->SetText(std::to_string(level));
    RefreshState();
}

void EndgameLevelItem::RefreshState() {
    const EndgameLevelContrl& endgames = EndgameLevelContrl::I();
    const bool isCom = endgames.IsWon(levelIndex);
    isUnlock = !isCom && endgames.IsUnlocked(levelIndex);
    isLock = !isCom && !isUnlock;
    imgComBg.Object()->SetActive(isCom);
    imgUnlockBg.Object()->SetActive(isUnlock);
    imgLockBg.Object()->SetActive(isLock);
    objCoin->SetActive(isUnlock);
    if (const LevelConfig* row = endgames.dicLevel().Find(levelIndex))
        texCoin->SetText(ExtesionMethod::GetAddSignStr(row->passCoinNum));
    SetSelect(endgames.CurSelectLevelIndex());
}

void EndgameLevelItem::SetSelect(int level) {
    const bool isSelect = level == levelIndex;
    imgSelectBg.Object()->SetActive(isSelect);
    objCoinEff->SetActive(isSelect && isUnlock);
    texIndex->SetColor(isLock ? Color::Hex(0x9C8468) : Color());
    texIndex->Owner()->SetLocalScale(isSelect && !isLock ? 1.12f : 1);
}

void EndgameLevelItem::Recycle() {
    onClick = nullptr;
    PooledItem::Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
