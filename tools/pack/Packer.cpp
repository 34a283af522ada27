#include "tools/pack/Packer.h"

#include <openssl/evp.h>

#include <cstdio>
#include <filesystem>
#include <future>

#include "engine/assets/AppKeys.h"
#include "engine/assets/Bytes.h"
#include "engine/base/Json.h"
#include "engine/device/Files.h"
#include "framework/tools/XXTEAHelper.h"
#include "tools/pack/AtlasPacker.h"
#include "tools/pack/FontFile.h"
#include "tools/pack/MeshFile.h"
#include "tools/pack/SoundRecipe.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* bundleEnding = ".engine3d";
constexpr const char* platform = "Android";

/// What a file becomes, by its ending.
struct FileKind {
    const char *ending, *becomes;
    AssetKind kind;
};
constexpr FileKind fileKinds[] = {
    {".jpg.svg", ".jpg", AssetKind::Texture},  // for code that asks for it by that ending
    {".wav.json", ".wav", AssetKind::Sound},    {".mat.json", ".mat", AssetKind::Material}, {".otf.json", ".otf", AssetKind::Font},
    {".anim.json", ".anim", AssetKind::Clip},   {".obj", ".mesh", AssetKind::Mesh},         {".svg", ".png", AssetKind::Texture},       {".png", ".png", AssetKind::Texture},
    {".xml", ".prefab", AssetKind::Template},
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

std::string ReadAll(const std::string& path) {
    std::optional<std::string> bytes = Files::Read(path);
    if (!bytes) throw std::runtime_error(path + ": can't be read");
    return std::move(*bytes);
}

void Save(const std::string& path, std::string_view bytes) {
    if (!Files::Write(path, bytes)) throw std::runtime_error(path + ": can't be written");
}

/// game.json
struct GameSettings {
    std::string name;
    FIELDS(name)
};

/// 32 lower-case hexadecimal digits, as in the app's list of bundles.
std::string Digest(std::string_view bytes) {
    std::array<unsigned char, 16> digest;
    EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    std::string text;
    for (const unsigned char byte : digest)
        for (const int half : {byte >> 4, byte & 15}) text += "0123456789abcdef"[half];
    return text;
}
std::string FileDigest(const std::string& path) { return Digest(ReadAll(path)); }

struct FontPart {
    std::string file;
    int face = 0;
    FIELDS(file, face)
};

std::vector<FontPart> FontParts(const std::string& file) {
    std::vector<FontPart> parts;
    if (std::string error; !FromJson(ReadAll(file), parts, &error)) throw std::runtime_error(file + ": " + error);
    return parts;
}

/// The machine's own files, which an update may change.
std::string FontVersions(const std::string& file) {
    std::string versions;
    for (const FontPart& part : FontParts(file)) {
        std::error_code missing;
        versions += Format(" {0} {1}", int64_t(fs::file_size(part.file, missing)), int64_t(fs::last_write_time(part.file, missing).time_since_epoch().count()));
    }
    return versions;
}

std::string RenderFont(const std::string& file) {
    const std::vector<FontPart> parts = FontParts(file);
    std::string bytes;
    Append(bytes, uint32_t(parts.size()));
    for (const FontPart& part : parts) {
        AppendText(bytes, fs::path(part.file).stem().string());
        AppendText(bytes, ReadFontFile(part.file, part.face));
    }
    return bytes;
}

std::string RenderTexture(const SvgPainter& painter, const std::string& file) {
    const Picture picture = painter.Draw(file).front().picture;
    return StoreAtlas({{picture.width, picture.height, {reinterpret_cast<const char*>(picture.rgba.data()), picture.rgba.size()}}}, {});
}

/// Stored as the app's list says: enciphered as a whole (tables), or behind a header that hides what it is.
std::string Sealed(const std::string& name, std::string bytes, const std::string& seed) {
    constexpr size_t headerSize = 512;
    if (seed.empty()) return bytes;
    if (StartsWith(name, "data/")) return GameFramework::Tools::XXTEAHelper::Encrypt(bytes, seed);
    const std::string digest = Digest(bytes);
    std::string header;
    while (header.size() < headerSize) header += digest;
    std::reverse(header.begin(), header.end());
    return GameFramework::Tools::XXTEAHelper::Encrypt(header, seed).substr(0, headerSize) + bytes;
}

std::string Seed() { return AppKeys::Has("bundleSeed") ? AppKeys::Get("bundleSeed") : ""; }

}  // namespace

