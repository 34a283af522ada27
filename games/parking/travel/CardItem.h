#pragma once
#include "framework/ui/UI.h"
#include "games/parking/travel/TravelControl.h"

namespace Proj_Tavik::UI::MainMenu {

/// A postcard: the pieces that are found, or the whole picture.
class CardItem : public BaseItem {
public:
    /// `except`: a piece that is still on its way.
    void SetData(int postcard, int except = -1);
    /// The piece flies in and settles.
    Tween Arrive(int postcard, int piece);

private:
    void ShowPiece(const PostCardConfig& row, int index);
    SceneObject* Piece(int index) const { return Mask ? Mask->Child(index) : nullptr; }
    Outlet<SceneObject> Mask{this, "Mask"};
    Outlet<RawImage> postCardBg{this, "postCardBg"};
    Outlet<Text> Txt_found{this, "Txt_found"};
};

}  // namespace Proj_Tavik::UI::MainMenu
