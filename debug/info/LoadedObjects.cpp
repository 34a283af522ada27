#include "debug/info/LoadedObjects.h"

#include <malloc.h>

#include "engine/anim/AnimationClip.h"
#include "engine/assets/Assets.h"
#include "engine/assets/LoadedAssets.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/Texture.h"
#include "engine/draw/TextureData.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "engine/text/Font.h"
#include "engine/text/FontFace.h"

namespace CommonGameModule::Debugger {

namespace {

int64_t HeapBytes(const Object& object) {
    return static_cast<int64_t>(malloc_usable_size(const_cast<void*>(dynamic_cast<const void*>(&object))));
}

template <class T>
int64_t BytesOf(const std::vector<T>& list) {
    return static_cast<int64_t>(list.capacity() * sizeof(T));
}

int64_t TreeBytes(SceneObject& root) {
    int64_t bytes = 0;
    root.Walk([&](SceneObject& object) {
        bytes += HeapBytes(object);
        for (const Component* component : object.Components()) bytes += HeapBytes(*component);
        return true;
    });
    return bytes;
}

int64_t PictureBytes(int width, int height) { return int64_t{4} * width * height; }  // on the card

int64_t ContentBytes(const Asset& asset) {
    if (const auto* texture = dynamic_cast<const Texture*>(&asset))
        return PictureBytes(texture->Width(), texture->Height());
    if (const auto* atlas = dynamic_cast<const Atlas*>(&asset)) {
        const auto sprites = atlas->All();  // all in one picture
        return sprites.empty() || !sprites[0]->texture
                   ? 0
                   : PictureBytes(sprites[0]->texture->width, sprites[0]->texture->height);
    }
    if (const auto* mesh = dynamic_cast<const Mesh*>(&asset)) {
        int64_t bytes = BytesOf(mesh->vertices) + BytesOf(mesh->normals) + BytesOf(mesh->uv) + BytesOf(mesh->uv2) +
                        BytesOf(mesh->colors) + BytesOf(mesh->finishes);
        for (const auto& part : mesh->parts) bytes += BytesOf(part);
        return bytes;
    }
    if (const auto* clip = dynamic_cast<const AnimationClip*>(&asset)) {
        int64_t bytes = BytesOf(clip->tracks);
        for (const auto& track : clip->tracks) bytes += BytesOf(track.keys);
        return bytes;
    }
    if (const auto* made = dynamic_cast<const Template*>(&asset)) return made->root ? TreeBytes(*made->root) : 0;
    if (const auto* font = dynamic_cast<const Font*>(&asset)) {
        const FontFace* face = font->FaceFor(U' ');
        return face ? static_cast<int64_t>(face->bytes.view.size()) : 0;
    }
    if (const auto* clip = dynamic_cast<const SoundClip*>(&asset)) return clip->samples ? BytesOf(*clip->samples) : 0;
    if (const auto* text = dynamic_cast<const TextAsset*>(&asset)) return static_cast<int64_t>(text->text.capacity());
    return 0;
}

template <class T>
bool Is(const Asset& asset) {
    return dynamic_cast<const T*>(&asset) != nullptr;
}

bool Fits(const Asset& asset, ObjectKind kind) {
    switch (kind) {
        case ObjectKind::Object: return true;
        case ObjectKind::Texture: return Is<Texture>(asset) || Is<Atlas>(asset);
        case ObjectKind::Mesh: return Is<Mesh>(asset);
        case ObjectKind::Material: return Is<Material>(asset);
        case ObjectKind::Shader: return false;  // they are no assets; see `LoadedObjects`
        case ObjectKind::AnimationClip: return Is<AnimationClip>(asset);
        case ObjectKind::AudioClip: return Is<SoundClip>(asset);
        case ObjectKind::Font: return Is<Font>(asset);
        case ObjectKind::TextAsset: return Is<TextAsset>(asset);
        case ObjectKind::ScriptableObject: return Is<Template>(asset);
    }
    return false;
}

std::string ShortName(const Object& object) {
    const std::string name = ClassNameOf(typeid(object));
    return name.substr(name.rfind('.') + 1);
}

}  // namespace

std::vector<LoadedObject> LoadedObjects(ObjectKind kind) {
    std::vector<LoadedObject> found;
    for (const Asset* asset : LoadedAssets())
        if (Fits(*asset, kind))
            found.push_back({asset->Name(), ShortName(*asset), HeapBytes(*asset) + ContentBytes(*asset)});
    if (kind == ObjectKind::Shader || kind == ObjectKind::Object)
        for (const ShaderLook* look : Shaders::All())
            found.push_back({look->name, "Shader", static_cast<int64_t>(look->code.size() + look->bend.size())});
    if (kind != ObjectKind::Object) return found;
    for (SceneObject* top : Scenes::Tops())
        top->Walk([&](SceneObject& object) {
            found.push_back({object.Name(), ShortName(object), HeapBytes(object)});
            for (const Component* component : object.Components())
                found.push_back({object.Name(), ShortName(*component), HeapBytes(*component)});
            return true;
        });
    return found;
}

}  // namespace CommonGameModule::Debugger
