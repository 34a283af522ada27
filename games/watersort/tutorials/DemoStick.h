#pragma once
#include "games/watersort/sticks/StickItem.h"
#include "games/watersort/tutorials/DemoColumn.h"

namespace DrombPuzzle {

/// The skewer of a demonstration. Its food goes over piece by piece.
class DemoStick : public UI::MainMenu::StickItem, public DemoColumn {
public:
    void SetUp(Tube pieces, int capacity, Vec2 place) override;
    bool IsReady() const override { return pieces.size() == start.size(); }
    bool IsFull() const override;
    Routine PourTo(Ref<DemoColumn> target, int count, float speed, bool fromTop) override;
    void Close(bool celebrates) override;
    void Reset() override;
    void Recycle() override;

private:
    using Piece = UI::MainMenu::PickItem;

    std::vector<Ref<Piece>> pieces;  // those that sit here now, the lowest first
    std::vector<Ref<Piece>> own;     // those of the start
    Tube start;
    int capacity = 0;
};

}  // namespace DrombPuzzle
