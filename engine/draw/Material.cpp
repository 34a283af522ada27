#include "engine/draw/Material.h"

#include "engine/assets/Bundle.h"
#include "engine/draw/MaterialState.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/Shown.h"
#include "engine/draw/Texture.h"

namespace engine {

Material::Material(std::string_view shader) : state(std::make_shared<MaterialState>()) {
    SetName(shader);
    state->shader = shader;
    state->look = Shaders::Find(shader);
    if (!state->look) {
        Log::Warning("material: no shader \"" + std::string(shader) + "\", the plain one is used");
        state->look = Shaders::Find("Canvas");
    }
    if (state->look->use == ShaderLook::For::Mesh) queue = 2000;
    if (state->look->queue) queue = state->look->queue;
    Shown::Change();
}

Material::~Material() = default;

const std::string& Material::Shader() const { return state->shader; }

void MaterialState::Set(std::string_view name, Value value) {
    const auto [place, isNew] = values.try_emplace(std::string(name), value);
    if (!isNew && place->second == value) return;
    place->second = std::move(value);
    Shown::Change();
}

void Material::Set(std::string_view value, float number) { state->Set(value, number); }
void Material::Set(std::string_view value, Color color) { Set(value, Vec4{color.r, color.g, color.b, color.a}); }
void Material::Set(std::string_view value, Vec4 vector) { state->Set(value, vector); }
void Material::Set(std::string_view value, Texture* texture) { state->Set(value, texture ? texture->Data() : nullptr); }

float Material::Number(std::string_view value) const {
    auto set = state->values.find(value);
    if (set != state->values.end())
        return std::holds_alternative<float>(set->second) ? std::get<float>(set->second) : 0;
    for (const auto& [name, otherwise] : state->look->values)
        if (name == value && std::holds_alternative<float>(otherwise)) return std::get<float>(otherwise);
    return 0;
}

Color Material::ColorOf(std::string_view value) const {
    auto color = [](const Vec4& v) { return Color(v.x, v.y, v.z, v.w); };
    auto set = state->values.find(value);
    if (set != state->values.end())
        return std::holds_alternative<Vec4>(set->second) ? color(std::get<Vec4>(set->second)) : Color::Clear();
    for (const auto& [name, otherwise] : state->look->values)
        if (name == value && std::holds_alternative<Vec4>(otherwise)) return color(std::get<Vec4>(otherwise));
    return Color::Clear();
}

bool Material::Has(std::string_view value) const {
    return state->values.contains(value) || std::any_of(state->look->values.begin(), state->look->values.end(),
                                                        [&](const auto& known) { return known.first == value; });
}

Material* Material::Copy() const {
    auto* copy = New<Material>(state->shader);
    copy->SetName(Name());
    copy->state->values = state->values;  // a new material has said that something changed
    copy->queue = queue;
    return copy;
}

bool ReadField(std::string_view text, Ref<Material>& into) {
    static auto& byName = *new std::map<std::string, Ref<Material>, std::less<>>;
    if (!Shaders::Find(text)) {
        auto* packed = Bundle::FromAnyOpen<Material>(text);
        if (packed) into = packed;
        return packed != nullptr;
    }
    Ref<Material>& shared = byName[std::string(text)];
    if (!shared) shared = New<Material>(text);
    into = shared;
    return true;
}

}  // namespace engine
