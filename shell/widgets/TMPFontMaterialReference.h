#pragma once
#include "engine/canvas/Text.h"

/// Lets texts name further fonts and materials in their tags: <font=Name>, <material=Name>.
class TMPFontMaterialReference : public Component {
public:
    std::vector<Ref<Font>> tMP_FontAssets;
    std::vector<Ref<Material>> tempMaterials;
    FIELDS(tMP_FontAssets, tempMaterials)

    void UpdateFontsAndMaterials();
    void OnEnabled() override;
};
