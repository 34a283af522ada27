#include "games/watersort/rewards/PiggyBank.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/modes/PlayerProgress.h"

namespace DrombPuzzle {

void PiggyBank::Add(int coins) {
    PlayerProgress& player = PlayerProgress::I();
    const bool isFull = player.AddSavePortCoin(coins);
    const bool isShown = coins > 0 && player.IsUnlockSavePort();
    GameFramework::Show(objPig, isShown);
    if (!isShown) return;
    GameFramework::SetText(
        texPigCoinNum, isFull ? LangConfigHelper::GameSettleUI_SavePortFill() : ExtesionMethod::GetAddSignStr(coins));
    LoadSavePortImg(player.savePortIsFill() ? 2 : 1);
}

void PiggyBank::LoadSavePortImg(int number) {
    if (!imgPig) return;
    imgPig->SetEnabled(false);
    GameServices::I().loadSpriteCtrl.SetSprite(Format("SavePort/{0}.png", number), {this, [this](Sprite* sprite) {
                                                                                        if (!imgPig || !sprite) return;
                                                                                        imgPig->SetSprite(sprite);
                                                                                        imgPig->SetEnabled(true);
                                                                                    }});
}

}  // namespace DrombPuzzle
