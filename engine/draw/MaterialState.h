#pragma once
#include <map>
#include <memory>
#include <string>
#include <variant>

#include "engine/base/Maths.h"

namespace engine {

struct ShaderLook;
struct TextureData;

/// The values of a material, shared with what is drawn with them. Changes show in the next frame.
struct MaterialState {
    using Value = std::variant<float, Vec4, std::shared_ptr<TextureData>>;
    std::string shader;
    const ShaderLook* look = nullptr;
    std::map<std::string, Value, std::less<>> values;
    void Set(std::string_view name, Value value);
};

}  // namespace engine
