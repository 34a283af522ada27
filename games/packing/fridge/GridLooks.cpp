#include "engine/draw/MeshRenderer.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/packing/data/Messages.h"
#include "games/packing/fridge/Doors.h"
#include "games/packing/fridge/Dress.h"
#include "games/packing/fridge/Feel.h"
#include "games/packing/fridge/GridEntity.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"

// How a drawer moves and answers. What is true of it stands in GridEntity.cpp.
namespace Proj_Sarn {

namespace {

constexpr Color inHand = Color::Hex(0xffe14a), done = Color::Hex(0x7be36b);
constexpr float slideSeconds = 0.7f;

/// Most of the way is done after half the time; then the drawer comes to rest.
float SlideOutCurve(float part) { return EaseAt(Ease::OutCubic, Clamp01(part * slideSeconds / 0.42f)); }
float TiltCurve(float part) { return EaseAt(Ease::OutBack, Clamp01((part * slideSeconds - 0.14f) / 0.34f)); }
float SlideInCurve(float part) {
    const float seconds = part * slideSeconds;
    return seconds < 0.36f ? EaseAt(Ease::InOutQuad, seconds / 0.36f) : 1 - Feel::Arc(0.03f, (seconds - 0.36f) / 0.12f);
}

}  // namespace

void GridEntity::LayTiles() {
    if (SceneObject* box = Owner()->Find("Box")) Dress::Tray(*box);
    for (const auto& tile : tiles) Dress::Cell(*tile);
    tileColor = Dress::CellColor();
    if (!tilePrefab || !tiles.empty()) return;  // a drawer keeps its size for life
    for (int x = 0; x < cells.SizeX; ++x)
        for (int z = 0; z < cells.SizeZ; ++z) {
            SceneObject* tile = tilePrefab->Copy(Owner());
            tile->SetLocalPosition({static_cast<float>(x) + 0.5f, 0, static_cast<float>(z) + 0.5f});
            tile->SetActive(true);
            Dress::Cell(*tile);
            tiles.emplace_back(tile);
        }
}

SceneObject* GridEntity::TileAt(int x, int z) const {
    const size_t place = static_cast<size_t>(x * cells.SizeZ + z);
    return place < tiles.size() ? tiles[place].Get() : nullptr;
}

void GridEntity::FlashTile(int x, int z, Color color, float seconds) {
    SceneObject* tile = TileAt(x, z);
    auto* look = tile ? tile->GetBelow<MeshRenderer>() : nullptr;
    if (!look) return;
    Tween::StopAll(tile);
    const Color plain = tileColor;
    look->color = color;
    Tween::Run(
        [look = Ref(look), color, plain](float part) {
            if (look) look->color = Lerp(color, plain, part);
        },
        seconds)
        .SetEase(Ease::InQuad)
        .Under(tile)
        .OnComplete([look = Ref(look), plain] {
            if (look) look->color = plain;
        });
}

void GridEntity::GlowFreeCells() {
    for (int x = 0; x < cells.SizeX; ++x)
        for (int z = 0; z < cells.SizeZ; ++z)
            if (!cells.CellAt(x, 0, z).HaveFill())
                Tween::Call([this, x, z] { FlashTile(x, z, Lerp(Color::White(), inHand, 0.6f), 0.3f); },
                            0.04f + 0.03f * static_cast<float>(x))
                    .Under(this);
}

/// Things stand on what is really below them, and not on the cell's edge: most are lower than their cells.
float GridEntity::LiftAt(Cell corner, const ItemEntity& item) const {
    if (corner.y == 0) return 0;
    float lift = 0;
    for (const auto& other : ItemEntityList)
        if (other->Carries(corner, item.Size())) lift = std::max(lift, other->Lift() + other->Height());
    return lift;
}

void GridEntity::ShowLanding(Cell corner, const ItemEntity& item, float wait) {
    const float landing = wait + 0.26f;
    for (int x = corner.x; x < corner.x + item.SizeX; ++x)
        for (int z = corner.z; z < corner.z + item.SizeZ; ++z) FlashTile(x, z, inHand, 0.55f);
    // Neighbours lean away when it lands.
    for (const auto& other : ItemEntityList) {
        const int dx = other->inGridPos.x - corner.x, dz = other->inGridPos.z - corner.z;
        if (other == &item || std::abs(dx) + std::abs(dz) != 1) continue;
        Tween::Call(
            [other] {
                if (other) other->Sway(6);
            },
            landing)
            .Under(other.Get());
    }
    const bool last = item.ItemGroup && item.ItemGroup->All_itemEntities.size() <= 1;  // it is still among them
    Tween::Call(
        [thing = Ref(item.Owner()), last] {  // its drawer may have left with it
            AudioHelp::PlayFangzhiAudio();
            if (MoveControl* board = MoveControl::Instance(); board && thing)
                board->Spark(thing->Position() - Vec3(0, 0.3f, 0), inHand, last ? 12 : 5);
        },
        landing)
        .Under(this);
    if (!IsFull()) return;
    Tween::Call([this] { ShowFull(); }, wait + 0.3f).Under(this);
}

void GridEntity::ShowFull() {
    if (!IsFull()) return;
    AudioHelp::PlayDrawerFullAudio();
    const Cell last = ItemEntityList.back()->inGridPos;
    for (const auto& item : ItemEntityList) {
        const Cell at = item->inGridPos;
        const float wait = 0.032f * static_cast<float>(std::abs(at.x - last.x) + std::abs(at.z - last.z));
        Tween::Call(
            [item] {
                if (item) item->Jump(0.26f);
            },
            wait)
            .Under(item.Get());
    }
    for (int x = 0; x < cells.SizeX; ++x)
        for (int z = 0; z < cells.SizeZ; ++z) FlashTile(x, z, done, 0.8f);
    if (MoveControl* board = MoveControl::Instance()) {
        for (float part : {0.15f, 0.5f, 0.85f})
            board->Spark(Owner()->ToWorld({part * static_cast<float>(cells.SizeX), 0.8f, 0.2f}), done, 6);
        if (board->curGridEntity == this) GameFramework::MsgDispatcher::SendMessage(Msg::GridIsFull);
    }
    if (!tick) return;
    ShowTick(true);
    tick->SetLocalScale(0.01f);
    ScaleTo(tick.Get(), 1.f, 0.22f).SetEase(Ease::OutBack).SetDelay(0.16f);
}

/// It takes the handle's place: there is nothing left to do here.
void GridEntity::ShowTick(bool on) {
    if (tick) tick->SetActive(on);
    if (SceneObject* handle = Owner()->Find("Box/Handle")) handle->SetActive(!on);
}

void GridEntity::SlideOut() {
    Tween::StopAll(Owner());
    MoveLocalTo(Owner(), openPos, slideSeconds).SetEase(&SlideOutCurve);
    RotateLocalTo(Owner(), openRot, slideSeconds).SetEase(&TiltCurve).OnComplete([this] { OnOpenComplete(); });
    SwayAll(12, 0.22f);
}

void GridEntity::SlideIn() {
    Tween::StopAll(Owner());
    RotateLocalTo(Owner(), {}, slideSeconds).SetEase([](float part) {
        return EaseAt(Ease::InOutSine, Clamp01(part * 3));
    });
    MoveLocalTo(Owner(), {homeX, homeY, 0}, slideSeconds).SetEase(&SlideInCurve);
    SwayAll(14, 0.36f);
    Tween::Call(
        [this] {
            if (auto* face = Owner()->GetAbove<FurnitureFace>(); face && !Levels().isGameOver) face->Nod();
            if (MoveControl* board = MoveControl::Instance())
                board->Puff(Owner()->ToWorld({static_cast<float>(cells.SizeX) / 2, 0.1f, -0.2f}), 5);
        },
        0.36f)
        .Under(this);
}

void GridEntity::SwayAll(float degrees, float delay) {
    for (const auto& item : ItemEntityList)
        Tween::Call(
            [item, degrees] {
                if (item) item->Sway(degrees);
            },
            delay)
            .Under(item.Get());
}

}  // namespace Proj_Sarn
