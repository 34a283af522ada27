#include "engine/canvas/Image.h"

#include "engine/draw/Gpu.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

/// A stretch along one side: of the rectangle, and of the picture that it shows.
struct Stretch {
    float from, to, pictureFrom, pictureTo;
};

/// The middle is repeated or stretched between two borders that keep their size.
std::vector<Stretch> Cut(float from, float length, float picture, float before, float after, float shrink,
                         bool repeat) {
    const float borders = before + after;
    const float low = from + before * shrink, high = from + length - after * shrink;
    std::vector<Stretch> cuts;
    if (before > 0) cuts.push_back({from, low, 0, before});
    const float step = picture - borders;
    if (!repeat || step <= 0.01f || (high - low) / step > 500) {
        if (high > low) cuts.push_back({low, high, before, picture - after});
    } else {
        for (float at = low; at < high - 0.001f; at += step) {
            const float end = std::min(at + step, high);
            cuts.push_back({at, end, before, before + end - at});
        }
    }
    if (after > 0) cuts.push_back({high, from + length, picture - after, picture});
    return cuts;
}

/// Leaves out what lies beyond the drawn part of the picture, or beyond a border of the rectangle.
bool Crop(Stretch& cut, float low, float high, float Stretch::*from, float Stretch::*to) {
    const float begin = std::max(cut.*from, low), end = std::min(cut.*to, high);
    if (end <= begin) return false;
    const auto part = [&](float at) { return (at - cut.*from) / (cut.*to - cut.*from); };
    const float a = part(begin), b = part(end);
    cut = {Lerp(cut.from, cut.to, a), Lerp(cut.from, cut.to, b), Lerp(cut.pictureFrom, cut.pictureTo, a),
           Lerp(cut.pictureFrom, cut.pictureTo, b)};
    return true;
}

class Builder {
public:
    Builder(CanvasMesh& mesh, Rect whole, Color color) : mesh(mesh), whole(whole), color(color) {}

    void Corner(Vec2 at, Vec2 uv) {
        const Vec2 part((at.x - whole.x) / std::max(whole.width, 1e-6f),
                        (at.y - whole.y) / std::max(whole.height, 1e-6f));
        mesh.push_back({.position = at, .color = color, .uv = uv, .uv1 = part, .uv2 = {}, .glyph = {}});
    }
    void Quad(Vec2 low, Vec2 high, Vec2 uvLow, Vec2 uvHigh) {
        Corner(low, uvLow);
        Corner({low.x, high.y}, {uvLow.x, uvHigh.y});
        Corner(high, uvHigh);
        Corner(high, uvHigh);
        Corner({high.x, low.y}, {uvHigh.x, uvLow.y});
        Corner(low, uvLow);
    }
    /// A part of the rectangle seen from its middle, beginning at the top.
    void Round(Rect target, Rect uv, float amount, bool clockwise) {
        const auto at = [&](float turn) {  // the border's point in that direction, as parts of the rectangle
            const float angle = turn * 2 * Pi;
            const Vec2 out(clockwise ? std::sin(angle) : -std::sin(angle), std::cos(angle));
            return Vec2(0.5f, 0.5f) + out * (0.5f / std::max(std::abs(out.x), std::abs(out.y)));
        };
        const auto put = [&](Vec2 part) {
            Corner({target.x + part.x * target.width, target.y + part.y * target.height},
                   {uv.x + part.x * uv.width, uv.y + part.y * uv.height});
        };
        static constexpr float corners[] = {0.125f, 0.375f, 0.625f, 0.875f, 1};
        float from = 0;
        for (const float corner : corners) {
            const float to = std::min(corner, amount);
            if (to <= from) break;
            put({0.5f, 0.5f}), put(at(from)), put(at(to));
            from = to;
        }
    }

private:
    CanvasMesh& mesh;
    Rect whole;
    Color color;
};

}  // namespace

void Image::SetSprite(Sprite* to) {
    if (sprite == to && (to || !shown.texture)) return;
    sprite = to;
    shown = {};
    Refresh();
}

void Image::SetAmount(float to) {
    to = Clamp01(to);
    if (amount == to) return;
    amount = to;
    Refresh();
}

void Image::SetType(Type to) {
    type = to;
    Refresh();
}

void Image::SetNativeSize() {
    const Vec2 size = Preferred();
    if (size.x >= 0) Owner()->SetSize(size);
}

const Image::Shown& Image::Show() const {
    if (const Sprite* now = sprite.Get()) shown = {now->texture, now->area, now->size, now->trim, now->border};
    return shown;
}

std::shared_ptr<TextureData> Image::Picture() const { return Show().texture; }

Vec2 Image::Preferred() const { return Show().texture ? Show().size : Vec2(-1, -1); }

