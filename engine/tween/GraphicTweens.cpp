#include "engine/canvas/Groups.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/TweenMotion.h"

namespace engine {

namespace {

/// The component that a tween changes; without it there is nothing to tween, which is said once.
template <class T>
T* Wanted(SceneObject* object) {
    T* found = object ? object->Get<T>() : nullptr;
    if (!found)
        Log::Warning("Nothing to tween: no " + ShortClassName<T>() + " on " +
                     (object ? object->Path() : "a missing object"));
    return found;
}

/// Shows a text letter by letter; tags come in one piece.
struct TypingMotion final : Tween::Motion {
    TypingMotion(Text* text, std::string shown) : text(text), shown(std::move(shown)) {
        for (size_t i = 0; i < this->shown.size();) {
            const size_t close = this->shown[i] == '<' && text->tags ? this->shown.find('>', i) : std::string::npos;
            if (close == std::string::npos)
                ends.push_back(i += LetterLength(this->shown[i]));
            else
                i = close + 1;
        }
    }
    static size_t LetterLength(char first) {
        const auto byte = static_cast<uint8_t>(first);
        return byte < 0xc0 ? 1 : byte < 0xe0 ? 2 : byte < 0xf0 ? 3 : 4;
    }
    void Apply(float part, int) override {
        const auto count = static_cast<size_t>(std::lround(Clamp01(part) * static_cast<float>(ends.size())));
        if (count == typed) return;
        typed = count;
        text->SetText(count == ends.size() ? shown : std::string_view(shown).substr(0, count ? ends[count - 1] : 0));
    }
    Text* text;
    std::string shown;
    std::vector<size_t> ends;  // of the letters, in bytes
    size_t typed = std::string::npos;
};

}  // namespace

Tween FadeTo(SceneObject* object, float alpha, float seconds) {
    if (AlphaGroup* group = object ? object->Get<AlphaGroup>() : nullptr)
        return MakeValueTween<float>(
            group, [group] { return group->alpha; }, [group](float now) { group->SetAlpha(now); }, alpha, seconds);
    Graphic* graphic = Wanted<Graphic>(object);
    if (!graphic) return Tween::Make(object, nullptr, seconds);
    return MakeValueTween<float>(
        graphic, [graphic] { return graphic->color.a; }, [graphic](float now) { graphic->SetAlpha(now); }, alpha,
        seconds);
}

Tween ColorTo(SceneObject* object, Color color, float seconds) {
    Graphic* graphic = Wanted<Graphic>(object);
    if (!graphic) return Tween::Make(object, nullptr, seconds);
    return MakeValueTween<Color>(
        graphic, [graphic] { return graphic->color; }, [graphic](Color now) { graphic->SetColor(now); }, color,
        seconds);
}

Tween FillTo(SceneObject* object, float amount, float seconds) {
    Image* image = Wanted<Image>(object);
    if (!image) return Tween::Make(object, nullptr, seconds);
    return MakeValueTween<float>(
        image, [image] { return image->amount; }, [image](float now) { image->SetAmount(now); }, amount, seconds);
}

Tween TypeText(SceneObject* object, std::string shown, float seconds) {
    Text* text = Wanted<Text>(object);
    if (!text) return Tween::Make(object, nullptr, seconds);
    return Tween::Make(text, std::make_unique<TypingMotion>(text, std::move(shown)), seconds).SetEase(Ease::Linear);
}

}  // namespace engine
