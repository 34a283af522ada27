#pragma once
#include "framework/core/pools/PooledRows.h"
#include "games/watersort/chapters/SPBlockItem.h"

namespace DrombPuzzle {

/// Shows one chapter on a screen: its whole picture where that is won, else its pieces, of which one is chosen to be
/// played. The screen's controller has one for each chapter, and calls `RecycleItems` when the screen closes.
class ChapterLoader : public Object {
public:
    /// In pieces. They come with `LoadBlockItems`.
    ChapterLoader(BlockTexture* blockTexture, ChapterData* chapter);
    /// The whole picture.
    ChapterLoader(SceneObject* parent, ChapterData* chapter);
    ~ChapterLoader() override { RecycleItems(); }

    const int Index;  // of the chapter, from 1
    std::vector<Ref<UI::MainMenu::SPBlockItem>> sPBlockItems;

    /// `afterLoadOver` follows the last piece; also where the picture can't be cut and none comes.
    void LoadBlockItems(std::function<void()> afterLoadOver, IChapterPage* page);
    /// Shows or hides the chapter; a shown one chooses the piece to play.
    virtual void Show(bool show);
    /// Chooses a piece, by the number that its mode gives it.
    virtual void ClickBlockImg(int level);
    void RecycleItems();

protected:
    ChapterLoader(BlockTexture* blockTexture, SceneObject* parent, ChapterData* chapter);
    virtual UI::MainMenu::SPBlockItem* BindPiece(SceneObject* object) const;
    /// Whether its pieces can be chosen.
    virtual bool IsOpen() const { return true; }

    Ref<SceneObject> parentTrans;  // holds what is shown
    Ref<ChapterData> chapterData;
    bool isHaveStartLoadSpblockItems = false;
    Ref<IChapterPage> drombPuzzleItem;

private:
    static SceneObject* MakeLayer(SceneObject* parent, const ChapterData& chapter);
    void OnBlockItemSpawned(SceneObject* object, int number);
    void OnTexLoaded(Texture* texture);

    Ref<BlockTexture> blockTexture;
    Ref<RawImage> plaxpuzzleImg;  // the whole picture
    int sizeValue = 0;            // pieces in a row
    GameFramework::ObjectPool::PooledRows pieces;
};

/// The same for the albums that stay: their chapters stand beside each other, and pieces count from 0 in each.
class ChapterLoader_S : public ChapterLoader {
public:
    ChapterLoader_S(SceneObject* parent, ChapterData_S* chapter) : ChapterLoader(parent, chapter) {}
    ChapterLoader_S(BlockTexture* blockTexture, SceneObject* parent, ChapterData_S* chapter, IChapterPage* page);

    void Show(bool show) override;
    void ClickBlockImg(int piece) override;

protected:
    UI::MainMenu::SPBlockItem* BindPiece(SceneObject* object) const override;
    bool IsOpen() const override { return Chapter().isUnlock; }

private:
    ChapterData_S& Chapter() const { return static_cast<ChapterData_S&>(*chapterData); }
};

}  // namespace DrombPuzzle
