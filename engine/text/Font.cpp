#include "engine/text/Font.h"

#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/text/FontFace.h"

namespace engine {

namespace {
Ref<Font>& Chosen() {
    static auto& font = *new Ref<Font>;
    return font;
}

/// Where the app's content brings no fonts: those of the machine. Each covers what the ones before it lack.
Font* FromMachine() {
    struct File {
        const char* path;
        int index;
    };
    static constexpr File files[] = {{"/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf", 0},
                                     {"/usr/share/fonts/truetype/noto/NotoSans-Bold.ttf", 0},
                                     {"/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", 2},  // simplified Chinese
                                     {"/usr/share/fonts/truetype/noto/NotoSansThai-Bold.ttf", 0},
                                     {"/usr/share/fonts/truetype/noto/NotoSansArabic-Bold.ttf", 0},
                                     {"/usr/share/fonts/truetype/noto/NotoSansSymbols2-Regular.ttf", 0},
                                     {"/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf", 0}};
    Font* chain = nullptr;
    for (const File& file : files) {
        std::error_code missing;
        if (!std::filesystem::exists(file.path, missing)) continue;
        Font* font = Font::FromFile(file.path, file.index);
        if (!font) continue;
        if (chain)
            chain->AddFallback(font);
        else
            chain = font;
    }
    if (!chain) {
        Log::Error(
            "text: no font is installed, so no text can be shown (packages fonts-quicksand, fonts-noto-core, "
            "fonts-noto-cjk)");
        chain = New<Font>();
    }
    chain->SetName("Default");
    return chain;
}
}  // namespace

Font::Font() = default;
Font::~Font() {
    for (const Ref<Font>& other : next) DestroyNow(other);  // nobody else knows them
}

Font* Font::FromBytes(std::string_view name, std::string bytes) {
    return FromBytes(name, SharedBytes(std::move(bytes)));
}

Font* Font::FromBytes(std::string_view name, const SharedBytes& bytes) {
    auto face = FontFace::Open(std::string(name), bytes, {}, 0);
    if (!face) return nullptr;
    auto* font = New<Font>();
    font->SetName(name);
    font->face = std::move(face);
    return font;
}

Font* Font::Later(std::string_view name, const SharedBytes& bytes) {
    auto* font = New<Font>();
    font->SetName(name);
    font->opens = [name = std::string(name), bytes] { return FontFace::Open(name, bytes, {}, 0); };
    return font;
}

const std::shared_ptr<FontFace>& Font::Face() const {
    if (opens) face = std::exchange(opens, nullptr)();
    return face;
}

Font* Font::FromFile(const std::string& path, int index) {
    auto face = FontFace::Open(path, {}, path, index);
    if (!face) return nullptr;
    auto* font = New<Font>();
    font->SetName(path);
    font->face = std::move(face);
    return font;
}

void Font::AddFallback(Ref<Font> font) {
    if (font != this) next.push_back(std::move(font));
}

FontFace* Font::FaceFor(char32_t letter) const {
    if (preferred && preferred->Covers(letter)) return preferred->FaceFor(letter);
    if (Face() && face->Has(letter)) return face.get();
    for (const Ref<Font>& other : next)
        if (other && other->Covers(letter)) return other->FaceFor(letter);
    if (face) return face.get();
    for (const Ref<Font>& other : next)
        if (other)
            if (FontFace* any = other->FaceFor(letter)) return any;
    return nullptr;
}

bool Font::Covers(char32_t letter) const {
    if (Face() && face->Has(letter)) return true;
    return std::any_of(next.begin(), next.end(),
                       [&](const Ref<Font>& other) { return other && other->Covers(letter); });
}

float Font::LineHeight(float size) const {
    const FontFace* first = FaceFor(U'x');
    return (first ? first->ascent + first->descent : 1.2f) * size;
}

Font* Font::Default() {
    if (!Chosen()) Chosen() = BuiltIn::Load<Font>("Font/Default");
    if (!Chosen()) Chosen() = FromMachine();
    return Chosen().Get();
}

void Font::SetDefault(Font* font) { Chosen() = font; }

namespace {
struct Coming {
    std::deque<char32_t> letters;
    std::unordered_set<char32_t> known;
};
Coming& ComingLetters() {
    static auto& coming = *new Coming;
    return coming;
}
}  // namespace

void Font::Prepare(std::string_view text) {
    Coming& coming = ComingLetters();
    for (const char32_t letter : ToCodePoints(text))
        if (letter > U' ' && coming.known.insert(letter).second) coming.letters.push_back(letter);
}

void Font::PrepareSome(double seconds) {
    using Time = std::chrono::steady_clock;
    std::deque<char32_t>& letters = ComingLetters().letters;
    if (letters.empty()) return;
    const Font* font = Default();
    for (const auto end = Time::now() + std::chrono::duration<double>(seconds); !letters.empty() && Time::now() < end;
         letters.pop_front())
        if (FontFace* face = font->FaceFor(letters.front())) face->GlyphOf(face->IndexOf(letters.front()));
}

bool ReadField(std::string_view text, Ref<Font>& into) {
    for (Bundle* bundle : Bundle::AllOpen())
        if (Font* font = bundle->Has(text) ? bundle->Load<Font>(text) : nullptr) return into = font, true;
    return false;
}

}  // namespace engine
