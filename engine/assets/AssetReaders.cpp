#include "engine/assets/AssetReaders.h"

#include "engine/anim/AnimationClip.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bytes.h"
#include "engine/assets/MeshFormat.h"
#include "engine/assets/TemplateReader.h"
#include "engine/base/FieldText.h"
#include "engine/base/Json.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/TextureData.h"
#include "engine/sound/Sound.h"
#include "engine/text/Font.h"

namespace engine {

namespace {

using ReadAgain = std::function<SharedBytes()>;

/// A page of the asset whose bytes these are.
std::shared_ptr<TextureData> MakePicture(const CardPage& page, const SharedBytes& bytes, const ReadAgain& readAgain) {
    auto picture = std::make_shared<TextureData>();
    picture->width = page.width, picture->height = page.height;
    picture->filter = Filter::Mipmaps;
    picture->stored = bytes.Part(page.bytes);
    const size_t begin = size_t(page.bytes.data() - bytes.view.data()), size = page.bytes.size();
    picture->readAgain = [readAgain, begin, size] {
        const SharedBytes again = readAgain();
        return again.Part(again.view.substr(std::min(begin, again.view.size()), size));
    };
    if (LevelsOf(page.width, page.height) > 2) {
        const char* small =
            page.bytes.data() + LevelSize(page.width, page.height, 0) + LevelSize(page.width, page.height, 1);
        picture->alphas.resize(LevelSize(page.width, page.height, 2) / 4);
        for (size_t i = 0; i < picture->alphas.size(); ++i) picture->alphas[i] = uint8_t(small[i * 4 + 3]);
    }
    TextureData::Announce(picture);
    return picture;
}

Asset* ReadTexture(const SharedBytes& bytes, const ReadAgain& readAgain) {
    ByteReader reader(bytes.view);
    return Texture::FromData(MakePicture(ReadPages(reader).at(0), bytes, readAgain));
}

Asset* ReadAtlas(const SharedBytes& bytes, const ReadAgain& readAgain) {
    ByteReader reader(bytes.view);
    const std::vector<CardPage> stored = ReadPages(reader);
    const std::vector<StoredSprite> sprites = ReadSprites(reader, stored.size());
    std::vector<std::shared_ptr<TextureData>> pages;
    for (const CardPage& page : stored) pages.push_back(MakePicture(page, bytes, readAgain));
    auto* atlas = New<Atlas>();
    for (const StoredSprite& from : sprites) {
        auto* sprite = New<Sprite>();
        sprite->SetName(from.name);
        sprite->texture = pages[from.page];
        sprite->area = from.area;
        sprite->size = from.size;
        sprite->pivot = from.pivot;
        sprite->trim = from.trim;
        sprite->border = from.border;
        atlas->Add(sprite);
    }
    return atlas;
}

/// The first font, with the others to fall back on, which aren't opened before a text needs them.
Asset* ReadFont(const SharedBytes& bytes) {
    ByteReader reader(bytes.view);
    Font* chain = nullptr;
    for (auto count = reader.Take<uint32_t>(); count > 0; --count) {
        const std::string_view name = reader.TakeText();
        const SharedBytes file = bytes.Part(reader.TakeText());
        if (chain)
            chain->AddFallback(Font::Later(name, file));
        else
            chain = Font::FromBytes(name, file);
    }
    if (chain) chain->SetName("");  // the asset's, and not that of its first file
    return chain;
}

Asset* ReadMaterial(std::string bytes) {
    JsonDocument document;
    if (std::string error; !document.Parse(bytes, &error)) throw std::runtime_error(error);
    auto material = Making(New<Material>(document.Root()["shader"].Text("Canvas")));
    material->SetName("");  // the asset's, and not its shader's
    material->queue = int(document.Root()["queue"].Int(material->queue));
    document.Root()["values"].EachMember([&](std::string_view name, JsonNode value) {
        Color color;
        Vec4 vector;
        Ref<Texture> texture;
        if (value.Type() == JsonNode::Kind::List || value.Type() == JsonNode::Kind::Map)
            throw std::runtime_error(Format("has no use for {0}: colours and vectors are texts", name));
        if (value.Type() != JsonNode::Kind::Text)
            material->Set(name, float(value.Double()));
        else if (ReadField(value.Text(), color))
            material->Set(name, color);
        else if (ReadField(value.Text(), vector))
            material->Set(name, vector);
        else if (ReadField(value.Text(), texture))
            material->Set(name, texture.Get());
        else
            throw std::runtime_error(Format("has no use for {0} = \"{1}\"", name, value.Text()));
    });
    return material.release();
}

Asset* ReadMesh(std::string bytes) {
    ByteReader reader(bytes);
    StoredMesh stored = ReadStoredMesh(reader);
    auto mesh = Making<Mesh>();
    mesh->vertices = std::move(stored.vertices);
    mesh->normals = std::move(stored.normals);
    mesh->uv = std::move(stored.uv);
    for (const auto& [r, g, b, a] : stored.colours)
        mesh->colors.emplace_back(float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255);
    for (const auto& [open, gloss, glow, dye] : stored.finishes) mesh->finishes.push_back({open, gloss, glow, dye});
    mesh->parts = std::move(stored.parts);
    mesh->closed = stored.closed;
    mesh->Changed();
    return mesh.release();
}

Asset* ReadText(std::string bytes) {
    auto* text = New<TextAsset>();
    text->text = std::move(bytes);
    return text;
}

}  // namespace

Asset* ReadAsset(AssetKind kind, const std::string& path, SharedBytes bytes, const ReadAgain& readAgain) {
    const auto text = [&] { return std::string(bytes.view); };
    switch (kind) {
        case AssetKind::Text: return ReadText(text());
        case AssetKind::Texture: return ReadTexture(bytes, readAgain);
        case AssetKind::Atlas: return ReadAtlas(bytes, readAgain);
        case AssetKind::Template: return ReadTemplate(text());
        case AssetKind::Sound: return SoundClip::FromBytes(bytes.view);
        case AssetKind::Font: return ReadFont(bytes);
        case AssetKind::Material: return ReadMaterial(text());
        case AssetKind::Mesh: return ReadMesh(text());
        case AssetKind::Clip: return AnimationClip::FromJson(text());
        case AssetKind::Scene: return nullptr;  // built, not loaded
    }
    throw std::runtime_error("\"" + path + "\" is of an unknown kind");
}

}  // namespace engine
