#pragma once

/// How much longer work may take: the address sanitizer watches every step.
#if __has_feature(address_sanitizer)
constexpr double slower = 5;
#else
constexpr double slower = 1;
#endif
