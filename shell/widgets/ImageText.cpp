#include "shell/widgets/ImageText.h"

#include "engine/draw/Camera.h"

// --- tags ---

namespace {

/// The text between two others; none where either is missing.
std::optional<std::string_view> Between(std::string_view text, std::string_view start, std::string_view end) {
    const size_t from = text.find(start);
    if (from == std::string_view::npos) return std::nullopt;
    const size_t to = text.find(end, from + start.size());
    if (to == std::string_view::npos) return std::nullopt;
    return text.substr(from + start.size(), to - from - start.size());
}

bool IsStyle(std::string_view tag) {
    for (const char* style : {"<color=", "</color>", "<b>", "</b>", "<i>", "</i>", "<size=", "</size>"})
        if (EqualNoCase(tag.substr(0, std::string_view(style).size()), style)) return true;
    return false;
}

bool IsBlank(char letter) { return letter == ' ' || (letter >= '\t' && letter <= '\r'); }

}  // namespace

ImageText::Marks ImageText::Read(std::string_view text, std::string_view linkColor) {
    constexpr std::string_view linkStart = "<a href=", linkEnd = "</a>";
    constexpr int perLetter = 6;
    Marks marks;
    std::string& marked = marks.marked;
    int letters = 0, blanks = 0;
    bool inLink = false;
    for (size_t at = 0; at < text.size();) {
        const std::string_view rest = text.substr(at);
        const size_t close = rest[0] == '<' ? rest.find('>') : std::string_view::npos;
        const std::string_view tag = close == std::string_view::npos ? std::string_view() : rest.substr(0, close + 1);

        if (!inLink && tag.starts_with(linkStart) && rest.find(linkEnd, tag.size()) != std::string_view::npos) {
            marked += linkColor;
            marks.links.push_back({letters * perLetter, 0,
                                   std::string(tag.substr(linkStart.size(), tag.size() - linkStart.size() - 1)),
                                   marked.size(), 0});
            inLink = true;
        } else if (inLink && tag == linkEnd) {
            marks.links.back().endIndex = letters * perLetter - 1;
            marks.links.back().to = marked.size();
            marked += "</color>";
            inLink = false;
        } else if (EqualNoCase(tag.substr(0, 6), "<quad ")) {
            const auto name = Between(tag, "img=", " size=");
            const auto size = ParseInt(Between(tag, " size=", " width=").value_or(""));
            if (name && size && *size > 0) {
                const int start = (letters - blanks) * perLetter;
                marks.images.push_back({start, start + perLetter - 1, std::string(*name), *size, marked.size()});
                marked += "<space=" + std::to_string(*size) + ">";
            }
            ++letters;
        } else if (IsStyle(tag)) {
            marked += tag;
        } else {
            if (!rest.starts_with("\r\n")) marked += rest[0];
            letters += (rest[0] & 0xC0) != 0x80 && !rest.starts_with("\r\n");  // not for the further bytes of a letter
            blanks += IsBlank(rest[0]) && !rest.starts_with("\r\n");
            ++at;
            continue;
        }
        at += tag.size();
    }
    return marks;
}

const ImageText::Marks& ImageText::Current() const {
    if (text != readText || linkColor != readColor) {
        marks = Read(text, linkColor);
        readText = text;
        readColor = linkColor;
    }
    return marks;
}

std::string ImageText::GetImageText(const std::string& name, int size) {
    return Format("<quad img={0} size={1} width=0.5 height=0.5/>", name, size);
}

std::string ImageText::GetLinkText(const std::string& text, const std::string& param) {
    return "<a href=" + param + ">" + text + "</a>";
}

// --- links ---

std::vector<Rect> ImageText::LinkBoxes(const LinkInfo& link) const {
    std::vector<Rect> boxes;
    int line = -1;
    for (const Character& letter : Characters()) {
        if (letter.source < link.from || letter.source >= link.to) continue;
        if (letter.line != line) boxes.push_back(letter.box);
        line = letter.line;
        Rect& box = boxes.back();
        const float right = std::max(box.Right(), letter.box.Right());
        box.x = std::min(box.x, letter.box.x);
        box.width = right - box.x;
    }
    return boxes;
}

void ImageText::OnClick(PointerEvent& event) {
    const Vec2 point = ScreenToLocal(*Owner(), event.position, event.camera.Get());
    for (const LinkInfo& link : Current().links)
        for (const Rect& box : LinkBoxes(link))
            if (box.Contains(point)) return HelfClick(link.param);
}

// --- pictures ---

void ImageText::OnDisabled() {
    Text::OnDisabled();
    for (const Ref<Image>& image : m_ImagesPool)
        if (image) image->SetEnabled(false);
}

void ImageText::OnLateUpdate() { ShowImages(); }

Sprite* ImageText::FindSprite(const std::string& name) const {
    if (funLoadSprite) return funLoadSprite(name);
    for (const Ref<Sprite>& sprite : sprites)
        if (sprite && sprite->Name() == name) return sprite.Get();
    Ref<Sprite> found;
    ReadField(name, found);
    return found.Get();
}

void ImageText::ShowImages() {
    const std::vector<ImageInfo>& images = Current().images;
    if (images.empty() && m_ImagesPool.empty()) return;
    std::erase(m_ImagesPool, nullptr);
    while (m_ImagesPool.size() < images.size()) {
        SceneObject* object = SceneObject::Make("Image", Owner());
        object->SetLayer(Owner()->Layer());
        m_ImagesPool.push_back(object->Add<Image>());
        m_ImagesPool.back()->touchable = false;
    }
    for (size_t i = 0; i < m_ImagesPool.size(); ++i) {
        Image& image = *m_ImagesPool[i];
        if (image.EnabledSelf() != i < images.size()) image.SetEnabled(i < images.size());
        if (i >= images.size()) continue;
        const ImageInfo& info = images[i];
        if (!image.sprite || image.sprite->Name() != info.imgPath) image.SetSprite(FindSprite(info.imgPath));
        const auto gap = std::find_if(Characters().begin(), Characters().end(),
                                      [&](const Character& c) { return c.source == info.from; });
        if (gap == Characters().end()) continue;
        const auto size = static_cast<float>(info.size);
        image.Owner()->SetSize({size, size});
        image.Owner()->SetLocalPosition(gap->box.Center() + Vec2(0, OffsetY));
    }
}
