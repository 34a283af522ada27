#include "engine/draw/ShadowMap.h"

#include <GLES3/gl3.h>

#include "engine/draw/Gpu.h"
#include "engine/draw/Quality.h"
#include "engine/draw/Sun.h"
#include "engine/draw/WorldPieces.h"

namespace engine {

namespace {

void Widen(ShadowMap::Bounds& bounds, Vec3 least, Vec3 most) {
    bounds.least = {std::min(bounds.least.x, least.x), std::min(bounds.least.y, least.y),
                    std::min(bounds.least.z, least.z)};
    bounds.most = {std::max(bounds.most.x, most.x), std::max(bounds.most.y, most.y), std::max(bounds.most.z, most.z)};
}

/// One side of the map: where it begins in the world, how long it is, and of how many points.
struct Side {
    float first, length;
    int points;
};

Side Fitted(float least, float most, float point, int pointsAtMost) {
    // In steps, so that a moving thing seldom changes the size of the points.
    const float length = std::exp2(std::ceil(std::log2(std::max(most - least, 0.1f) * 1.02f) * 4) / 4);
    const int points = std::clamp(int(std::ceil(length / point)), 32, pointsAtMost);
    const float size = length / float(points);
    return {std::floor(((least + most - length) / 2) / size) * size, length, points};
}

}  // namespace

ShadowMap::ShadowMap(const Sun& sun) : way(sun.Direction()) {
    right = Cross(std::abs(way.z) < 0.95f ? Vec3(0, 0, 1) : Vec3(0, 1, 0), way).Normalized();
    up = Cross(way, right);
}

void ShadowMap::Cover(const WorldPlace& place, Vec3 middle, Vec3 half) {
    const Vec2 x = place.Span(right, middle, half), y = place.Span(up, middle, half), z = place.Span(way, middle, half);
    Widen(covered, {x.x, y.x, z.x}, {x.y, y.y, z.y});
}

void ShadowMap::Limit(Vec3 corner) { Widen(limit, Seen(corner), Seen(corner)); }

int ShadowMap::PictureSide(const Sun& sun) { return std::clamp(sun.shadowMap * Quality::Now().shadows, 64, 4096); }

bool ShadowMap::Fit(const Sun& sun, SceneLight& light) {
    if (covered.Empty()) return false;
    Bounds fitted = covered;
    if (!limit.Empty()) {
        fitted.least.x = std::max(fitted.least.x, limit.least.x),
        fitted.least.y = std::max(fitted.least.y, limit.least.y);
        fitted.most.x = std::min(fitted.most.x, limit.most.x), fitted.most.y = std::min(fitted.most.y, limit.most.y);
    }
    if (fitted.least.x >= fitted.most.x || fitted.least.y >= fitted.most.y) return false;

    const int side = PictureSide(sun), most = side - 2 * ShadowPicture::margin;
    const float soft = std::max(sun.shadowSoftness, 0.001f), point = soft / 1.6f;
    const Side x = Fitted(fitted.least.x, fitted.most.x, point, most),
               y = Fitted(fitted.least.y, fitted.most.y, point, most);
    const float from = fitted.least.z - 0.1f, depth = fitted.most.z - fitted.least.z + 0.2f;
    width = x.points, height = y.points;

    // Into -1 to 1 for drawing, and into the picture's own places for reading.
    const auto along = [](Vec3 axis, float scale, float shift) {
        return Vec4{axis.x * scale, axis.y * scale, axis.z * scale, shift};
    };
    const auto matrix = [](std::array<Vec4, 3> rows) {
        Matrix made;
        for (int r = 0; r < 3; ++r)
            made.m[0][r] = rows[r].x, made.m[1][r] = rows[r].y, made.m[2][r] = rows[r].z, made.m[3][r] = rows[r].w;
        return made;
    };
    toMap =
        matrix({along(right, 2 / x.length, -1 - 2 * x.first / x.length),
                along(up, 2 / y.length, -1 - 2 * y.first / y.length), along(way, 2 / depth, -1 - 2 * from / depth)});
    const float part = 1 / float(side), edge = float(ShadowPicture::margin) * part;
    const float wide = float(x.points) * part / x.length, high = float(y.points) * part / y.length;
    light.toShadow = matrix({along(right, wide, edge - x.first * wide), along(up, high, edge - y.first * high),
                             along(way, 1 / depth, -from / depth)});
    // Coarse points shade more of the surface that they lie on.
    const float size = std::max(x.length / float(x.points), y.length / float(y.points));
    light.shadow = {part, float(side), std::max(sun.shadowLift, size * 1.2f), 1};
    return true;
}

bool ShadowPicture::Begin(const ShadowMap& map, int wanted, const Shown::Sum& casters) {
    const bool isNew = context != Gpu::Context() || side != wanted;
    if (!isNew && drawn == casters) return false;
    drawn = casters;
    if (isNew) {
        if (context == Gpu::Context() && texture) {
            glDeleteTextures(1, &texture);
            glDeleteFramebuffers(1, &framebuffer);
        }
        context = Gpu::Context(), side = wanted;
        glGenTextures(1, &texture);
        Bind();
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, side, side);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
        for (GLenum which : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, which, GL_LINEAR);
        for (GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_EDGE);
        glGenFramebuffers(1, &framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
        const GLenum none = GL_NONE;
        glDrawBuffers(1, &none);
        if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) Log::Error("no room for a shadow map");
    }
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    glViewport(margin, margin, map.Width(), map.Height());
    glEnable(GL_SCISSOR_TEST);
    glScissor(margin, margin, map.Width(), map.Height());
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_BLEND);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2);
    return true;
}

void ShadowPicture::End() {
    glDisable(GL_POLYGON_OFFSET_FILL);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_DEPTH_TEST);
}

void ShadowPicture::Bind() const {
    glActiveTexture(GL_TEXTURE0 + Gpu::shadowMapUnit);
    glBindTexture(GL_TEXTURE_2D, texture);
}

}  // namespace engine
