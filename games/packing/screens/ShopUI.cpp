#include "games/packing/screens/ShopUI.h"

#include "engine/base/Random.h"
#include "engine/canvas/Image.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/data/Messages.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/GameHelp.h"
#include "games/packing/items/ItemManager.h"
#include "shell/widgets/Nudge.h"

using namespace GameFramework;

namespace Proj_Sarn::UI::MainMenu {

namespace {
constexpr int levelsWorn = 2;
}  // namespace

void ShopUI::Awake() {
    offers[0].price = 200;
    offers[2].price = 400;
    SetText(textLPrice, ToText(offers[0].price));
    SetText(textRPrice, ToText(offers[2].price));
    shownGold = static_cast<int>(Item::ItemManager::GetGoldCount());
    SetText(textGold, ToText(shownGold));
    Show(btnGetItemAD, ProcessControl::I().ABProcess_IsAddAds());
    BuildOffers();
    RefreshButtons();

    AddClick(btnLBuy, [this] { Buy(offers[0]); });
    AddClick(btnRBuy, [this] { Buy(offers[2]); });
    OnTap(btnNext, [this] { Next(); });
    OfferForVideo(btnMBuy, {&offers[1]});
    OfferForVideo(btnGetItemAD, {&offers[0], &offers[1], &offers[2]});
    Listen(Msg::RefreshGold, [this](const Args&) {  // a late video of the result has paid
        CountGold();
        RefreshButtons();
    });
}

// --- what is offered ---

std::vector<int> ShopUI::CollectGroups() {
    std::vector<int> groups;
    if (const FridgeConfig* level = Levels().CurFridgeConfig())
        for (const std::string& entry : level->ItemGroups) {
            const auto fields = Split(entry, ',');
            const auto group = fields.size() == 3 ? ParseInt(fields[0]) : std::nullopt;
            const ShopConfig* row = group ? ConfigMgr::Instance().dicShop.Find(*group) : nullptr;
            if (row && !row->ItemNumber.empty() && std::find(groups.begin(), groups.end(), *group) == groups.end())
                groups.push_back(*group);
        }
    return groups;
}

/// Each offer is for another group, and another thing.
void ShopUI::BuildOffers() {
    const ConfigMgr& tables = ConfigMgr::Instance();
    std::vector<int> groups = CollectGroups(), things;
    const std::array names{&textLName, &textMName, &textRName};
    const std::array pictures{&imgLItem, &imgMItem, &imgRItem};
    for (size_t i = 0; i < offers.size() && !groups.empty();) {
        const auto group = groups.begin() + Random::I().Range(0, static_cast<int>(groups.size()) - 1);
        std::vector<int> left;
        for (int item : tables.dicShop.Find(*group)->ItemNumber)
            if (tables.dicShopItem.Find(item) && std::find(things.begin(), things.end(), item) == things.end())
                left.push_back(item);
        if (!left.empty()) {
            const ShopItemConfig& item = *tables.dicShopItem.Find(RandomHelper::Random(left));
            things.push_back(item.id);
            offers[i].skin = {*group, item.id, levelsWorn};
            const SkinData* worn = Levels().GetLevelData().skins.Find(ToText(item.id));
            offers[i].owned = worn && worn->itemCount > 0;
            SetText(*names[i], LangModule::I().Get("SARN_ShopUI_" + item.ItemName));
            UIExtension::SetTextures(pictures[i]->Get(), item.ImgPath);
            ++i;
        }
        groups.erase(group);
    }
}

void ShopUI::RefreshButtons() {
    const bool video = GameHelp::isVideoReady();
    const auto gold = Item::ItemManager::GetGoldCount();
    const auto has = [](const Offer& offer) { return offer.bought || offer.owned; };
    Show(imgLeftItem, offers[0].skin.itemId != 0);
    Show(imgMidItem, offers[1].skin.itemId != 0 && (video || has(offers[1])));
    Show(imgRightItem, offers[2].skin.itemId != 0);
    Show(imgLGet, has(offers[0]));
    Show(imgMGet, has(offers[1]));
    Show(imgRGet, has(offers[2]));
    Show(btnMBuy, offers[1].Open());
    Show(btnMNoBuy, !offers[1].Open());
    for (auto [offer, button] : {std::pair(&offers[0], &btnLBuy), std::pair(&offers[2], &btnRBuy)}) {
        Show(*button, !has(*offer));
        button->Object()->Get<Image>()->SetColor(gold >= offer->price ? Color() : Color::Hex(0xb9bccb));
    }
    const bool any = std::any_of(offers.begin(), offers.end(), std::mem_fn(&Offer::Open));
    Show(btnGetItemAD, any && video && ProcessControl::I().ABProcess_IsAddAds());
}

// --- what is taken ---

void ShopUI::Buy(Offer& offer) {
    if (!offer.Open()) return;
    if (Item::ItemManager::GetGoldCount() < offer.price) {
        AudioHelp::PlayRefuseAudio();
        Nudge::Shake(imgGold.Get());
        return;
    }
    AudioHelp::PlayHuobiAudio();
    Item::ItemManager::AddGoldCount(-offer.price);
    CountGold();
    offer.bought = true;
    Give(offer.skin);
    RefreshButtons();
}

void ShopUI::CountGold() {
    counting.Stop();
    counting = Tween::To([this] { return static_cast<float>(shownGold); },
                         [this](float value) { SetText(textGold, ToText(shownGold = static_cast<int>(value))); },
                         static_cast<float>(Item::ItemManager::GetGoldCount()), 0.5f)
                   .Under(this);
}

/// What was bought while a late video brings it, too, is worn for both.
void ShopUI::Give(SkinData skin) {
    SkinData& worn = Levels().GetLevelData().skins[ToText(skin.itemId)];
    skin.itemCount += worn.itemCount;
    worn = skin;
    DataManagerPool::SaveSoon();
}

void ShopUI::OfferForVideo(const Outlet<UIVideoBtn>& button, std::vector<Offer*> offered) {
    const auto open = [offered] {
        std::vector<SkinData> skins;
        for (const Offer* offer : offered)
            if (offer->Open()) skins.push_back(offer->skin);
        return skins;
    };
    const auto give = [](const std::vector<SkinData>& skins) {
        for (const SkinData& skin : skins) Give(skin);
    };
    OnVideo(button, {open, give}, [this, offered] {
        for (Offer* offer : offered) offer->bought |= offer->Open();
        RefreshButtons();
    });
}

void ShopUI::Next() {
    const auto worn = [](const Offer& offer) { return offer.bought ? offer.skin : SkinData(); };
    if (MoveControl* board = MoveControl::Instance())
        board->SetSkinId(worn(offers[0]), worn(offers[1]), worn(offers[2]));
    LevelControl::I().StartNextLevel();
    MsgDispatcher::SendMessage(Msg::RefreshGold);
    CloseSelf();
}

}  // namespace Proj_Sarn::UI::MainMenu
