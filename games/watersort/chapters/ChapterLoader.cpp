#include "games/watersort/chapters/ChapterLoader.h"

#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/chapters/OnlineLevelPuzzleUICtrl.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/chapters/SPBlockItem_S.h"
#include "games/watersort/data/GameServices.h"

namespace DrombPuzzle {

using UI::MainMenu::SPBlockItem;

SceneObject* ChapterLoader::MakeLayer(SceneObject* parent, const ChapterData& chapter) {
    SceneObject* layer = SceneObject::Make(std::to_string(chapter.index), parent);
    layer->SetAnchors({0.5f, 0.5f});
    layer->SetAnchoredPosition({});
    layer->SetSize(mainTexSize);
    return layer;
}

ChapterLoader::ChapterLoader(BlockTexture* blockTexture, ChapterData* chapter)
    : ChapterLoader(blockTexture, blockTexture->Owner(), chapter) {
    parentTrans->SetActive(Index == OnlineLevelPuzzleUICtrl::Instance().curChapterIndex);
}

ChapterLoader::ChapterLoader(BlockTexture* blockTexture, SceneObject* parent, ChapterData* chapter)
    : Index(chapter->index),
      parentTrans(MakeLayer(parent, *chapter)),
      chapterData(chapter),
      blockTexture(blockTexture),
      sizeValue(static_cast<int>(std::sqrt(static_cast<float>(std::max(0, chapter->LevelNum))))) {}

ChapterLoader::ChapterLoader(SceneObject* parent, ChapterData* chapter)
    : Index(chapter->index), parentTrans(MakeLayer(parent, *chapter)), chapterData(chapter) {
    isHaveStartLoadSpblockItems = true;
    plaxpuzzleImg = parentTrans->Add<RawImage>();
    plaxpuzzleImg->touchable = false;
    plaxpuzzleImg->SetAlpha(0);  // until the picture is there
    chapterData->LoadTex(Bind<&ChapterLoader::OnTexLoaded>(this));
}

void ChapterLoader::OnTexLoaded(Texture* texture) {
    if (!plaxpuzzleImg || !texture) return;
    plaxpuzzleImg->SetTexture(texture);
    plaxpuzzleImg->SetAlpha(1);
}

// --- pieces ---

void ChapterLoader::LoadBlockItems(std::function<void()> afterLoadOver, IChapterPage* page) {
    if (std::exchange(isHaveStartLoadSpblockItems, true)) return;
    drombPuzzleItem = page;
    const int count = static_cast<int>(BlockTypes(sizeValue).size());
    pieces.Fill(
        GameServices::I().normalPool, "ui/MainMenu/items/SPBlockItem", count,
        [this](SceneObject* object, int number) { OnBlockItemSpawned(object, number); }, std::move(afterLoadOver));
}

SPBlockItem* ChapterLoader::BindPiece(SceneObject* object) const { return BindItem<SPBlockItem>(object); }

void ChapterLoader::OnBlockItemSpawned(SceneObject* object, int number) {
    if (!parentTrans || !blockTexture || !chapterData) return GameServices::I().normalPool.UnSpawn(object);
    object->SetParent(parentTrans.Get(), Keep::Local);
    object->SetFirst();
    SPBlockItem* piece = BindPiece(object);
    sPBlockItems.push_back(piece);
    piece->drombPuzzleItem = drombPuzzleItem;
    piece->SetData(number / sizeValue, number % sizeValue, sizeValue,
                   blockTexture->Shape(BlockTypes(sizeValue)[static_cast<size_t>(number)]), chapterData.Get());
    if (IsOpen()) piece->onClick = scope.Guard([this](int level) { ClickBlockImg(level); });
}

void ChapterLoader::RecycleItems() {
    pieces.Stop();
    if (chapterData) chapterData->RemoveLoadTexCallBack(Bind<&ChapterLoader::OnTexLoaded>(this));
    for (const Ref<SPBlockItem>& piece : std::exchange(sPBlockItems, {}))
        if (piece) piece->Recycle();
    DestroyNow(parentTrans);
}

// --- the event's chapters: one after the other ---

void ChapterLoader::Show(bool show) {
    if (!parentTrans) return;
    parentTrans->SetActive(show);
    if (!show) return;
    const SPBlockItem* next = nullptr;  // the one that was chosen here, else the first that is open
    for (const Ref<SPBlockItem>& piece : sPBlockItems)
        if (piece && piece->IsCanClick() && (!next || piece->isSelect)) next = piece.Get();
    if (next) ClickBlockImg(next->levelIndex);
}

void ChapterLoader::ClickBlockImg(int level) {
    for (const Ref<SPBlockItem>& piece : sPBlockItems)
        if (piece && piece->RefreshSelect(level)) OnlineALevelCtrl::I().ChooseLevel(level);
}

// --- albums ---

ChapterLoader_S::ChapterLoader_S(BlockTexture* blockTexture, SceneObject* parent, ChapterData_S* chapter,
                                 IChapterPage* page)
    : ChapterLoader(blockTexture, parent, chapter) {
    drombPuzzleItem = page;
}

SPBlockItem* ChapterLoader_S::BindPiece(SceneObject* object) const {
    return BindItem<UI::MainMenu::SPBlockItem_S>(object);
}

void ChapterLoader_S::Show(bool show) {
    constexpr int none = -1;
    if (!parentTrans) return;
    if (!show) return ClickBlockImg(none);
    LoadBlockItems({}, drombPuzzleItem.Get());
    int piece = 0;
    if (Chapter().CheckAllLevelIsCom(piece)) return;
    PlaxpuzzleLevelControl::I().curChapterData = &Chapter();
    PlaxpuzzleLevelControl::I().curSPBlockItemIndex = piece;
    ClickBlockImg(piece);
}

void ChapterLoader_S::ClickBlockImg(int level) {
    for (const Ref<SPBlockItem>& piece : sPBlockItems) {
        if (!piece || !piece->RefreshSelect(level)) continue;
        PlaxpuzzleLevelControl::I().curChapterData = &Chapter();
        PlaxpuzzleLevelControl::I().curSPBlockItemIndex = level;
    }
}

}  // namespace DrombPuzzle
