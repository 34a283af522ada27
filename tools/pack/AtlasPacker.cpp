#include "tools/pack/AtlasPacker.h"

namespace {

constexpr int gap = 4;  // on each side

/// The upper outline of what is placed so far: each step lasts from its x to the next one's.
class Skyline {
public:
    explicit Skyline(int size) : size(size), steps{{0, 0}} {}

    /// Places a box as low as it goes (then as far left), or answers none.
    std::optional<std::pair<int, int>> Place(int width, int height) {
        size_t best = steps.size();
        int bestY = size;
        for (size_t i = 0; i < steps.size() && steps[i].x + width <= size; ++i) {
            int y = 0;
            for (size_t j = i; j < steps.size() && steps[j].x < steps[i].x + width; ++j) y = std::max(y, steps[j].y);
            if (y + height <= size && y < bestY) best = i, bestY = y;
        }
        if (best == steps.size()) return std::nullopt;
        const int x = steps[best].x, end = x + width;
        int behind = 0;
        size_t last = best;
        for (; last < steps.size() && steps[last].x < end; ++last) behind = steps[last].y;
        steps.erase(steps.begin() + ptrdiff_t(best), steps.begin() + ptrdiff_t(last));
        const bool joins = best < steps.size() && steps[best].x == end;
        if (!joins && end < size) steps.insert(steps.begin() + ptrdiff_t(best), {end, behind});
        steps.insert(steps.begin() + ptrdiff_t(best), {x, bestY + height});
        return std::pair{x, bestY};
    }


private:
    struct Step { int x, y; };
    int size;
    std::vector<Step> steps;
};

void PasteWithEdges(Picture& page, const Picture& picture, int x, int y) {
    for (int row = -gap; row < picture.height + gap; ++row)
        for (int column = -gap; column < picture.width + gap; ++column) {
            const uint8_t* from = picture.At(std::clamp(column, 0, picture.width - 1), std::clamp(row, 0, picture.height - 1));
            std::memcpy(page.At(x + column, y + row), from, 4);
        }
}

/// Answers the placement on pages of this size, or none when something doesn't fit.
std::optional<std::vector<PlacedSprite>> Lay(const std::vector<const Sprite*>& ordered, int size, size_t mostPages) {
    std::vector<Skyline> pages;
    std::vector<PlacedSprite> placed;
    for (const Sprite* sprite : ordered) {
        const int width = sprite->picture.width + 2 * gap, height = sprite->picture.height + 2 * gap;
        std::optional<std::pair<int, int>> spot;
        size_t page = 0;
        for (; !spot && page < mostPages; ++page) {
            if (page == pages.size()) pages.emplace_back(size);
            spot = pages[page].Place(width, height);
            if (!spot && width > size) return std::nullopt;
        }
        if (!spot) return std::nullopt;
        placed.push_back({sprite, int(page) - 1, spot->first + gap, spot->second + gap});
    }
    return placed;
}

}  // namespace

PackedAtlas PackAtlas(const std::vector<Sprite>& sprites, int largestPage) {
    std::vector<const Sprite*> ordered;
    for (const Sprite& sprite : sprites) {
        if (std::max(sprite.picture.width, sprite.picture.height) + 2 * gap > largestPage)
            throw std::runtime_error(Format("{0}: {1} x {2} pixels don't fit on an atlas page of {3}", sprite.name,
                                            sprite.picture.width, sprite.picture.height, largestPage));
        ordered.push_back(&sprite);
    }
    std::stable_sort(ordered.begin(), ordered.end(),
                     [](const Sprite* a, const Sprite* b) { return a->picture.height > b->picture.height; });

    std::optional<std::vector<PlacedSprite>> placed;
    int size = 64;
    for (; !(placed = Lay(ordered, size, 1)) && size < largestPage;) size *= 2;
    if (!placed) placed = Lay(ordered, size, sprites.size());

    PackedAtlas atlas;
    std::unordered_map<const Sprite*, PlacedSprite> spots;
    std::vector<int> heights;
    for (const PlacedSprite& spot : *placed) {
        spots.emplace(spot.sprite, spot);
        heights.resize(std::max(heights.size(), size_t(spot.page) + 1));
        heights[size_t(spot.page)] = std::max(heights[size_t(spot.page)], spot.y + spot.sprite->picture.height + gap);
    }
    for (int height : heights) atlas.pages.push_back(Picture::Blank(size, (height + 3) / 4 * 4));
    for (const Sprite& sprite : sprites) {
        const PlacedSprite& spot = atlas.sprites.emplace_back(spots.at(&sprite));
        PasteWithEdges(atlas.pages[size_t(spot.page)], sprite.picture, spot.x, spot.y);
    }
    return atlas;
}
