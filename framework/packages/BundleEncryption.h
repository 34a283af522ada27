#pragma once
#include <cstdint>
#include <fstream>
#include <memory>
#include <string>
#include <vector>

namespace GameFramework {

/// How a package's bundle is stored. The number stands in the package's manifest.
enum class LoadMethod : uint8_t {
    Plain,
    FileOffset,  // behind a header that the loader skips
    MemoryHigh,  // enciphered as a whole
    Stream,      // every byte masked, read piece by piece
    MemoryLow    // every byte masked, read at once
};

struct EncryptFileInfo {
    std::string BundleName;
    std::string FilePath;
};
struct EncryptResult {
    LoadMethod loadMethod = LoadMethod::Plain;
    std::string bytes;  // to store in place of the file
};

/// What builds of packages choose from: turns a freshly built bundle into its stored form. Throws where the file can't
/// be read. The masks are settings, shared by whoever builds and whoever loads.
class IEncryptionServices {
public:
    virtual ~IEncryptionServices() = default;
    /// Strength and cost, for whoever chooses.
    virtual const char* Description() const = 0;
    /// The key is for the header of `FileOffsetEncryption` alone; an empty one is the bundle key.
    virtual EncryptResult Encrypt(const EncryptFileInfo& file, const std::string& key = {}) const = 0;
};

/// These two encipher bundles of data as a whole.
class FileOffsetEncryption : public IEncryptionServices {
public:
    const char* Description() const override { return "加密强度低，消耗小"; }
    EncryptResult Encrypt(const EncryptFileInfo& file, const std::string& key = {}) const override;
    static uint64_t HeaderLength(const std::string& bundleName);
};
class FileStreamEncryption : public IEncryptionServices {
public:
    const char* Description() const override { return "加密强度中，消耗一般"; }
    EncryptResult Encrypt(const EncryptFileInfo& file, const std::string& key = {}) const override;
};
class MemoryEncryptionHigh : public IEncryptionServices {
public:
    const char* Description() const override { return "加密强度高，消耗大"; }
    EncryptResult Encrypt(const EncryptFileInfo& file, const std::string& key = {}) const override;
};
class MemoryEncryptionLow : public IEncryptionServices {
public:
    const char* Description() const override { return "加密强度一般，消耗一般"; }
    EncryptResult Encrypt(const EncryptFileInfo& file, const std::string& key = {}) const override;
    static uint8_t Mask(const std::string& bundleName);
};

/// Reads a bundle that was stored as a stream.
class BundleStream {
public:
    /// Throws where the file can't be opened.
    BundleStream(const std::string& bundleName, const std::string& path);
    /// Fills a part of the buffer, and answers how many bytes came.
    size_t Read(std::span<char> buffer, size_t offset, size_t count);
    static uint8_t Mask(const std::string& bundleName);

private:
    std::ifstream file;
    uint8_t mask;
};

void ApplyMask(std::span<char> bytes, uint8_t mask);

}  // namespace GameFramework