Packer::Packer(std::string contentFolder, std::string outputFolder)
    : content(std::move(contentFolder)), output(std::move(outputFolder)), painter(content + "/style") {
    // A new tool or other colours may change everything.
    toolKey = Digest(FileDigest("/proc/self/exe") + ReadAll(content + "/style/colours.json") + ReadAll(content + "/style/defs.svg"));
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
        auto atlas = std::find_if(atlases.begin(), atlases.end(), [&](const Atlas& each) { return EqualNoCase(each.name, name); });
        if (atlas == atlases.end()) atlas = atlases.insert(atlases.end(), Atlas{name, start + Lower(name) + ".spriteatlas", {}, {}, {}});
        try {
            if (EndsWith(source.path, "/wanted.txt")) {  // names and sizes that code asks for, one a line
                for (const std::string& line : Split(ReadAll(source.file), '\n')) {
                    const auto parts = Split(line, ' ', false);
                    if (parts.empty()) continue;
                    const int width = parts.size() > 1 ? ParseInt(parts[1]).value_or(96) : 96;
                    atlas->wanted.Add(parts[0], {parts[0], width, parts.size() > 2 ? ParseInt(parts[2]).value_or(width) : width});
                }
                continue;
            }
            for (Sprite& sprite : painter.Measure(source.file)) atlas->sprites.push_back(std::move(sprite));
            atlas->sources.push_back(source);
        } catch (const std::exception& error) {
            Complain(error.what());
        }
    }
    for (Atlas& atlas : atlases)
        for (const Sprite& sprite : atlas.sprites) atlas.wanted.Remove(sprite.name);
    return atlases;
}

Packer::Asset Packer::MakeAtlas(const Atlas& atlas) {
    Asset asset{atlas.bundle, AssetKind::Atlas, "", nullptr, {}, {}};
    for (const Source& source : atlas.sources) asset.key += source.path + FileDigest(source.file);
    for (const auto& [name, wish] : atlas.wanted) {
        asset.key += Format("{0} {1} {2}", name, wish.width, wish.height);
        placeholders.push_back(atlas.name + "/" + name);
    }
    asset.make = [this, sources = atlas.sources, wanted = atlas.wanted] {
        std::vector<Sprite> sprites;
        for (const Source& source : sources)
            for (Sprite& sprite : painter.Draw(source.file)) sprites.push_back(std::move(sprite));
        for (const auto& [name, wish] : wanted) sprites.push_back(painter.Placeholder(name, std::clamp(wish.width, 8, 1024), std::clamp(wish.height, 8, 1024)));
        const PackedAtlas packed = PackAtlas(sprites);
        std::vector<StoredPage> pages;
        for (const Picture& page : packed.pages)
            pages.push_back({page.width, page.height, {reinterpret_cast<const char*>(page.rgba.data()), page.rgba.size()}});
        std::vector<StoredSprite> stored;
        for (const PlacedSprite& placed : packed.sprites) {
            const Sprite& from = *placed.sprite;
            const float width = float(from.width), height = float(from.height);
            const int fromBottom = packed.pages[size_t(placed.page)].height - placed.y - from.height;
            stored.push_back({from.name, uint32_t(placed.page), {float(placed.x), float(fromBottom), width, height}, {width, height}, from.pivot, {},
                              {float(from.left), float(from.bottom), float(from.right), float(from.top)}});
        }
        return StoreAtlas(pages, stored);
    };
    return asset;
}

