#pragma once
#include "framework/packages/BundleEncryption.h"
#include "framework/packages/PackageManifest.h"

namespace GameFramework {

/// What a package asks while it loads a bundle: how to undo its stored form.
struct DecryptFileInfo {
    std::string BundleName;
    std::string FilePath;
    std::string EncryptedData;  // where it was loaded into memory
    LoadMethod loadMethod = LoadMethod::Plain;
};

class IDecryptionServices {
public:
    virtual ~IDecryptionServices() = default;
    virtual uint64_t LoadFromFileOffset(const DecryptFileInfo& file) const = 0;
    virtual std::string LoadFromMemory(DecryptFileInfo file) const = 0;
    virtual std::unique_ptr<BundleStream> LoadFromStream(const DecryptFileInfo& file) const = 0;
    uint32_t GetManagedReadBufferSize() const { return 1024; }
};

/// For bundles that lie on the device.
class FileDecryptionServices : public IDecryptionServices {
public:
    uint64_t LoadFromFileOffset(const DecryptFileInfo& file) const override {
        return FileOffsetEncryption::HeaderLength(file.BundleName);
    }
    std::string LoadFromMemory(DecryptFileInfo file) const override;
    std::unique_ptr<BundleStream> LoadFromStream(const DecryptFileInfo& file) const override {
        return std::make_unique<BundleStream>(file.BundleName, file.FilePath);
    }
};

/// For bundles that arrive as bytes; there is no file to skip in or to stream from, so that these throw.
class WebDecryptionServices : public IDecryptionServices {
public:
    uint64_t LoadFromFileOffset(const DecryptFileInfo&) const override;
    std::string LoadFromMemory(DecryptFileInfo file) const override;
    std::unique_ptr<BundleStream> LoadFromStream(const DecryptFileInfo&) const override;
};

/// Whether a file came with the app, by the list that came with it: the one in use may be newer.
class GameQueryServices {
public:
    explicit GameQueryServices(const PackageManifest* builtIn) : builtIn(builtIn) {}
    bool Query(const std::string& packageName, const std::string& fileName, const std::string& bundleName) const;

private:
    const PackageManifest* builtIn;  // null where nothing came with it
};

/// No files come to the device in other ways.
class DefaultDeliveryQueryServices {
public:
    bool Query(const std::string&, const std::string&) const { return false; }
};

/// Asks the phone's side whether a file is among the app's own, once for each path.
class StreamingAssetsHelper2 {
public:
    static bool FileExists(const std::string& path);
    /// The activity's "CheckAssetExist".
    static std::function<bool(const std::string&)> CheckAssetExist;

private:
    static inline std::unordered_map<std::string, bool> answers;
};

}  // namespace GameFramework
