#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace GameFramework::Tools {

/// The texts that the game server exchanges. The forms are the server's: it hides them from a glance, no more.
class AES {
public:
    /// AES-128-CBC in Base64. The key text is cut or filled up with "0" to 16 characters and serves as the start block,
    /// too. None, and client error 1008 (1007 for `Decrypt`), when it fails.
    static std::optional<std::string> Encrypt(std::string_view text, std::string_view key);
    static std::optional<std::string> Decrypt(std::string_view base64, std::string_view key);

    /// Shifts characters by a number; for the key that the server sends with its time. Keeps 30 characters.
    static std::string Encode(std::string_view text, int64_t key);
    /// The empty text for what was made with another key, as a rule.
    static std::string Decode(std::string_view base64, int64_t key);
};

}  // namespace GameFramework::Tools
