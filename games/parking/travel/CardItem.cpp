#include "games/parking/travel/CardItem.h"

#include "framework/ui/OptionalParts.h"
#include "games/parking/data/ConfigMgr.h"

namespace Proj_Tavik::UI::MainMenu {

void CardItem::SetData(int postcard, int except) {
    const PostCardInfo* info = TravelControl::I().GetPostCard(postcard);
    const PostCardConfig* row = TravelControl::I().GetPostCardConfig(postcard);
    if (!info || !row || !Mask) return;
    const bool whole = info->isCollected && except < 0;
    const int found = TravelControl::I().PiecesOf(postcard);
    SetText(Txt_found, whole ? std::string() : Format("{0} / {1}", found, TravelControl::debrisCount));
    if (whole)
        return UIExtension::SetTextures(postCardBg.Get(), "Postcard/" + row->cardSpriteName,
                                        {this, [this] { Show(postCardBg, true); }});
    for (const DebrisInfo& piece : info->debrisInfos)
        if (piece.isGet && piece.index != except) ShowPiece(*row, piece.index);
}

/// It is seen once its picture is there: until then it would be a white square.
void CardItem::ShowPiece(const PostCardConfig& row, int index) {
    SceneObject* place = Piece(index);
    auto* image = place ? place->Get<Image>() : nullptr;
    if (!image) return;
    UIExtension::SetSprite(image, row.spriteName + ToText(index + 1), row.Atlas, false,
                           {image, [image] { image->SetAlpha(1); }});
}

Tween CardItem::Arrive(int postcard, int piece) {
    const PostCardConfig* row = TravelControl::I().GetPostCardConfig(postcard);
    SceneObject* place = Piece(piece);
    if (!row || !place) return Tween::Call([] {}, 0.1f).SetUnscaled();
    ShowPiece(*row, piece);
    place->SetLast();
    return Tween::Run(
               [place = Ref(place)](float part) {
                   if (place) place->SetLocalScale(2.2f - 1.2f * part);
               },
               0.7f)
        .SetEase(Ease::InCubic)
        .SetUnscaled()
        .Under(place);
}

}  // namespace Proj_Tavik::UI::MainMenu
