#pragma once
#include <string>
#include <string_view>

namespace CommonGameModule::Debugger {

/// Reads short settings that are kept enciphered: Base64 of DES in CBC mode, padded after PKCS#7, over UTF-8. Key and
/// start value are the device's settings "logTextKey" and "logTextIV".
struct Encryption {
    /// Throws where the text isn't one of those.
    static std::string Decrypt(std::string_view enciphered);
    /// For the build that writes them. Throws without a key.
    static std::string Encrypt(std::string_view text);
};

}  // namespace CommonGameModule::Debugger