Rect Image::Target(const Shown& picture) const {
    Rect area = Owner()->Area();
    if (!keepAspect || !picture.texture || picture.size.x <= 0 || picture.size.y <= 0) return area;
    const float scale = std::min(area.width / picture.size.x, area.height / picture.size.y);
    const Vec2 size = picture.size * scale, middle = area.Center();
    return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

void Image::Build(CanvasMesh& mesh) {
    Shown picture = Show();
    if (sprite && !picture.texture) return;  // it comes late
    const Rect target = Target(picture);
    if (target.width <= 0 || target.height <= 0) return;
    Builder builder(mesh, Owner()->Area(), color);
    Vec2 texture(1, 1);
    if (picture.texture)
        texture = {float(picture.texture->width), float(picture.texture->height)};
    else
        picture.area = {0, 0, 1, 1}, picture.size = {1, 1};

    const Type shownAs = picture.texture || type == Type::Filled ? type : Type::Simple;
    if (shownAs == Type::Filled && fill >= Fill::Clockwise) {
        // The picture's trimmed edges are left out on both sides of the middle.
        const Vec2 scale = Vec2(target.width, target.height) * Vec2(1 / picture.size.x, 1 / picture.size.y);
        const Rect drawn{target.x + picture.trim.x * scale.x, target.y + picture.trim.y * scale.y,
                         picture.area.width * scale.x, picture.area.height * scale.y};
        builder.Round(drawn,
                      {picture.area.x / texture.x, picture.area.y / texture.y, picture.area.width / texture.x,
                       picture.area.height / texture.y},
                      amount, fill == Fill::Clockwise);
        return;
    }

    const bool repeats = shownAs == Type::Tiled;
    const Vec4 border = shownAs != Type::Simple ? picture.border : Vec4();  // a filled bar keeps its round ends, too
    // Where there is no room for the borders they shrink, by the same measure on all sides: round corners stay round.
    const auto fits = [](float length, float borders) { return borders > length ? length / borders : 1.f; };
    const float shrink = std::min(fits(target.width, border.x + border.z), fits(target.height, border.y + border.w));
    Rect seen = target;
    if (shownAs == Type::Filled) {
        const float gone = 1 - amount;
        if (fill == Fill::Left || fill == Fill::Right) seen.width *= amount;
        if (fill == Fill::Bottom || fill == Fill::Top) seen.height *= amount;
        if (fill == Fill::Right) seen.x += target.width * gone;
        if (fill == Fill::Top) seen.y += target.height * gone;
    }
    const auto side = [&](float from, float length, float size, float before, float after, float seenFrom, float seenTo,
                          float drawnFrom, float drawnTo) {
        std::vector<Stretch> cuts = Cut(from, length, size, before, after, shrink, repeats);
        std::erase_if(cuts, [&](Stretch& cut) {
            return !Crop(cut, seenFrom, seenTo, &Stretch::from, &Stretch::to) ||
                   !Crop(cut, drawnFrom, drawnTo, &Stretch::pictureFrom, &Stretch::pictureTo);
        });
        return cuts;
    };
    const auto across = side(target.x, target.width, picture.size.x, border.x, border.z, seen.x, seen.Right(),
                             picture.trim.x, picture.trim.x + picture.area.width);
    const auto up = side(target.y, target.height, picture.size.y, border.y, border.w, seen.y, seen.Top(),
                         picture.trim.y, picture.trim.y + picture.area.height);
    const Vec2 shift = Vec2(picture.area.x, picture.area.y) - picture.trim;
    for (const Stretch& y : up)
        for (const Stretch& x : across)
            builder.Quad({x.from, y.from}, {x.to, y.to},
                         {(shift.x + x.pictureFrom) / texture.x, (shift.y + y.pictureFrom) / texture.y},
                         {(shift.x + x.pictureTo) / texture.x, (shift.y + y.pictureTo) / texture.y});
}

bool Image::HitAt(Vec2 local) const {
    if (alphaThreshold <= 0) return true;
    const Shown& picture = Show();
    if (!picture.texture) return true;
    const Rect target = Target(picture);
    if (target.width <= 0 || target.height <= 0) return false;
    const Vec2 at =
        Vec2((local.x - target.x) / target.width, (local.y - target.y) / target.height) * picture.size - picture.trim;
    if (at.x < 0 || at.y < 0 || at.x >= picture.area.width || at.y >= picture.area.height) return false;
    return picture.texture->AlphaAt(int(picture.area.x + at.x),
                                    picture.texture->height - 1 - int(picture.area.y + at.y)) > alphaThreshold;
}

void RawImage::SetTexture(Texture* to) {
    texture = to;
    shown = nullptr;
    Refresh();
}

void RawImage::SetWindow(Vec4 to) {
    window = to;
    Refresh();
}

std::shared_ptr<TextureData> RawImage::Picture() const {
    if (texture) shown = texture->Data();
    return shown;
}

void RawImage::Build(CanvasMesh& mesh) {
    if (!material && !Picture()) return;  // it hasn't come yet: no white patch meanwhile
    const Rect area = Owner()->Area();
    Builder(mesh, area, color)
        .Quad({area.x, area.y}, {area.Right(), area.Top()}, {window.x, window.y},
              {window.x + window.z, window.y + window.w});
}

}  // namespace engine
