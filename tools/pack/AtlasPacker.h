#pragma once
#include "tools/pack/SvgPainter.h"

struct PlacedSprite {
    const DrawnSprite* sprite;
    int page, x, y;
};

struct PackedAtlas {
    std::vector<Picture> pages;
    std::vector<PlacedSprite> sprites;  // in the order given
};

/// Lays sprites out on as few and as small pages as needed, always in the same way for the same input. Edges are
/// repeated outwards so that scaled-down pictures don't bleed into each other. Throws when a sprite fits on no page.
PackedAtlas PackAtlas(const std::vector<DrawnSprite>& sprites, int largestPage = 2048);
