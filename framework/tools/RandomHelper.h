#pragma once
#include <algorithm>
#include <functional>
#include <optional>
#include <vector>

#include "engine/base/EnumName.h"

/// Base of entries that are drawn by weight.
class RandomObject {
public:
    RandomObject(int weight = 0) : Weight(weight) {}
    int Weight;
};

/// The games' random draws, all from `engine::Random::I()`. Drawing from nothing throws `std::invalid_argument`.
///
/// Weights come from `Weight` of the elements, or from a member or function that is given:
/// `GetRandomWeight(rows, &RewardRow::weight)`.
class RandomHelper {
public:
    /// Both ends included.
    static int Random(int min, int max);
    /// For ranges from a table: {from, to}, or one fixed number.
    static int RandomRange(const std::vector<int>& ends);
    static bool RandomPercent(int percent) { return Random(0, 99) < percent; }
    /// `count` different numbers from `min` up to, but without, `max`; none when there are not so many.
    static std::optional<std::vector<int>> Randoms(int count, int min, int max);

    template <class T>
    static const T& Random(const std::vector<T>& list) {
        return list[Place(list.size())];
    }
    template <class T>
    static T& Random(std::vector<T>& list) {
        return list[Place(list.size())];
    }
    template <class E>
    static E RandomEnum() {
        std::vector<E> values;
        for (int number = -1; number < 255; ++number)
            if (engine::EnumHas<E>(number)) values.push_back(static_cast<E>(number));
        return Random(values);
    }

    /// Up to `count` elements of different places. Without `copy` the caller's list is left in disorder.
    template <class T>
    static std::vector<T> RandomGetNum(std::vector<T>& list, int count, bool copy = true) {
        std::vector<T> own;
        if (copy) own = list;
        std::vector<T>& from = copy ? own : list;
        std::vector<T> taken;
        for (size_t left = from.size(); left > 0 && static_cast<int>(taken.size()) < count; --left) {
            const size_t place = Place(left);
            taken.push_back(from[place]);
            from[place] = from[left - 1];
        }
        return taken;
    }
    template <class T>
    static std::vector<T> RandomGetNum(const std::vector<T>& list, int count) {
        std::vector<T> own = list;
        return RandomGetNum(own, count, false);
    }

    /// The first two never change places directly: a list of two stays as it is.
    template <class T>
    static void Shuffle(std::vector<T>& list) {
        for (size_t i = list.size(); i-- > 2;) std::swap(list[i], list[Place(i)]);
    }

    struct OwnWeight {
        template <class T>
        int operator()(const T& element) const {
            if constexpr (requires { element->Weight; })
                return element->Weight;
            else
                return element.Weight;
        }
    };

    /// One element by weight, the first where all weights are 0; null for an empty list.
    template <class T, class Weight = OwnWeight>
        requires std::is_invocable_v<Weight, const T&>
    static const T* GetRandomWeight(const std::vector<T>& list, Weight weight = {}) {
        if (list.empty()) return LogEmpty(), nullptr;
        int64_t total = 0;
        for (const T& each : list) total += std::invoke(weight, each);
        const int64_t drawn = Below(total);
        int64_t sum = 0;
        for (const T& each : list)
            if (drawn < (sum += std::invoke(weight, each))) return &each;
        return &list.front();
    }

    /// `count` different elements; a higher weight makes it likelier to be among them, and first. Empty when there are
    /// not so many; all of them, in their own order, when there are just so many.
    template <class T, class Weight = OwnWeight>
    static std::vector<T> GetRandomWeight(const std::vector<T>& list, int count, Weight weight = {}) {
        if (count <= 0 || count > static_cast<int>(list.size())) return {};
        if (count == static_cast<int>(list.size())) return list;
        int64_t span = 0;
        for (const T& each : list) span += std::invoke(weight, each) + int64_t{1};
        std::vector<std::pair<int64_t, const T*>> keys;
        for (const T& each : list) keys.emplace_back(std::invoke(weight, each) + Below(span) + 1, &each);
        std::stable_sort(keys.begin(), keys.end(), [](const auto& a, const auto& b) { return a.first > b.first; });
        std::vector<T> chosen;
        for (int i = 0; i < count; ++i) chosen.push_back(*keys[static_cast<size_t>(i)].second);
        return chosen;
    }

private:
    static size_t Place(size_t count);
    static int64_t Below(int64_t end);  // from 0; 0 where the end isn't above it
    static void LogEmpty();
};
