#include "tools/packinglevels/Board.h"

namespace Proj_Sarn::Levels {

const std::vector<Kind> kinds = {
    {1, {1, 1, 1}},   {2, {1, 1, 1}},   {3, {1, 1, 1}},   {4, {1, 1, 1}},   {5, {1, 1, 1}},   {6, {1, 1, 1}},
    {7, {1, 1, 1}},   {8, {1, 1, 1}},   {9, {1, 1, 1}},   {11, {1, 2, 1}},  {12, {1, 2, 1}},  {13, {2, 1, 1}},
    {14, {3, 1, 1}},  {15, {1, 1, 2}},  {16, {2, 1, 2}},  {17, {2, 2, 2}},  {101, {1, 1, 1}}, {102, {1, 1, 1}},
    {103, {1, 1, 1}}, {104, {1, 1, 1}}, {105, {1, 1, 1}}, {106, {1, 1, 1}}, {107, {1, 1, 1}}, {108, {1, 1, 1}},
    {109, {1, 1, 1}}, {111, {1, 2, 1}}, {112, {1, 2, 1}}, {113, {2, 1, 1}}, {114, {3, 1, 1}}, {115, {1, 1, 2}},
    {116, {2, 1, 2}}, {117, {2, 2, 2}}};

int Level::Things() const {
    int count = 0;
    for (const Box& group : groups) count += group.count;
    return count;
}

void Board::Drawer::Own(const Thing& thing, int as) {
    const Cell size = kinds[static_cast<size_t>(thing.kind)].size;
    cells.Fill(thing.at, size, as >= 0);
    for (int x = 0; x < size.x; ++x)
        for (int y = 0; y < size.y; ++y)
            for (int z = 0; z < size.z; ++z) owner[Place(thing.at + Cell{x, y, z})] = as;
    used += kinds[static_cast<size_t>(thing.kind)].Volume() * (as >= 0 ? 1 : -1);
}

void Board::Drawer::Put(Cell corner, int kind, int group) {
    things.push_back({group, kind, corner});
    Own(things.back(), static_cast<int>(things.size()) - 1);
}

void Board::Drawer::Take(int thing) {
    Own(things[static_cast<size_t>(thing)], -1);
    things[static_cast<size_t>(thing)].group = -1;
}

Board::Board(const Level& level) : groups(level.groups), total(level.Things()) {
    for (const Plan& plan : level.drawers) drawers.emplace_back(plan.size);
}

bool Board::Drop(int drawer, int group, int x, int z) {
    Box& from = groups[static_cast<size_t>(group)];
    Drawer& into = drawers[static_cast<size_t>(drawer)];
    Cell corner;
    if (from.count < 1 || !into.cells.FindPlace(x, z, kinds[static_cast<size_t>(from.kind)].size, corner)) return false;
    into.Put(corner, from.kind, group);
    --from.count, ++packed;
    return true;
}

void Board::Recall(int drawer, int thing) {
    Drawer& from = drawers[static_cast<size_t>(drawer)];
    ++groups[static_cast<size_t>(from.things[static_cast<size_t>(thing)].group)].count;
    --packed;
    from.Take(thing);
}

bool Board::FitsAnywhere(int kind, int drawer) const {
    const DrawerCells& cells = drawers[static_cast<size_t>(drawer)].cells;
    Cell corner;
    for (int x = 0; x < cells.SizeX; ++x)
        for (int z = 0; z < cells.SizeZ; ++z)
            if (cells.FindPlace(x, z, kinds[static_cast<size_t>(kind)].size, corner)) return true;
    return false;
}

}  // namespace Proj_Sarn::Levels
