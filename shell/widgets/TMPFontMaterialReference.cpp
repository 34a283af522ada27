#include "shell/widgets/TMPFontMaterialReference.h"

#include "shell/widgets/TMPHelper.h"

void TMPFontMaterialReference::UpdateFontsAndMaterials() {
    for (const Ref<Font>& font : tMP_FontAssets)
        if (font) TextLooks::Add(font.Get());
    for (const Ref<Material>& material : tempMaterials)
        if (material) TextLooks::Add(TMPHelper::StringToValueHashCode(material->Name()), material.Get());
}

void TMPFontMaterialReference::OnEnabled() {
    UpdateFontsAndMaterials();
    if (Text* text = Owner()->Get<Text>()) text->Refresh();
}
