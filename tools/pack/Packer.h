#pragma once
#include "tools/pack/GameWriters.h"
#include "tools/pack/models/ModelPacker.h"
#include "tools/pack/StyleSheet.h"
#include "tools/pack/SvgPainter.h"

/// Turns the content folder into what the app reads: one bundle with everything built in, and the games. The same input
/// gives the same bytes; what hasn't changed since the last run is left alone.
class Packer {
public:
    /// What the games are packed for.
    struct Target {
        bool web = false;     // for a mini-game platform, which loads them from the web
        std::string package;  // as packages, enciphered like this; see `PackageForm`
    };
    Packer(std::string contentFolder, std::string outputFolder) : Packer(contentFolder, outputFolder, Target()) {}
    Packer(std::string contentFolder, std::string outputFolder, const Target& target);

    /// Prints what it does. Answers the number of things that are wrong.
    int Run();

private:
    /// A file of the content, by its path below the game's folder.
    struct Source {
        std::string path, file;
    };
    using Sources = std::vector<Source>;
    /// A sprite of another atlas.
    struct Same {
        std::string sprite, file;
    };
    struct Atlas {
        std::string name, bundle;  // "Home", "uiatlas/home.spriteatlas"
        Sources sources;
        std::vector<DrawnSprite> sprites;            // without pixels
        OrderedMap<std::string, SpriteWish> wanted;  // without a picture yet
        OrderedMap<std::string, Same> same;          // by the name that it gets here
        bool isLate = false;                         // opened when its first picture is wanted, and not with a template
    };

    void PackBuiltIn();
    PackedGame ReadGame(const std::string& folder);
    std::vector<BundleJob> MakeJobs(const Sources& sources, const std::vector<std::string>& styleFiles);
    void AddVariant(PackedGame& game, const std::string& variant, const Sources& sources);
    std::vector<Atlas> FindAtlases(const Sources& sources);
    void FindSame(std::vector<Atlas>& atlases);
    std::vector<PackAsset> MakeAssets(const Sources& sources, std::vector<Atlas>& atlases,
                                      const std::vector<std::string>& styleFiles);
    PackAsset MakeTemplate(const Source& source, AssetKind kind, const StyleSheet& styles, std::vector<Atlas>& atlases);
    std::vector<PackAsset> MakeModels(const Sources& sources, StyleSheet& styles);
    PackAsset MakeAtlas(const Atlas& atlas);
    void CopyPlainFiles();
    Sources FilesBelow(const std::string& folder) const;
    std::vector<std::string> StyleFiles(const std::vector<std::string>& folders) const;
    void Complain(const std::string& what);

    std::string content, output;
    const bool isWeb, isPackage;
    std::unique_ptr<BundleWriter> writer;
    std::unique_ptr<GameWriter> games;
    SvgPainter painter;
    std::unique_ptr<ModelPacker> models;
    std::vector<Atlas> kit;  // what every game may use
    std::vector<std::string> placeholders, faults;
};
