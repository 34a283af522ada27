#include "common/items/ProductPrices.h"

#include "engine/base/Random.h"
#include "framework/tools/RandomHelper.h"

namespace CommonGameModule::ProductPrices {

namespace {

constexpr int64_t most = std::numeric_limits<int64_t>::max();

int64_t Clamped(__int128 number) {
    return number > most ? most : static_cast<int64_t>(std::max<__int128>(number, -most));
}

/// p1 * r^k for each unit from `bought` on; halves go to the even neighbour.
int64_t GeometricSum(const std::vector<int64_t>& p, int bought, int units) {
    const double ratio = static_cast<float>(p[2]) / 10000.f;
    const double first = static_cast<double>(p[1]) * std::pow(ratio, bought);
    const double sum = ratio == 1 ? first * units : first * (1 - std::pow(ratio, units)) / (1 - ratio);
    return ToInt64(std::nearbyint(sum));
}

/// Both ends included.
int64_t Drawn(int64_t least, int64_t most) {
    const uint64_t span = static_cast<uint64_t>(most) - static_cast<uint64_t>(least);
    return least + static_cast<int64_t>(Random::I().Next() % std::max<uint64_t>(span + 1, 1));
}

/// How many parameters the type needs, the cost item included.
size_t Needed(PriceType type) {
    switch (type) {
        case PriceType::RangeRandom:
        case PriceType::ArithProg:
        case PriceType::GeomProg: return 3;
        default: return 2;
    }
}

}  // namespace

int64_t Times(int64_t a, int64_t b) { return Clamped(static_cast<__int128>(a) * b); }

std::optional<int64_t> Roll(PriceType type, const std::vector<int64_t>& p, int bought) {
    if (p.size() < Needed(type)) return std::nullopt;
    const int choices = static_cast<int>(p.size()) - 1;
    switch (type) {
        case PriceType::Fixed: return p[1];
        case PriceType::RangeRandom: return Drawn(std::min(p[1], p[2]), std::max(p[1], p[2]));
        case PriceType::EnumSeq: return p[static_cast<size_t>(std::max(bought, 0) % choices + 1)];
        case PriceType::EnumRandom: return p[static_cast<size_t>(RandomHelper::Random(1, choices))];
        case PriceType::ArithProg: return Clamped(p[1] + __int128{p[2]} * bought);
        case PriceType::GeomProg: return GeometricSum(p, bought, 1);
    }
    return std::nullopt;
}

std::optional<int64_t> Total(PriceType type, const std::vector<int64_t>& p, int bought, int units, int64_t rolled) {
    if (p.size() < Needed(type) || units < 0) return std::nullopt;
    int64_t total = 0;
    if (type == PriceType::GeomProg) {
        total = GeometricSum(p, bought, units);
    } else if (type == PriceType::ArithProg) {
        constexpr __int128 enough = __int128{1} << 95;
        const __int128 twice = __int128{2} * p[1] + __int128{p[2]} * (int64_t{2} * bought + units - 1);
        total = Clamped(units * std::clamp(twice, -enough, enough) / 2);
    } else if (type == PriceType::EnumSeq) {
        const int last = static_cast<int>(p.size()) - 1;
        const int inTurn = std::clamp(last - bought, 0, units);  // the rest costs the last price each
        __int128 sum = __int128{units - inTurn} * p[static_cast<size_t>(last)];
        for (int i = 1; i <= inTurn; ++i) sum += p[static_cast<size_t>(bought + i)];
        total = Clamped(sum);
    } else {
        total = Times(rolled, units);
    }
    return total < 0 ? std::nullopt : std::optional(total);
}

}  // namespace CommonGameModule::ProductPrices
