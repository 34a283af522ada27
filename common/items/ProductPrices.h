#pragma once
#include <optional>
#include <vector>

#include "common/items/ItemConfigRows.h"

namespace CommonGameModule {

/// What the units of a product cost. `params` are a cost option's [cost item, p1, p2 ...]; `bought` units were bought
/// with it before in the period. None where the row lacks what the price type needs, or where the price isn't one.
///
///     Fixed        p1
///     RangeRandom  drawn between p1 and p2
///     EnumSeq      p1, p2 ... in turn
///     EnumRandom   one of p1, p2 ...
///     ArithProg    p1 + bought * p2
///     GeomProg     p1 * (p2 / 10000) ^ bought
namespace ProductPrices {

/// The price of the next unit; a random one is drawn anew.
std::optional<int64_t> Roll(PriceType type, const std::vector<int64_t>& params, int bought);

/// Of several units together. The random types, and the fixed one, take `rolled` for each unit. Behind its end a list
/// in turn keeps its last price.
std::optional<int64_t> Total(PriceType type, const std::vector<int64_t>& params, int bought, int units, int64_t rolled);

/// Without overflow; the largest number stands for all above.
int64_t Times(int64_t a, int64_t b);

}  // namespace ProductPrices

}  // namespace CommonGameModule
