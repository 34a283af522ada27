#include "tools/pack/AtlasPacker.h"

#include "engine/base/Random.h"

namespace {

DrawnSprite Filled(int number, int width, int height) {
    DrawnSprite sprite{std::to_string(number), width, height, Picture::Blank(width, height)};
    std::fill(sprite.picture.rgba.begin(), sprite.picture.rgba.end(), uint8_t(number % 255 + 1));
    return sprite;
}

}  // namespace

TEST(AtlasPacker, KeepsEverySpriteWholeAndApart) {
    std::vector<DrawnSprite> sprites;
    Random random(7);
    for (int i = 0; i < 150; ++i) sprites.push_back(Filled(i, random.Range(1, 180), random.Range(1, 180)));
    const PackedAtlas atlas = PackAtlas(sprites, 1024);
    ASSERT_EQ(atlas.sprites.size(), sprites.size());
    EXPECT_GT(atlas.pages.size(), 1u);
    for (size_t i = 0; i < sprites.size(); ++i) {
        const PlacedSprite& placed = atlas.sprites[i];
        const Picture& page = atlas.pages[size_t(placed.page)];
        for (const int x : {placed.x - 4, placed.x, placed.x + sprites[i].width + 3})  // its edges reach 4 pixels out
            for (const int y : {placed.y - 4, placed.y, placed.y + sprites[i].height + 3}) {
                ASSERT_TRUE(x >= 0 && y >= 0 && x < page.width && y < page.height) << i;
                EXPECT_EQ(*page.At(x, y), i % 255 + 1) << i;
            }
    }
    EXPECT_THROW(PackAtlas({Filled(1, 1020, 4)}, 1024), std::runtime_error);
}

TEST(Picture, TransparentPixelsTakeTheColoursAround) {
    Picture picture = Picture::Blank(33, 9);
    const uint8_t red[] = {200, 10, 20, 255};
    std::memcpy(picture.At(30, 4), red, 4);
    SpreadColours(picture);
    for (const int x : {0, 17, 32}) {
        EXPECT_EQ(picture.At(x, 0)[0], 200) << x;
        EXPECT_EQ(picture.At(x, 0)[3], 0) << x;
    }
}
