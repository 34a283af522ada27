#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

namespace engine {

struct FontFace;
struct SharedBytes;

/// A chain of font files; a letter comes from the first that has it, so every script shows.
class Font : public Asset {
public:
    Font();
    ~Font() override;
    /// Null, with a log line, when they are no font.
    static Font* FromBytes(std::string_view name, std::string bytes);
    static Font* FromBytes(std::string_view name, const SharedBytes& bytes);
    /// Opened when the first text asks it for a letter.
    static Font* Later(std::string_view name, const SharedBytes& bytes);
    /// `index` chooses among the fonts of a collection.
    static Font* FromFile(const std::string& path, int index = 0);
    void AddFallback(Ref<Font> next);
    /// Asked before the chain, for whoever knows some letters in another form. Null for none.
    void SetPreferred(Ref<Font> font) { preferred = std::move(font); }
    bool Covers(char32_t letter) const;
    float LineHeight(float size) const;
    /// The app's own, of a chain that covers Chinese, Japanese, Korean, Latin, Cyrillic, Vietnamese, Thai and Arabic.
    static Font* Default();
    static void SetDefault(Font* font);

    /// Letters of texts that will be shown soon: they are drawn beforehand, a few a frame, so that a window full of new
    /// ones opens without a halt.
    static void Prepare(std::string_view text);
    static void PrepareSome(double seconds);

    /// The first face of the chain that has the letter; the first of all where none has it. Null without any face.
    FontFace* FaceFor(char32_t letter) const;

private:
    const std::shared_ptr<FontFace>& Face() const;
    mutable std::shared_ptr<FontFace> face;
    mutable std::function<std::shared_ptr<FontFace>()> opens;  // until it has been
    std::vector<Ref<Font>> next;
    Ref<Font> preferred;
};
bool ReadField(std::string_view text, Ref<Font>& into);

}  // namespace engine
