/*
 * Turns short texts into Base64 of DES-CBC and back, with key and start value fetched from the
 * app's keys on each call. Both directions go through Run, which differs only by a flag. Failures
 * come out as std::runtime_error, so callers need a catch around either direction.
 */
#include "debug/upload/Encryption.h"

#include <openssl/evp.h>

#include "engine/assets/AppKeys.h"
#include "framework/tools/Base64.h"

namespace CommonGameModule::Debugger {

namespace {

constexpr size_t block = 8;

std::string EightBytes(const char* setting) {
    const std::string& value = AppKeys::Get(setting);
    // DES takes a key and a start value of exactly 8 bytes; the size counts bytes, so a non-ASCII
    // character takes more than one.
    if (value.size() != block) throw std::runtime_error(std::string("The setting ") + setting + " needs 8 characters");
    return value;
}

/// Throws where the text doesn't fit the key.
std::string Run(std::string_view input, bool enciphers) {
    // The triple form with one key three times is the plain one, which newer libraries leave out.
    const std::string key = EightBytes("logTextKey"), start = EightBytes("logTextIV"), three = key + key + key;
    const auto bytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 8 bytes, so one extra block is enough room.
    std::string output(input.size() + block, '\0');
    auto* into = reinterpret_cast<unsigned char*>(output.data());
    // Update writes the whole blocks and Final the last one behind them. Enciphering 10 bytes
    // gives 8 + 8 = 16.
    int length = 0, rest = 0;
    if (!context ||
        !EVP_CipherInit_ex(context.get(), EVP_des_ede3_cbc(), nullptr, bytes(three), bytes(start), enciphers) ||
        !EVP_CipherUpdate(context.get(), into, &length, bytes(input), static_cast<int>(input.size())) ||
        !EVP_CipherFinal_ex(context.get(), into + length, &rest))
        throw std::runtime_error("the text doesn't fit its key");
    output.resize(static_cast<size_t>(length + rest));
    return output;
}

}  // namespace

std::string Encryption::Decrypt(std::string_view enciphered) {
    const auto input = Base64::Decode(enciphered);
    // Padding makes even an empty text one block long, so no input or a broken block can't come
    // from Encrypt.
    if (!input || input->empty() || input->size() % block != 0) throw std::runtime_error("not an enciphered text");
    std::string text = Run(*input, false);
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(byteOrderMark)) text.erase(0, byteOrderMark.size());
    return text;
}

std::string Encryption::Encrypt(std::string_view text) { return Base64::Encode(Run(text, true)); }

}  // namespace CommonGameModule::Debugger
