#include "tools/packinglevels/Maker.h"

#include <algorithm>

namespace Proj_Sarn::Levels {

namespace {

struct Block {
    int drawer = 0;
    Cell at, size;
    int kind = -1;
    int Things() const { return size.x * size.y * size.z / kinds[static_cast<size_t>(kind)].Volume(); }
};

/// What the tray of a group holds: 3 x 3 cells, larger things piled up.
int MostOnTray(int volume) { return volume == 1 ? 9 : volume < 4 ? 6 : volume < 8 ? 2 : 1; }

class Cutter {
public:
    Cutter(Rng& rng, const Recipe& recipe) : rng(rng), recipe(recipe), uses(kinds.size(), 0) {}

    bool Cut(Block block, int depth = 0) {
        if (Name(block, depth)) return true;
        struct Place {
            int Cell::*axis;
            int at;
        };
        std::vector<Place> cuts;  // rows first: a row is one stroke
        for (int i = 1; i < block.size.z; ++i) cuts.insert(cuts.end(), 3, {&Cell::z, i});
        for (int i = 1; i < block.size.x; ++i) cuts.push_back({&Cell::x, i});
        for (int i = 1; i < block.size.y; ++i) cuts.push_back({&Cell::y, i});
        for (int tries = 0; tries < 6 && !cuts.empty(); ++tries) {
            const Place cut = cuts[static_cast<size_t>(Pick(rng, static_cast<int>(cuts.size())))];
            Block one = block, other = block;
            one.size.*cut.axis = cut.at;
            other.at.*cut.axis += cut.at;
            other.size.*cut.axis -= cut.at;
            const size_t before = blocks.size();
            const std::vector<int> usesBefore = uses;
            if (Cut(one, depth + 1) && Cut(other, depth + 1)) return true;
            blocks.resize(before);
            uses = usesBefore;
        }
        return false;
    }
    std::vector<Block> blocks;

private:
    /// Gives the block to a kind that fills it, one that was used little so far.
    bool Name(Block& block, int depth) {
        const int volume = block.size.x * block.size.y * block.size.z;
        std::pair<float, int> best{1e9f, -1};
        for (int kind : recipe.kinds) {
            const Cell size = kinds[static_cast<size_t>(kind)].size;
            if (block.size.x % size.x || block.size.y % size.y || block.size.z % size.z) continue;
            const int each = kinds[static_cast<size_t>(kind)].Volume(), count = volume / each;
            if (count < (each >= 4 ? 1 : recipe.least) || count > std::min(recipe.most, MostOnTray(each))) continue;
            best = std::min(best, {static_cast<float>(uses[static_cast<size_t>(kind)]) * 4 + Unit(rng) * 1.5f -
                                       static_cast<float>(each) * 0.15f,
                                   kind});
        }
        if (best.second < 0 || (volume > 4 && depth <= 3 && Unit(rng) >= 0.65f)) return false;
        block.kind = best.second;
        ++uses[static_cast<size_t>(block.kind)];
        blocks.push_back(block);
        return true;
    }

    Rng& rng;
    const Recipe& recipe;
    std::vector<int> uses;
};

/// Finds touches that put every thing where its block wants it.
bool Solve(Level& level, const std::vector<Block>& blocks, const std::vector<int>& groupOf) {
    struct Want {
        int drawer, group;
        Cell at;
    };
    std::vector<Want> wanted;
    for (size_t i = 0; i < blocks.size(); ++i) {
        const Block& block = blocks[i];
        const Cell size = kinds[static_cast<size_t>(block.kind)].size;
        for (int y = 0; y < block.size.y; y += size.y)
            for (int z = block.size.z - size.z; z >= 0; z -= size.z)
                for (int x = 0; x < block.size.x; x += size.x)
                    wanted.push_back({block.drawer, groupOf[i], block.at + Cell{x, y, z}});
    }
    std::stable_sort(wanted.begin(), wanted.end(), [](const Want& a, const Want& b) {
        return a.drawer != b.drawer ? a.drawer < b.drawer : a.at.y < b.at.y;
    });
    Board board(level);
    level.answer.clear();
    const auto drop = [&](const Want& want) {
        const Cell size = kinds[static_cast<size_t>(board.groups[static_cast<size_t>(want.group)].kind)].size;
        for (int m = 0; m < size.x; ++m)
            for (int n = 0; n < size.z; ++n) {
                const int x = want.at.x + (m + size.x / 2) % size.x, z = want.at.z + n;
                Cell corner;
                if (!board.drawers[static_cast<size_t>(want.drawer)].cells.FindPlace(x, z, size, corner) ||
                    !(corner == want.at))
                    continue;
                level.answer.push_back({want.drawer, want.group, x, z});
                return board.Drop(want.drawer, want.group, x, z);
            }
        return false;
    };
    while (!wanted.empty()) {
        const auto next = std::find_if(wanted.begin(), wanted.end(), drop);
        if (next == wanted.end()) return false;
        wanted.erase(next);
    }
    return board.packed == board.total;
}

void PlaceDrawers(const Recipe& recipe, Level& level) {
    constexpr float heights[] = {0.2f, 2.3f, 4.55f}, inside = 5.56f, gap = 0.26f;
    for (size_t shelf = 0; shelf < recipe.shelves.size(); ++shelf) {
        float wide = -gap;
        for (const Cell& drawer : recipe.shelves[shelf]) wide += static_cast<float>(drawer.x) + gap;
        float left = (inside - wide) / 2;
        for (const Cell& drawer : recipe.shelves[shelf]) {
            level.drawers.push_back({drawer, left, heights[shelf]});
            left += static_cast<float>(drawer.x) + gap;
        }
    }
}

}  // namespace

bool Make(Rng& rng, const Recipe& recipe, Level& level) {
    level = {};
    level.inCabinet = recipe.inCabinet;
    PlaceDrawers(recipe, level);
    Cutter cutter(rng, recipe);
    for (size_t i = 0; i < level.drawers.size(); ++i)
        if (!cutter.Cut({static_cast<int>(i), {}, level.drawers[i].size})) return false;

    std::vector<std::pair<float, size_t>> order;
    for (size_t i = 0; i < cutter.blocks.size(); ++i) {
        const float volume = static_cast<float>(kinds[static_cast<size_t>(cutter.blocks[i].kind)].Volume());
        order.emplace_back(Unit(rng) + (recipe.belt == Belt::BulkyFirst   ? -volume
                                        : recipe.belt == Belt::SmallFirst ? volume
                                                                          : 0),
                           i);
    }
    std::sort(order.begin(), order.end());
    std::vector<int> groupOf(cutter.blocks.size());
    for (const auto& [rank, i] : order) {
        groupOf[i] = static_cast<int>(level.groups.size());
        level.groups.push_back({cutter.blocks[i].kind, cutter.blocks[i].Things()});
    }
    return Solve(level, cutter.blocks, groupOf);
}

}  // namespace Proj_Sarn::Levels
