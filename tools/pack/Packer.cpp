#include "tools/pack/Packer.h"

#include <cstdio>
#include <filesystem>

#include "engine/assets/AppKeys.h"
#include "engine/base/Json.h"
#include "engine/device/Files.h"
#include "tools/pack/BuildFacts.h"
#include "tools/pack/FontFile.h"
#include "tools/pack/MeshFile.h"
#include "tools/pack/MusicFile.h"
#include "tools/pack/OnceSounds.h"
#include "tools/pack/SoundRecipe.h"
#include "tools/pack/TableParts.h"
#include "tools/pack/WholeFiles.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* bundleEnding = ".engine3d";
constexpr const char* platform = "Android";
const std::string variantFolder = "variants/";

/// What a file becomes, by its ending.
struct FileKind {
    const char *ending, *becomes;
    AssetKind kind;
};
constexpr FileKind fileKinds[] = {
    {".jpg.svg", ".jpg", AssetKind::Texture},  // for code that asks for it by that ending
    {".wav.json", ".wav", AssetKind::Sound},  {".mat.json", ".mat", AssetKind::Material},
    {".otf.json", ".otf", AssetKind::Font},   {".anim.json", ".anim", AssetKind::Clip},
    {".obj", ".mesh", AssetKind::Mesh},       {".svg", ".png", AssetKind::Texture},
    {".png", ".png", AssetKind::Texture},     {".xml", ".prefab", AssetKind::Template},
};

FileKind KindOf(const std::string& path) {
    if (StartsWith(Lower(path), "scene/") && EndsWith(path, ".xml")) return {".xml", ".unity", AssetKind::Scene};
    for (const FileKind& kind : fileKinds)
        if (EndsWith(Lower(path), kind.ending)) return kind;
    return {"", "", AssetKind::Text};
}

std::string AssetPath(const std::string& path) {
    const FileKind kind = KindOf(path);
    return Lower(path.substr(0, path.size() - std::strlen(kind.ending))) + kind.becomes;
}

/// game.json
struct GameSettings {
    std::string name;
    FIELDS(name)
};

/// A table may lie in several files: what "data/config/Texts/fish.json" holds belongs to "data/config/Texts.json".
/// Answers the latter's path for the former's, else nothing.
std::string TableOfPart(const std::string& path) {
    const std::string tables = "data/config/";
    const size_t end =
        StartsWith(path, tables) && EndsWith(path, ".json") ? path.find('/', tables.size()) : std::string::npos;
    return end == std::string::npos ? "" : path.substr(0, end) + ".json";
}

/// The names of the bundles that come in a pack before all others; mostly there is none.
std::vector<std::string> FirstPack(const std::string& file) {
    std::vector<std::string> names;
    if (const auto text = Files::Read(file))
        if (std::string error; !FromJson(*text, names, &error)) throw std::runtime_error(file + ": " + error);
    return names;
}

std::string RenderTexture(const SvgPainter& painter, const std::string& file) {
    const Picture picture = painter.Draw(file).front().picture;
    return StoreAtlas(
        {{picture.width, picture.height, {reinterpret_cast<const char*>(picture.rgba.data()), picture.rgba.size()}}},
        {});
}

}  // namespace

Packer::Packer(std::string contentFolder, std::string outputFolder, const Target& target)
    : content(std::move(contentFolder)),
      output(std::move(outputFolder)),
      isWeb(target.web),
      isPackage(!target.package.empty()),
      painter(content + "/style") {
    // A new tool or other colours may change everything.
    writer =
        std::make_unique<BundleWriter>(Digest(FileDigest("/proc/self/exe") + ReadAll(content + "/style/colours.json") +
                                              ReadAll(content + "/style/defs.svg")));
    if (target.package.empty())
        games = std::make_unique<BundledGames>(AppKeys::Has("bundleSeed") ? AppKeys::Get("bundleSeed") : "", target.web,
                                               FirstPack(content + "/builtin/firstpack.json"));
    else
        games = std::make_unique<PackagedGames>(target.package);
    models = std::make_unique<ModelPacker>(ModelStyle::Read(
        content + "/style/models.json", [this](std::string_view name) { return painter.Colour(name); }));
}

void Packer::Complain(const std::string& what) { faults.push_back(what); }

Packer::Sources Packer::FilesBelow(const std::string& folder) const {
    Sources found;
    if (!fs::is_directory(folder)) return found;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().filename().string()[0] != '.')
            found.push_back({fs::relative(entry.path(), folder).string(), entry.path().string()});
    std::sort(found.begin(), found.end(), [](const Source& a, const Source& b) { return a.path < b.path; });
    return found;
}

