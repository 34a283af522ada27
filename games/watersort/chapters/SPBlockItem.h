#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/chapters/BlockTexture.h"
#include "games/watersort/chapters/ChapterData.h"

namespace DrombPuzzle {

/// Shows a chapter's whole picture in place of its pieces, once all are won.
class IChapterPage {
public:
    virtual ~IChapterPage() = default;
    virtual void SetimgPlaxpuzzleShow(bool show) = 0;
};

namespace UI::MainMenu {

/// A piece of a chapter's picture: one level. Until that is won it shows its shape only, and can be chosen to play it.
class SPBlockItem : public BaseItem {
public:
    void Awake() override;

    /// In column i and row j of size x size.
    virtual void SetData(int i, int j, int size, const TextureType& shape, ChapterData* chapter);
    /// Marks the piece where it can be played and is that level; answers whether it is.
    bool RefreshSelect(int curLevelIndex);
    /// Its level has just been won: the picture comes out from under the shape.
    void PlayShowAnim();
    virtual bool IsCanClick() const;
    void Recycle();

    int levelIndex = 0;  // of this piece's level, as the chapter's mode counts them
    bool isSelect = false;
    Ref<IChapterPage> drombPuzzleItem;  // where the chapter stands on a page of its own
    std::function<void(int levelIndex)> onClick;

    Outlet<Image> imgBlock{this, "imgBlock"};
    Outlet<Image> imgClickRect{this, "imgClickRect"};
    Outlet<Image> imgSelect{this, "imgSelect"};
    Outlet<Image> imgMaskGray{this, "imgMaskGray"};
    Outlet<Image> Line{this, "Line"};
    Outlet<SceneObject> Play{this, "Play"};

protected:
    virtual void OnShowAnimEnd();
    virtual void OnTextureLoaded(Texture* texture);
    /// What a tap on the button below does with the chosen piece.
    virtual std::pair<const char*, Color> Mark() const { return {"play", Color::Hex(0xB64F04)}; }
    /// Once, for the piece whose level was won last.
    virtual bool IsJustWon();
    /// Places the piece and asks for its picture. `levelIndex` is known already.
    void Show(int column, int row, int size, const TextureType& shape, ChapterData* chapter);
    void RefreshLook();

    Ref<ChapterData> chapterData;
    int i = 0, j = 0;

private:
    void Click();
    Rect window;  // its part of the picture
    Tween reveal;
};

}  // namespace UI::MainMenu
}  // namespace DrombPuzzle
