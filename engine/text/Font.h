#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

namespace engine {

struct FontFace;

/// A chain of font files; a letter comes from the first that has it, so every script shows.
class Font : public Asset {
public:
    Font();
    ~Font() override;
    /// Null, with a log line, when they are no font.
    static Font* FromBytes(std::string_view name, std::string bytes);
    /// `index` chooses among the fonts of a collection.
    static Font* FromFile(const std::string& path, int index = 0);
    void AddFallback(Ref<Font> next);
    bool Covers(char32_t letter) const;
    float LineHeight(float size) const;
    /// The app's own, of a chain that covers Chinese, Japanese, Korean, Latin, Cyrillic, Vietnamese, Thai and Arabic.
    static Font* Default();
    static void SetDefault(Font* font);

    /// The first face of the chain that has the letter; the first of all where none has it. Null without any face.
    FontFace* FaceFor(char32_t letter) const;

private:
    std::shared_ptr<FontFace> face;
    std::vector<Ref<Font>> next;
};
bool ReadField(std::string_view text, Ref<Font>& into);

}  // namespace engine
