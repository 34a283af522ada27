#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace DrombPuzzle {

/// Colour ids of a tube's layers, bottom first, filled layers only. Ids are above 0.
using Tube = std::vector<int>;
/// A board in board order.
using Tubes = std::vector<Tube>;

/// A pour, by tube indices in board order.
struct IStep {
    int from = 0;
    int to = 0;
};

enum class PushWaterType : int {
    NormalPush = 0,  // from the top of the source
    TapPush = 1,     // from its bottom, with the faucet
};

/// Side towards which a tube pours, or from which it receives.
enum class PushDir : int { Right = -1, None = 0, Left = 1 };

/// A pour as it is recorded and taken back.
struct Pour {
    int from = 0, to = 0;
    int count = 0, colour = 0;
    PushWaterType type = PushWaterType::NormalPush;
};

/// Length of the run of one colour at the top or at the bottom; 0 for an empty tube.
int RunLength(const Tube& tube, bool fromTop = true);
/// Colour of that run; 0 for an empty tube.
int RunColour(const Tube& tube, bool fromTop = true);
/// At most one colour; an empty tube is pure, too.
bool IsPure(const Tube& tube);
bool IsFullOneColour(const Tube& tube, int capacity);
/// Every tube is empty or full with one colour.
bool IsSorted(const Tubes& board, int capacity);
/// There are enough layers of some colour to fill a tube.
bool HasWholeColour(const Tube& layers, int capacity);
/// Tubes that hold at least two colours.
int MixedTubes(const Tubes& board);

/// Whether a pour is worth a hint: the run on that side of the source meets its own colour and fits whole, or the
/// target holds nothing else (then what fits moves). An empty target takes anything.
bool CanPour(const Tube& from, const Tube& to, int targetCapacity, PushWaterType type = PushWaterType::NormalPush);

/// Moves the layers. False, and nothing has changed, where tubes or layers of that colour are missing.
bool Apply(Tubes& board, const Pour& pour);
/// The reverse of `Apply`, with the same promise.
bool TakeBack(Tubes& board, const Pour& pour);

/// "3/3/5"; "#" for an empty tube.
std::string TubeText(const Tube& tube);
/// Pieces that are no whole numbers are skipped.
Tube ReadTube(std::string_view text);

}  // namespace DrombPuzzle
