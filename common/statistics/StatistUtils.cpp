#include "common/statistics/StatistUtils.h"

#include <zlib.h>

#include "framework/tools/Base64.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule {

namespace {

constexpr int gzipFormat = MAX_WBITS + 16;
constexpr size_t largestText = 64 << 20;  // a damaged record must not fill the memory

Bytef* In(std::string_view bytes) { return reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data())); }

}  // namespace

std::string StatistUtils::GZipCompressString(std::string_view text) {
    return text.empty() ? std::string() : Base64::Encode(Compress(text));
}

std::string StatistUtils::GZipDecompressString(const std::string& text) {
    if (text.empty()) return {};
    try {
        const auto bytes = Base64::Decode(text);
        if (!bytes) throw std::runtime_error("no Base64");
        return Decompress(*bytes);
    } catch (const std::exception& error) {
        CLog::Warning("解压缩出错: " + std::string(error.what()));
        return text;
    }
}

std::string StatistUtils::Compress(std::string_view bytes) {
    z_stream stream{};
    // The quickest level: records are saved while a game runs, and the others make them hardly smaller.
    if (deflateInit2(&stream, Z_BEST_SPEED, Z_DEFLATED, gzipFormat, 9, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("GZip can't be started");
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = In(bytes);
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = In(packed);
    stream.avail_out = static_cast<uInt>(packed.size());
    const int result = deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    if (result != Z_STREAM_END) throw std::runtime_error("GZip failed");
    return packed;
}

std::string StatistUtils::Decompress(std::string_view bytes) {
    z_stream stream{};
    if (inflateInit2(&stream, gzipFormat) != Z_OK) throw std::runtime_error("GZip can't be started");
    stream.next_in = In(bytes);
    stream.avail_in = static_cast<uInt>(bytes.size());
    std::string text;
    int result = Z_OK;
    while (result == Z_OK && text.size() < largestText) {
        std::array<char, 16384> block;
        stream.next_out = reinterpret_cast<Bytef*>(block.data());
        stream.avail_out = block.size();
        result = inflate(&stream, Z_NO_FLUSH);
        text.append(block.data(), block.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    if (result != Z_STREAM_END) throw std::runtime_error("no whole GZip");
    return text;
}

}  // namespace CommonGameModule
