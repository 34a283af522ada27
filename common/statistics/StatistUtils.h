#pragma once
#include <string>
#include <string_view>

#include "engine/base/Json.h"

namespace CommonGameModule {

/// Saved texts in GZip and Base64.
struct StatistUtils {
    static std::string GZipCompressString(std::string_view text);
    /// A text that isn't packed comes back as it is, with a warning.
    static std::string GZipDecompressString(const std::string& text);
    /// Throws for what is no GZip, or is cut off.
    static std::string Decompress(std::string_view bytes);
    static std::string Compress(std::string_view bytes);

    /// Reads a record from its packed text, or from plain JSON. False, and unchanged, for anything else.
    template <class Record>
    static bool ReadRecord(const std::string& text, Record& into) {
        return FromJson(text.starts_with('{') ? text : GZipDecompressString(text), into);
    }
};
using ActivityUtils = StatistUtils;

}  // namespace CommonGameModule
