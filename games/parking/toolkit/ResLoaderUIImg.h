#pragma once
#include "framework/data/lang/CountTexts.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/UIExtension.h"

namespace Proj_Tavik {

/// Names of pictures that stand alone, below "Textures/".
struct ResLoaderUIImg {
    /// The game's name: 1 in simplified Chinese, 2 in traditional Chinese, 3 for all others.
    static std::string GetLogoSpPath(int kind) {
        return "CarTexture/yelm_sy_ logo" + GameFramework::CountTexts::IntToString(kind, true);
    }
    static std::string GetSkinIconSpPath(int index, bool unlocked) {
        return Format("Icon/env_{0}_{1}", index, unlocked ? "unlock" : "gray");
    }
    static std::string GetSceneShowSpPath(int index) {
        return "Icon/scene_show_" + GameFramework::CountTexts::IntToString(index, true);
    }

    /// In the player's language.
    static void ShowLogo(Image* logo) {
        const auto language = GameFramework::LangModule::I().LangType();
        const int kind = language == GameFramework::ELangType::ZH_CN   ? 1
                         : language == GameFramework::ELangType::ZH_TW ? 2
                                                                       : 3;
        GameFramework::UIExtension::SetTexturesSprite(logo, GetLogoSpPath(kind), true);
    }
};

}  // namespace Proj_Tavik
