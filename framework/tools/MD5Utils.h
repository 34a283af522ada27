#pragma once
#include <cstdint>
#include <string>
#include <string_view>

/// MD5 digests as 32 lower-case hexadecimal digits: to notice changes, never to protect anything.
class MD5Utils {
public:
    static std::string MD5(std::string_view text);
    static std::string MD5ByteFile(std::string_view bytes) { return MD5(bytes); }
    /// Throws `std::filesystem::filesystem_error` for a file that can't be read.
    static std::string MD5File(const std::string& path, int64_t& length);
    static std::string MD5File(const std::string& path);
};