PackAsset Packer::MakeTemplate(const Source& source, AssetKind kind, const StyleSheet& styles,
                               std::vector<Atlas>& atlases) {
    const auto findAtlas = [&](const std::string& sprite, std::vector<Atlas>& among) -> Atlas* {
        const std::string name = sprite.substr(0, std::min(sprite.size(), sprite.rfind('/')));
        for (Atlas& atlas : among)
            if (EqualNoCase(atlas.name, name)) return &atlas;
        return nullptr;
    };
    PackAsset asset{AssetPath(source.path), kind, "", nullptr, {}, {}};
    StyleSheet::Result expanded = styles.Expand(source.file, fs::path(source.path).stem().string());
    for (const SpriteWish& wish : expanded.missing) {
        const std::string name = wish.name.substr(wish.name.rfind('/') + 1);
        if (const Atlas* known = findAtlas(wish.name, kit)) {
            std::string similar;
            for (const DrawnSprite& sprite : known->sprites)
                if (StartsWith(sprite.name, name.substr(0, name.find('-', name.find('-') + 1))))
                    similar += " " + sprite.name;
            Complain(Format("{0}: there is no \"{1}\"; similar ones:{2}", source.file, wish.name, similar));
        } else if (Atlas* atlas = findAtlas(wish.name, atlases))
            atlas->wanted.Add(name, {wish.name, wish.width, wish.height});
        else
            Complain(Format("{0}: there is no atlas for the sprite \"{1}\"", source.file, wish.name));
    }
    for (const std::string& sprite : expanded.spriteNames)
        if (const Atlas* atlas = findAtlas(sprite, atlases); atlas && atlas->isLate && !isPackage)
            expanded.xml = Replace(expanded.xml, "\"" + sprite + "\"", "\"late:" + sprite + "\"");
        else if (atlas)
            asset.needs.insert(atlas->bundle + bundleEnding);
    asset.wants = expanded.assetNames;
    asset.key = expanded.xml;
    asset.make = [xml = expanded.xml] { return xml; };
    return asset;
}

std::vector<PackAsset> Packer::MakeAssets(const Sources& sources, std::vector<Atlas>& atlases,
                                          const std::vector<std::string>& styleFiles) {
    const auto findSprite = [&](const std::string& name) -> std::optional<SpriteFacts> {
        const size_t slash = name.rfind('/');
        if (slash == std::string::npos) return std::nullopt;
        for (const std::vector<Atlas>* list : {&atlases, &kit})
            for (const Atlas& atlas : *list)
                if (EqualNoCase(atlas.name, name.substr(0, slash)))
                    for (const DrawnSprite& sprite : atlas.sprites)
                        if (sprite.name == name.substr(slash + 1))
                            return SpriteFacts{sprite.width, sprite.height,
                                               sprite.left + sprite.right + sprite.top + sprite.bottom > 0};
        return std::nullopt;
    };
    StyleSheet styles(findSprite, [this](std::string_view name) { return models->Colour(name); });
    for (const std::string& file : styleFiles) styles.Read(file);

    std::vector<PackAsset> assets = MakeModels(sources, styles);
    for (const Source& source : sources) {
        const FileKind kind = KindOf(source.path);
        if (StartsWith(Lower(source.path), "uiatlas/") || ModelPacker::IsRecipe(source.path)) continue;
        try {
            if (kind.kind == AssetKind::Template || kind.kind == AssetKind::Scene) {
                assets.push_back(MakeTemplate(source, kind.kind, styles, atlases));
                continue;
            }
            const std::string& file = source.file;
            PackAsset asset{AssetPath(source.path), kind.kind, FileDigest(file), nullptr, {}, {}};
            switch (kind.kind) {
                case AssetKind::Texture: asset.make = [this, file] { return RenderTexture(painter, file); }; break;
                case AssetKind::Sound: asset.make = [file] { return StoreSound(RenderSound(ReadAll(file))); }; break;
                case AssetKind::Font:
                    asset.key += FontVersions(file);
                    asset.make = [file] { return RenderFont(file); };
                    break;
                case AssetKind::Mesh: asset.make = [file] { return ReadMeshFile(file); }; break;
                default: asset.make = [file] { return ReadAll(file); }; break;
            }
            if (EndsWith(Lower(file), ".json")) {
                JsonDocument document;
                if (std::string error; !document.Parse(ReadAll(file), &error))
                    throw std::runtime_error(file + ": " + error);
                if (kind.kind == AssetKind::Material)  // its textures
                    document.Root()["values"].EachMember([&](std::string_view, JsonNode value) {
                        if (value.Type() == JsonNode::Kind::Text) asset.wants.emplace_back(value.Text());
                    });
            }
            if (const std::string table = TableOfPart(asset.path); !table.empty()) {
                if (!assets.empty() && assets.back().path == table) {  // files come in the order of their names
                    assets.back().key += asset.key;
                    assets.back().make = [first = assets.back().make, more = asset.make] {
                        return JoinTables(first(), more());
                    };
                    continue;
                }
                asset.path = table;
            }
            assets.push_back(std::move(asset));
        } catch (const std::exception& error) {
            Complain(error.what());
        }
    }
    for (const Atlas& atlas : atlases) assets.push_back(MakeAtlas(atlas));
    return assets;
}

