#include "games/watersort/tutorials/DemoStick.h"

#include "games/watersort/sticks/CupStickControl.h"
#include "games/watersort/sticks/PickItem.h"

namespace DrombPuzzle {

namespace {

constexpr float aMove = 0.05f, betweenPieces = 0.1f;  // seconds

Vec2 Slot(size_t place) { return {0, static_cast<float>(place) * CupStickControl::Instance().foodRealH()}; }

/// As fast as that, whatever the speed of the level behind the window.
Tween Fly(SceneObject* piece, Vec2 to) { return MoveLocalTo(piece, to, aMove).SetEase(Ease::Linear).SetUnscaled(); }

}  // namespace

void DemoStick::SetUp(Tube kinds, int most, Vec2 at) {
    start = std::move(kinds);
    capacity = most;
    ShowAlone();
    SetInitPos(at);
    for (size_t i = 0; i < start.size(); ++i)
        SpawnPiece([this](Piece* piece) {
            piece->SetData(start[pieces.size()]);
            piece->ResetSize(static_cast<int>(pieces.size()));
            pieces.emplace_back(piece);
            own = pieces;
            if (IsReady() && IsFull()) Close(false);
        });
}

bool DemoStick::IsFull() const {
    return static_cast<int>(pieces.size()) == capacity &&
           std::all_of(pieces.begin(), pieces.end(),
                       [this](auto& piece) { return piece && piece->ColorId == pieces[0]->ColorId; });
}

Routine DemoStick::PourTo(Ref<DemoColumn> other, int count, float, bool) {
    auto& target = static_cast<DemoStick&>(*other);
    gameObject->SetLast();  // over the others
    for (; count > 0 && !pieces.empty() && static_cast<int>(target.pieces.size()) < target.capacity; --count) {
        const Ref<Piece> piece = pieces.back();
        pieces.pop_back();
        piece->ShowStick(false);
        co_await Fly(piece->gameObject.Get(), LiftedPlace()).Under(this);
        target.Take(*piece);
        target.pieces.push_back(piece);
        co_await Fly(piece->gameObject.Get(), target.LiftedPlace()).Under(this);
        co_await Fly(piece->gameObject.Get(), Slot(target.pieces.size() - 1)).Under(this);
        piece->ShowStick(true);
        co_await Tween::Run([](float) {}, betweenPieces).SetUnscaled().Under(this);  // ends with the window, too
    }
}

void DemoStick::Close(bool) { Finish(pieces, capacity); }

void DemoStick::Reset() {
    if (IsFullOneColour(start, capacity)) return;  // finished all the time
    ShowCap(false);
    pieces = own;
    for (size_t i = 0; i < pieces.size(); ++i)
        if (pieces[i]) {
            Take(*pieces[i]);
            pieces[i]->SetSpriteCom(false);
            pieces[i]->SitDown(Slot(i));
        }
}

void DemoStick::Recycle() {
    for (const Ref<Piece>& piece : std::exchange(own, {}))
        if (piece) piece->Recycle();
    StickItem::Recycle();
}

}  // namespace DrombPuzzle
