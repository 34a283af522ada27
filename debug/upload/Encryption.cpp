#include "debug/upload/Encryption.h"

#include <openssl/evp.h>

#include "engine/assets/AppKeys.h"
#include "framework/tools/Base64.h"

namespace CommonGameModule::Debugger {

namespace {

constexpr size_t block = 8;

std::string EightBytes(const char* setting) {
    const std::string& value = AppKeys::Get(setting);
    if (value.size() != block) throw std::runtime_error(std::string("The setting ") + setting + " needs 8 characters");
    return value;
}

}  // namespace

std::string Encryption::Decrypt(std::string_view enciphered) {
    const auto input = Base64::Decode(enciphered);
    if (!input || input->empty() || input->size() % block != 0) throw std::runtime_error("not an enciphered text");
    // The triple form with one key three times is the plain one, which newer libraries leave out.
    const std::string key = EightBytes("logTextKey"), start = EightBytes("logTextIV"), three = key + key + key;
    const auto bytes = [](const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::string text(input->size() + block, '\0');
    auto* into = reinterpret_cast<unsigned char*>(text.data());
    int length = 0, rest = 0;
    if (!context || !EVP_DecryptInit_ex(context.get(), EVP_des_ede3_cbc(), nullptr, bytes(three), bytes(start)) ||
        !EVP_DecryptUpdate(context.get(), into, &length, bytes(*input), static_cast<int>(input->size())) ||
        !EVP_DecryptFinal_ex(context.get(), into + length, &rest))
        throw std::runtime_error("the text doesn't fit its key");
    text.resize(static_cast<size_t>(length + rest));
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(byteOrderMark)) text.erase(0, byteOrderMark.size());
    return text;
}

}  // namespace CommonGameModule::Debugger
