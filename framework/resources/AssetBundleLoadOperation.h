#pragma once
#include "engine/assets/Bundle.h"

namespace GameFramework {

struct LoadedAssetBundle;

/// What the callers of the bundle manager wait on, frame by frame: `co_await Until([op] { return op->IsDone(); })`. It
/// ends in any case; one that failed, or was given up, has no result.
class AssetBundleLoadOperation {
public:
    virtual ~AssetBundleLoadOperation() = default;
    /// Steps it; false once it needs no further step.
    virtual bool Update() = 0;
    virtual bool IsDone() const = 0;
    /// From 0 to 1; below 1 it tells how much of the bundle has come.
    virtual float Progress() const = 0;
    /// Whether it ended without a result.
    virtual bool Failed() const { return false; }
    virtual void GiveUp() = 0;
    virtual const std::string& BundleName() const = 0;
};

class AssetBundleLoadAssetOperation : public AssetBundleLoadOperation {
public:
    virtual Asset* GetAsset() const = 0;
    template <class T>
    T* GetAsset() const {
        return dynamic_cast<T*>(GetAsset());
    }
};

class AssetBundleLoadBundleOperation : public AssetBundleLoadOperation {
public:
    virtual Bundle* GetAssetBundle() const = 0;
};

/// Waits until its bundle is open; then for what its kind begins with it.
template <class Base>
class BundleWaiter : public Base {
public:
    explicit BundleWaiter(std::string bundleName) : m_AssetBundleName(std::move(bundleName)) {}
    bool Update() override;
    bool IsDone() const override { return failed || Finished(); }
    bool Failed() const override { return failed; }
    float Progress() const override;
    void GiveUp() override { failed = true; }
    const std::string& BundleName() const override { return m_AssetBundleName; }

protected:
    /// Called once, with the open bundle.
    virtual void Begin(Bundle& bundle) = 0;
    virtual bool Finished() const = 0;

    std::string m_AssetBundleName;

private:
    bool failed = false;
};

class AssetBundleLoadOperationFull final : public BundleWaiter<AssetBundleLoadBundleOperation> {
public:
    using BundleWaiter::BundleWaiter;
    Bundle* GetAssetBundle() const override { return bundle.Get(); }

protected:
    void Begin(Bundle& opened) override { bundle = &opened, finished = true; }
    bool Finished() const override { return finished; }

private:
    Ref<Bundle> bundle;
    bool finished = false;
};

class AssetBundleLoadAssetOperationFull : public BundleWaiter<AssetBundleLoadAssetOperation> {
public:
    AssetBundleLoadAssetOperationFull(std::string bundleName, std::string assetName, const std::type_info& type)
        : BundleWaiter(std::move(bundleName)), m_AssetName(std::move(assetName)), m_Type(&type) {}
    Asset* GetAsset() const override { return Finished() ? m_Request->Value().Get() : nullptr; }
    using AssetBundleLoadAssetOperation::GetAsset;

protected:
    void Begin(Bundle& bundle) override { m_Request = bundle.LoadLater(m_AssetName, *m_Type); }
    bool Finished() const override { return m_Request && m_Request->Ready(); }
    std::optional<Later<Ref<Asset>>> m_Request;

private:
    std::string m_AssetName;
    const std::type_info* m_Type;
};

/// Reads the game's manifest and hands it to the bundle manager.
class AssetBundleLoadManifestOperation final : public AssetBundleLoadAssetOperationFull {
public:
    explicit AssetBundleLoadManifestOperation(std::string bundleName);
    bool Update() override;
};

class AssetBundleLoadLevelOperation final : public BundleWaiter<AssetBundleLoadOperation> {
public:
    AssetBundleLoadLevelOperation(std::string bundleName, std::string levelName, bool isAdditive)
        : BundleWaiter(std::move(bundleName)), m_LevelName(std::move(levelName)), m_IsAdditive(isAdditive) {}
    /// Goes on until the scene stands: while it is stepped, the bundle manager leaves its bundle open.
    bool Update() override;
    bool Failed() const override { return BundleWaiter::Failed() || (loaded.Ready() && !loaded.Value()); }

protected:
    void Begin(Bundle& bundle) override;
    bool Finished() const override { return loaded.Ready(); }

private:
    std::string m_LevelName;
    bool m_IsAdditive;
    bool begun = false;
    Later<bool> loaded;
};

// --- opening one bundle ---

/// Polled by the bundle manager until it is done; then `m_assetBundle` is the bundle, or null when it can't be opened.
class BundleRequest {
public:
    virtual ~BundleRequest() = default;
    virtual bool IsDone() = 0;
    /// Whether it could not be fetched; a file that is no bundle isn't meant.
    virtual bool IsError() const { return false; }
    virtual float Progress() const { return m_assetBundle ? 1.f : 0.f; }
    Ref<Bundle> m_assetBundle;
};

/// From a file, at a byte offset.
class FileBundleRequest final : public BundleRequest {
public:
    FileBundleRequest(std::string path, size_t offset) : path(std::move(path)), offset(offset) {}
    /// Opens it inside the call, so a request that nobody polls any more leaves no open bundle.
    bool IsDone() override;

private:
    std::string path;
    size_t offset;
};

/// From an address, read whole; deciphered where there is a cipher.
class WebBundleRequest : public BundleRequest {
public:
    WebBundleRequest(std::string name, const std::string& address);
    ~WebBundleRequest() override;
    bool IsDone() override;
    bool IsError() const override;
    float Progress() const override;

protected:
    virtual std::string Decipher(std::string bytes) const { return bytes; }

private:
    struct Download;
    std::string name;
    std::unique_ptr<Download> download;
};

/// A config bundle. Without a key it is the framework's own.
class EncryptedBundleRequest final : public WebBundleRequest {
public:
    EncryptedBundleRequest(std::string name, const std::string& address, std::string key)
        : WebBundleRequest(std::move(name), address), key(std::move(key)) {}

protected:
    std::string Decipher(std::string bytes) const override;

private:
    std::string key;
};

}  // namespace GameFramework
