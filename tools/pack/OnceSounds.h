#pragma once
#include "tools/pack/BundleWriter.h"

/// Short sounds that the phone's own player takes, from files of their own: all below "Audio/Once".
class OnceSounds {
public:
    /// `path` as the tables of sounds name it ("Audio/Once/Click.wav"), and its recipe.
    static bool IsOne(const std::string& path) { return StartsWith(Lower(path), "audio/once/"); }
    void Add(const std::string& path, const std::string& recipe);

    /// The files, by the names that the app asks for.
    std::vector<BundleJob> Jobs() const;
    /// The table of their lengths, which the app can't hear by itself.
    PackAsset Table() const;
    bool Empty() const { return sounds.Empty(); }

private:
    OrderedMap<std::string, std::string> sounds;
};
