#include "tools/pack/SvgPainter.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <filesystem>
#include <pugixml.hpp>
#include <sstream>

#include "engine/base/Json.h"
#include "tools/pack/WholeFiles.h"

namespace {

constexpr const char* toneNames[] = {"light", "base", "deep", "edge"};

/// A colour's gradient as it lies on buttons, icons and fruit: bright above, deep below.
std::string Gradient(const std::string& id, const std::string& tones) {
    return Format(
        R"svg(<linearGradient id="{0}" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="var(--{1}light)"/>)svg"
        R"svg(<stop offset=".5" stop-color="var(--{1}base)"/><stop offset="1" stop-color="var(--{1}deep)"/></linearGradient>)svg",
        id, tones);
}

/// `rsvg` gives premultiplied colours in native order; sprites keep theirs straight.
Picture FromCairo(cairo_surface_t* surface, int width, int height) {
    Picture picture = Picture::Blank(width, height);
    cairo_surface_flush(surface);
    const unsigned char* data = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            uint32_t pixel;
            std::memcpy(&pixel, data + y * stride + x * 4, 4);
            const uint32_t alpha = pixel >> 24;
            uint8_t* to = picture.At(x, y);
            to[3] = uint8_t(alpha);
            for (int channel = 0; channel < 3 && alpha; ++channel)
                to[channel] =
                    uint8_t(std::min(255u, (((pixel >> (16 - 8 * channel)) & 255) * 255 + alpha / 2) / alpha));
        }
    return picture;
}

Picture Render(const std::string& svg, int width, int height, const std::string& name) {
    GError* error = nullptr;
    std::unique_ptr<RsvgHandle, void (*)(void*)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    std::unique_ptr<cairo_t, void (*)(cairo_t*)> cairo(cairo_create(surface.get()), cairo_destroy);
    const RsvgRectangle area{0, 0, double(width), double(height)};
    if (!handle || !rsvg_handle_render_document(handle.get(), cairo.get(), &area, &error)) {
        std::string message = name + ": " + (error ? error->message : "can't be drawn");
        g_clear_error(&error);
        throw std::runtime_error(message);
    }
    return FromCairo(surface.get(), width, height);
}

std::vector<float> Numbers(const pugi::xml_attribute& attribute, const std::string& name) {
    std::vector<float> numbers;
    for (const std::string& part : Split(Replace(attribute.value(), ",", " "), ' ', false)) {
        const auto number = ParseDouble(part);
        if (!number)
            throw std::runtime_error(
                Format("{0}: {1}=\"{2}\" is no list of numbers", name, attribute.name(), attribute.value()));
        numbers.push_back(float(*number));
    }
    return numbers;
}

}  // namespace

SvgPainter::SvgPainter(const std::string& folder) {
    const std::string path = folder + "/colours.json";
    JsonDocument table;
    if (std::string error; !table.Parse(ReadAll(path), &error)) throw std::runtime_error(path + ": " + error);
    table.Root()["colours"].EachMember(
        [&](std::string_view name, JsonNode value) { colours.Put(std::string(name), std::string(value.Text())); });
    table.Root()["families"].EachMember([&](std::string_view name, JsonNode tones) {
        families.emplace_back(name);
        defs += Gradient(families.back(), families.back() + "-");
        size_t tone = 0;
        tones.EachItem([&](JsonNode colour) {
            if (tone < std::size(toneNames))
                colours.Put(Format("{0}-{1}", families.back(), toneNames[tone++]), std::string(colour.Text()));
        });
    });
    pugi::xml_document shared;
    const std::string defsPath = folder + "/defs.svg";
    if (const auto result = shared.load_file(defsPath.c_str()); !result)
        throw std::runtime_error(defsPath + ": " + result.description());
    std::ostringstream text;
    for (const pugi::xml_node& node : shared.document_element().child("defs")) node.print(text, "", pugi::format_raw);
    defs += text.str();
}

std::string SvgPainter::Fill(const std::string& svg, const std::string& family, const std::string& file) const {
    std::string filled;
    size_t from = 0;
    for (size_t at; (at = svg.find("var(--", from)) != std::string::npos;) {
        const size_t end = svg.find(')', at);
        if (end == std::string::npos) throw std::runtime_error(file + ": var(-- without its bracket");
        const std::string key = svg.substr(at + 6, end - at - 6);
        const std::string* colour = colours.Find(key);
        if (!colour && !family.empty()) colour = colours.Find(family + "-" + key);
        if (!colour) throw std::runtime_error(Format("{0}: the style kit has no colour \"{1}\"", file, key));
        filled.append(svg, from, at - from).append(*colour);
        from = end + 1;
    }
    return filled.append(svg, from);
}

