#include "framework/tools/XXTEAHelper.h"

#include <bit>

#include "engine/assets/Digest.h"

namespace GameFramework::Tools {

static_assert(std::endian::native == std::endian::little, "words and bytes are taken for the same memory");

namespace {

constexpr uint32_t delta = 0x9E3779B9;
using Key = std::array<uint32_t, 4>;

/// Words that lie in a byte buffer.
struct Words {
    char* bytes;
    uint32_t Get(size_t i) const {
        uint32_t word;
        std::memcpy(&word, bytes + 4 * i, 4);
        return word;
    }
    void Set(size_t i, uint32_t word) { std::memcpy(bytes + 4 * i, &word, 4); }
};

inline uint32_t Mix(uint32_t y, uint32_t z, uint32_t sum, size_t p, const Key& key) {
    return (((z >> 5) ^ (y << 2)) + ((y >> 3) ^ (z << 4))) ^ ((sum ^ y) + (key[(p & 3) ^ ((sum >> 2) & 3)] ^ z));
}

void Encipher(Words v, size_t n, const Key& key) {
    if (n < 2) return;
    uint32_t sum = 0, z = v.Get(n - 1);
    for (size_t round = 6 + 52 / n; round > 0; --round) {
        sum += delta;
        uint32_t current = v.Get(0);
        for (size_t p = 0; p + 1 < n; ++p) {
            const uint32_t y = v.Get(p + 1);
            z = current + Mix(y, z, sum, p, key);
            v.Set(p, z);
            current = y;
        }
        z = current + Mix(v.Get(0), z, sum, n - 1, key);
        v.Set(n - 1, z);
    }
}

void Decipher(Words v, size_t n, const Key& key) {
    if (n < 2) return;
    uint32_t y = v.Get(0);
    for (uint32_t sum = static_cast<uint32_t>(6 + 52 / n) * delta; sum != 0; sum -= delta) {
        uint32_t current = v.Get(n - 1);
        for (size_t p = n - 1; p > 0; --p) {
            const uint32_t z = v.Get(p - 1);
            y = current - Mix(y, z, sum, p, key);
            v.Set(p, y);
            current = z;
        }
        y = current - Mix(y, v.Get(n - 1), sum, 0, key);
        v.Set(0, y);
    }
}

Key MakeKey(const void* bytes, size_t length) {
    Key key{};
    std::memcpy(key.data(), bytes, std::min(length, sizeof key));
    return key;
}

}  // namespace

std::string XXTEAHelper::EncryptBytes(std::string_view data, std::string_view key) {
    if (data.empty()) return {};
    const size_t words = (data.size() + 3) / 4 + 1;
    std::string block;
    block.reserve(words * 4);
    block = data;
    block.resize(words * 4);
    Words v{block.data()};
    v.Set(words - 1, static_cast<uint32_t>(data.size()));
    Encipher(v, words, MakeKey(key.data(), key.size()));
    return block;
}

std::string XXTEAHelper::DecryptBytes(std::string_view data, std::string_view key) {
    if (data.empty()) return {};
    const size_t words = (data.size() + 3) / 4;
    std::string block(data);
    block.resize(words * 4);
    Words v{block.data()};
    Decipher(v, words, MakeKey(key.data(), key.size()));
    const uint32_t length = v.Get(words - 1);
    if (length > block.size()) throw std::runtime_error("the deciphered length lies outside the data");
    block.resize(length);
    return block;
}

std::string XXTEAHelper::Disguise(std::string_view data, size_t headerLength, std::string_view keyText) {
    const std::string digest = engine::Digest(data);
    std::string header;
    while (header.size() < headerLength) header += digest;
    header.resize(headerLength);
    std::reverse(header.begin(), header.end());
    return Encrypt(header, keyText).substr(0, headerLength).append(data);
}

void XXTEAHelper::Encrypt(std::span<uint32_t> words, std::span<const uint32_t> key) {
    Encipher({reinterpret_cast<char*>(words.data())}, words.size(), MakeKey(key.data(), key.size_bytes()));
}

void XXTEAHelper::Decrypt(std::span<uint32_t> words, std::span<const uint32_t> key) {
    Decipher({reinterpret_cast<char*>(words.data())}, words.size(), MakeKey(key.data(), key.size_bytes()));
}

std::string XXTEAHelper::KeyBytes(std::string_view keyText) {
    const std::u16string units = ToUtf16(keyText);
    return {reinterpret_cast<const char*>(units.data()), units.size() * 2};
}

}  // namespace GameFramework::Tools
