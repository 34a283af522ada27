#pragma once
#include "engine/base/Base.h"

struct TMPHelper {
    /// What fonts and materials are registered under: a hash of the name that wraps at 32 bits.
    static int StringToValueHashCode(std::string_view text) {
        uint32_t hash = 0;
        for (const char16_t unit : ToUtf16(text)) hash = (hash * 33) ^ unit;
        return static_cast<int>(hash);
    }
};
