#include "games/colourparking/collection/CollectionUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/colourparking/flow/LevelControl.h"

namespace Proj_Pelk::UI::MainMenu {

// --- one thing ---

void CollectionItem::OnRenderer(int index) {
    const CollectionData& record = provider->GetData(index);
    const CollectionConfig* row = LevelControl::I().mlevelDatamanager->GetCollectionConfig(record.collectinID);
    if (!row) return;
    const bool found = record.getStatus != 0;
    const Color ink = Color::Hex(found ? 0x427ba6 : 0x5e5e5e);
    UIExtension::SetSprite(Icon.Get(), row->icon, row->Altas);
    UIExtension::SetGrayByUIMark(Icon.Get(), !found);
    Icon->SetAlpha(found ? 1 : 0.78f);
    UIExtension::SetSprite(bg.Get(), found ? "Skin_frame01" : "Skin_frame02", "PublickIcon");
    txt_no->SetText(LangText("CollectionUI.No", record.collectinID));
    txt_name->SetText(found ? LangText(row->collectionLang) : "???");
    txt_no->SetColor(ink);
    txt_name->SetColor(ink);
}

// --- the album ---

void CollectionUI::Awake() {
    OnTap(btn_cancel, [this] { CloseSelf(); });
}

void CollectionUI::OpenLater() {
    Screen::OpenLater();
    CollectionDynamicList->InitRendererList<CollectionItem>(provider);
    for (const CollectionData& record : LevelControl::I().mlevelDatamanager->CollectionDatas())
        if (ConfigMgr::Instance().dicCollection.Find(record.collectinID)) provider.datas.push_back(record);
    provider.UpdateList();
    const auto found = std::count_if(provider.datas.begin(), provider.datas.end(),
                                     [](const CollectionData& record) { return record.getStatus != 0; });
    txt_found->SetText(Format("{0}/{1}", found, provider.datas.size()));
}

// --- a new piece ---

void NewCollectionUnlockUI::Awake() {
    const LevelDatamanager& record = *LevelControl::I().mlevelDatamanager;
    if (const CollectionConfig* piece = record.GetCollectionConfig(record.CurUnlockingCollectionId())) {
        UIExtension::SetSprite(Icon.Get(), piece->icon, piece->Altas);
        txt_name->SetText(LangText(piece->collectionLang));
    }
    OnTap(btnNext, [this] { CloseSelf(); });
}

}  // namespace Proj_Pelk::UI::MainMenu
