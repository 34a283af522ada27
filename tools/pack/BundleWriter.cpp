#include "tools/pack/BundleWriter.h"

#include <filesystem>
#include <future>

#include "engine/base/Json.h"
#include "framework/tools/XXTEAHelper.h"
#include "tools/pack/WholeFiles.h"

namespace fs = std::filesystem;

namespace {

/// Stored as the app's list says: enciphered as a whole (tables), or behind a header that hides what it is.
std::string Sealed(const std::string& name, std::string bytes, const std::string& seed) {
    constexpr size_t headerSize = 512;
    if (seed.empty()) return bytes;
    if (StartsWith(name, "data/")) return GameFramework::Tools::XXTEAHelper::Encrypt(bytes, seed);
    const std::string digest = Digest(bytes);
    std::string header;
    while (header.size() < headerSize) header += digest;
    std::reverse(header.begin(), header.end());
    return GameFramework::Tools::XXTEAHelper::Encrypt(header, seed).substr(0, headerSize) + bytes;
}

}  // namespace

std::string BundleJob::Key() const {
    std::string key;
    for (const PackAsset& asset : assets) key += asset.path + "\n" + asset.key;
    return key;
}

OrderedMap<std::string, PackedBundle> BundleWriter::Write(const std::vector<BundleJob>& jobs,
                                                          const std::string& folder) {
    const std::string indexPath = folder + "/.packed.json";
    OrderedMap<std::string, PackedBundle> before, now;
    if (fs::exists(indexPath)) FromJson(ReadAll(indexPath), before);

    std::vector<std::future<PackedBundle>> running;
    const auto pack = [&](const BundleJob& job, PackedBundle bundle) {
        std::vector<BundleInput> inputs;
        for (const PackAsset& asset : job.assets) {
            try {
                inputs.push_back({asset.path, asset.kind, asset.make()});
            } catch (const std::exception& error) {
                throw std::runtime_error(Format("{0}: {1}", asset.path, error.what()));
            }
        }
        const std::string bytes = Sealed(job.name, WriteBundle(job.name, inputs), seed);
        bundle.md5 = Digest(bytes);
        bundle.size = int64_t(bytes.size());
        Save(folder + "/" + bundle.file, bytes);
        return bundle;
    };
    const size_t most = std::max(1u, std::thread::hardware_concurrency());
    std::vector<std::string> names;
    size_t taken = 0;
    const auto take = [&] {
        try {
            now.Put(names[taken], running[taken].get());
        } catch (const std::exception& error) {
            faults.push_back(error.what());
        }
        ++taken;
    };
    for (const BundleJob& job : jobs) {
        PackedBundle bundle{Digest(toolKey + seed + job.Key()), job.file.empty() ? Digest(job.name) : job.file, "", 0};
        const PackedBundle* old = before.Find(job.name);
        names.push_back(job.name);
        if (old && old->key == bundle.key && fs::exists(folder + "/" + old->file)) {
            ++unchanged;
            running.push_back(std::async(std::launch::deferred, [old = *old] { return old; }));
            continue;
        }
        ++written;
        running.push_back(std::async(std::launch::async, pack, std::cref(job), bundle));
        while (running.size() - taken > most) take();
    }
    while (taken < running.size()) take();
    for (const auto& [name, bundle] : before)
        if (!now.Has(name)) fs::remove(folder + "/" + bundle.file);
    Save(indexPath, ToJson(now));
    return now;
}
