/*
 * Builds a zip archive in memory: local header, name, packed content, then the directory entry
 * with the name again, and the end record. Deflated packs the content, and Numbers writes the
 * header fields byte by byte, so the result doesn't depend on the machine's byte order.
 */
#include "debug/upload/ZipArchive.h"

#include <zlib.h>

namespace CommonGameModule::Debugger {

namespace {

/// As zip files want them: without the head that zlib puts before its bytes.
std::string Deflated(std::string_view content) {
    z_stream stream{};
    // Negative window bits ask zlib for the bare deflate stream, without head or checksum.
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("zip: no memory");
    // With room for the worst case, a single deflate call with Z_FINISH can take the whole input.
    std::string packed(deflateBound(&stream, content.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(content.data()));
    stream.avail_in = static_cast<uInt>(content.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    const int result = deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    // Thrown only after deflateEnd, so that zlib's memory is released on failure too.
    if (result != Z_STREAM_END) throw std::runtime_error("zip: can't be packed");
    return packed;
}

struct Numbers {
    std::string bytes;
    Numbers& Two(uint64_t number) { return Add(number, 2); }
    Numbers& Four(uint64_t number) { return Add(number, 4); }

private:
    Numbers& Add(uint64_t number, int count) {
        // Lowest byte first: Two(0x0102) appends 02, then 01. Higher bytes beyond the count are
        // dropped.
        for (int i = 0; i < count; ++i) bytes += static_cast<char>(number >> (8 * i));
        return *this;
    }
};

}  // namespace

std::string ZipArchive(std::string_view fileName, std::string_view content) {
    // The headers have 32 bits for the size and 16 for the length of the name.
    if (content.size() > UINT32_MAX || fileName.size() > UINT16_MAX) throw std::length_error("zip: too large");
    const std::string packed = Deflated(content);
    // The checksum covers the content before packing.
    const auto crc = crc32_z(0, reinterpret_cast<const Bytef*>(content.data()), content.size());
    constexpr uint64_t utf8Name = 0x800, deflated = 8, version = 20, firstDay = 0x21;  // 1980-01-01
    // Both headers contain this same run of fields, so they can't disagree.
    const auto facts = [&](Numbers& into) -> Numbers& {
        return into.Two(version)
            .Two(utf8Name)
            .Two(deflated)
            .Two(0)
            .Two(firstDay)
            .Four(crc)
            .Four(packed.size())
            .Four(content.size())
            .Two(fileName.size())
            .Two(0);
    };
    Numbers local, entry, end;
    facts(local.Four(0x04034b50));
    facts(entry.Four(0x02014b50).Two(version)).Two(0).Two(0).Two(0).Four(0).Four(0);
    // The directory starts behind header, name and content: with a name of 5 and 20 packed bytes
    // that is 30 + 5 + 20 = 55.
    const size_t directory = local.bytes.size() + fileName.size() + packed.size();
    end.Four(0x06054b50).Two(0).Two(0).Two(1).Two(1).Four(entry.bytes.size() + fileName.size()).Four(directory).Two(0);
    return local.bytes.append(fileName).append(packed).append(entry.bytes).append(fileName).append(end.bytes);
}

}  // namespace CommonGameModule::Debugger
