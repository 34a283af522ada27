#pragma once
#include "engine/assets/BundleFormat.h"
#include "tools/pack/StyleSheet.h"
#include "tools/pack/SvgPainter.h"

/// Turns the content folder into what the app reads: one bundle with everything built in, and for each game its bundles
/// and their list. The same input gives the same bytes; what hasn't changed since the last run is left alone.
class Packer {
public:
    Packer(std::string contentFolder, std::string outputFolder);

    /// Prints what it does. Answers the number of things that are wrong.
    int Run();

private:
    /// A file of the content, by its path below the game's folder.
    struct Source {
        std::string path, file;
    };
    using Sources = std::vector<Source>;
    struct Atlas {
        std::string name, bundle;  // "Home", "uiatlas/home.spriteatlas"
        Sources sources;
        std::vector<Sprite> sprites;  // without pixels
        OrderedMap<std::string, SpriteWish> wanted;  // without a picture yet
    };
    /// One asset, and how to make its bytes when they are needed.
    struct Asset {
        std::string path;
        AssetKind kind;
        std::string key;  // changes with everything that the bytes depend on
        std::function<std::string()> make;
        std::set<std::string> needs;  // bundles
        std::vector<std::string> wants;  // assets by short name or path, whose bundles it needs, too
    };
    struct PackedBundle {
        std::string key, file, md5;
        int64_t size = 0;
        FIELDS(key, file, md5, size)
    };
    struct BundleJob {
        std::string name;
        std::vector<std::string> otherNames;
        std::vector<Asset> assets;
    };

    void PackBuiltIn();
    void PackGame(const std::string& folder);
    std::vector<Atlas> FindAtlases(const Sources& sources);
    std::vector<Asset> MakeAssets(const Sources& sources, std::vector<Atlas>& atlases, const std::vector<std::string>& styleFiles);
    Asset MakeTemplate(const Source& source, AssetKind kind, const StyleSheet& styles, std::vector<Atlas>& atlases);
    Asset MakeAtlas(const Atlas& atlas);
    /// Writes those that have changed and answers all; files of bundles that are gone are removed.
    OrderedMap<std::string, PackedBundle> WriteBundles(const std::vector<BundleJob>& jobs, const std::string& folder);
    void CopyPlainFiles();
    Sources FilesBelow(const std::string& folder) const;
    std::vector<std::string> StyleFiles(const std::vector<std::string>& folders) const;
    void Complain(const std::string& what);

    std::string content, output, toolKey;
    SvgPainter painter;
    std::vector<Atlas> kit;  // what every game may use
    std::vector<std::string> placeholders, faults;
    int written = 0, unchanged = 0;
};
