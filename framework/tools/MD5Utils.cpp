#include "framework/tools/MD5Utils.h"

#include <openssl/evp.h>

#include <filesystem>
#include <fstream>

#include "framework/tools/CLog.h"

namespace {

class Digest {
public:
    Digest() : context(EVP_MD_CTX_new(), EVP_MD_CTX_free) {
        if (!context || !EVP_DigestInit_ex(context.get(), EVP_md5(), nullptr))
            throw std::runtime_error("no MD5 on this device");
    }
    void Add(std::string_view bytes) { EVP_DigestUpdate(context.get(), bytes.data(), bytes.size()); }
    std::string Hex() {
        static constexpr char digits[] = "0123456789abcdef";
        unsigned char bytes[16];
        EVP_DigestFinal_ex(context.get(), bytes, nullptr);
        std::string text;
        for (unsigned char byte : bytes) text += digits[byte >> 4], text += digits[byte & 15];
        return text;
    }

private:
    std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> context;
};

}  // namespace

std::string MD5Utils::MD5(std::string_view text) {
    try {
        Digest digest;
        digest.Add(text);
        return digest.Hex();
    } catch (const std::exception& error) {
        CLog::Error(
            Format("MD5计算发生异常[{0}] [{1}]", text.size(), error.what()));  // the text may be a player's record
        return "";
    }
}

std::string MD5Utils::MD5File(const std::string& path, int64_t& length) {
    length = static_cast<int64_t>(std::filesystem::file_size(path));
    std::ifstream file(path, std::ios::binary);
    Digest digest;
    std::vector<char> buffer(1 << 16);
    while (file.read(buffer.data(), static_cast<std::streamsize>(buffer.size())) || file.gcount() > 0)
        digest.Add({buffer.data(), static_cast<size_t>(file.gcount())});
    if (!file.eof())
        throw std::filesystem::filesystem_error("cannot read", path, std::make_error_code(std::errc::io_error));
    return digest.Hex();
}

std::string MD5Utils::MD5File(const std::string& path) {
    int64_t length;
    return MD5File(path, length);
}