std::vector<DrawnSprite> SvgPainter::Draw(const std::string& path) const {
    const std::string name = std::filesystem::path(path).stem();
    if (!EndsWith(path, ".png")) return Read(ReadAll(path), path, name, true);
    Picture picture = ReadPng(path);
    return {DrawnSprite{name, picture.width, picture.height, std::move(picture)}};
}

std::vector<DrawnSprite> SvgPainter::Measure(const std::string& path) const {
    const std::string name = std::filesystem::path(path).stem();
    if (!EndsWith(path, ".png")) return Read(ReadAll(path), path, name, false);
    const auto [width, height] = PngSize(path);
    return {DrawnSprite{name, width, height, {}}};
}

std::vector<DrawnSprite> SvgPainter::Read(const std::string& svg, const std::string& file, const std::string& name,
                                          bool draw) const {
    pugi::xml_document document;
    if (const auto result = document.load_string(svg.c_str()); !result)
        throw std::runtime_error(Format("{0}: {1} at byte {2}", file, result.description(), int64_t(result.offset)));
    pugi::xml_node root = document.document_element();
    if (std::string_view(root.name()) != "svg") throw std::runtime_error(file + ": is no svg");

    const std::vector<float> view = Numbers(root.attribute("viewBox"), file);
    const float width = root.attribute("width").as_float(view.size() == 4 ? view[2] : 0);
    const float height = root.attribute("height").as_float(view.size() == 4 ? view[3] : 0);
    if (!(width >= 1 && height >= 1 && width <= 4096 && height <= 4096))
        throw std::runtime_error(file + ": needs a width and a height from 1 to 4096");

    DrawnSprite proto;
    proto.width = int(std::ceil(width)), proto.height = int(std::ceil(height));
    if (const std::vector<float> border = Numbers(root.attribute("data-border"), file);
        border.size() == 1 || border.size() == 4) {
        const bool each = border.size() == 4;
        proto.left = int(border[0]), proto.bottom = int(border[each ? 1 : 0]), proto.right = int(border[each ? 2 : 0]),
        proto.top = int(border.back());
        if (proto.left + proto.right > proto.width || proto.bottom + proto.top > proto.height)
            throw std::runtime_error(file + ": data-border is wider than the picture");
    } else if (!border.empty())
        throw std::runtime_error(file + ": data-border takes one number or left, bottom, right, top");
    if (const std::vector<float> pivot = Numbers(root.attribute("data-pivot"), file); pivot.size() == 2)
        proto.pivot = {pivot[0], pivot[1]};

    std::vector<std::string> variants = Split(root.attribute("data-colours").value(), ' ', false);
    if (variants.size() == 1 && variants[0] == "all") variants = families;
    if (variants.empty()) variants.emplace_back();

    std::string text;
    if (draw) {
        if (view.empty()) root.append_attribute("viewBox") = Format("0 0 {0} {1}", width, height).c_str();
        if (!root.attribute("xmlns")) root.append_attribute("xmlns") = "http://www.w3.org/2000/svg";
        if (!root.first_child()) root.append_child("g");  // never "<svg/>": the definitions go inside
        std::ostringstream body;
        document.print(body, "", pugi::format_raw | pugi::format_no_declaration);
        text = body.str();
        text.insert(text.find('>', text.find("<svg")) + 1, "<defs>" + defs + "<!--own--></defs>");
    }
    std::vector<DrawnSprite> sprites;
    for (const std::string& variant : variants) {
        DrawnSprite& sprite = sprites.emplace_back(proto);
        sprite.name = name + (variant.empty() ? "" : "-" + variant);
        if (!draw) continue;
        const std::string own = variant.empty() ? text : Replace(text, "<!--own-->", Gradient("own", ""));
        sprite.picture = Render(Fill(own, variant, file), proto.width, proto.height, file);
        SpreadColours(sprite.picture);
    }
    return sprites;
}

DrawnSprite SvgPainter::Placeholder(const std::string& name, int width, int height) const {
    const int size = std::clamp(int(float(width) * 1.6f / float(std::max<size_t>(name.size(), 4))), 8, height / 2 + 8);
    const std::string svg = Format(
        R"svg(<svg width="{0}" height="{1}"><rect x="2" y="2" width="{2}" height="{3}" rx="12" fill="#f5d9ff" stroke="#b04adf" )svg"
        R"svg(stroke-width="3" stroke-dasharray="10 6"/><text x="{4}" y="{5}" font-family="Quicksand" font-weight="bold" )svg"
        R"svg(font-size="{6}" fill="#7a2aa0" text-anchor="middle" dominant-baseline="middle">{7}</text></svg>)svg",
        width, height, width - 4, height - 4, width / 2, height / 2, size, Replace(Replace(name, "&", ""), "<", ""));
    return Read(svg, name, name, true).front();
}
