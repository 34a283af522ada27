#include "tools/packinglevels/Players.h"

#include <algorithm>
#include <cmath>

namespace Proj_Sarn::Levels {

namespace {

const Kind& KindOf(int kind) { return kinds[static_cast<size_t>(kind)]; }

struct Run {
    float packed = 0;  // of 1, before nothing waiting fitted any more
    int recalls = 0;
    bool done = false;
};

class Player {
public:
    Player(const Level& level, Rng& rng) : board(level), rng(rng) {}

    Run Tidy(float mistakes);
    Run Greedy(int patience);
    Run Careless(int patience);

private:
    bool Drop(int drawer, int group, int x, int z) {
        atDrawer = drawer;
        return board.Drop(drawer, group, x, z);
    }
    int BulkiestWaiting() const;
    void Fill(bool bulkyFirst);
    void Repair(int patience);
    void EmptyAndFill(int drawer);
    Run End(int patience);
    bool FitsNowhere() const;

    Board board;
    Rng& rng;
    int atDrawer = 0, recalls = 0;
};

int Player::BulkiestWaiting() const {
    int best = -1;
    for (int i = 0; i < static_cast<int>(board.groups.size()); ++i) {
        const Box& group = board.groups[static_cast<size_t>(i)];
        if (group.count &&
            (best < 0 || KindOf(group.kind).Volume() > KindOf(board.groups[static_cast<size_t>(best)].kind).Volume()))
            best = i;
    }
    return best;
}

/// Packs whatever still fits anywhere.
void Player::Fill(bool bulkyFirst) {
    std::vector<int> order(board.groups.size());
    for (size_t i = 0; i < order.size(); ++i) order[i] = static_cast<int>(i);
    if (bulkyFirst)
        std::stable_sort(order.begin(), order.end(), [&](int a, int b) {
            return KindOf(board.groups[static_cast<size_t>(a)].kind).Volume() >
                   KindOf(board.groups[static_cast<size_t>(b)].kind).Volume();
        });
    const int count = static_cast<int>(board.drawers.size()), from = atDrawer;
    for (int group : order)
        for (int i = 0; i < count; ++i) {
            const int drawer = (from + i) % count;
            const DrawerCells& cells = board.drawers[static_cast<size_t>(drawer)].cells;
            for (int z = cells.SizeZ - 1; z >= 0; --z)
                for (int x = 0; x < cells.SizeX; ++x)
                    while (Drop(drawer, group, x, z)) {}
        }
}

void Player::EmptyAndFill(int drawer) {
    const auto& things = board.drawers[static_cast<size_t>(drawer)].things;
    for (size_t i = 0; i < things.size(); ++i)
        if (things[i].group >= 0) board.Recall(drawer, static_cast<int>(i)), ++recalls;
    Fill(true);
}

/// Takes out what stands in the way of a waiting thing, the least first. When that leads nowhere, a whole drawer is
/// packed anew.
void Player::Repair(int patience) {
    constexpr int triesBeforeAnew = 12;
    int tries = triesBeforeAnew, fewest = board.Waiting(), lastKind = -1;
    while (board.Waiting() && recalls < patience) {
        const int group = BulkiestWaiting(), kind = board.groups[static_cast<size_t>(group)].kind;
        const Cell size = KindOf(kind).size;
        float least = 1e9f;
        int where = -1;
        std::vector<int> out;
        for (int d = 0; d < static_cast<int>(board.drawers.size()); ++d) {
            const Board::Drawer& drawer = board.drawers[static_cast<size_t>(d)];
            for (int x = 0; x + size.x <= drawer.cells.SizeX; ++x)
                for (int y = 0; y + size.y <= drawer.cells.SizeY; ++y)
                    for (int z = 0; z + size.z <= drawer.cells.SizeZ; ++z) {
                        std::vector<int> inTheWay;
                        bool stands = true;
                        for (int i = 0; i < size.x; ++i)
                            for (int k = 0; k < size.z; ++k) {
                                for (int j = 0; j < size.y; ++j)
                                    if (const int thing = drawer.OwnerAt({x + i, y + j, z + k}); thing >= 0)
                                        inTheWay.push_back(thing);
                                if (y && drawer.OwnerAt({x + i, y - 1, z + k}) < 0) stands = false;
                            }
                        if (!stands) continue;
                        std::sort(inTheWay.begin(), inTheWay.end());
                        inTheWay.erase(std::unique(inTheWay.begin(), inTheWay.end()), inTheWay.end());
                        float cost = Unit(rng) * 1.5f + (d == atDrawer ? 0 : 0.5f);
                        for (int thing : inTheWay) {
                            const int other = drawer.things[static_cast<size_t>(thing)].kind,
                                      volume = KindOf(other).Volume();
                            cost += 1 + static_cast<float>(volume) * 0.5f + (volume >= KindOf(kind).Volume() ? 3 : 0) +
                                    (other == lastKind ? 4 : 0);
                        }
                        if (cost < least) least = cost, where = d, out = std::move(inTheWay);
                    }
        }
        if (where < 0) return;
        if (board.Waiting() < fewest) fewest = board.Waiting(), tries = triesBeforeAnew;
        if (--tries <= 0) {
            tries = triesBeforeAnew;
            EmptyAndFill(where);
            continue;
        }
        for (int thing : out) board.Recall(where, thing), ++recalls;
        lastKind = kind;
        const DrawerCells& cells = board.drawers[static_cast<size_t>(where)].cells;
        bool put = false;
        for (int x = 0; x < cells.SizeX && !put; ++x)
            for (int z = 0; z < cells.SizeZ && !put; ++z) put = Drop(where, group, x, z);
        Fill(true);
    }
}

Run Player::End(int patience) {
    Run run;
    run.packed = static_cast<float>(board.packed) / static_cast<float>(board.total);
    if (patience) Repair(patience);
    run.recalls = recalls;
    run.done = !board.Waiting();
    return run;
}

/// Bulky and tall things first, into the drawer that suits them, close to their like.
Run Player::Tidy(float mistakes) {
    std::vector<std::pair<float, int>> order;
    for (int g = 0; g < static_cast<int>(board.groups.size()); ++g) {
        const Box& group = board.groups[static_cast<size_t>(g)];
        const Cell size = KindOf(group.kind).size;
        const float bulk = static_cast<float>(KindOf(group.kind).Volume() + size.y * 2) +
                           static_cast<float>(std::max(size.x, size.z)) * 0.5f;
        order.emplace_back(mistakes * 4 * Unit(rng) - bulk - static_cast<float>(group.count) * 0.1f, g);
    }
    std::sort(order.begin(), order.end());
    for (auto [rank, g] : order)
        while (board.groups[static_cast<size_t>(g)].count) {
            const Box group = board.groups[static_cast<size_t>(g)];
            const Cell size = KindOf(group.kind).size;
            float best = -1e9f;
            int drawer = -1, atX = 0, atZ = 0;
            for (int d = 0; d < static_cast<int>(board.drawers.size()); ++d) {
                const Board::Drawer& each = board.drawers[static_cast<size_t>(d)];
                const int room = each.cells.TotalV() - each.used, need = group.count * KindOf(group.kind).Volume();
                const float base = -static_cast<float>(each.cells.SizeY % size.y) * 3 -
                                   static_cast<float>(each.cells.SizeY - size.y) * 1.5f + (room >= need ? 2.f : 0.f) -
                                   0.05f * static_cast<float>(std::abs(room - need)) + mistakes * 3 * Unit(rng) +
                                   (d == atDrawer ? 1.5f : 0);
                for (int x = 0; x < each.cells.SizeX; ++x)
                    for (int z = 0; z < each.cells.SizeZ; ++z) {
                        Cell corner;
                        if (!each.cells.FindPlace(x, z, size, corner)) continue;
                        float value = base + 0.12f * static_cast<float>(corner.z) -
                                      0.02f * static_cast<float>(corner.x) + mistakes * 0.5f * Unit(rng);
                        const auto touch = [&](Cell at) {  // walls, and neighbours of its own kind most
                            if (!each.cells.Inside(at))
                                value += 0.5f;
                            else if (const int thing = each.OwnerAt(at); thing >= 0)
                                value += each.things[static_cast<size_t>(thing)].group == g ? 0.7f : 0.45f;
                        };
                        for (int j = 0; j < size.y; ++j) {
                            for (int i = 0; i < size.x; ++i)
                                touch(corner + Cell{i, j, -1}), touch(corner + Cell{i, j, size.z});
                            for (int i = 0; i < size.z; ++i)
                                touch(corner + Cell{-1, j, i}), touch(corner + Cell{size.x, j, i});
                        }
                        if (value > best) best = value, drawer = d, atX = x, atZ = z;
                    }
            }
            if (drawer < 0) break;
            Drop(drawer, g, atX, atZ);
        }
    return End(0);
}

Run Player::Greedy(int patience) {
    Fill(false);
    return End(patience);
}

bool Player::FitsNowhere() const {
    for (const Box& group : board.groups)
        for (int d = 0; group.count && d < static_cast<int>(board.drawers.size()); ++d)
            if (board.FitsAnywhere(group.kind, d)) return false;
    return true;
}

Run Player::Careless(int patience) {
    int drawer = 0, group = -1;
    for (int turn = 0; turn < 4000 && board.Waiting() && !FitsNowhere(); ++turn) {
        if (group < 0 || !board.groups[static_cast<size_t>(group)].count ||
            !board.FitsAnywhere(board.groups[static_cast<size_t>(group)].kind, drawer)) {
            std::vector<int> seen;  // the first ones on the belt
            for (int g = 0; g < static_cast<int>(board.groups.size()) && seen.size() < 4; ++g)
                if (board.groups[static_cast<size_t>(g)].count) seen.push_back(g);
            group = seen[static_cast<size_t>(Pick(rng, static_cast<int>(seen.size())))];
            if (Pick(rng, 3) == 0) drawer = Pick(rng, static_cast<int>(board.drawers.size()));
        }
        const DrawerCells& cells = board.drawers[static_cast<size_t>(drawer)].cells;
        const Cell size = KindOf(board.groups[static_cast<size_t>(group)].kind).size;
        const int way = Pick(rng, 4),
                  dx = way == 0   ? size.x
                       : way == 1 ? -size.x
                                  : 0,
                  dz = way == 2   ? size.z
                       : way == 3 ? -size.z
                                  : 0;
        for (int x = Pick(rng, cells.SizeX), z = Pick(rng, cells.SizeZ);
             x >= 0 && z >= 0 && x < cells.SizeX && z < cells.SizeZ; x += dx, z += dz)
            if (!Drop(drawer, group, x, z)) break;
    }
    return End(patience);
}

}  // namespace

Score Judge(const Level& level, unsigned seed, int runs) {
    constexpr int patience = 80;
    Rng rng(seed);
    Score score;
    score.tidy = Player(level, rng).Tidy(0).packed;
    const float part = 1 / static_cast<float>(runs);
    for (int i = 0; i < runs; ++i) {
        score.luck += Player(level, rng).Tidy(0.5f).done ? part : 0;
        const Run greedy = Player(level, rng).Greedy(patience), careless = Player(level, rng).Careless(patience);
        score.greedy += greedy.packed * part, score.greedyRecalls += static_cast<float>(greedy.recalls) * part;
        score.careless += careless.packed * part, score.carelessRecalls += static_cast<float>(careless.recalls) * part;
        score.lost += careless.done ? 0 : part;
        score.worst = std::min({score.worst, greedy.packed, careless.packed});
    }
    return score;
}

}  // namespace Proj_Sarn::Levels
