#pragma once
#include "engine/canvas/Image.h"

namespace DrombPuzzle {

/// On which sides the tabs of a piece reach out of its cell.
enum class OutType : int { Left, Down, LeftAndDown, Other };

struct TextureType {
    Ref<Sprite> texture;  // the shape
    OutType outType = OutType::Other;
    Ref<Sprite> selectTexture;  // its outline
};

/// The shapes that pictures are cut into; see `BlockTypes`. On the picture's place in a screen.
class BlockTexture : public Component {
public:
    std::vector<Ref<Sprite>> sprites, outlines;
    std::vector<OutType> outTypes;
    FIELDS(sprites, outlines, outTypes)

    /// By number, from 1. Empty for one that isn't there.
    TextureType Shape(int number) const;
};

/// The shape of each piece of a picture of n x n, column by column from the lower left corner. Empty for an n that
/// pictures aren't cut into (they have 4 to 49 pieces).
const std::vector<int>& BlockTypes(int n);

/// How large a picture is shown, whoever shows it.
constexpr Vec2 mainTexSize{756, 756};

/// Where a piece lies, from the picture's lower left corner.
struct PieceRect {
    Vec2 position, size;
};
/// For the piece in column i and row j of n x n. `shape` in pixels: a cell has 120, a tab 35 more.
PieceRect LayoutPieceRect(Vec2 picture, int n, int i, int j, Vec2 shape, OutType tabs);

/// Lets the image beside it show a part of the chapter's picture, cut out by the image's own. Needs the look
/// "Unlit/SPBlockShade", which leaves all images without a window as they are: a whole chapter has one look.
class PictureWindow : public MeshModifier {
public:
    Rect window;  // in parts of the picture; without a width the image keeps its colour
    void SetWindow(Rect window);
    void Modify(CanvasMesh& mesh) override;
    static void AddShader();
};

}  // namespace DrombPuzzle
