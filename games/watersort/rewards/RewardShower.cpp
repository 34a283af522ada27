#include "games/watersort/rewards/RewardShower.h"

#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/rewards/RewardIcon.h"
#include "games/watersort/skins/SkinControls.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle {

float RewardShower::ShowReward(const ComRewardData& reward) {
    SceneObject &icon = *imgIcon->Owner(), &text = *texNum->Owner();
    const auto type = static_cast<ItemType>(reward.RewardType);
    const MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type);

    Vec2 size = icon.Size();  // an unknown kind keeps what the cell showed before
    float textWidth = text.Size().x, gap = 10;
    const auto layOut = [&](Vec2 newSize, float newTextWidth, float newGap) {
        size = newSize, textWidth = newTextWidth, gap = newGap;
        if (imgItemBg) imgItemBg->Owner()->SetActive(prop);
        text.SetActive(textWidth > 0);
    };
    if (prop) {
        layOut({64, 64}, 46, 10);
        ShowRewardIcon(imgIcon.Get(), reward.RewardType);
    } else if (type == ItemType::Coin) {
        layOut({76, 76}, 90, 0);
        ShowRewardIcon(imgIcon.Get(), reward.RewardType);
    } else if (type == ItemType::Skin) {
        layOut({78, 78}, 0, 0);
        ShowSkinIcon(reward.RewardId, size);
    }
    texNum->SetText(ExtesionMethod::GetMulSignCoinStr(reward.RewardNum));
    icon.SetSize(size);
    text.SetWidth(textWidth);
    text.SetAnchoredPosition({gap + size.x, text.AnchoredPosition().y});
    Owner()->SetWidth(textWidth + size.x);
    Owner()->SetActive(true);
    return textWidth + size.x;
}

void RewardShower::ShowSkinIcon(int skinId, Vec2& size) {
    const NewSkinConfig* skin = ConfigMgr::Instance().dicNewSkin.Find(skinId);
    if (!skin) return;
    const auto kind = static_cast<NewSkinConst::SkinType>(skin->skinType);
    if (kind == NewSkinConst::cupSkin) {
        size = {88, 88};
        return AtlasExtension::SetSpriteNew(imgIcon.Get(), "jyv_mrtz_pz", "PopUI");
    }
    const std::string picture = NewSkinConst::GetIcon(kind, skin->resIndex);
    if (NewSkinConst::IsPortrait(kind)) return AtlasExtension::SetSpriteNew(imgIcon.Get(), picture, "CountryFlag");
    GameServices::I().loadSpriteCtrl.SetSprite(picture, {this, [this](Sprite* sprite) {
                                                             if (sprite && imgIcon) imgIcon->SetSprite(sprite);
                                                         }});
}

}  // namespace DrombPuzzle
