#include "tools/pack/BundleWriter.h"

#include <filesystem>
#include <future>

#include "engine/base/Json.h"
#include "tools/pack/WholeFiles.h"

namespace fs = std::filesystem;

std::string BundleJob::Key() const {
    std::string key = isRaw ? "raw\n" : "";
    for (const PackAsset& asset : assets) key += asset.path + "\n" + asset.key;
    return key;
}

OrderedMap<std::string, PackedBundle> BundleWriter::Write(const std::vector<BundleJob>& jobs, const std::string& folder,
                                                          const BundleForm& form) {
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
        const BundleForm::Stored stored = job.isRaw ? BundleForm::Stored{std::move(inputs.front().bytes)}
                                                    : form.Store(job.name, WriteBundle(job.name, inputs));
        bundle.md5 = Digest(stored.bytes);
        bundle.size = int64_t(stored.bytes.size());
        bundle.loadMethod = stored.loadMethod;
        if (form.NamesFilesByContent()) bundle.file = bundle.md5;
        Save(folder + "/" + bundle.file, stored.bytes);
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
        PackedBundle bundle{Digest(toolKey + form.Key() + job.Key()), job.file.empty() ? Digest(job.name) : job.file,
                            "", 0, 0};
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
    std::set<std::string> files;
    for (const auto& [name, bundle] : now) files.insert(bundle.file);
    for (const auto& [name, bundle] : before)
        if (!files.contains(bundle.file)) fs::remove(folder + "/" + bundle.file);
    Save(indexPath, ToJson(now));
    return now;
}
