#pragma once
#include <cstdint>

namespace GameFramework {

// clang-format off
enum class ELangType : int {
    ZH_CN, ZH_TW, EN, JA, KO, RU, SP, Fr, Po, Ge, AR, It, Ma, Vi, In, Th, PL, Tr, Sv, Ro, Nl, Nb, Fi, Hu, Cs,
};
// clang-format on

/// A set of languages: bit n stands for language n. -1 means all.
using LocalELangLibrary = int32_t;
constexpr LocalELangLibrary LangBit(ELangType language) { return 1 << static_cast<int>(language); }

}  // namespace GameFramework