/// Each becomes assets, and a look that templates may use.
std::vector<PackAsset> Packer::MakeModels(const Sources& sources, StyleSheet& styles) {
    ModelPacker::Recipes recipes;
    for (const Source& source : sources)
        if (ModelPacker::IsRecipe(source.path)) recipes.emplace(Lower(ModelPacker::NameOf(source.path)), source.file);
    std::vector<PackAsset> assets;
    for (const Source& source : sources) {
        if (!ModelPacker::IsRecipe(source.path)) continue;
        try {
            const std::string name = ModelPacker::NameOf(source.path);
            const auto work = models->Read(name, recipes);
            styles.Add(work->Tree(name));
            for (PackAsset& asset : ModelPacker::Assets(work)) assets.push_back(std::move(asset));
        } catch (const std::exception& error) {
            Complain(error.what());
        }
    }
    return assets;
}

/// The style kit's, then those of the folders that have one: later ones add and change.
std::vector<std::string> Packer::StyleFiles(const std::vector<std::string>& folders) const {
    std::vector<std::string> files{content + "/style/styles.xml"};
    for (const std::string& folder : folders)
        if (fs::exists(folder + "/style.xml")) files.push_back(folder + "/style.xml");
    return files;
}

void Packer::PackBuiltIn() {
    Sources sources = FilesBelow(content + "/builtin");
    for (const Source& source : FilesBelow(content + "/shell"))  // the app's own scenes, before any game
        if (source.path != "style.xml") sources.push_back(source);
    for (Source source : FilesBelow(content + "/style/kit")) {
        source.path = "UIAtlas/kit/" + source.path;
        sources.push_back(source);
    }
    std::vector<Atlas> atlases = FindAtlases(sources);
    kit = atlases;
    std::vector<PackAsset> assets = MakeAssets(sources, atlases, StyleFiles({content + "/shell"}));
    for (PackAsset& symbols : BuildSymbols(isWeb)) assets.push_back(std::move(symbols));
    writer->Write({{"builtin", {}, std::move(assets), "builtin.bundle"}}, output);
}

std::vector<BundleJob> Packer::MakeJobs(const Sources& sources, const std::vector<std::string>& styleFiles) {
    std::vector<Atlas> atlases = FindAtlases(sources);
    std::vector<PackAsset> assets = MakeAssets(sources, atlases, styleFiles);
    std::multimap<std::string, const std::string*> byName;  // by short name and by path, without the ending
    for (const PackAsset& asset : assets) {
        if (asset.kind == AssetKind::Template) continue;
        const fs::path path = asset.path;
        byName.emplace(Lower(path.stem().string()), &asset.path);
        if (path.has_parent_path()) byName.emplace(Lower((path.parent_path() / path.stem()).string()), &asset.path);
    }
    for (PackAsset& asset : assets)
        for (const std::string& wanted : asset.wants)
            for (auto [found, end] = byName.equal_range(Lower(wanted)); found != end; ++found)
                asset.needs.insert(*found->second + bundleEnding);
    std::vector<BundleJob> jobs;
    BundleJob tables{"data/config" + std::string(bundleEnding), {}, {}};
    for (PackAsset& asset : assets) {
        if (StartsWith(asset.path, "data/config/")) {
            tables.assets.push_back(std::move(asset));
            continue;
        }
        BundleJob job{asset.path + bundleEnding, {}, {}};
        if (asset.kind == AssetKind::Texture)
            job.otherNames = {asset.path.substr(0, asset.path.size() - 4) + bundleEnding};
        job.needs = asset.needs;
        job.assets.push_back(std::move(asset));
        jobs.push_back(std::move(job));
    }
    if (!tables.assets.empty()) jobs.push_back(std::move(tables));
    return jobs;
}

