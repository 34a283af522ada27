#include "engine/text/TextLooks.h"

#include "engine/draw/Material.h"
#include "engine/text/Font.h"

namespace engine {

namespace {

struct Known {
    std::map<int, Ref<Font>> fonts;
    std::map<int, Ref<Material>> materials;
    uint32_t version = 0;
};
Known& All() {
    static auto& known = *new Known;
    return known;
}

template <class T>
void Keep(std::map<int, Ref<T>>& among, int key, T* added) {
    Ref<T>& kept = among[key];
    if (kept) return;
    kept = added;
    ++All().version;
}

template <class T>
T* Named(const std::map<int, Ref<T>>& among, std::string_view name) {
    auto found = among.find(TextLooks::KeyOf(name));
    if (found == among.end()) found = among.find(TextLooks::KeyOf(Lower(name)));  // packed assets have small letters
    return found == among.end() ? nullptr : found->second.Get();
}

}  // namespace

void TextLooks::Add(Font* font) {
    const std::string_view name = font->Name();
    Keep(All().fonts, KeyOf(name.substr(name.rfind('/') + 1)), font);
}
void TextLooks::Add(int key, Material* material) { Keep(All().materials, key, material); }

Font* TextLooks::FontNamed(std::string_view name) { return Named(All().fonts, name); }
Material* TextLooks::MaterialNamed(std::string_view name) { return Named(All().materials, name); }
uint32_t TextLooks::Version() { return All().version; }

int TextLooks::KeyOf(std::string_view name) {
    uint32_t hash = 0;
    for (const char16_t unit : ToUtf16(name)) hash = (hash * 33) ^ unit;
    return static_cast<int>(hash);
}

}  // namespace engine
