#include "games/watersort/chapters/SPBlockItem.h"

#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/chapters/OnlineLevelPuzzleUICtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

const Color shades[] = {Color::Hex(0xA9DED6), Color::Hex(0xC9EFE9)};  // neighbours differ
const Color chosen = Color::Hex(0xFFE27A);

void ShowShape(const Outlet<Image>& image, Sprite* shape) {
    if (image) image->SetSprite(shape);
}

}  // namespace

void SPBlockItem::Awake() {
    imgMaskGray->SetAlpha(0);
    AddClick(gameObject, &SPBlockItem::Click);
}

void SPBlockItem::SetData(int column, int row, int size, const TextureType& shape, ChapterData* chapter) {
    OnlineALevelCtrl& levels = OnlineALevelCtrl::I();
    levelIndex = levels.FirstLevelOf(chapter->index) + column * size + row;
    Show(column, row, size, shape, chapter);
    RefreshSelect(levels.CurLevelIndex());
}

void SPBlockItem::Show(int column, int row, int size, const TextureType& shape, ChapterData* chapter) {
    chapterData = chapter;
    i = column, j = row;
    const Vec2 pixels = shape.texture ? shape.texture->Size() : Vec2(120, 120);
    const PieceRect place = LayoutPieceRect(mainTexSize, size, i, j, pixels, shape.outType);
    gameObject->SetSize(place.size);
    gameObject->SetAnchoredPosition(place.position + place.size * gameObject->Pivot());
    window = {place.position.x / mainTexSize.x, place.position.y / mainTexSize.y, place.size.x / mainTexSize.x,
              place.size.y / mainTexSize.y};
    imgClickRect.Object()->SetSize(mainTexSize / static_cast<float>(size));
    for (const Outlet<Image>* image : {&imgBlock, &imgMaskGray}) ShowShape(*image, shape.texture.Get());
    for (const Outlet<Image>* image : {&imgSelect, &Line}) {
        ShowShape(*image, shape.selectTexture.Get());
        if (!shape.selectTexture) continue;
        const Vec2 outline = shape.selectTexture->Size();
        image->Object()->SetSize({place.size.x * outline.x / pixels.x, place.size.y * outline.y / pixels.y});
    }
    if (auto* mark = Play->Get<Image>()) {
        AtlasExtension::SetSpriteNew(mark, Mark().first, "PopUI");
        mark->SetColor(Mark().second);
    }
    RefreshLook();
    chapterData->LoadTex(Bind<&SPBlockItem::OnTextureLoaded>(this));
}

/// The picture where the piece is won, else a plain shape.
void SPBlockItem::RefreshLook() {
    const bool open = IsCanClick();
    Material* look = chapterData ? chapterData->PieceLook() : nullptr;
    for (const Outlet<Image>* image : {&imgBlock, &imgSelect, &Line, &imgMaskGray}) (*image)->SetMaterial(look);
    const bool hasPicture = !open && look;
    imgBlock->Owner()->Get<PictureWindow>()->SetWindow(hasPicture ? window : Rect());
    imgBlock->SetColor(hasPicture ? Color() : isSelect ? chosen : shades[(i + j) % 2]);
    Line.Object()->SetActive(open);
}

void SPBlockItem::OnTextureLoaded(Texture* texture) {
    if (!texture || !gameObject) return;
    RefreshLook();
    if (IsJustWon()) PlayShowAnim();
}

bool SPBlockItem::IsJustWon() {
    int& won = OnlineLevelPuzzleUICtrl::Instance().curComLevelBlockIndex;
    if (won != levelIndex) return false;
    won = -1;
    return true;
}

bool SPBlockItem::IsCanClick() const { return !OnlineALevelCtrl::I().CheckLevelIsCom(levelIndex); }

bool SPBlockItem::RefreshSelect(int curLevelIndex) {
    isSelect = curLevelIndex == levelIndex && IsCanClick();
    const auto* album = dynamic_cast<const ChapterData_S*>(chapterData.Get());
    if (album && Switches().isOpenWorldTraActivity) isSelect = isSelect && album->isUnlock;
    if (isSelect) gameObject->SetLast();
    imgSelect.Object()->SetActive(isSelect);
    Play->SetActive(isSelect);
    RefreshLook();
    return isSelect;
}

void SPBlockItem::Click() {
    if (!IsCanClick() || !onClick) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    onClick(levelIndex);
}

void SPBlockItem::PlayShowAnim() {
    constexpr float Seconds = 1, Raised = 1.12f;
    RefreshLook();
    reveal.Stop();
    gameObject->SetLast();
    AudioCtrl::PlayAudio(SoundId::Piece);
    imgMaskGray->SetAlpha(1);
    reveal = Tween::Run(
                 [this](float part) {
                     imgMaskGray->SetAlpha(1 - part);
                     gameObject->SetLocalScale(Lerp(Raised, 1, EaseAt(Ease::OutCubic, part)));
                 },
                 Seconds)
                 .SetEase(Ease::Linear)
                 .Under(this)
                 .OnComplete([this] { OnShowAnimEnd(); });
}

void SPBlockItem::OnShowAnimEnd() {
    if (!drombPuzzleItem || !chapterData || !chapterData->IsCom()) return;
    gameObject->Parent()->SetActive(false);
    drombPuzzleItem->SetimgPlaxpuzzleShow(true);
}

void SPBlockItem::Recycle() {
    reveal.Stop();
    onClick = nullptr;
    if (chapterData) chapterData->RemoveLoadTexCallBack(Bind<&SPBlockItem::OnTextureLoaded>(this));
    if (!gameObject) return;
    imgMaskGray->SetAlpha(0);
    gameObject->SetLocalScale(1);
    for (const Outlet<Image>* image : {&imgBlock, &imgSelect, &Line, &imgMaskGray}) (*image)->SetMaterial(nullptr);
    GameServices::I().normalPool.UnSpawn(gameObject.Get());
}

}  // namespace DrombPuzzle::UI::MainMenu
