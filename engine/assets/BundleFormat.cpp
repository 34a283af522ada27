#include "engine/assets/BundleFormat.h"

#include <zlib.h>

#include "engine/assets/Bytes.h"

namespace engine {

namespace {

constexpr uint32_t mark = 0x33424347;  // "GCB3"
constexpr uint32_t largestDirectory = 64 << 20;
constexpr uint64_t largestAsset = uint64_t(1) << 30;

uint32_t Checksum(std::string_view bytes) {
    return static_cast<uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

constexpr int plainDeflate = -15;  // without a sum of its own: the directory has one

void SetEnds(z_stream& stream, std::string_view from, std::string& to) {
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(from.data()));
    stream.avail_in = uInt(from.size());
    stream.next_out = reinterpret_cast<Bytef*>(to.data());
    stream.avail_out = uInt(to.size());
}

bool IsPicture(AssetKind kind) { return kind == AssetKind::Texture || kind == AssetKind::Atlas; }

/// Set in the stored kind of a picture that is kept as differences to the pixel before: soft colours pack better so,
/// flat ones worse.
constexpr uint8_t asDifferences = 0x80;
std::string ToDifferences(std::string bytes) {
    for (size_t i = bytes.size(); i-- > 4;) bytes[i] = char(uint8_t(bytes[i]) - uint8_t(bytes[i - 4]));
    return bytes;
}
void FromDifferences(std::string& bytes) {
    for (size_t i = 4; i < bytes.size(); ++i) bytes[i] = char(uint8_t(bytes[i]) + uint8_t(bytes[i - 4]));
}

constexpr int quick = 3, best = 9;  // of what zlib can do
/// Deflated where that saves at least a tenth.
std::string Deflate(std::string_view bytes, int effort) {
    z_stream stream{};
    if (deflateInit2(&stream, effort, Z_DEFLATED, plainDeflate, 9, Z_DEFAULT_STRATEGY) != Z_OK)
        return std::string(bytes);
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    SetEnds(stream, bytes, packed);
    const bool whole = deflate(&stream, Z_FINISH) == Z_STREAM_END;
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return whole && packed.size() <= bytes.size() / 10 * 9 ? packed : std::string(bytes);
}

}  // namespace

StoredAsset StoreAsset(const BundleInput& asset) {
    StoredAsset stored{Lower(asset.path), static_cast<uint8_t>(asset.kind), {}, asset.bytes.size()};
    if (asset.kind == AssetKind::Font) {  // its letters are read where they lie, and most of them never
        stored.bytes = asset.bytes;
        return stored;
    }
    std::string differences = IsPicture(asset.kind) ? ToDifferences(asset.bytes) : "";
    const bool packsBetter =
        !differences.empty() && Deflate(differences, quick).size() < Deflate(asset.bytes, quick).size();
    stored.bytes = Deflate(packsBetter ? differences : asset.bytes, best);
    if (packsBetter) stored.kind |= asDifferences;
    return stored;
}

std::string JoinAssets(std::string_view name, const std::vector<StoredAsset>& assets) {
    std::string directory, data;
    AppendText(directory, name);
    Append(directory, static_cast<uint32_t>(assets.size()));
    for (const StoredAsset& asset : assets) {
        AppendText(directory, asset.path);
        Append(directory, asset.kind);
        for (const uint64_t number : {uint64_t(data.size()), uint64_t(asset.bytes.size()), asset.size})
            Append(directory, number);
        Append(directory, Checksum(asset.bytes));
        data += asset.bytes;
    }
    std::string bundle;
    Append(bundle, mark);
    Append(bundle, static_cast<uint32_t>(directory.size()));
    return bundle + directory + data;
}

std::string WriteBundle(std::string_view name, const std::vector<BundleInput>& assets) {
    std::vector<StoredAsset> stored;
    for (const BundleInput& asset : assets) stored.push_back(StoreAsset(asset));
    return JoinAssets(name, stored);
}

size_t BundleDirectorySize(std::string_view head) {
    ByteReader reader(head);
    if (reader.Take<uint32_t>() != mark) throw std::runtime_error("is no bundle");
    const auto size = reader.Take<uint32_t>();
    if (size > largestDirectory) throw std::runtime_error("has a damaged directory");
    return size;
}

BundleDirectory ReadBundleDirectory(std::string_view directory, uint64_t total) {
    const uint64_t dataBegin = bundleHeadSize + directory.size();
    ByteReader reader(directory);
    BundleDirectory read;
    read.name = reader.TakeText();
    for (auto count = reader.Take<uint32_t>(); count > 0; --count) {
        BundleEntry& entry = read.entries.emplace_back();
        entry.path = reader.TakeText();
        const auto kind = reader.Take<uint8_t>();
        entry.differences = kind & asDifferences;
        entry.kind = static_cast<AssetKind>(kind & ~asDifferences);
        const auto offset = reader.Take<uint64_t>();
        entry.stored = reader.Take<uint64_t>();
        entry.size = reader.Take<uint64_t>();
        entry.checksum = reader.Take<uint32_t>();
        const uint64_t room = total > dataBegin ? total - dataBegin : 0;
        if (offset > room || entry.stored > room - offset || entry.stored > entry.size || entry.size > largestAsset ||
            entry.size / 1100 > entry.stored)  // no packing is that good: a damaged size must not fill the memory
            throw std::runtime_error("is cut off: \"" + entry.path + "\" lies outside it");
        entry.offset = dataBegin + offset;
    }
    return read;
}

std::string UnpackEntry(const BundleEntry& entry, std::string_view stored) {
    if (stored.size() != entry.stored || Checksum(stored) != entry.checksum)
        throw std::runtime_error("\"" + entry.path + "\" is damaged");
    if (entry.stored == entry.size) return std::string(stored);
    std::string bytes(entry.size, '\0');
    z_stream stream{};
    if (inflateInit2(&stream, plainDeflate) != Z_OK) throw std::runtime_error("can't be unpacked");
    SetEnds(stream, stored, bytes);
    const bool whole = inflate(&stream, Z_FINISH) == Z_STREAM_END && stream.total_out == entry.size;
    inflateEnd(&stream);
    if (!whole) throw std::runtime_error("\"" + entry.path + "\" is damaged");
    if (entry.differences) FromDifferences(bytes);
    return bytes;
}

int LevelsOf(int width, int height) {
    return std::min(storedLevels, int(std::bit_width(unsigned(std::max(width, height)))));
}

size_t LevelSize(int width, int height, int level) {
    return size_t(std::max(1, width >> level)) * size_t(std::max(1, height >> level)) * 4;
}

size_t StoredPictureSize(int width, int height) {
    size_t size = 0;
    for (int level = 0; level < LevelsOf(width, height); ++level) size += LevelSize(width, height, level);
    return size;
}

std::string CardRows(int width, int height, const uint8_t* rgba) {
    const size_t stride = size_t(width) * 4;
    std::string rows(stride * size_t(height), '\0');
    for (int y = 0; y < height; ++y) {
        const uint8_t* from = rgba + size_t(height - 1 - y) * stride;
        auto* to = reinterpret_cast<uint8_t*>(rows.data()) + size_t(y) * stride;
        for (size_t i = 0; i < stride; i += 4) {
            const unsigned alpha = to[i + 3] = from[i + 3];
            for (size_t c = i; c < i + 3; ++c) to[c] = uint8_t((from[c] * alpha + 127) / 255);
        }
    }
    return rows;
}

namespace {

/// Half as wide and high; each pixel is the mean of four.
std::string Half(std::string_view from, int width, int height) {
    const int halfWidth = std::max(1, width / 2), halfHeight = std::max(1, height / 2);
    std::string half(size_t(halfWidth) * size_t(halfHeight) * 4, '\0');
    const auto at = [&](int x, int y, int c) {
        return unsigned(uint8_t(
            from[(size_t(std::min(y, height - 1)) * size_t(width) + size_t(std::min(x, width - 1))) * 4 + size_t(c)]));
    };
    size_t next = 0;
    for (int y = 0; y < halfHeight; ++y)
        for (int x = 0; x < halfWidth; ++x)
            for (int c = 0; c < 4; ++c)
                half[next++] = char((at(2 * x, 2 * y, c) + at(2 * x + 1, 2 * y, c) + at(2 * x, 2 * y + 1, c) +
                                     at(2 * x + 1, 2 * y + 1, c) + 2) /
                                    4);
    return half;
}

void AppendPage(std::string& bytes, const StoredPage& page) {
    Append(bytes, page.width);
    Append(bytes, page.height);
    std::string rows = CardRows(page.width, page.height, reinterpret_cast<const uint8_t*>(page.rgba.data()));
    bytes += rows;
    for (int level = 1; level < LevelsOf(page.width, page.height); ++level) {
        rows = Half(rows, std::max(1, page.width >> (level - 1)), std::max(1, page.height >> (level - 1)));
        bytes += rows;
    }
}

}  // namespace

std::string StoreAtlas(const std::vector<StoredPage>& pages, const std::vector<StoredSprite>& sprites) {
    std::string bytes;
    Append(bytes, static_cast<uint32_t>(pages.size()));
    for (const StoredPage& page : pages) AppendPage(bytes, page);
    Append(bytes, static_cast<uint32_t>(sprites.size()));
    for (const StoredSprite& sprite : sprites) {
        AppendText(bytes, sprite.name);
        Append(bytes, sprite.page);
        for (const float number : {sprite.area.x, sprite.area.y, sprite.area.width, sprite.area.height, sprite.size.x,
                                   sprite.size.y, sprite.pivot.x, sprite.pivot.y, sprite.trim.x, sprite.trim.y,
                                   sprite.border.x, sprite.border.y, sprite.border.z, sprite.border.w})
            Append(bytes, number);
    }
    return bytes;
}

std::vector<CardPage> ReadPages(ByteReader& reader) {
    std::vector<CardPage> pages;
    for (auto count = reader.Take<uint32_t>(); count > 0; --count) {
        CardPage& page = pages.emplace_back();
        page.width = reader.Take<int32_t>();
        page.height = reader.Take<int32_t>();
        if (page.width < 1 || page.height < 1 || page.width > largestPicture || page.height > largestPicture)
            throw std::runtime_error("holds a picture of an impossible size");
        page.bytes = reader.Take(StoredPictureSize(page.width, page.height));
    }
    return pages;
}

std::vector<StoredSprite> ReadSprites(ByteReader& reader, size_t pages) {
    std::vector<StoredSprite> sprites;
    for (auto count = reader.Take<uint32_t>(); count > 0; --count) {
        StoredSprite& sprite = sprites.emplace_back();
        sprite.name = reader.TakeText();
        sprite.page = reader.Take<uint32_t>();
        if (sprite.page >= pages)
            throw std::runtime_error("places the sprite \"" + sprite.name + "\" on a missing page");
        for (float* number : {&sprite.area.x, &sprite.area.y, &sprite.area.width, &sprite.area.height, &sprite.size.x,
                              &sprite.size.y, &sprite.pivot.x, &sprite.pivot.y, &sprite.trim.x, &sprite.trim.y,
                              &sprite.border.x, &sprite.border.y, &sprite.border.z, &sprite.border.w})
            *number = reader.Take<float>();
    }
    return sprites;
}

}  // namespace engine
