#include "tools/pack/OnceSounds.h"

#include "engine/base/Json.h"
#include "tools/pack/SoundRecipe.h"
#include "tools/pack/WholeFiles.h"

namespace {

/// The table as the app reads it.
struct OnceSound {
    std::string Name, Length;
    FIELDS(Name, Length)
};
struct Lengths {
    std::vector<OnceSound> AudioInfos;
    FIELDS(AudioInfos)
};

/// Seconds of a WAV file.
double LengthOf(const std::string& wave) {
    constexpr size_t headSize = 44, rateAt = 28;
    uint32_t bytesPerSecond = 0;
    std::memcpy(&bytesPerSecond, wave.data() + rateAt, sizeof bytesPerSecond);
    return double(wave.size() - headSize) / bytesPerSecond;
}

}  // namespace

void OnceSounds::Add(const std::string& path, const std::string& recipe) { sounds.Add(path, recipe); }

std::vector<BundleJob> OnceSounds::Jobs() const {
    std::vector<BundleJob> jobs;
    for (const auto& [path, recipe] : sounds) {
        const size_t name = path.rfind('/') + 1;
        BundleJob job{Lower(path.substr(0, name)) + path.substr(name), {}, {}};
        job.file = job.name;
        job.isRaw = true;
        job.assets.push_back({Lower(path),
                              AssetKind::Sound,
                              FileDigest(recipe),
                              [recipe = recipe] { return RenderSound(ReadAll(recipe)); },
                              {},
                              {}});
        jobs.push_back(std::move(job));
    }
    return jobs;
}

PackAsset OnceSounds::Table() const {
    PackAsset table{"data/config/onceaudioconfig.json", AssetKind::Text, "", nullptr, {}, {}};
    for (const auto& [path, recipe] : sounds) table.key += path + FileDigest(recipe);
    table.make = [sounds = sounds] {
        Lengths table;
        for (const auto& [path, recipe] : sounds)
            table.AudioInfos.push_back({path, ToText(LengthOf(RenderSound(ReadAll(recipe))))});
        return ToJson(table);
    };
    return table;
}
