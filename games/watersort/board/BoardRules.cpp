#include "games/watersort/board/BoardRules.h"

#include "engine/base/Texts.h"

namespace DrombPuzzle {

int RunLength(const Tube& tube, bool fromTop) {
    const auto run = [](auto from, auto to) {
        return static_cast<int>(std::find_if(from, to, [&](int colour) { return colour != *from; }) - from);
    };
    return fromTop ? run(tube.rbegin(), tube.rend()) : run(tube.begin(), tube.end());
}

int RunColour(const Tube& tube, bool fromTop) {
    if (tube.empty()) return 0;
    return fromTop ? tube.back() : tube.front();
}

bool IsPure(const Tube& tube) { return RunLength(tube) == static_cast<int>(tube.size()); }

bool IsFullOneColour(const Tube& tube, int capacity) {
    return !tube.empty() && static_cast<int>(tube.size()) == capacity && IsPure(tube);
}

bool IsSorted(const Tubes& board, int capacity) {
    return std::all_of(board.begin(), board.end(),
                       [&](const Tube& tube) { return tube.empty() || IsFullOneColour(tube, capacity); });
}

bool HasWholeColour(const Tube& layers, int capacity) {
    return std::any_of(layers.begin(), layers.end(),
                       [&](int colour) { return std::count(layers.begin(), layers.end(), colour) >= capacity; });
}

int MixedTubes(const Tubes& board) {
    return static_cast<int>(std::count_if(board.begin(), board.end(), [](const Tube& tube) { return !IsPure(tube); }));
}

bool CanPour(const Tube& from, const Tube& to, int targetCapacity, PushWaterType type) {
    const int room = targetCapacity - static_cast<int>(to.size());
    if (from.empty() || room <= 0) return false;
    if (to.empty()) return true;
    const bool fromTop = type == PushWaterType::NormalPush;
    return RunColour(from, fromTop) == RunColour(to) && (IsPure(to) || RunLength(from, fromTop) <= room);
}

namespace {

/// The two tubes of a pour; none where the board doesn't have them.
std::optional<std::pair<Tube*, Tube*>> TubesOf(Tubes& board, const Pour& pour) {
    const auto isThere = [&](int index) { return index >= 0 && index < static_cast<int>(board.size()); };
    if (!isThere(pour.from) || !isThere(pour.to) || pour.from == pour.to || pour.count < 0) return {};
    return std::pair(&board[static_cast<size_t>(pour.from)], &board[static_cast<size_t>(pour.to)]);
}

bool Holds(const Tube& tube, bool atTop, const Pour& pour) {
    return pour.count == 0 || (RunColour(tube, atTop) == pour.colour && RunLength(tube, atTop) >= pour.count);
}

void Take(Tube& tube, bool atTop, int count) {
    const auto from = atTop ? tube.end() - count : tube.begin();
    tube.erase(from, from + count);
}

void Put(Tube& tube, bool atTop, const Pour& pour) {
    tube.insert(atTop ? tube.end() : tube.begin(), static_cast<size_t>(pour.count), pour.colour);
}

}  // namespace

bool Apply(Tubes& board, const Pour& pour) {
    const auto tubes = TubesOf(board, pour);
    const bool sourceTop = pour.type == PushWaterType::NormalPush;
    if (!tubes || !Holds(*tubes->first, sourceTop, pour)) return false;
    Take(*tubes->first, sourceTop, pour.count);
    Put(*tubes->second, true, pour);
    return true;
}

bool TakeBack(Tubes& board, const Pour& pour) {
    const auto tubes = TubesOf(board, pour);
    if (!tubes || !Holds(*tubes->second, true, pour)) return false;
    Take(*tubes->second, true, pour.count);
    Put(*tubes->first, pour.type == PushWaterType::NormalPush, pour);
    return true;
}

std::string TubeText(const Tube& tube) {
    if (tube.empty()) return "#";
    std::string text;
    for (int colour : tube) text += (text.empty() ? "" : "/") + std::to_string(colour);
    return text;
}

Tube ReadTube(std::string_view text) {
    Tube tube;
    for (const std::string& piece : Split(text, '/'))
        if (const auto colour = ParseInt(piece)) tube.push_back(*colour);
    return tube;
}

}  // namespace DrombPuzzle
