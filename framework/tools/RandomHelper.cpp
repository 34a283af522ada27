/*
 * Draws whole numbers from the engine's one generator and gives the header's templates their
 * places and weighted sums. `Place` goes through `Random`, while `Below` reduces the generator's
 * raw output, as weight totals may exceed an int.
 */
#include "framework/tools/RandomHelper.h"

#include "engine/base/Random.h"
#include "framework/tools/CLog.h"

int RandomHelper::Random(int min, int max) {
    // A range such as (0, -1) gives `min` and doesn't throw, so `Place` has to refuse a count of 0
    // itself.
    if (max == min - 1) return min;
    if (max < min) throw std::invalid_argument("the highest number lies below the lowest");
    return engine::Random::I().Range(min, max);
}

int RandomHelper::RandomRange(const std::vector<int>& ends) {
    if (ends.empty()) throw std::invalid_argument("a range without ends");
    return ends.size() > 1 ? Random(ends[0], ends[1]) : ends[0];
}

std::optional<std::vector<int>> RandomHelper::Randoms(int count, int min, int max) {
    const int64_t size = static_cast<int64_t>(max) - min;
    if (size < count) {
        CLog::FrameworkLog(Format("随机次数[{0}]大于区间值[{1}]", count, size));
        return std::nullopt;
    }
    // Reached only with a negative `count`, as other counts fail the test above.
    if (size < 0) {
        CLog::FrameworkLog(Format("随机区间值错误[{0}]小于[{1}]", max, min));
        return std::nullopt;
    }
    std::vector<int> numbers(static_cast<size_t>(size));
    std::iota(numbers.begin(), numbers.end(), min);
    // The list is local, so it may be left in disorder and needs no copy.
    return RandomGetNum(numbers, count, false);
}

size_t RandomHelper::Place(size_t count) {
    if (count == 0) throw std::invalid_argument("nothing to draw from");
    return static_cast<size_t>(Random(0, static_cast<int>(count) - 1));
}

int64_t RandomHelper::Below(int64_t end) {
    return end > 0 ? static_cast<int64_t>(engine::Random::I().Next() % static_cast<uint64_t>(end)) : 0;
}

void RandomHelper::LogEmpty() { CLog::Error("权重随机集合不能为空"); }
