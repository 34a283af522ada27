#include "tools/pack/Packer.h"

#include <cstdio>
#include <filesystem>

#include "engine/assets/AppKeys.h"
#include "engine/base/Json.h"
#include "engine/device/Files.h"
#include "framework/tools/XXTEAHelper.h"
#include "tools/pack/AtlasPacker.h"
#include "tools/pack/FontFile.h"
#include "tools/pack/MeshFile.h"
#include "tools/pack/MusicFile.h"
#include "tools/pack/SoundRecipe.h"
#include "tools/pack/TableParts.h"
#include "tools/pack/WholeFiles.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* bundleEnding = ".engine3d";
constexpr const char* platform = "Android";
constexpr const char* common = "common/";  // for what several games use; `PatchElement::Common` in the app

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

std::string RenderTexture(const SvgPainter& painter, const std::string& file) {
    const Picture picture = painter.Draw(file).front().picture;
    return StoreAtlas(
        {{picture.width, picture.height, {reinterpret_cast<const char*>(picture.rgba.data()), picture.rgba.size()}}},
        {});
}

}  // namespace

Packer::Packer(std::string contentFolder, std::string outputFolder)
    : content(std::move(contentFolder)), output(std::move(outputFolder)), painter(content + "/style") {
    // A new tool or other colours may change everything.
    const std::string toolKey = Digest(FileDigest("/proc/self/exe") + ReadAll(content + "/style/colours.json") +
                                       ReadAll(content + "/style/defs.svg"));
    if (AppKeys::Has("bundleSeed")) seed = AppKeys::Get("bundleSeed");
    writer = std::make_unique<BundleWriter>(toolKey, seed);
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

std::vector<Packer::Atlas> Packer::FindAtlases(const Sources& sources) {
    std::vector<Atlas> atlases;
    for (const Source& source : sources) {
        const std::string start = "uiatlas/";
        const size_t slash = source.path.rfind('/');
        if (!StartsWith(Lower(source.path), start) || slash < start.size()) continue;
        const std::string name = source.path.substr(start.size(), slash - start.size());
        auto atlas = std::find_if(atlases.begin(), atlases.end(),
                                  [&](const Atlas& each) { return EqualNoCase(each.name, name); });
        if (atlas == atlases.end())
            atlas = atlases.insert(atlases.end(), Atlas{name, start + Lower(name) + ".spriteatlas", {}, {}, {}, {}});
        try {
            if (EndsWith(source.path, "/wanted.txt")) {  // names and sizes that code asks for, one a line
                for (const std::string& line : Split(ReadAll(source.file), '\n')) {
                    const auto parts = Split(line, ' ', false);
                    if (parts.empty()) continue;
                    const int width = parts.size() > 1 ? ParseInt(parts[1]).value_or(96) : 96;
                    atlas->wanted.Add(parts[0],
                                      {parts[0], width, parts.size() > 2 ? ParseInt(parts[2]).value_or(width) : width});
                }
                continue;
            }
            if (EndsWith(source.path, "/same.txt")) {  // "name = Atlas/sprite", one a line
                for (const std::string& line : Split(ReadAll(source.file), '\n'))
                    if (const size_t is = line.find(" = "); is != std::string::npos)
                        atlas->same.Add(line.substr(0, is), {line.substr(is + 3), {}});
                continue;
            }
            for (DrawnSprite& sprite : painter.Measure(source.file)) atlas->sprites.push_back(std::move(sprite));
            atlas->sources.push_back(source);
        } catch (const std::exception& error) {
            Complain(error.what());
        }
    }
    FindSame(atlases);
    for (Atlas& atlas : atlases)
        for (const DrawnSprite& sprite : atlas.sprites) atlas.wanted.Remove(sprite.name);
    return atlases;
}

/// Code asks for some pictures by names of its own.
void Packer::FindSame(std::vector<Atlas>& atlases) {
    const auto find = [&](const std::string& wanted) -> std::optional<std::pair<DrawnSprite, std::string>> {
        const size_t slash = std::min(wanted.size(), wanted.rfind('/'));
        for (const std::vector<Atlas>* list : {&std::as_const(atlases), &std::as_const(kit)})
            for (const Atlas& atlas : *list)
                if (EqualNoCase(atlas.name, wanted.substr(0, slash)))
                    for (const Source& source : atlas.sources)
                        for (DrawnSprite& sprite : painter.Measure(source.file))
                            if (sprite.name == wanted.substr(std::min(wanted.size(), slash + 1)))
                                return std::pair(std::move(sprite), source.file);
        return std::nullopt;
    };
    for (Atlas& atlas : atlases)
        for (const auto& [name, wanted] : std::exchange(atlas.same, {})) {
            auto found = find(wanted.sprite);
            if (!found) {
                Complain(Format("{0}/same.txt: there is no \"{1}\"", atlas.name, wanted.sprite));
                continue;
            }
            auto& [sprite, file] = *found;
            atlas.same.Add(name, {std::exchange(sprite.name, name), file});
            atlas.sprites.push_back(std::move(sprite));
        }
}

PackAsset Packer::MakeAtlas(const Atlas& atlas) {
    PackAsset asset{atlas.bundle, AssetKind::Atlas, "", nullptr, {}, {}};
    for (const Source& source : atlas.sources) asset.key += source.path + FileDigest(source.file);
    for (const auto& [name, same] : atlas.same) asset.key += name + same.sprite + FileDigest(same.file);
    for (const auto& [name, wish] : atlas.wanted) {
        asset.key += Format("{0} {1} {2}", name, wish.width, wish.height);
        placeholders.push_back(atlas.name + "/" + name);
    }
    asset.make = [this, sources = atlas.sources, wanted = atlas.wanted, same = atlas.same] {
        std::vector<DrawnSprite> sprites;
        for (const Source& source : sources)
            for (DrawnSprite& sprite : painter.Draw(source.file)) sprites.push_back(std::move(sprite));
        for (const auto& [name, from] : same)
            for (DrawnSprite& sprite : painter.Draw(from.file))
                if (sprite.name == from.sprite) {
                    sprite.name = name;
                    sprites.push_back(std::move(sprite));
                }
        for (const auto& [name, wish] : wanted)
            sprites.push_back(
                painter.Placeholder(name, std::clamp(wish.width, 8, 1024), std::clamp(wish.height, 8, 1024)));
        const PackedAtlas packed = PackAtlas(sprites);
        std::vector<StoredPage> pages;
        for (const Picture& page : packed.pages)
            pages.push_back(
                {page.width, page.height, {reinterpret_cast<const char*>(page.rgba.data()), page.rgba.size()}});
        std::vector<StoredSprite> stored;
        for (const PlacedSprite& placed : packed.sprites) {
            const DrawnSprite& from = *placed.sprite;
            const float width = float(from.width), height = float(from.height);
            const int fromBottom = packed.pages[size_t(placed.page)].height - placed.y - from.height;
            stored.push_back({from.name,
                              uint32_t(placed.page),
                              {float(placed.x), float(fromBottom), width, height},
                              {width, height},
                              from.pivot,
                              {},
                              {float(from.left), float(from.bottom), float(from.right), float(from.top)}});
        }
        return StoreAtlas(pages, stored);
    };
    return asset;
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
    const StyleSheet::Result expanded = styles.Expand(source.file, fs::path(source.path).stem().string());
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
        if (const Atlas* atlas = findAtlas(sprite, atlases)) asset.needs.insert(atlas->bundle + bundleEnding);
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
    writer->Write({{"builtin", {}, MakeAssets(sources, atlases, StyleFiles({content + "/shell"})), "builtin.bundle"}},
                  output);
}

Packer::Game Packer::ReadGame(const std::string& folder) {
    GameSettings game{fs::path(folder).filename().string()};
    OrderedMap<std::string, Source> byPath;  // the game's own file stands for the common one
    for (const std::string& from : {content + "/common", folder})
        for (const Source& source : FilesBelow(from)) byPath.Put(Lower(source.path), source);
    Sources sources;
    for (const auto& [path, source] : byPath) {
        if (path == "game.json") {
            if (std::string error; !FromJson(ReadAll(source.file), game, &error)) Complain(source.file + ": " + error);
        } else if (path == "style.xml")
            continue;
        else
            sources.push_back(source);
    }
    std::sort(sources.begin(), sources.end(), [](const Source& a, const Source& b) { return a.path < b.path; });

    std::vector<Atlas> atlases = FindAtlases(sources);
    std::vector<BundleJob> jobs;
    std::string needs;
    BundleJob tables{"data/config" + std::string(bundleEnding), {}, {}};
    std::vector<PackAsset> assets = MakeAssets(sources, atlases, StyleFiles({content + "/common", folder}));
    for (PackAsset& asset : assets)
        for (const std::string& wanted : asset.wants)
            for (const PackAsset& other : assets) {
                const fs::path path = other.path;
                if (other.kind != AssetKind::Template &&
                    (EqualNoCase(path.stem().string(), wanted) ||
                     EqualNoCase((path.parent_path() / path.stem()).string(), wanted)))
                    asset.needs.insert(other.path + bundleEnding);
            }
    for (PackAsset& asset : assets) {
        if (StartsWith(asset.path, "data/config/")) {
            tables.assets.push_back(std::move(asset));
            continue;
        }
        BundleJob job{asset.path + bundleEnding, {}, {}};
        if (asset.kind == AssetKind::Texture)
            job.otherNames = {asset.path.substr(0, asset.path.size() - 4) + bundleEnding};
        if (!asset.needs.empty()) needs += job.name + "|" + Join({asset.needs.begin(), asset.needs.end()}, "|") + "\n";
        job.assets.push_back(std::move(asset));
        jobs.push_back(std::move(job));
    }
    if (!tables.assets.empty()) jobs.push_back(std::move(tables));
    jobs.push_back(
        {game.name, {}, {{"assetbundlemanifest", AssetKind::Text, needs, [needs] { return needs; }, {}, {}}}});

    return {game.name, std::move(jobs)};
}

void Packer::PackGames(std::vector<Game> games) {
    const auto alike = [](const BundleJob& job) { return job.name + "\n" + job.Key(); };
    std::map<std::string, int> users;
    for (const Game& game : games)
        for (const BundleJob& job : game.jobs) ++users[alike(job)];

    const std::string root = output + "/" + platform + "/";
    OrderedMap<std::string, std::string> keys;  // of the shared ones: one of each name
    std::vector<BundleJob> shared;
    for (const Game& game : games)
        for (const BundleJob& job : game.jobs)
            if (users[alike(job)] > 1 && keys.Add(job.name, job.Key())) shared.push_back(job);
    const auto packedOnce = writer->Write(shared, root + common);

    for (Game& game : games) {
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
        const auto packed = writer->Write(own, root + game.name);
        for (const BundleJob& job : own) add(job, packed.Find(job.name), "");
        Save(root + game.name + "/ABFiles.txt",
             GameFramework::Tools::XXTEAHelper::Encrypt(list, AppKeys::Get("bundleKey")));
    }
}

void Packer::CopyPlainFiles() {
    // The keys go along, so that the packed content and the programs beside it can be taken anywhere.
    for (const auto& [from, to] : {std::pair("/streaming", "/"), std::pair("/settings", "/settings/")}) {
        for (const Source& source : FilesBelow(content + from)) {
            const std::string target = output + to + source.path;
            const auto bytes = Files::Read(source.file);
            if (bytes && bytes != Files::Read(target)) Save(target, *bytes);
        }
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
    std::vector<Game> games;
    for (const std::string& folder : folders) games.push_back(ReadGame(folder));
    PackGames(std::move(games));
    CopyPlainFiles();

    faults.insert(faults.end(), writer->faults.begin(), writer->faults.end());
    std::printf("%d bundles packed, %d unchanged\n", writer->written, writer->unchanged);
    if (!placeholders.empty())
        std::printf("%zu sprites have no picture yet: %s\n", placeholders.size(), Join(placeholders, ", ").c_str());
    for (const std::string& fault : faults) std::printf("error: %s\n", fault.c_str());
    return int(faults.size());
}
