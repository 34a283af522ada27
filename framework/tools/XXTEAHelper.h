#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace GameFramework::Tools {

/// The XXTEA cipher as the app's files, bundles and peers use it: the whole content is one block of little-endian words
/// with the length as its last word. It hides content from a glance and protects nothing.
class XXTEAHelper {
public:
    /// The key text takes part with its first 8 UTF-16 units. Empty data stays empty.
    static std::string Encrypt(std::string_view data, std::string_view keyText) {
        return EncryptBytes(data, KeyBytes(keyText));
    }
    /// Throws when the length that comes out can't be right: a wrong key or damaged data, as a rule.
    static std::string Decrypt(std::string_view data, std::string_view keyText) {
        return DecryptBytes(data, KeyBytes(keyText));
    }

    static std::string EncryptBytes(std::string_view data, std::string_view key);
    static std::string DecryptBytes(std::string_view data, std::string_view key);

    /// The same behind a header that hides what it is: whoever reads it skips that many bytes.
    static std::string Disguise(std::string_view data, size_t headerLength, std::string_view keyText);

    /// In place; fewer than two words stay as they are. A short key is filled up with zeros.
    static void Encrypt(std::span<uint32_t> words, std::span<const uint32_t> key);
    static void Decrypt(std::span<uint32_t> words, std::span<const uint32_t> key);

private:
    static std::string KeyBytes(std::string_view keyText);
};

}  // namespace GameFramework::Tools
