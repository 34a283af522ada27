#include "framework/packages/BundleEncryption.h"

#include "engine/assets/AppKeys.h"
#include "engine/device/Files.h"
#include "framework/tools/XXTEAHelper.h"

namespace GameFramework {

namespace {

std::string Bytes(const std::string& path) {
    if (auto bytes = engine::Files::Read(path)) return std::move(*bytes);
    throw std::runtime_error("missing file " + path);
}

bool HoldsData(const std::string& bundleName) {
    return std::ranges::any_of(std::array{"data_level", "data_config", "vorq"},
                               [&](const char* part) { return bundleName.find(part) != std::string::npos; });
}

uint8_t MaskOf(const char* setting, const std::string& bundleName) {
    const auto key = static_cast<uint8_t>(AppKeys::Get(setting).at(0));
    return static_cast<uint8_t>(Utf16Length(bundleName)) ^ static_cast<uint8_t>(~key);
}

EncryptResult EncipherWhole(const std::string& path) {
    return {LoadMethod::MemoryHigh, Tools::XXTEAHelper::Encrypt(Bytes(path), AppKeys::Get("bundleKey"))};
}

EncryptResult MaskWhole(const std::string& path, LoadMethod method, uint8_t mask) {
    std::string bytes = Bytes(path);
    ApplyMask(bytes, mask);
    return {method, std::move(bytes)};
}

}  // namespace

void ApplyMask(std::span<char> bytes, uint8_t mask) {
    for (char& byte : bytes) byte = static_cast<char>(byte ^ mask);
}

uint64_t FileOffsetEncryption::HeaderLength(const std::string& bundleName) { return Utf16Length(bundleName) + 128; }

EncryptResult FileOffsetEncryption::Encrypt(const EncryptFileInfo& file, const std::string& key) const {
    if (HoldsData(file.BundleName)) return EncipherWhole(file.FilePath);
    return {LoadMethod::FileOffset, Tools::XXTEAHelper::Disguise(Bytes(file.FilePath), HeaderLength(file.BundleName),
                                                                 key.empty() ? AppKeys::Get("bundleKey") : key)};
}

EncryptResult FileStreamEncryption::Encrypt(const EncryptFileInfo& file, const std::string&) const {
    if (HoldsData(file.BundleName)) return EncipherWhole(file.FilePath);
    return MaskWhole(file.FilePath, LoadMethod::Stream, BundleStream::Mask(file.BundleName));
}

EncryptResult MemoryEncryptionHigh::Encrypt(const EncryptFileInfo& file, const std::string&) const {
    return EncipherWhole(file.FilePath);
}

EncryptResult MemoryEncryptionLow::Encrypt(const EncryptFileInfo& file, const std::string&) const {
    return MaskWhole(file.FilePath, LoadMethod::MemoryLow, Mask(file.BundleName));
}

uint8_t MemoryEncryptionLow::Mask(const std::string& bundleName) { return MaskOf("packageMemoryMask", bundleName); }
uint8_t BundleStream::Mask(const std::string& bundleName) { return MaskOf("packageStreamMask", bundleName); }

BundleStream::BundleStream(const std::string& bundleName, const std::string& path)
    : file(path, std::ios::binary), mask(Mask(bundleName)) {
    if (!file) throw std::runtime_error("can't be opened: " + path);
}

size_t BundleStream::Read(std::span<char> buffer, size_t offset, size_t count) {
    const std::span<char> part = buffer.subspan(offset, count);
    file.read(part.data(), static_cast<std::streamsize>(part.size()));
    const auto got = static_cast<size_t>(file.gcount());
    ApplyMask(part.first(got), mask);
    return got;
}

}  // namespace GameFramework
