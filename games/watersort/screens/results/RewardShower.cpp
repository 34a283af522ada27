#include "games/watersort/screens/results/RewardShower.h"

#include "games/watersort/controllers/NewSkinUIControl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/services/ExtesionMethod.h"
#include "games/watersort/modes/LevelControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle {

namespace {

struct Look {
    const char* sprite;  // null: by the skin
    Vec2 icon;
    float textWidth, gap;
    bool isProp;
};
const Look* LookOf(ItemType type) {
    static constexpr Look coins{"jb_d", {76, 76}, 90, 0, false}, skin{nullptr, {78, 78}, 0, 0, false};
    static constexpr Look props[] = {{"jyv_yx_ch", {64, 64}, 46, 10, true},       // undo
                                     {"jyv_yx_slt", {64, 64}, 46, 10, true},      // faucet
                                     {"jyv_yx_ts", {64, 64}, 46, 10, true},       // hint
                                     {"jyv_yx_yp1", {64, 64}, 46, 10, true},      // extra tube
                                     {"jyv_yx_zxpx01", {64, 64}, 46, 10, true}};  // reshuffle
    if (type == ItemType::Coin) return &coins;
    if (type == ItemType::Skin) return &skin;
    if (type >= ItemType::Revoca && type <= ItemType::RearrItem)
        return &props[static_cast<int>(type) - static_cast<int>(ItemType::Revoca)];
    return nullptr;
}

}  // namespace

float RewardShower::ShowReward(const ComRewardData& reward) {
    SceneObject &icon = *imgIcon->Owner(), &text = *texNum->Owner();
    Vec2 size = icon.Size();
    float textWidth = text.Size().x, gap = 10;
    if (const Look* look = LookOf(static_cast<ItemType>(reward.RewardType))) {
        size = look->icon, textWidth = look->textWidth, gap = look->gap;
        if (imgItemBg) imgItemBg->Owner()->SetActive(look->isProp);
        text.SetActive(look->sprite != nullptr);
        texNum->SetText(ExtesionMethod::GetMulSignCoinStr(reward.RewardNum));
        if (look->sprite)
            AtlasExtension::SetSpriteNew(imgIcon.Get(), look->sprite,
                                         look->isProp ? ProcessControl::I().mainFunUI_AtlasN() : "PublickBK");
        else
            ShowSkinIcon(reward.RewardId, size);
    }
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
    const auto show = [this](Sprite* sprite) {
        if (sprite && imgIcon) imgIcon->SetSprite(sprite);
    };
    const auto load = [&](const std::string& path) { LevelControl::I().loadSpriteCtrl.SetSprite(path, {this, show}); };
    switch (static_cast<NewSkinConst::SkinType>(skin->skinType)) {
        case NewSkinConst::cupSkin:
            size = {88, 88};
            return AtlasExtension::SetSpriteNew(imgIcon.Get(), "jyv_mrtz_pz", "PopUI");
        case NewSkinConst::bgSkin: return load(NewSkinConst::GetBgIconPath(skin->resIndex));
        case NewSkinConst::comEffectSkin: return load(NewSkinConst::GetComEffIconPath(skin->resIndex));
        case NewSkinConst::headSkin:
            return AtlasExtension::SetSpriteNew(imgIcon.Get(), NewSkinConst::GetHeadName(skin->resIndex),
                                                "CountryFlag");
        case NewSkinConst::headFramSkin:
            return AtlasExtension::SetSpriteNew(imgIcon.Get(), NewSkinConst::GetHeadFrameName(skin->resIndex),
                                                "CountryFlag");
    }
}

}  // namespace DrombPuzzle
