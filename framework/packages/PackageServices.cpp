#include "framework/packages/PackageServices.h"

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/core/GameFrameworkException.h"
#include "framework/tools/FileCryptoHelper.h"

namespace GameFramework {

std::string FileDecryptionServices::LoadFromMemory(DecryptFileInfo file) const {
    if (file.loadMethod != LoadMethod::MemoryLow) return FileCryptoHelper::ReadFileDecrypted(file.FilePath);
    auto bytes = engine::Files::Read(file.FilePath);
    if (!bytes) throw std::runtime_error("missing file " + file.FilePath);
    ApplyMask(*bytes, MemoryEncryptionLow::Mask(file.BundleName));
    return std::move(*bytes);
}

uint64_t WebDecryptionServices::LoadFromFileOffset(const DecryptFileInfo&) const {
    throw GameFrameworkException("not implemented");
}
std::unique_ptr<BundleStream> WebDecryptionServices::LoadFromStream(const DecryptFileInfo&) const {
    throw GameFrameworkException("not implemented");
}

std::string WebDecryptionServices::LoadFromMemory(DecryptFileInfo file) const {
    if (file.loadMethod != LoadMethod::MemoryLow) return FileCryptoHelper::DecryptBytes(file.EncryptedData);
    ApplyMask(file.EncryptedData, MemoryEncryptionLow::Mask(file.BundleName));
    return std::move(file.EncryptedData);
}

bool GameQueryServices::Query(const std::string&, const std::string& fileName, const std::string& bundleName) const {
    const PackageBundle* bundle = builtIn ? builtIn->Find(bundleName) : nullptr;
    return bundle && bundle->FileName == fileName;
}

std::function<bool(const std::string&)> StreamingAssetsHelper2::CheckAssetExist = [](const std::string& path) {
    return engine::Files::Exists(Device::ContentFolder() + path);
};

bool StreamingAssetsHelper2::FileExists(const std::string& path) {
    const auto known = answers.find(path);
    return known != answers.end() ? known->second : answers[path] = CheckAssetExist(path);
}

}  // namespace GameFramework
