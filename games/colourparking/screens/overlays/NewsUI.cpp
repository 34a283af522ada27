#include "games/colourparking/screens/overlays/NewsUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/colourparking/controls/ReportMediator.h"
#include "games/colourparking/controls/SkinControl.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/items/ItemManager.h"
#include "shell/widgets/LetRest.h"

namespace Proj_Pelk::UI::MainMenu {

// --- on the board ---

namespace {
struct News {
    UnlockNewType news;
    const char *text, *tip, *icon, *picture;
    int UserData::*told;
};
constexpr News AllNews[] = {
    {UnlockNewType::UnlockCarport, "NewUnlockUI.unlockCarPort", "NewUnlockUI.unlockCarPortTip", "Js_ys_icon02",
     "UI/Js_ys_img02", &UserData::isUnlockCarPort},
    {UnlockNewType::UnlockConveyor, "NewUnlockUI.unlockConveyor", "NewUnlockUI.unlockConveyorTip", "Js_ys_icon03",
     "UI/Js_ys_img03", &UserData::isUnlockConveyor},
    {UnlockNewType::UnlockSpecialCar, "NewUnlockUI.unlockSpecialCar", "NewUnlockUI.unlockSpecialCarTip", "Js_ys_icon01",
     "UI/Js_ys_img01", &UserData::isUnlockSpecialCar}};
}  // namespace

UnlockNewType NewUnlockUI::NextNews() {
    const UserData& user = LevelControl::I().userDataManager->data;
    for (const News& each : AllNews)
        if (user.*each.told == 0) return each.news;
    return UnlockNewType::None;
}

std::string NewUnlockUI::SmallPicture(UnlockNewType news) {
    for (const News& each : AllNews)
        if (each.news == news) return each.icon;
    return {};
}

void NewUnlockUI::Awake() {
    UserDataManager& user = *LevelControl::I().userDataManager;
    for (const News& each : AllNews) {
        if (each.news != GetArg<UnlockNewType>()) continue;
        txt_des->SetText(LangText(each.text));
        txt_tip->SetText(LangText(each.tip));
        UIExtension::SetTexturesSprite(UnlockIcon.Get(), each.picture, true);
        user.data.*each.told = 1;
        user.OnSave();
    }
    OnTap(btnContinue, [this] { CloseSelf(); });
}

// --- skins ---

void NewSkinUI::Awake() {
    const auto& earned = SkinControl::I().FinishNormalLevelUnlockSkin();
    const int id = AllArgs().Count() > 0 ? GetArg<int>(0) : earned ? earned->skin_id : 0;
    const ISkin* skin = ConfigMgr::Instance().dicSkinMall.Find(id);
    if (skin) UIExtension::SetSprite(SkinIcon.Get(), skin->skin_icon, skin->skin_iconAtlas);
    LetRest(Btn_Use.Object());  // it lies where the news before had theirs
    OnTap(Btn_Use, [this, skin, putOn = GetArg<bool>(1)] { Use(skin, putOn); });
}

void NewSkinUI::Use(const ISkin* skin, bool putOn) {
    if (skin && putOn) ItemControl::I().UseItem(skin->itemID, skin->skin_id);
    SkinControl::I().GetNewSkin(skin);
    if (skin) ReportMediator::Instance().ReportItemUse(skin->itemID, skin->skin_id);
    CloseSelf();
}

// --- the collection ---

void NewCollectionUnlockUI::Awake() {
    const LevelDatamanager& record = *LevelControl::I().mlevelDatamanager;
    if (const CollectionConfig* piece = record.GetCollectionConfig(record.CurUnlockingCollectionId())) {
        UIExtension::SetSprite(Icon.Get(), piece->icon, piece->Altas);
        txt_name->SetText(LangText(piece->collectionLang));
    }
    OnTap(btnNext, [this] { CloseSelf(); });
}

}  // namespace Proj_Pelk::UI::MainMenu
