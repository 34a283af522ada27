#pragma once
#include <optional>

#include "games/watersort/board/BoardRules.h"

namespace DrombPuzzle {

/// A pour as the undo prop's list keeps it, in memory and in saved boards: seven numbers joined by "_". Older ones have
/// six.
struct StepRecord {
    enum class Refill : int { None = 0, Refilled = 1, Doubled = 2 };  // what an endless mode did with the filled target

    Pour pour;
    int capacity = 0;  // of the target
    Refill refill = Refill::None;

    std::string ToText() const;
    /// None, with an error line, for a record that can't be read or doesn't fit the board.
    static std::optional<StepRecord> Read(const std::string& text, const Tubes& board);
};

}  // namespace DrombPuzzle
