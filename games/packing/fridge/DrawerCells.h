#pragma once
#include <vector>

namespace Proj_Sarn {

/// A place in a drawer: x across, y upward from the floor, z into the depth.
struct Cell {
    int x = 0, y = 0, z = 0;
    friend bool operator==(const Cell&, const Cell&) = default;
    friend Cell operator+(Cell a, Cell b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
};

struct LogicCell {
    int fill = 0;  // 1: a thing lies here
    bool HaveFill() const { return fill != 0; }
};

/// The cells of a drawer and the rule by which things find their place. A thing is a solid box of cells; it is never
/// turned, and stands on the floor or on other things with all of its footprint.
class DrawerCells {
public:
    DrawerCells() = default;
    DrawerCells(int sizeX, int sizeY, int sizeZ)
        : SizeX(sizeX), SizeY(sizeY), SizeZ(sizeZ), cells(static_cast<size_t>(TotalV())) {}

    int SizeX = 0, SizeY = 0, SizeZ = 0;
    int TotalV() const { return SizeX * SizeY * SizeZ; }
    bool Inside(Cell c) const { return c.x >= 0 && c.y >= 0 && c.z >= 0 && c.x < SizeX && c.y < SizeY && c.z < SizeZ; }
    /// Null outside.
    const LogicCell* GetCell(Cell c) const { return Inside(c) ? &cells[Index(c)] : nullptr; }
    const LogicCell& CellAt(int x, int y, int z) const { return cells[Index({x, y, z})]; }

    /// Whether a thing of that size may stand with its lower left front corner there.
    bool TryFitAt(Cell corner, Cell size) const;
    /// On one layer, over a column: the middle of the thing's footprint comes first, then what lies around it.
    bool TryFitAround(int x, int y, int z, Cell size, Cell& corner) const;
    /// Where a thing lands that is dropped over a column: on the lowest layer that takes it.
    bool FindPlace(int x, int z, Cell size, Cell& corner) const;

    /// Fills or frees the cells of a thing.
    void Fill(Cell corner, Cell size, bool fill);
    void ClearCell() { cells.assign(cells.size(), {}); }

private:
    size_t Index(Cell c) const { return static_cast<size_t>((c.x * SizeY + c.y) * SizeZ + c.z); }
    std::vector<LogicCell> cells;
};

}  // namespace Proj_Sarn
