#include "games/parking/travel/CardItem.h"

#include "framework/ui/OptionalParts.h"
#include "games/parking/data/ConfigMgr.h"

namespace Proj_Tavik::UI::MainMenu {

void CardItem::SetData(int postcard, int except) {
    const PostCardInfo* info = TravelControl::I().GetPostCard(postcard);
    const PostCardConfig* row = TravelControl::I().GetPostCardConfig(postcard);
    if (!info || !row || !Mask) return;
    const bool whole = info->isCollected && except < 0;
    Show(postCardBg, whole);
    if (whole) UIExtension::SetTextures(postCardBg.Get(), "Postcard/" + row->cardSpriteName);
    for (const DebrisInfo& piece : info->debrisInfos) {
        SceneObject* place = Piece(piece.index);
        const bool shown = piece.isGet && piece.index != except && !whole;
        if (!place) continue;
        place->SetActive(shown);
        if (shown) UIExtension::SetSprite(place->Get<Image>(), row->spriteName + ToText(piece.index + 1), row->Atlas);
    }
    const int found = TravelControl::I().PiecesOf(postcard);
    SetText(Txt_found, whole ? std::string() : Format("{0} / {1}", found, TravelControl::debrisCount));
}

Tween CardItem::Arrive(int postcard, int piece) {
    const PostCardConfig* row = TravelControl::I().GetPostCardConfig(postcard);
    SceneObject* place = Piece(piece);
    if (!row || !place) return Tween::Call([] {}, 0.1f).SetUnscaled();
    UIExtension::SetSprite(place->Get<Image>(), row->spriteName + ToText(piece + 1), row->Atlas);
    place->SetActive(true);
    place->SetLast();
    return Tween::Run([place = Ref(place)](float part) {
        if (place) place->SetLocalScale(2.2f - 1.2f * part);
    }, 0.7f).SetEase(Ease::InCubic).SetUnscaled().Under(place);
}

}  // namespace Proj_Tavik::UI::MainMenu
