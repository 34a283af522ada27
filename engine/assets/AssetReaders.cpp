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
#include "engine/draw/Texture.h"
#include "engine/sound/Sound.h"
#include "engine/text/Font.h"

namespace engine {

namespace {

Texture* MakeTexture(const StoredPage& page, Filter filter = Filter::Mipmaps) {
    return Texture::FromPixels(page.width, page.height, reinterpret_cast<const uint8_t*>(page.rgba.data()), filter);
}

Asset* ReadTexture(std::string bytes) {
    ByteReader reader(bytes);
    return MakeTexture(ReadPages(reader).at(0));
}

Asset* ReadAtlas(std::string bytes) {
    ByteReader reader(bytes);
    const std::vector<StoredPage> stored = ReadPages(reader);
    const std::vector<StoredSprite> sprites = ReadSprites(reader, stored.size());
    std::vector<std::shared_ptr<TextureData>> pages;
    for (const StoredPage& page : stored) {
        Texture* texture = MakeTexture(page);
        pages.push_back(texture->Data());
        DestroyNow(texture);  // sprites share the data
    }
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

/// The first font, with the others to fall back on.
Asset* ReadFont(std::string bytes) {
    ByteReader reader(bytes);
    Font* chain = nullptr;
    for (auto count = reader.Take<uint32_t>(); count > 0; --count) {
        const std::string_view name = reader.TakeText();
        Font* font = Font::FromBytes(name, std::string(reader.TakeText()));
        if (!chain)
            chain = font;
        else if (font)
            chain->AddFallback(font);
    }
    return chain;
}

Asset* ReadMaterial(std::string bytes) {
    JsonDocument document;
    if (std::string error; !document.Parse(bytes, &error)) throw std::runtime_error(error);
    auto material = Making(New<Material>(document.Root()["shader"].Text("Canvas")));
    material->queue = int(document.Root()["queue"].Int(material->queue));
    document.Root()["values"].EachMember([&](std::string_view name, JsonNode value) {
        Color color;
        Vec4 vector;
        Ref<Texture> texture;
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
    for (const auto& [r, g, b, a] : stored.colours) mesh->colors.emplace_back(float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255);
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

Asset* ReadAsset(AssetKind kind, const std::string& path, std::string bytes) {
    switch (kind) {
        case AssetKind::Text: return ReadText(std::move(bytes));
        case AssetKind::Texture: return ReadTexture(std::move(bytes));
        case AssetKind::Atlas: return ReadAtlas(std::move(bytes));
        case AssetKind::Template: return ReadTemplate(bytes);
        case AssetKind::Sound: return SoundClip::FromBytes(bytes);
        case AssetKind::Font: return ReadFont(std::move(bytes));
        case AssetKind::Material: return ReadMaterial(std::move(bytes));
        case AssetKind::Mesh: return ReadMesh(std::move(bytes));
        case AssetKind::Clip: return AnimationClip::FromJson(bytes);
        case AssetKind::Scene: return nullptr;  // built, not loaded
    }
    throw std::runtime_error("\"" + path + "\" is of an unknown kind");
}

}  // namespace engine
