#pragma once
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/input/PointerEvents.h"

/// A text with pictures and links in it:
///
///     text->SetText("Win " + ImageText::GetImageText("icon-gem", 76) + ", " + ImageText::GetLinkText("more", "shop"));
///     text->HelfClick = ...;   // gets "shop"
class ImageText : public Text, public ClickHandler {
public:
    struct LinkInfo {
        int startIndex = 0, endIndex = 0;  // six for each letter before it, and for its own
        std::string param;
        size_t from = 0, to = 0;  // in the marked text
    };
    struct ImageInfo {
        int startIndex = 0, endIndex = 0;  // six for each letter before it, blanks aside
        std::string imgPath;
        int size = 0;
        size_t from = 0;
    };
    /// What the tags of a text say. The marked text has colours for links and gaps for pictures.
    struct Marks {
        std::string marked;
        std::vector<LinkInfo> links;
        std::vector<ImageInfo> images;
    };
    static Marks Read(std::string_view text, std::string_view linkColor);

    /// Where pictures come from; by default the sprites below, then all that is loaded.
    static inline std::function<Sprite*(const std::string& name)> funLoadSprite;
    std::vector<Ref<Sprite>> sprites;  // by their names
    float OffsetY = 0;                 // moves the pictures
    std::string linkColor = "<color=yellow>";
    FIELDS_OF(Text, sprites, OffsetY, linkColor)

    Delegate<std::string> HelfClick;

    static std::string GetImageText(const std::string& name, int size);
    static std::string GetLinkText(const std::string& text, const std::string& param);
    /// One box for each line that the link touches, in local units.
    std::vector<Rect> LinkBoxes(const LinkInfo& link) const;
    const Marks& Current() const;

    std::string Marked() const override { return Current().marked; }
    void OnClick(PointerEvent& event) override;
    void OnLateUpdate() override;
    void OnDisabled() override;

private:
    void ShowImages();
    Sprite* FindSprite(const std::string& name) const;

    mutable Marks marks;
    mutable std::string readText, readColor;
    std::vector<Ref<Image>> m_ImagesPool;
};
