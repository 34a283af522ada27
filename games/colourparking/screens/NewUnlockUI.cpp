/*
 * Tells the player once about each new thing on the board: NextNews finds the first kind not yet
 * told, and Awake shows it and marks it as told in the saved user data.
 */
#include "games/colourparking/screens/NewUnlockUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/colourparking/flow/LevelControl.h"

namespace Proj_Pelk::UI::MainMenu {

namespace {
// The enum's value is the index, so a new kind needs its row at the matching place.
struct {
    const char *text, *tip, *icon, *picture;
} constexpr Looks[] = {  // by UnlockNewType
    {"NewUnlockUI.unlockCarPort", "NewUnlockUI.unlockCarPortTip", "Js_ys_icon02", "UI/Js_ys_img02"},
    {"NewUnlockUI.unlockConveyor", "NewUnlockUI.unlockConveyorTip", "Js_ys_icon03", "UI/Js_ys_img03"},
    {"NewUnlockUI.unlockSpecialCar", "NewUnlockUI.unlockSpecialCarTip", "Js_ys_icon01", "UI/Js_ys_img01"}};
}  // namespace

UnlockNewType NewUnlockUI::NextNews() {
    // The order of AllNews decides which comes first when several are untold.
    for (const UnlockNewType news : AllNews)
        if (LevelControl::I().userDataManager->data.Told(news) == 0) return news;
    return UnlockNewType::None;
}

std::string NewUnlockUI::SmallPicture(UnlockNewType news) { return Looks[static_cast<size_t>(news)].icon; }

void NewUnlockUI::Awake() {
    const auto news = GetArg<UnlockNewType>();
    const auto& look = Looks[static_cast<size_t>(news)];
    txt_des->SetText(LangText(look.text));
    txt_tip->SetText(LangText(look.tip));
    UIExtension::SetTexturesSprite(UnlockIcon.Get(), look.picture, true);
    UserDataManager& user = *LevelControl::I().userDataManager;
    // Marked and saved on showing, not on closing, so NextNews moves on even if the button is
    // never tapped.
    user.data.Told(news) = 1;
    user.OnSave();
    OnTap(btnContinue, [this] { CloseSelf(); });
}

}  // namespace Proj_Pelk::UI::MainMenu
