#include "games/watersort/sticks/PickItem.h"

#include "framework/core/pools/NormalPool.h"
#include "framework/ui/UIExtension.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

void SetPicture(Image* image, const char* prefix, int kind) {
    GameFramework::UIExtension::SetSpriteNow(image, prefix + ExtesionMethod::IntToString(kind, true), "PickItem");
}

/// `top` hangs at the piece's upper edge, `down` stands on its lower one.
void ShowStickParts(SceneObject* top, SceneObject* down, StickLooks::Insert insert, float height) {
    using Type = StickLooks::StickInsertType;
    const float shown = height * (1 - insert.part);
    const auto set = [](SceneObject* part, float length, float shift) {
        part->SetHeight(std::max(0.f, length));
        part->SetAnchoredPosition({0, shift});
    };
    switch (insert.type) {
        case Type::None: return set(top, height / 2 + 1, 0), set(down, height / 2 + 1, 0);
        case Type::Mid: return set(top, shown / 2, 0), set(down, shown / 2, 0);
        case Type::topDown:
            return set(top, shown / 2, -height * insert.part / 2), set(down, shown / 2, height * insert.part / 2);
        case Type::Down: return set(top, shown, 0), set(down, 0, 0);
    }
}

}  // namespace

// --- a piece ---

void PickItem::InitializeComponent() { moveReader = gameObject->GetOrAdd<BallMoveReader>(); }

void PickItem::SetData(int kind) {
    ColorId = kind;
    SetSpriteCom(false);
    ShowMask(false);
    Img.Object()->SetLocalEuler({0, 0, StickLooks::GetPickItemRangeAngle(kind)});
    sizeFactor = StickLooks::GetPickItemRangeSize(kind);
    insert = StickLooks::GetPickItemStickInsertType(kind);
}

void PickItem::ResetSize(int slot) {
    const CupStickControl& stick = CupStickControl::Instance();
    const Vec2 size(stick.foodHW_value.curValue02, stick.foodHW_value.curValue01);
    gameObject->SetSize(size);
    gameObject->SetAnchoredPosition({0, static_cast<float>(slot) * stick.foodRealH()});
    for (SceneObject* picture : {Img.Object(), imgMask.Get()}) picture->SetSize(size * sizeFactor);
    ShowStickParts(imgTopShow.Get(), imgDownShow.Get(), insert, size.y);
}

void PickItem::ShowStick(bool on) {
    imgTopShow->SetActive(on);
    imgDownShow->SetActive(on);
}

void PickItem::SetSpriteCom(bool finished) { SetPicture(Img.Get(), finished ? "pickItemCom" : "pickItem", ColorId); }

void PickItem::ShowMask(bool on) {
    imgMask->SetActive(on);
    Img.Object()->SetActive(!on);  // some would stick out
}

void PickItem::SitDown(Vec2 place) {
    gameObject->SetLocalPosition(place);
    ShowStick(true);
}

void PickItem::Move(float speed) {
    if (!comMove() || !moveReader->HasPlaces()) return;
    moveReader->StartReadMove(speed, scope.Guard([this] { Land(); }));
}

void PickItem::Land() {
    squash.Complete();
    squash = PunchScale(Img.Object(), {0.1f, -0.14f, 0}, 0.25f, 3);
}

void PickItem::Finish() {
    SetSpriteCom(true);
    squash.Complete();
    squash = PunchScale(Img.Object(), {0.16f, 0.16f, 0}, 0.3f, 3);
}

void PickItem::Recycle() {
    if (!gameObject) return;
    if (moveReader) moveReader->ClearAllMoveDatas();
    Pool().UnSpawn(gameObject.Get());
    Destroy(this);
}

// --- a finished skewer ---

void PickComItem::SetCapImg(int kind) {
    SetPicture(Img.Get(), "pickItemCom", kind);
    const float room = CupCtrl::Instance().cupSizeAdpatSystem.cupHcupW_value.curValue01 -
                       2 * CupStickControl::Instance().oriPickDownGapH;
    Vec2 size = StickLooks::CapSize(kind);
    if (size.y > room) size = size * (room / size.y);
    gameObject->SetSize(size);
    ShowStickParts(imgTopShow.Get(), imgDownShow.Get(), StickLooks::GetImgCapInsertType(kind), size.y);
    gameObject->SetActive(true);
}

void PickComItem::Recycle() {
    if (!gameObject) return;
    Pool().UnSpawn(gameObject.Get());
    Destroy(this);
}

}  // namespace DrombPuzzle::UI::MainMenu
