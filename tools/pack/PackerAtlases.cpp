#include "tools/pack/AtlasPacker.h"
#include "tools/pack/Packer.h"
#include "tools/pack/WholeFiles.h"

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
            if (EndsWith(source.path, "/late.txt")) {
                atlas->isLate = true;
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
