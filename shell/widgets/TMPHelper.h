#pragma once
#include "engine/text/TextLooks.h"

struct TMPHelper {
    /// What fonts and materials are registered under.
    static int StringToValueHashCode(std::string_view text) { return TextLooks::KeyOf(text); }
};
