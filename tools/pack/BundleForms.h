#pragma once
#include "framework/packages/BundleEncryption.h"

/// How bundles are stored. As they are, where nothing else is said.
class BundleForm {
public:
    virtual ~BundleForm() = default;
    struct Stored {
        std::string bytes;
        int loadMethod = 0;
    };
    virtual Stored Store(const std::string& /*name*/, std::string bytes) const { return {std::move(bytes)}; }
    /// Changes with what `Store` makes.
    virtual std::string Key() const { return {}; }
    /// Whether a new content gets a new file, beside which an older one may still be in use.
    virtual bool NamesFilesByContent() const { return false; }
};

/// As the app's list of bundles says: tables enciphered as a whole, all else behind a header that hides what it is. A
/// mini-game platform loads bundles from the web, whole and without a header.
class SealedForm : public BundleForm {
public:
    SealedForm(std::string seed, bool forWeb) : seed(std::move(seed)), forWeb(forWeb) {}
    Stored Store(const std::string& name, std::string bytes) const override;
    std::string Key() const override { return seed + (forWeb ? "web" : ""); }

private:
    const std::string seed;
    const bool forWeb;
};

/// Bundles of a package, as one of the encryption services makes them; plain without one.
class PackageForm : public BundleForm {
public:
    /// "plain", "offset", "stream", "high" or "low". Throws for another name.
    explicit PackageForm(const std::string& service);
    Stored Store(const std::string& name, std::string bytes) const override;
    std::string Key() const override { return "package " + service; }
    bool NamesFilesByContent() const override { return true; }
    /// A line for each service, for whoever chooses.
    static std::string Choice();

    /// By which packages know a bundle: it can be a file's name, too.
    static std::string NameOf(const std::string& bundle) { return Replace(bundle, "/", "_"); }

private:
    const std::string service;
    std::shared_ptr<const GameFramework::IEncryptionServices> encryption;
};
