#include "games/colourparking/collection/NewCollectionUnlockUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/colourparking/flow/LevelControl.h"

namespace Proj_Pelk::UI::MainMenu {

void NewCollectionUnlockUI::Awake() {
    const LevelDatamanager& record = *LevelControl::I().mlevelDatamanager;
    if (const CollectionConfig* piece = record.GetCollectionConfig(record.CurUnlockingCollectionId())) {
        UIExtension::SetSprite(Icon.Get(), piece->icon, piece->Altas);
        txt_name->SetText(LangText(piece->collectionLang));
    }
    OnTap(btnNext, [this] { CloseSelf(); });
}

}  // namespace Proj_Pelk::UI::MainMenu
