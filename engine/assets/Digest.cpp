#include "engine/assets/Digest.h"

#include <openssl/evp.h>

namespace engine {

std::string Digest(std::string_view bytes) {
    std::array<unsigned char, 16> digest;
    EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    std::string text;
    for (const unsigned char byte : digest)
        for (const int half : {byte >> 4, byte & 15}) text += "0123456789abcdef"[half];
    return text;
}

}  // namespace engine
