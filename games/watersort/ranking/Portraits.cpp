#include "games/watersort/ranking/Portraits.h"

#include "engine/canvas/Image.h"
#include "engine/scene/SceneObject.h"
#include "games/watersort/ranking/RankControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle {

void ShowPortrait(Image* face, Image* frame, const std::string& portrait, const std::string& frameName) {
    constexpr const char* atlas = "CountryFlag";
    AtlasExtension::SetSpriteNew(face, portrait, atlas);
    if (!frame) return;
    const bool isFramed = !frameName.empty() && !RankControl::I().isUseCountryFlg;
    frame->Owner()->SetActive(isFramed);
    if (isFramed) AtlasExtension::SetSpriteNew(frame, frameName, atlas);
}

}  // namespace DrombPuzzle
