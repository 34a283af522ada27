#include "framework/tools/AES.h"

#include <openssl/evp.h>

#include "framework/tools/AppHooks.h"
#include "framework/tools/Base64.h"
#include "framework/tools/CLog.h"
#include "framework/tools/StringTools.h"

namespace GameFramework::Tools {

namespace {

constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";  // the server's texts begin with it

std::string NormalizeKey(std::string_view key) {
    std::u16string units = ToUtf16(key);
    units.resize(16, u'0');
    std::string bytes = FromUtf16(units);
    if (bytes.size() != 16) throw std::invalid_argument("a key needs 16 single-byte characters");
    return bytes;
}

std::string Cipher(std::string_view input, const std::string& key, bool encrypt) {
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    const auto bytes = [](auto& text) { return reinterpret_cast<unsigned char*>(const_cast<char*>(text.data())); };
    std::string output(input.size() + 16, '\0');
    int length = 0, rest = 0;
    if (!context || !EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, bytes(key), bytes(key), encrypt) ||
        !EVP_CipherUpdate(context.get(), bytes(output), &length, bytes(input), static_cast<int>(input.size())) ||
        !EVP_CipherFinal_ex(context.get(), bytes(output) + length, &rest))
        throw std::runtime_error("the cipher refuses this text or key");
    output.resize(static_cast<size_t>(length + rest));
    return output;
}

/// What a failure tells is the same both ways.
template <class F>
std::optional<std::string> Reported(int code, F&& work) {
    try {
        return work();
    } catch (const std::exception& error) {
        appHooks.reportClientError(code, error.what());
        engine::Log::Error(error.what());
        return std::nullopt;
    }
}

/// Adds to every character, within 16 bits, and turns the text round.
std::u16string Shifted(std::u16string text, int64_t shift) {
    for (char16_t& c : text) c = static_cast<char16_t>(c + shift);
    std::reverse(text.begin(), text.end());
    return text;
}

}  // namespace

std::optional<std::string> AES::Encrypt(std::string_view text, std::string_view key) {
    return Reported(1008, [&] {
        return Base64::Encode(Cipher(std::string(byteOrderMark) + std::string(text), NormalizeKey(key), true));
    });
}

std::optional<std::string> AES::Decrypt(std::string_view base64, std::string_view key) {
    return Reported(1007, [&] {
        const auto bytes = Base64::Decode(base64);
        if (!bytes) throw std::invalid_argument("not Base64");
        return StringTools::DecodeText(Cipher(*bytes, NormalizeKey(key), false));
    });
}

std::string AES::Encode(std::string_view text, int64_t key) {
    std::u16string units = ToUtf16(text);
    units.resize(std::min<size_t>(units.size(), 30));
    const std::u16string length = {static_cast<char16_t>(u'0' + units.size() / 10),
                                   static_cast<char16_t>(u'0' + units.size() % 10)};
    return Base64::Encode(FromUtf16(Shifted(length + Shifted(units, key % 26), key / 26 % 26)));
}

std::string AES::Decode(std::string_view base64, int64_t key) {
    try {
        const auto bytes = Base64::Decode(base64);
        if (!bytes) throw std::invalid_argument("not Base64");
        const std::u16string units = Shifted(ToUtf16(*bytes), -(key / 26 % 26));
        const auto length = ParseInt(FromUtf16(units.substr(0, 2)));
        if (!length) throw std::invalid_argument("The original length cannot be parsed.");
        const std::u16string text = Shifted(units.substr(2), -(key % 26));
        if (*length < 0 || static_cast<size_t>(*length) > text.size())
            throw std::out_of_range("The text is shorter than its length.");
        return FromUtf16(text.substr(0, static_cast<size_t>(*length)));
    } catch (const std::exception& error) {
        CLog::NetLog(std::string("Decoding error: ") + error.what());
        return "";
    }
}

}  // namespace GameFramework::Tools
