#include "games/drawline/play/props/Ground.h"

#include "common/landscape/Earth.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/SceneObject.h"
#include "games/drawline/level/LevelProgress.h"

namespace Proj_Quib {

namespace {
constexpr float grip = 1.2f;
}

void Ground::OnCreated() {
    MakeSolid();
    MakePicture();
}

void Ground::MakeSolid() {
    if (surface.size() < 2) return Log::Warning("Ground without a surface: " + Owner()->Path());
    const bool ceiling = foot > surface.front().y;
    const auto up = [ceiling](float y) { return ceiling ? -y : y; };  // a ceiling is ground upside down
    const auto& p = surface;
    for (size_t i = 0; i + 1 < p.size();) {
        size_t j = i + 1;
        while (j + 1 < p.size() && p[j + 1].y == p[i].y && p[j].y == p[i].y) ++j;  // one box for a long flat
        const Vec2 from = p[i], to = p[j];
        i = j;
        if (to.x - from.x < 0.001f) continue;
        const float low = std::min(up(from.y), up(to.y)), end = up(foot);
        if (low > end + 0.01f) {
            auto* box = Owner()->Add<BoxShape2D>();
            box->size = {to.x - from.x, low - end};
            box->offset = {(from.x + to.x) / 2, up((low + end) / 2)};
            box->friction = grip;
        }
        if (std::abs(from.y - to.y) < 0.01f) continue;
        auto* slope = Owner()->Add<PolygonShape2D>();
        slope->points = {{from.x, up(low)}, {to.x, up(low)}, up(from.y) > up(to.y) ? from : to};
        slope->friction = grip;
    }
}

/// The texture that ten levels share holds the colours of grass and earth, from left to right.
void Ground::MakePicture() {
    Land land{.surface = surface, .foot = foot};
    auto& levels = Levels();
    const LevelSceneBgConfig* look = levels.GetMapBgConfig();
    const auto* colours = look ? levels.dicMapBlockMat_Tex.Find(look->sceneBlockMaterialTexture) : nullptr;
    if (colours && *colours) {
        const Texture& texture = **colours;
        Color* const parts[] = {&land.grass, &land.grassFront, &land.upper, &land.middle, &land.lower};
        for (int i = 0; i < 5; ++i)
            *parts[i] = texture.PixelAt((2 * i + 1) * texture.Width() / 10, texture.Height() / 2);
    }
    ShowLand(*Owner(), land);
}

}  // namespace Proj_Quib
