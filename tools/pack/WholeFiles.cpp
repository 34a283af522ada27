#include "tools/pack/WholeFiles.h"

#include <openssl/evp.h>

#include "engine/device/Files.h"

std::string ReadAll(const std::string& path) {
    std::optional<std::string> bytes = Files::Read(path);
    if (!bytes) throw std::runtime_error(path + ": can't be read");
    return std::move(*bytes);
}

void Save(const std::string& path, std::string_view bytes) {
    if (!Files::Write(path, bytes)) throw std::runtime_error(path + ": can't be written");
}

std::string Digest(std::string_view bytes) {
    std::array<unsigned char, 16> digest;
    EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    std::string text;
    for (const unsigned char byte : digest)
        for (const int half : {byte >> 4, byte & 15}) text += "0123456789abcdef"[half];
    return text;
}
