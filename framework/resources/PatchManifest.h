#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// One bundle of a game's bundle list.
struct PatchElement {
    std::string EName;           // as the game asks for it
    std::string ObfuscatorName;  // the stored file, below the list's folder or the common one
    std::string MD5;
    uint64_t Size = 0;
    int Version = 0;
    bool IsEncrypAB = false;
    FIELDS(EName, ObfuscatorName, MD5, Size, Version, IsEncrypAB)

    /// How the names of files begin that several games use: their folder lies in the app, beside those of the games.
    static constexpr std::string_view Common = "common/";

    /// Its line in the list, with the version.
    std::string GetFileString() const;
};

/// A game's bundle list, "ABFiles.txt": a header line, then one line a bundle, fields between "|". It is never changed
/// after reading.
class PatchManifest {
public:
    PatchManifest() = default;
    /// Throws where the header, a number or a doubled name makes the list useless; an empty text is an empty list.
    explicit PatchManifest(std::string_view text);

    const PatchElement* Find(std::string_view name) const { return elements.Find(name); }
    bool TryGetValue(std::string_view name, PatchElement& element) const;
    bool ContainsByBundleName(std::string_view name) const { return elements.Has(name); }
    bool ContainsByMD5(const PatchElement& element) const;
    /// 0: the same version; 1: the given one is newer, or new here; 2: this list's is newer.
    int CheckVer(const PatchElement& element) const;

    const OrderedMap<std::string, PatchElement>& DicPatchInfo() const { return elements; }
    /// The key of the enciphered config bundles. Never log it.
    const std::string& RandomSeed() const { return seed; }

    bool IsEncrypAB = false;
    int RefusedFiles = 0;  // left out, as they would lie outside the list's folder
    int ResourceVersion = 0;
    std::string ResourceVersionData;

private:
    OrderedMap<std::string, PatchElement> elements;
    std::string seed;
};

/// The server's "AppVersionInfo.txt".
struct AppVersionInfo {
    int CoreResVersion = 0;
    std::string CoreResURL;
    int CommonResVersion = 0;
    std::string CommonResURL;
    FIELDS(CoreResVersion, CoreResURL, CommonResVersion, CommonResURL)
};

}  // namespace GameFramework
