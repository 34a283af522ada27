#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// Reads amounts back from how they are shown: "1.5K".
class BigNumExtension_M {
public:
    /// The amount in hundredths, as digits: "150000" for "1.5K".
    static std::string GetLargeNumStr(std::string_view text);
    /// The unit's power of ten; 0 for an unknown one.
    static int UnitPower(std::string_view symbol);

    /// The game's units in the order of its table; it fills them in.
    static inline std::vector<std::pair<std::string, int>> units;
};

struct ExtesionMethod {
    /// The digits of a number without its point, and how many stood behind it: 2.5 is 25 with 1.
    static int FloatToInt(float value, int& decimals);
};

}  // namespace GameFramework