Packer::Asset Packer::MakeTemplate(const Source& source, AssetKind kind, const StyleSheet& styles, std::vector<Atlas>& atlases) {
    const auto findAtlas = [&](const std::string& sprite, std::vector<Atlas>& among) -> Atlas* {
        const std::string name = sprite.substr(0, std::min(sprite.size(), sprite.rfind('/')));
        for (Atlas& atlas : among)
            if (EqualNoCase(atlas.name, name)) return &atlas;
        return nullptr;
    };
    Asset asset{AssetPath(source.path), kind, "", nullptr, {}, {}};
    const StyleSheet::Result expanded = styles.Expand(source.file, fs::path(source.path).stem().string());
    for (const SpriteWish& wish : expanded.missing) {
        const std::string name = wish.name.substr(wish.name.rfind('/') + 1);
        if (const Atlas* known = findAtlas(wish.name, kit)) {
            std::string similar;
            for (const Sprite& sprite : known->sprites)
                if (StartsWith(sprite.name, name.substr(0, name.find('-', name.find('-') + 1)))) similar += " " + sprite.name;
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

std::vector<Packer::Asset> Packer::MakeAssets(const Sources& sources, std::vector<Atlas>& atlases, const std::vector<std::string>& styleFiles) {
    const auto findSprite = [&](const std::string& name) -> std::optional<SpriteFacts> {
        const size_t slash = name.rfind('/');
        if (slash == std::string::npos) return std::nullopt;
        for (const std::vector<Atlas>* list : {&atlases, &kit})
            for (const Atlas& atlas : *list)
                if (EqualNoCase(atlas.name, name.substr(0, slash)))
                    for (const Sprite& sprite : atlas.sprites)
                        if (sprite.name == name.substr(slash + 1))
                            return SpriteFacts{sprite.width, sprite.height, sprite.left + sprite.right + sprite.top + sprite.bottom > 0};
        return std::nullopt;
    };
    StyleSheet styles(findSprite, [this](std::string_view name) { return painter.Colour(name); });
    for (const std::string& file : styleFiles) styles.Read(file);

    std::vector<Asset> assets;
    for (const Source& source : sources) {
        const FileKind kind = KindOf(source.path);
        if (StartsWith(Lower(source.path), "uiatlas/")) continue;
        try {
            if (kind.kind == AssetKind::Template || kind.kind == AssetKind::Scene) {
                assets.push_back(MakeTemplate(source, kind.kind, styles, atlases));
                continue;
            }
            const std::string& file = source.file;
            Asset asset{AssetPath(source.path), kind.kind, FileDigest(file), nullptr, {}, {}};
            switch (kind.kind) {
                case AssetKind::Texture: asset.make = [this, file] { return RenderTexture(painter, file); }; break;
                case AssetKind::Sound: asset.make = [file] { return RenderSound(ReadAll(file)); }; break;
                case AssetKind::Font:
                    asset.key += FontVersions(file);
                    asset.make = [file] { return RenderFont(file); };
                    break;
                case AssetKind::Mesh: asset.make = [file] { return ReadMeshFile(file); }; break;
                default: asset.make = [file] { return ReadAll(file); }; break;
            }
            if (EndsWith(Lower(file), ".json")) {
                JsonDocument document;
                if (std::string error; !document.Parse(ReadAll(file), &error)) throw std::runtime_error(file + ": " + error);
            }
            assets.push_back(std::move(asset));
        } catch (const std::exception& error) {
            Complain(error.what());
        }
    }
    for (const Atlas& atlas : atlases) assets.push_back(MakeAtlas(atlas));
    return assets;
}

OrderedMap<std::string, Packer::PackedBundle> Packer::WriteBundles(const std::vector<BundleJob>& jobs, const std::string& folder) {
    const std::string indexPath = folder + "/.packed.json", seed = Seed();
    OrderedMap<std::string, PackedBundle> before, now;
    if (fs::exists(indexPath)) FromJson(ReadAll(indexPath), before);

    std::vector<std::future<PackedBundle>> running;
    const auto pack = [&](const BundleJob& job, PackedBundle bundle) {
        std::vector<BundleInput> inputs;
        for (const Asset& asset : job.assets) {
            try {
                inputs.push_back({asset.path, asset.kind, asset.make()});
            } catch (const std::exception& error) {
                throw std::runtime_error(Format("{0}: {1}", asset.path, error.what()));
            }
        }
        const std::string bytes = Sealed(job.name, WriteBundle(job.name, inputs), seed);
        bundle.md5 = Digest(bytes);
        bundle.size = int64_t(bytes.size());
        Save(folder + "/" + bundle.file, bytes);
        return bundle;
    };
    const size_t most = std::max(1u, std::thread::hardware_concurrency());
    std::vector<std::string> names;
    size_t taken = 0;
    const auto take = [&] {
        try {
            now.Put(names[taken], running[taken].get());
        } catch (const std::exception& error) {
            Complain(error.what());
        }
        ++taken;
    };
    for (const BundleJob& job : jobs) {
        std::string key = toolKey + seed;
        for (const Asset& asset : job.assets) key += asset.path + "\n" + asset.key;
        PackedBundle bundle{Digest(key), Digest(job.name), "", 0};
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
    for (const auto& [name, bundle] : before)
        if (!now.Has(name)) fs::remove(folder + "/" + bundle.file);
    Save(indexPath, ToJson(now));
    return now;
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
    BundleJob job{"builtin", {}, MakeAssets(sources, atlases, StyleFiles({content + "/shell"}))};
    const auto packed = WriteBundles({job}, output + "/builtin");
    // The app looks for it under a name that doesn't change.
    if (const PackedBundle* bundle = packed.Find("builtin"))
        fs::copy_file(output + "/builtin/" + bundle->file, output + "/builtin.bundle", fs::copy_options::update_existing);
}

void Packer::PackGame(const std::string& folder) {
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
    std::vector<Asset> assets = MakeAssets(sources, atlases, StyleFiles({content + "/common", folder}));
    for (Asset& asset : assets)
        for (const std::string& wanted : asset.wants)
            for (const Asset& other : assets) {
                const fs::path path = other.path;
                if (other.kind != AssetKind::Template && (EqualNoCase(path.stem().string(), wanted) || EqualNoCase((path.parent_path() / path.stem()).string(), wanted)))
                    asset.needs.insert(other.path + bundleEnding);
            }
    for (Asset& asset : assets) {
        if (StartsWith(asset.path, "data/config/")) {
            tables.assets.push_back(std::move(asset));
            continue;
        }
        BundleJob job{asset.path + bundleEnding, {}, {}};
        if (asset.kind == AssetKind::Texture) job.otherNames = {asset.path.substr(0, asset.path.size() - 4) + bundleEnding};
        if (!asset.needs.empty()) needs += job.name + "|" + Join({asset.needs.begin(), asset.needs.end()}, "|") + "\n";
        job.assets.push_back(std::move(asset));
        jobs.push_back(std::move(job));
    }
    if (!tables.assets.empty()) jobs.push_back(std::move(tables));
    jobs.push_back({game.name, {}, {{"assetbundlemanifest", AssetKind::Text, needs, [needs] { return needs; }, {}, {}}}});

    const std::string target = output + "/" + platform + "/" + game.name;
    const auto packed = WriteBundles(jobs, target);
    std::string list = "1|1.0.0|0" + (Seed().empty() ? "" : "|" + Seed());
    for (const BundleJob& job : jobs)
        if (const PackedBundle* bundle = packed.Find(job.name)) {
            std::vector<std::string> names = job.otherNames;
            names.insert(names.begin(), job.name);
            for (const std::string& name : names) list += Format("\n{0}|{1}|{2}|{3}", name, bundle->file, bundle->md5, bundle->size);
        }
    Save(target + "/ABFiles.txt", GameFramework::Tools::XXTEAHelper::Encrypt(list, AppKeys::Get("bundleKey")));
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
    std::vector<std::string> games;
    for (const fs::directory_entry& entry : fs::directory_iterator(content)) {
        const std::string name = entry.path().filename();
        static const std::set<std::string> others{"builtin", "shell", "common", "style", "streaming", "settings"};
        if (entry.is_directory() && !others.count(name)) games.push_back(entry.path());
    }
    std::sort(games.begin(), games.end());
    for (const std::string& game : games) PackGame(game);
    CopyPlainFiles();

    std::printf("%d bundles packed, %d unchanged\n", written, unchanged);
    if (!placeholders.empty())
        std::printf("%zu sprites have no picture yet: %s\n", placeholders.size(), Join(placeholders, ", ").c_str());
    for (const std::string& fault : faults) std::printf("error: %s\n", fault.c_str());
    return int(faults.size());
}
