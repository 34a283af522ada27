#include "games/colourparking/skins/NewSkinUI.h"

#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/skins/SkinControl.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "games/colourparking/toolkit/ReportMediator.h"
#include "shell/widgets/LetRest.h"

namespace Proj_Pelk::UI::MainMenu {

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

}  // namespace Proj_Pelk::UI::MainMenu
