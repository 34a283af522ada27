#include "framework/tools/Base64.h"

#include <openssl/evp.h>

std::string Base64::Encode(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4, '\0');  // the terminating zero lands on the string's own
    EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), reinterpret_cast<const unsigned char*>(bytes.data()),
                    static_cast<int>(bytes.size()));
    return text;
}

std::optional<std::string> Base64::Decode(std::string_view text) {
    std::string packed;
    for (char c : text)
        if (std::string_view(" \t\r\n").find(c) == std::string_view::npos) packed += c;
    const size_t end = packed.find_last_not_of('=') + 1, padding = packed.size() - end;
    // The library takes "=" anywhere and drops what it thinks is an end of its own.
    const bool sound = std::all_of(packed.begin(), packed.begin() + static_cast<ptrdiff_t>(end), [](char c) {
        return std::isalnum(static_cast<unsigned char>(c)) || c == '+' || c == '/';
    });
    if (!sound || packed.size() % 4 != 0 || padding > 2) return std::nullopt;
    std::string bytes(packed.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                        reinterpret_cast<const unsigned char*>(packed.data()), static_cast<int>(packed.size())) < 0)
        return std::nullopt;
    bytes.resize(bytes.size() - padding);
    return bytes;
}
