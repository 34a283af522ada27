#pragma once
#include <cstdint>
#include <string_view>

namespace engine {

class Font;
class Material;

/// What texts may name in their tags beyond the usual: <font=Name> and <material=Name>. A material of the look "Text"
/// says which colour its letters have, and which outline.
class TextLooks {
public:
    /// The part behind the last "/" of its name counts. One that is there already stays.
    static void Add(Font* font);
    static void Add(int key, Material* material);
    /// Null for an unknown name.
    static Font* FontNamed(std::string_view name);
    static Material* MaterialNamed(std::string_view name);
    /// A hash of the name that wraps at 32 bits.
    static int KeyOf(std::string_view name);
    /// Counts up with each that is new: texts are read again then.
    static uint32_t Version();
};

}  // namespace engine