PackedGame Packer::ReadGame(const std::string& folder) {
    GameSettings settings{fs::path(folder).filename().string()};
    OrderedMap<std::string, Source> byPath;  // the game's own file stands for the common one
    for (const std::string& from : {content + "/common", folder})
        for (const Source& source : FilesBelow(from)) byPath.Put(Lower(source.path), source);
    Sources sources;
    std::map<std::string, Sources> variants;
    OnceSounds onceSounds;
    for (const auto& [path, source] : byPath) {
        const size_t slash = source.path.find('/', variantFolder.size());
        if (path == "game.json") {
            if (std::string error; !FromJson(ReadAll(source.file), settings, &error))
                Complain(source.file + ": " + error);
        } else if (path == "style.xml")
            continue;
        else if (StartsWith(path, variantFolder) && slash != std::string::npos)
            variants[path.substr(variantFolder.size(), slash - variantFolder.size())].push_back(
                {source.path.substr(slash + 1), source.file});
        else
            sources.push_back(source);
        if (OnceSounds::IsOne(path) && KindOf(path).kind == AssetKind::Sound)
            onceSounds.Add(source.path.substr(0, source.path.rfind('.')), source.file);
    }
    std::sort(sources.begin(), sources.end(), [](const Source& a, const Source& b) { return a.path < b.path; });

    PackedGame game{settings.name, MakeJobs(sources, StyleFiles({content + "/common", folder})), {}};
    for (const auto& [variant, files] : variants) AddVariant(game, variant, files);
    if (!onceSounds.Empty()) {
        for (BundleJob& job : onceSounds.Jobs()) game.jobs.push_back(std::move(job));
        for (BundleJob& job : game.jobs)
            if (StartsWith(job.name, "data/config.")) job.assets.push_back(onceSounds.Table());
    }
    return game;
}

/// Other pictures or sounds for some phones, under the usual names: "variants/hd/Textures/sky.svg".
void Packer::AddVariant(PackedGame& game, const std::string& variant, const Sources& sources) {
    const auto stem = [](const std::string& bundle) { return bundle.substr(0, bundle.find('.')); };
    for (BundleJob& job : MakeJobs(sources, {})) {
        const std::string usual = job.name;
        const auto alike = [&](const BundleJob& other) { return stem(other.name) == stem(usual) && !other.isRaw; };
        const auto isVariant = [&](const BundleJob& other) {
            return std::ranges::count(game.variants, other.name) > 0;
        };
        std::vector<std::string> known;
        for (const BundleJob& other : game.jobs)
            if (alike(other) && (other.name == usual || !isVariant(other))) known.push_back(other.name);
        if (known != std::vector{usual}) {
            Complain(Format("{0}/variants/{1}: {2} stands for {3}", game.name, variant, usual,
                            known.empty() ? "nothing" : "several: " + Join(known, ", ")));
            continue;
        }
        job.name = stem(usual) + "." + variant + bundleEnding;
        job.otherNames.clear();
        if (std::ranges::count(game.variants, usual) == 0) game.variants.push_back(usual);
        game.variants.push_back(job.name);
        game.jobs.push_back(std::move(job));
    }
}

void Packer::CopyPlainFiles() {
    const auto keep = [this](const std::string& path, const std::string& bytes) {
        if (bytes != Files::Read(output + path)) Save(output + path, bytes);
    };
    // Not among what is built in: each commit would pack all of that anew.
    keep("/AppBuildVersion.txt", BuildStamp(content));
    // The keys go along, so that the packed content and the programs beside it can be taken anywhere.
    for (const auto& [from, to] : {std::pair("/streaming", "/"), std::pair("/settings", "/settings/")}) {
        for (const Source& source : FilesBelow(content + from))
            if (const auto bytes = Files::Read(source.file)) keep(to + source.path, *bytes);
    }
}

int Packer::Run() {
    PackBuiltIn();
    std::vector<std::string> folders;
    for (const fs::directory_entry& entry : fs::directory_iterator(content)) {
        const std::string name = entry.path().filename();
        static const std::set<std::string> others{"builtin", "shell", "common", "style", "streaming", "settings"};
        if (entry.is_directory() && !others.count(name)) folders.push_back(entry.path());
    }
    std::sort(folders.begin(), folders.end());
    std::vector<PackedGame> read;
    for (const std::string& folder : folders) read.push_back(ReadGame(folder));
    games->Write(std::move(read), output + "/" + platform + "/", *writer);
    CopyPlainFiles();

    faults.insert(faults.end(), writer->faults.begin(), writer->faults.end());
    std::printf("%d bundles packed, %d unchanged\n", writer->written, writer->unchanged);
    if (!placeholders.empty())
        std::printf("%zu sprites have no picture yet: %s\n", placeholders.size(), Join(placeholders, ", ").c_str());
    for (const std::string& fault : faults) std::printf("error: %s\n", fault.c_str());
    return int(faults.size());
}
