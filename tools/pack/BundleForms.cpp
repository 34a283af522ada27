#include "tools/pack/BundleForms.h"

#include <filesystem>

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/tools/XXTEAHelper.h"
#include "tools/pack/WholeFiles.h"

using namespace GameFramework;

BundleForm::Stored SealedForm::Store(const std::string& name, std::string bytes) const {
    constexpr size_t headerSize = 512;
    if (StartsWith(name, "data/")) return {Tools::XXTEAHelper::Encrypt(bytes, seed)};
    if (forWeb) return {std::move(bytes)};
    return {Tools::XXTEAHelper::Disguise(bytes, headerSize, seed)};
}

namespace {

const OrderedMap<std::string, std::shared_ptr<const IEncryptionServices>>& Services() {
    static const OrderedMap<std::string, std::shared_ptr<const IEncryptionServices>> services = {
        {"plain", nullptr},
        {"offset", std::make_shared<FileOffsetEncryption>()},
        {"stream", std::make_shared<FileStreamEncryption>()},
        {"high", std::make_shared<MemoryEncryptionHigh>()},
        {"low", std::make_shared<MemoryEncryptionLow>()}};
    return services;
}

}  // namespace

PackageForm::PackageForm(const std::string& name) : service(name) {
    const auto* found = Services().Find(name);
    if (!found) throw std::runtime_error("there is no encryption \"" + name + "\"; choose among\n" + Choice());
    encryption = *found;
}

std::string PackageForm::Choice() {
    std::string text;
    for (const auto& [name, each] : Services()) text += Format("  {0}  {1}\n", name, each ? each->Description() : "");
    return text;
}

BundleForm::Stored PackageForm::Store(const std::string& name, std::string bytes) const {
    if (!encryption) return {std::move(bytes)};
    const std::string built = std::filesystem::temp_directory_path() / ("bundle-" + Device::NewGuid());
    const std::shared_ptr<void> end(nullptr, [&built](void*) { Files::Remove(built); });
    Save(built, bytes);
    EncryptResult stored = encryption->Encrypt({NameOf(name), built});
    return {std::move(stored.bytes), static_cast<int>(stored.loadMethod)};
}
