#include "games/parking/toolkit/RewardView.h"

#include "common/items/GlobalItemManager.h"
#include "framework/ui/UIExtension.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"

using GameFramework::UIExtension;

namespace Proj_Tavik {

namespace {
constexpr struct {
    int kind;
    const char *sprite, *atlas;
} icons[] = {
    {ItemManager::Gold, "yelm_mzrw_jinbi", "PublicIconNew"},
    {ItemManager::Energy, "yelm_tili", "PublicIconNew"},
    {ItemManager::TimeTicket, "yelm_sdj_sj", "PublicIconNew"},
    {ItemManager::StepTicket, "yelm_sdj_bs", "PublicIconNew"},
    {ItemManager::Ufo, "yelm_UFO", "PublicIconNew"},
    {ItemManager::SmallGift, "gift-blue", "Prizes"},
    {ItemManager::BigGift, "gift-pink", "Prizes"},
};
}  // namespace

/// Gold and energy have the numbers of cars.
bool RewardView::IsSkin() const {
    const bool isItem =
        std::any_of(std::begin(icons), std::end(icons), [this](const auto& icon) { return icon.kind == kind; });
    return !isItem && Tables().Skin(kind) != nullptr;
}

RewardView RewardView::Of(int kind, int64_t amount) {
    const RewardView view{kind, amount};
    const bool owned = view.IsSkin() && Skins().GetGameSkinDataWithID(kind).get_status != GameSkinData::Missing;
    return owned ? RewardView{ItemManager::Gold, ItemManager::ForOwnedSkin} : view;
}

std::vector<RewardView> RewardView::Of(const std::vector<CommonGameModule::ListArrayLong>& rewards) {
    std::vector<RewardView> views;
    for (const auto& row : rewards)
        if (row.datas.size() > 1) views.push_back(Of(int(row.datas[0]), row.datas[1]));
    return views;
}

void RewardView::ShowIcon(Image* image) const {
    for (const auto& icon : icons)
        if (icon.kind == kind) return UIExtension::SetSprite(image, icon.sprite, icon.atlas);
    if (const ISkin* skin = Tables().Skin(kind)) UIExtension::SetSprite(image, skin->skin_icon, skin->skin_iconAtlas);
}

void RewardView::Give(const std::string& reportedAs) const {
    if (IsSkin() && Skins().Has(kind)) return RewardView{ItemManager::Gold, ItemManager::ForOwnedSkin}.Give(reportedAs);
    if (kind == ItemManager::Gold) {
        User().AddGold(int(amount));
        ReportMediator::ReportGoldItemAdd(int(amount), reportedAs, false);
    } else if (IsSkin()) {
        Skins().Give(kind);
        User().SetUseSkinIDWithSkinType(SkinTP(Tables().Skin(kind)->skin_tp), kind);
    } else {
        CommonGameModule::GlobalItemManager::Instance().AddRewards({{kind, amount}});
    }
    User().OnSave();
}

}  // namespace Proj_Tavik
