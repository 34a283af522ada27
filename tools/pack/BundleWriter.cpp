#include "tools/pack/BundleWriter.h"

#include <deque>
#include <filesystem>
#include <thread>

#include "engine/base/Json.h"
#include "tools/pack/WholeFiles.h"

namespace fs = std::filesystem;

std::string BundleJob::Key() const {
    std::string key = isRaw ? "raw\n" : "";
    for (const PackAsset& asset : assets) key += asset.path + "\n" + asset.key;
    return key;
}

namespace {

/// A bundle on its way.
struct Unfinished {
    const BundleJob& job;
    PackedBundle bundle;
    std::vector<StoredAsset> assets;
    std::vector<std::string> faults;  // one for each asset, mostly empty

    bool IsSound() const { return std::ranges::all_of(faults, &std::string::empty); }
};

/// Calls `work` for 0 to `count` - 1, on all cores.
void OnAllCores(size_t count, const std::function<void(size_t)>& work) {
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> team;
    for (size_t i = 0; i < std::min<size_t>(count, std::max(1u, std::thread::hardware_concurrency())); ++i)
        team.emplace_back([&] {
            for (size_t taken = next++; taken < count; taken = next++) work(taken);
        });
}

}  // namespace

OrderedMap<std::string, PackedBundle> BundleWriter::Write(const std::vector<BundleJob>& jobs, const std::string& folder,
                                                          const BundleForm& form) {
    const std::string indexPath = folder + "/.packed.json";
    OrderedMap<std::string, PackedBundle> before, now;
    if (fs::exists(indexPath)) FromJson(ReadAll(indexPath), before);

    std::deque<Unfinished> all;
    std::vector<std::pair<Unfinished*, size_t>> missing;  // assets to be made
    std::vector<Unfinished*> changed;
    for (const BundleJob& job : jobs) {
        PackedBundle bundle{Digest(toolKey + form.Key() + job.Key()), job.file.empty() ? Digest(job.name) : job.file,
                            "", 0, 0};
        const PackedBundle* old = before.Find(job.name);
        if (old && old->key == bundle.key && fs::exists(folder + "/" + old->file)) {
            ++unchanged;
            all.push_back({job, *old, {}, {}});
            continue;
        }
        ++written;
        const size_t count = job.assets.size();
        all.push_back({job, bundle, std::vector<StoredAsset>(count), std::vector<std::string>(count)});
        changed.push_back(&all.back());
        for (size_t i = 0; i < count; ++i) missing.emplace_back(&all.back(), i);
    }
    OnAllCores(missing.size(), [&](size_t next) {
        const auto [each, i] = missing[next];
        const PackAsset& asset = each->job.assets[i];
        try {
            each->assets[i] = each->job.isRaw ? StoredAsset{{}, {}, asset.make(), {}}
                                              : StoreAsset({asset.path, asset.kind, asset.make()});
        } catch (const std::exception& error) {
            each->faults[i] = Format("{0}: {1}", asset.path, error.what());
        }
    });
    OnAllCores(changed.size(), [&](size_t next) {
        Unfinished& each = *changed[next];
        if (!each.IsSound()) return;
        try {
            const BundleForm::Stored stored = each.job.isRaw
                                                  ? BundleForm::Stored{std::move(each.assets.front().bytes)}
                                                  : form.Store(each.job.name, JoinAssets(each.job.name, each.assets));
            each.bundle.md5 = Digest(stored.bytes);
            each.bundle.size = int64_t(stored.bytes.size());
            each.bundle.loadMethod = stored.loadMethod;
            if (form.NamesFilesByContent()) each.bundle.file = each.bundle.md5;
            Save(folder + "/" + each.bundle.file, stored.bytes);
        } catch (const std::exception& error) {
            each.faults = {error.what()};
        }
    });
    for (const Unfinished& each : all) {
        if (each.IsSound()) now.Put(each.job.name, each.bundle);
        std::ranges::copy_if(each.faults, std::back_inserter(faults), std::not_fn(&std::string::empty));
    }
    std::set<std::string> files;
    for (const auto& [name, bundle] : now) files.insert(bundle.file);
    for (const auto& [name, bundle] : before)
        if (!files.contains(bundle.file)) fs::remove(folder + "/" + bundle.file);
    Save(indexPath, ToJson(now));
    return now;
}
