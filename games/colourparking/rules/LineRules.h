#pragma once
#include <algorithm>
#include <map>
#include <span>
#include <vector>

// Who stands in the line, and whom a car takes. Plain rules without a scene: the levels' generator plays by them, too.
namespace Proj_Pelk::Rules {

/// Mixes a line only locally, so that groups partly survive: each place may change with one of the next two to six.
/// `draw` gives whole numbers, both ends included, and is called in a fixed order.
template <class T, class Draw>
void ShuffleWithClumps(std::vector<T>& line, int percent, Draw&& draw) {
    const int count = static_cast<int>(line.size());
    if (count <= 1) return;
    const auto at = [&](int place) -> T& { return line[static_cast<size_t>(place)]; };
    for (int i = 0; i + 1 < count; ++i) {
        const int reach = draw(2, 6);
        const int other = std::min(draw(i, i + reach), count - 1);
        if (other > i && draw(1, 100) > 100 - percent) std::swap(at(i), at(other));
    }
    if (draw(1, 100) > 100 - percent) std::swap(at(count - 1), at(count - 2));
}

/// A car in a spot, as those who wait see it.
struct ParkedCar {
    int colour = 0, freeSeats = 0;
    int order = 0;  // of its arrival
};

/// The place of the car that a person boards: the one of his colour that came first. -1 for none.
inline int ChooseCar(std::span<const ParkedCar> cars, int colour) {
    int chosen = -1;
    for (size_t i = 0; i < cars.size(); ++i) {
        const bool fits = cars[i].colour == colour && cars[i].freeSeats > 0;
        if (fits && (chosen < 0 || cars[i].order < cars[static_cast<size_t>(chosen)].order))
            chosen = static_cast<int>(i);
    }
    return chosen;
}

/// The "sort" prop: those in the line change places with each other and with those still to come, so that the parked
/// cars fill up, in the order given. Nobody appears or vanishes.
inline void SortLine(std::vector<int>& line, std::vector<int>& toCome, std::span<const ParkedCar> parked) {
    std::vector<int> order;  // colours as they first stand in the line
    std::map<int, int> left;
    for (int colour : line)
        if (left[colour]++ == 0) order.push_back(colour);
    size_t place = 0;
    for (const ParkedCar& car : parked)
        for (int seat = 0; seat < car.freeSeats && place < line.size(); ++seat) {
            if (left[car.colour] > 0) {
                --left[car.colour];
            } else {
                const auto later = std::find(toCome.begin(), toCome.end(), car.colour);
                if (later == toCome.end()) break;  // they are on their way to it already
                toCome.erase(later);
            }
            line[place++] = car.colour;
        }
    std::vector<int> pushedBack;
    for (int colour : order)
        for (int& count = left[colour]; count > 0; --count) {
            if (place < line.size())
                line[place++] = colour;
            else
                pushedBack.push_back(colour);
        }
    toCome.insert(toCome.begin(), pushedBack.begin(), pushedBack.end());
}

}  // namespace Proj_Pelk::Rules
