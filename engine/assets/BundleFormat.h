#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class ByteReader;

// A bundle file: a mark, the length of the directory, the directory (the bundle's name, then an entry for each asset),
// and the data. Numbers are little-endian. The pack tool writes it, `Bundle` reads it.

enum class AssetKind : uint8_t { Text, Texture, Atlas, Template, Scene, Sound, Font, Material, Mesh, Clip };

struct BundleEntry {
    std::string path;  // lower case
    AssetKind kind = AssetKind::Text;
    bool differences = false;                   // of each pixel to the one before; undone by `UnpackEntry`
    uint64_t offset = 0, stored = 0, size = 0;  // stored < size: deflated; fonts never are
    uint32_t checksum = 0;                      // of the stored bytes
};

struct BundleInput {
    std::string path;
    AssetKind kind;
    std::string bytes;
};

/// An asset as it lies in a bundle.
struct StoredAsset {
    std::string path;
    uint8_t kind;
    std::string bytes;
    uint64_t size;  // of the asset's own bytes
};

// The same input gives the same bytes. Storing is what takes time.
std::string WriteBundle(std::string_view name, const std::vector<BundleInput>& assets);
StoredAsset StoreAsset(const BundleInput& asset);
std::string JoinAssets(std::string_view name, const std::vector<StoredAsset>& assets);

struct BundleDirectory {
    std::string name;
    std::vector<BundleEntry> entries;
};

/// How many bytes at the front hold the directory; throws when these are no bundle's first bytes.
inline constexpr size_t bundleHeadSize = 8;
size_t BundleDirectorySize(std::string_view head);
/// Offsets come out counted from the bundle's beginning. Throws when an entry lies outside the `total` bytes.
BundleDirectory ReadBundleDirectory(std::string_view directory, uint64_t total);
/// The asset's own bytes; throws when they are damaged.
std::string UnpackEntry(const BundleEntry& entry, std::string_view stored);

// An asset of kind Atlas holds pages, then sprites; a Texture one page and no sprites.
inline constexpr int largestPicture = 8192;
struct StoredPage {
    int32_t width = 0, height = 0;
    std::string_view rgba;  // from the top, not premultiplied
};
/// A page as it lies in the bundle, which is how the graphics card takes it: rows from the bottom, multiplied by alpha
/// so that filtering draws no dark edges, and the smaller copies behind, each half as wide and high as the one before.
struct CardPage {
    int32_t width = 0, height = 0;
    std::string_view bytes;
};
inline constexpr int storedLevels = 4;  // further ones would mix neighbours in an atlas
int LevelsOf(int width, int height);
size_t LevelSize(int width, int height, int level);
size_t StoredPictureSize(int width, int height);
/// The largest copy alone, of `width * height` RGBA pixels.
std::string CardRows(int width, int height, const uint8_t* rgba);
struct StoredSprite {
    std::string name;
    uint32_t page = 0;
    Rect area;  // pixels, from the lower left corner of the page
    Vec2 size, pivot, trim;
    Vec4 border;
};
std::string StoreAtlas(const std::vector<StoredPage>& pages, const std::vector<StoredSprite>& sprites);
std::vector<CardPage> ReadPages(ByteReader& reader);
std::vector<StoredSprite> ReadSprites(ByteReader& reader, size_t pages);

}  // namespace engine
