#include "games/colourparking/screens/NewUnlockUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/colourparking/flow/LevelControl.h"

namespace Proj_Pelk::UI::MainMenu {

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

}  // namespace Proj_Pelk::UI::MainMenu
