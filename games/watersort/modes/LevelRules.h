#pragma once
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {

/// The row that a level number plays: the table once, then its rows from `cycleStart` on, again and again.
int CycleRow(int level, int rows, int cycleStart);
/// How often that later part has begun: 0 within the table.
int CycleNumber(int level, int rows, int cycleStart);

/// Why a row can't be played, or an empty text.
std::string LevelFault(const LevelConfig& row);
/// That row, or the next one around it that can be played; the log says why. Null where none can.
const LevelConfig* NearestPlayable(const LevelTable& levels, int id);

}  // namespace DrombPuzzle
