#pragma once
#include <string>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

namespace engine {

class Texture;
struct MaterialState;

/// How something is drawn: a shader by name and its values. Renderers share a material until one asks for its own copy.
class Material : public Asset {
public:
    explicit Material(std::string_view shader = "Canvas");
    ~Material() override;
    const std::string& Shader() const;
    void Set(std::string_view value, float number);
    void Set(std::string_view value, Color color);
    void Set(std::string_view value, Vec4 vector);
    void Set(std::string_view value, Texture* texture);
    float Number(std::string_view value) const;
    Color ColorOf(std::string_view value) const;
    bool Has(std::string_view value) const;
    Material* Copy() const;
    int queue = 3000;  // before 2500 with depth writing, as meshes have it; later without
    const std::shared_ptr<MaterialState>& State() const { return state; }

private:
    std::shared_ptr<MaterialState> state;
};
/// By its shader, with the default values: one for all that name it. Others are looked for in the open bundles.
bool ReadField(std::string_view text, Ref<Material>& into);

}  // namespace engine
