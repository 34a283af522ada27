/*
 * Finds where a box of cells can stand in a drawer and marks its cells. FindPlace goes up layer by
 * layer, TryFitAround shifts the box about the chosen column, and TryFitAt checks each position.
 * Searching marks nothing: the caller has to pass the corner found to Fill.
 */
#include "games/packing/fridge/DrawerCells.h"

#include <algorithm>

namespace Proj_Sarn {

bool DrawerCells::TryFitAt(Cell corner, Cell size) const {
    // With both opposite corners inside, the whole box is, so CellAt needs no check of its own
    // below.
    if (!Inside(corner) || !Inside(corner + Cell{size.x - 1, size.y - 1, size.z - 1})) return false;
    for (int x = corner.x; x < corner.x + size.x; ++x)
        for (int z = corner.z; z < corner.z + size.z; ++z) {
            if (corner.y > 0 && !CellAt(x, corner.y - 1, z).HaveFill()) return false;
            for (int y = corner.y; y < corner.y + size.y; ++y)
                if (CellAt(x, y, z).HaveFill()) return false;
        }
    return true;
}

bool DrawerCells::TryFitAround(int x, int y, int z, Cell size, Cell& corner) const {
    const int rings = (std::max(size.x, size.z) - 1) / 2;
    for (int ring = 0; ring <= rings; ++ring) {
        // m and n say which cell of the footprint lies over the column. Width 4 tries 2 and 1
        // first, then 3 and 0.
        const int leftmost = (size.x - 1) / 2 - ring, rightmost = size.x / 2 + ring;
        const int nearest = (size.z - 1) / 2 - ring, farthest = size.z / 2 + ring;
        for (int n = nearest; n <= farthest; ++n)
            for (int m = rightmost; m >= leftmost; --m) {
                if (m < 0 || n < 0 || m >= size.x || n >= size.z) continue;
                const bool triedBefore = ring > 0 && m > leftmost && m < rightmost && n > nearest && n < farthest;
                if (triedBefore || !TryFitAt({x - m, y, z - n}, size)) continue;
                corner = {x - m, y, z - n};
                return true;
            }
    }
    return false;
}

bool DrawerCells::FindPlace(int x, int z, Cell size, Cell& corner) const {
    for (int y = 0; y < SizeY; ++y)
        if (TryFitAround(x, y, z, size, corner)) return true;
    return false;
}

void DrawerCells::Fill(Cell corner, Cell size, bool fill) {
    // Cells outside the drawer are skipped silently.
    for (int x = 0; x < size.x; ++x)
        for (int y = 0; y < size.y; ++y)
            for (int z = 0; z < size.z; ++z)
                if (const Cell cell = corner + Cell{x, y, z}; Inside(cell)) cells[Index(cell)].fill = fill;
}

}  // namespace Proj_Sarn
