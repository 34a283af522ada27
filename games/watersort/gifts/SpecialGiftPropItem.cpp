#include "games/watersort/gifts/SpecialGiftPropItem.h"

#include "games/watersort/rewards/RewardIcon.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

void SpecialGiftPropItem::Awake() {
    AddClick(gameObject, [this] {
        if (onClick) onClick(*this);
    });
}

void SpecialGiftPropItem::Init(SpecialGiftType pack, int itemType, int count) {
    AtlasExtension::SetSpriteNew(imgPropBg.Get(), pack == SpecialGiftType::coinGift ? "jyv_thlb_djd1" : "jyv_thlb_djd2",
                                 "PublickBtn");
    ShowRewardIcon(imgIcon.Get(), itemType);
    textPropNum->SetText(std::to_string(count));
}

void SpecialGiftPropItem::GetAni(Vec3 to) {
    move = MoveTo(gameObject.Get(), to, 1);
    shrink = ScaleTo(gameObject.Get(), 0, 1).SetDelay(0.4f);
    move.Under(this);
    shrink.Under(this);
}

void SpecialGiftPropItem::Recycle() {
    move.Stop();
    shrink.Stop();
    PooledItem::Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
