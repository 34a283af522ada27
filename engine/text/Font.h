#pragma once
#include <memory>
#include <string_view>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

namespace engine {

/// A chain of font files; a letter comes from the first that has it, so every script shows.
class Font : public Asset {
public:
    ~Font() override;
    static Font* FromBytes(std::string_view name, std::string bytes);
    void AddFallback(Ref<Font> next);
    bool Covers(char32_t letter) const;
    float LineHeight(float size) const;
    /// The app's own, of a chain that covers Chinese, Japanese, Korean, Latin, Cyrillic, Vietnamese, Thai and Arabic.
    static Font* Default();
    static void SetDefault(Font* font);

    struct Face;
    std::shared_ptr<Face> face;
};
bool ReadField(std::string_view text, Ref<Font>& into);

}  // namespace engine
