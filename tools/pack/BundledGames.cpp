#include "engine/assets/AppKeys.h"
#include "framework/tools/XXTEAHelper.h"
#include "tools/pack/GameWriters.h"
#include "tools/pack/WholeFiles.h"

namespace {

constexpr const char* common = "common/";  // for what several games use; `PatchElement::Common` in the app
constexpr const char* firstPack = "firstpack.engine3d";

/// One bundle with the assets of several, which stay where they are for loads that don't look into it.
void AddFirstPack(PackedGame& game, const std::vector<std::string>& carried) {
    BundleJob pack{firstPack, {}, {}};
    const auto isCarried = [&](const std::string& name) {
        return std::ranges::count(carried, name) > 0 && std::ranges::count(game.variants, name) == 0;
    };
    for (BundleJob& job : game.jobs) {
        if (isCarried(job.name) && !job.isRaw) {
            pack.assets.insert(pack.assets.end(), job.assets.begin(), job.assets.end());
            pack.needs.insert(job.needs.begin(), job.needs.end());
        }
        // What needs a carried one finds it in the pack, too, and doesn't open it twice.
        if (std::erase_if(job.needs, isCarried) > 0) job.needs.insert(pack.name);
    }
    std::erase_if(pack.needs, isCarried);
    pack.needs.erase(pack.name);
    if (!pack.assets.empty()) game.jobs.push_back(std::move(pack));
}

/// What the app's bundle manager reads first of a game.
BundleJob Manifest(const PackedGame& game) {
    std::string text;
    for (const std::string& variant : game.variants) text += "*" + variant + "\n";
    for (const BundleJob& job : game.jobs)
        if (!job.needs.empty()) text += job.name + "|" + Join({job.needs.begin(), job.needs.end()}, "|") + "\n";
    return {game.name, {}, {{"assetbundlemanifest", AssetKind::Text, text, [text] { return text; }, {}, {}}}};
}

}  // namespace

void BundledGames::Write(std::vector<PackedGame> games, const std::string& root, BundleWriter& writer) {
    const SealedForm sealed(seed, forWeb);
    const BundleForm plain;
    const BundleForm& form = seed.empty() ? plain : sealed;
    for (PackedGame& game : games) {
        if (!carried.empty()) AddFirstPack(game, carried);
        game.jobs.push_back(Manifest(game));
    }

    const auto alike = [](const BundleJob& job) { return job.name + "\n" + job.Key(); };
    std::map<std::string, int> users;
    for (const PackedGame& game : games)
        for (const BundleJob& job : game.jobs)
            if (!job.isRaw) ++users[alike(job)];

    OrderedMap<std::string, std::string> keys;  // of the shared ones: one of each name
    std::vector<BundleJob> shared;
    for (const PackedGame& game : games)
        for (const BundleJob& job : game.jobs)
            if (users[alike(job)] > 1 && keys.Add(job.name, job.Key())) shared.push_back(job);
    const auto packedOnce = writer.Write(shared, root + common, form);

    for (PackedGame& game : games) {
        std::string list = "1|1.0.0|0" + (seed.empty() ? "" : "|" + seed);
        const auto add = [&list](const BundleJob& job, const PackedBundle* bundle, std::string_view place) {
            std::vector<std::string> names = job.otherNames;
            names.insert(names.begin(), job.name);
            for (size_t i = 0; bundle && i < names.size(); ++i)
                list += Format("\n{0}|{1}{2}|{3}|{4}", names[i], place, bundle->file, bundle->md5, bundle->size);
        };
        std::vector<BundleJob> own;
        for (BundleJob& job : game.jobs) {
            const std::string* key = keys.Find(job.name);
            if (key && *key == job.Key())
                add(job, packedOnce.Find(job.name), common);
            else
                own.push_back(std::move(job));
        }
        const auto packed = writer.Write(own, root + game.name, form);
        for (const BundleJob& job : own) add(job, packed.Find(job.name), "");
        Save(root + game.name + "/ABFiles.txt",
             GameFramework::Tools::XXTEAHelper::Encrypt(list, AppKeys::Get("bundleKey")));
    }
}
