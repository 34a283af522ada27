#pragma once
#include <array>
#include <string>
#include <vector>

#include "games/packing/fridge/DrawerCells.h"

namespace Proj_Sarn::Levels {

/// A kind of thing. Those of a group are all of one kind.
struct Kind {
    int id;  // of its group template and shop item
    Cell size;
    int Volume() const { return size.x * size.y * size.z; }
};
extern const std::vector<Kind> kinds;
/// Places in that list. What belongs into cabinets follows, in the same order of sizes.
enum : int { units = 9, milk = 9, juice, butter, cucumber, fish, cake, melon, cabinet };

struct Box {
    int kind = 0, count = 0;
};  // a group on the belt
struct Plan {
    Cell size;
    float left = 0, bottom = 0;
};  // a drawer and its place in the furniture
struct Move {
    int drawer = 0, group = 0, x = 0, z = 0;
};  // the next thing of a group is dropped over a column

struct Level {
    int number = 0;
    bool inCabinet = false;
    std::vector<Plan> drawers;
    std::vector<Box> groups;
    std::vector<Move> answer;
    int Things() const;
};

/// A level while it is played, by the game's own rules.
class Board {
public:
    struct Thing {
        int group = -1, kind = 0;
        Cell at;
    };
    struct Drawer {
        DrawerCells cells;
        std::vector<int> owner;  // by cell: the thing in `things`, or -1
        std::vector<Thing> things;
        int used = 0;

        explicit Drawer(Cell size) : cells(size.x, size.y, size.z), owner(static_cast<size_t>(cells.TotalV()), -1) {}
        bool Full() const { return used == cells.TotalV(); }
        int OwnerAt(Cell c) const { return owner[Place(c)]; }
        void Put(Cell corner, int kind, int group);
        void Take(int thing);

    private:
        size_t Place(Cell c) const { return static_cast<size_t>((c.x * cells.SizeY + c.y) * cells.SizeZ + c.z); }
        void Own(const Thing& thing, int as);
    };

    explicit Board(const Level& level);
    bool Drop(int drawer, int group, int x, int z);
    void Recall(int drawer, int thing);
    /// Whether any column of the drawer takes such a thing.
    bool FitsAnywhere(int kind, int drawer) const;
    int Waiting() const { return total - packed; }

    std::vector<Drawer> drawers;
    std::vector<Box> groups;  // with what still waits
    int packed = 0, total = 0;
};

}  // namespace Proj_Sarn::Levels
