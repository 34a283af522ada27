#include "tools/pack/AtlasPacker.h"

namespace {

constexpr int gap = 4;  // on each side

/// The upper outline of what is placed so far: each step lasts from its x to the next one's.
class Skyline {
public:
    Skyline(int pageWidth, int pageHeight) : pageWidth(pageWidth), pageHeight(pageHeight), steps{{0, 0}} {}

    /// Places a box as low as it goes (then as far left), or answers none.
    std::optional<std::pair<int, int>> Place(int width, int height) {
        size_t best = steps.size();
        int bestY = pageHeight;
        for (size_t i = 0; i < steps.size() && steps[i].x + width <= pageWidth; ++i) {
            int y = 0;
            for (size_t j = i; j < steps.size() && steps[j].x < steps[i].x + width; ++j) y = std::max(y, steps[j].y);
            if (y + height <= pageHeight && y < bestY) best = i, bestY = y;
        }
        if (best == steps.size()) return std::nullopt;
        const int x = steps[best].x, end = x + width;
        int behind = 0;
        size_t last = best;
        for (; last < steps.size() && steps[last].x < end; ++last) behind = steps[last].y;
        steps.erase(steps.begin() + ptrdiff_t(best), steps.begin() + ptrdiff_t(last));
        const bool joins = best < steps.size() && steps[best].x == end;
        if (!joins && end < pageWidth) steps.insert(steps.begin() + ptrdiff_t(best), {end, behind});
        steps.insert(steps.begin() + ptrdiff_t(best), {x, bestY + height});
        return std::pair{x, bestY};
    }

private:
    struct Step {
        int x, y;
    };
    int pageWidth, pageHeight;
    std::vector<Step> steps;
};

void PasteWithEdges(Picture& page, const Picture& picture, int x, int y) {
    for (int row = -gap; row < picture.height + gap; ++row)
        for (int column = -gap; column < picture.width + gap; ++column) {
            const uint8_t* from =
                picture.At(std::clamp(column, 0, picture.width - 1), std::clamp(row, 0, picture.height - 1));
            std::memcpy(page.At(x + column, y + row), from, 4);
        }
}

using Sprites = std::vector<const DrawnSprite*>;

/// Places all that fits on one page, of that width and up to that height. Those that don't are left in `sprites`.
std::vector<PlacedSprite> Lay(Sprites& sprites, int width, int height, int page) {
    Skyline outline(width, height);
    std::vector<PlacedSprite> placed;
    std::erase_if(sprites, [&](const DrawnSprite* sprite) {
        const auto spot = outline.Place(sprite->picture.width + 2 * gap, sprite->picture.height + 2 * gap);
        if (spot) placed.push_back({sprite, page, spot->first + gap, spot->second + gap});
        return spot.has_value();
    });
    return placed;
}

int HeightOf(const std::vector<PlacedSprite>& placed) {
    int height = 0;
    for (const PlacedSprite& spot : placed) height = std::max(height, spot.y + spot.sprite->picture.height + gap);
    return (height + 3) / 4 * 4;
}

struct Page {
    int width = 0, height = 0;
    std::vector<PlacedSprite> placed;
};

/// The smallest page that holds all, found by trying: each pixel of it is shipped, unpacked and kept in memory. Where
/// none does, the largest is filled as far as it goes.
Page TakePage(Sprites& sprites, int largest, int number) {
    Page best;
    const auto tall = [](const DrawnSprite* a, const DrawnSprite* b) { return a->picture.height > b->picture.height; };
    const auto large = [](const DrawnSprite* a, const DrawnSprite* b) {
        return std::max(a->picture.width, a->picture.height) > std::max(b->picture.width, b->picture.height);
    };
    for (const auto& order :
         std::initializer_list<std::function<bool(const DrawnSprite*, const DrawnSprite*)>>{tall, large}) {
        std::stable_sort(sprites.begin(), sprites.end(), order);
        for (int width = std::min(64, largest); width <= largest; width += width < 512 ? 32 : 128) {
            Sprites left = sprites;
            std::vector<PlacedSprite> placed = Lay(left, width, largest, number);
            const int height = HeightOf(placed);
            if (left.empty() && (!best.width || width * height < best.width * best.height))
                best = {width, height, std::move(placed)};
        }
    }
    if (best.width) {
        sprites.clear();
        return best;
    }
    std::vector<PlacedSprite> placed = Lay(sprites, largest, largest, number);
    return {largest, HeightOf(placed), std::move(placed)};
}

}  // namespace

PackedAtlas PackAtlas(const std::vector<DrawnSprite>& sprites, int largestPage) {
    Sprites left;
    for (const DrawnSprite& sprite : sprites) {
        if (std::max(sprite.picture.width, sprite.picture.height) + 2 * gap > largestPage)
            throw std::runtime_error(Format("{0}: {1} x {2} pixels don't fit on an atlas page of {3}", sprite.name,
                                            sprite.picture.width, sprite.picture.height, largestPage));
        left.push_back(&sprite);
    }
    PackedAtlas atlas;
    std::unordered_map<const DrawnSprite*, PlacedSprite> spots;
    do {
        const Page page = TakePage(left, largestPage, int(atlas.pages.size()));
        atlas.pages.push_back(Picture::Blank(page.width, page.height));
        for (const PlacedSprite& spot : page.placed) spots.emplace(spot.sprite, spot);
    } while (!left.empty());
    for (const DrawnSprite& sprite : sprites) {
        const PlacedSprite& spot = atlas.sprites.emplace_back(spots.at(&sprite));
        PasteWithEdges(atlas.pages[size_t(spot.page)], sprite.picture, spot.x, spot.y);
    }
    return atlas;
}
