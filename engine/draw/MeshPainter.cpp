#include "engine/draw/MeshPainter.h"

#include <GLES3/gl3.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshData.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/ShadowMap.h"
#include "engine/draw/Sight.h"
#include "engine/draw/WorldGraphic.h"
#include "engine/draw/WorldPieces.h"
#include "engine/scene/SceneObject.h"

namespace engine {

MeshPainter::Counts MeshPainter::counts;

namespace {

/// Equal pieces that lie side by side among the places.
struct Batch {
    WorldPiece piece;  // the first; what it refers to is looked up again before each frame
    size_t first = 0, count = 0, casters = 0;
    bool fades = false;
};

/// What one camera shows.
struct View {
    const Camera* camera = nullptr;
    SceneLight light;
    ShadowPicture shadow;
    std::vector<Batch> batches;  // solid ones first
};

struct Order {
    uint64_t key;
    uint32_t piece;
    friend bool operator<(const Order& a, const Order& b) { return a.key != b.key ? a.key < b.key : a.piece < b.piece; }
};

struct WorldState {
    WorldPieces pieces;
    std::vector<View> views;  // kept for their memory and their shadow maps; the first `used` count
    size_t used = 0;
    std::vector<Order> order;
    std::vector<WorldPlace> places, sent;  // for this frame; on the card
    int context = 0;
    unsigned placesOnCard = 0, light = 0;
};

WorldState& DrawnWorld() {
    static auto& state = *new WorldState;
    return state;
}

void Collect(WorldPieces& pieces) {
    pieces.all.clear();
    for (WorldGraphic* graphic : WorldGraphic::AllShown()) graphic->Collect(pieces);
}

bool Fades(const WorldPiece& piece) { return piece.queue < WorldPiece::clear && piece.place.color[3] < 255; }
bool Casts(const WorldPiece& piece) {
    return piece.castsShadow && piece.queue < WorldPiece::clear && piece.place.color[3] >= 128;
}

bool Same(const WorldPiece& a, const WorldPiece& b) {
    return a.mesh->data->content == b.mesh->data->content && a.part == b.part && a.look == b.look &&
           a.material == b.material && a.texture == b.texture && a.queue == b.queue && a.overAll == b.overAll &&
           Fades(a) == Fades(b) && a.place.Mirrored() == b.place.Mirrored() &&
           (a.place.window == Vec4{1, 1, 0, 0}) == (b.place.window == Vec4{1, 1, 0, 0});
}

/// Equal ones side by side. Among solid ones small things come first: what is large is mostly the stage, and is drawn
/// only where nothing stands before it.
uint64_t KeyOf(const WorldPiece& piece, float distance) {
    Shown::Sum sum;
    sum.Add(piece.mesh->data->content, piece.part, piece.material, piece.texture, piece.place.Mirrored());
    const uint64_t same = sum.Value();
    // What fades comes among the clear things, so that what lies behind it is there already.
    const auto queue = uint64_t(std::clamp(Fades(piece) ? 3000 : piece.queue, 0, 32767));
    if (queue < WorldPiece::clear) {
        const auto size = uint64_t(std::clamp(std::ilogb(piece.mesh->Bounds().half.Length() + 1e-6f) + 32, 0, 63));
        return queue << 48 | size << 42 | (same >> 23 & ~uint64_t(1)) | (Casts(piece) ? 0 : 1);
    }
    const uint64_t order = uint64_t(std::clamp(piece.sortingOrder, -4000, 4000) + 4096) << 34 | uint64_t(1) << 63;
    const uint64_t place = queue == WorldPiece::clear ? same >> 45 : uint64_t((1 - Clamp01(distance)) * 0x7FFFF);
    return order | queue << 19 | place;
}

/// Turned to the eye, at its place and in its size.
void FaceEye(WorldPlace& place, const Camera& camera) {
    const Quat turn = camera.PlaneRotation();
    Vec4* rows = place.rows;
    const Vec3 at(rows[0].w, rows[1].w, rows[2].w);
    const Vec3 scale(Vec3(rows[0].x, rows[1].x, rows[2].x).Length(), Vec3(rows[0].y, rows[1].y, rows[2].y).Length(), 1);
    place.Set(Matrix::Place(at, turn, scale));
}

void Arrange(View& view, WorldState& state) {
    const Camera& camera = *view.camera;
    const Sight sight(view.light.toScreen);
    const Vec3 forward = camera.Owner()->Forward(), eye = camera.Owner()->Position();
    const Vec3 way(view.light.sunWay.x, view.light.sunWay.y, view.light.sunWay.z);
    state.order.clear();
    for (uint32_t i = 0; i < state.pieces.all.size(); ++i) {
        const WorldPiece& piece = state.pieces.all[i];
        if (!(camera.layers >> piece.layer & 1)) continue;
        const Ball ball = Ball::Around(piece.place, piece.mesh->Bounds());
        const Vec3 shadow = Casts(piece) ? way * (ball.radius * 4) : Vec3();
        if (piece.look->bend.empty() && !sight.Sees(ball, shadow)) continue;
        if (!piece.mesh->data->Ready(*piece.mesh)) continue;
        state.order.push_back({KeyOf(piece, Dot(ball.middle - eye, forward) / camera.farPlane), i});
    }
    std::sort(state.order.begin(), state.order.end());
    view.batches.clear();
    for (const Order& next : state.order) {
        const WorldPiece& piece = state.pieces.all[next.piece];
        if (view.batches.empty() || !Same(view.batches.back().piece, piece))
            view.batches.push_back({piece, state.places.size(), 0, 0, Fades(piece)});
        Batch& batch = view.batches.back();
        ++batch.count;
        if (Casts(piece)) ++batch.casters;
        state.places.push_back(piece.place);
        if (piece.turnsToEye) FaceEye(state.places.back(), camera);
    }
}

void SendPlaces(WorldState& state) {
    if (state.context != Gpu::Context()) {
        state.context = Gpu::Context();
        glGenBuffers(1, &state.placesOnCard);
        glGenBuffers(1, &state.light);
        state.sent.clear();
    }
    const size_t bytes = state.places.size() * sizeof(WorldPlace);
    if (state.sent.size() == state.places.size() && std::memcmp(state.sent.data(), state.places.data(), bytes) == 0)
        return;
    glBindBuffer(GL_ARRAY_BUFFER, state.placesOnCard);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(bytes), state.places.data(), GL_STREAM_DRAW);
    state.sent = state.places;
}

/// Leaves out the triangles that are seen from behind, where the mesh allows it.
void ChooseSides(const WorldPiece& piece) {
    (piece.mesh->closed && piece.queue < WorldPiece::clear && !piece.turnsToEye ? glEnable : glDisable)(GL_CULL_FACE);
    glFrontFace(piece.place.Mirrored() ? GL_CCW : GL_CW);
}

void DrawDepth(const Batch& batch, size_t count, const Matrix& toMap, unsigned places) {
    const unsigned program = Gpu::Use(*batch.piece.look, batch.piece.material, Gpu::Mesh | Gpu::DepthOnly);
    if (!program) return;
    Gpu::SetMatrix(program, "toMap", toMap);
    ChooseSides(batch.piece);
    batch.piece.mesh->data->Draw(batch.piece.part, places, batch.first, count);
}

/// The part of a camera's sight between two distances: shadows that fall elsewhere aren't seen.
void LimitToSight(ShadowMap& map, const Camera& camera, float nearest, float farthest) {
    const float beyond = (farthest - nearest) / 4 + 1;  // they fall a little behind what casts them
    const Vec2 pixels = camera.PixelSize();
    for (const float distance : {std::max(nearest, camera.nearPlane), std::min(farthest + beyond, camera.farPlane)})
        for (const float x : {0.f, pixels.x})
            for (const float y : {0.f, pixels.y}) map.Limit(camera.ScreenToWorld({x, y, distance}));
}

void DrawShadows(View& view, const Sun& sun, WorldState& state) {
    ShadowMap map(sun);
    Shown::Sum casters;
    const Vec3 forward = view.camera->PlaneRotation() * Vec3::Forward();
    const float eye = Dot(view.camera->Owner()->Position(), forward);
    float nearest = 1e9f, farthest = 0;
    for (const Batch& batch : view.batches) {
        if (!batch.casters) continue;
        casters.Add(batch.piece.mesh->data->content, batch.piece.part, batch.piece.material);
        if (batch.piece.look->moves) casters.Add(Clock::I().time);
        for (size_t i = 0; i < batch.casters; ++i) {
            const WorldPlace& place = state.places[batch.first + i];
            const Mesh::Box& box = batch.piece.mesh->Bounds();
            casters.Add(place.rows[0], place.rows[1], place.rows[2]);
            map.Cover(place, box.middle, box.half);
            const Vec2 distance = place.Span(forward, box.middle, box.half);
            nearest = std::min(nearest, distance.x - eye), farthest = std::max(farthest, distance.y - eye);
        }
    }
    LimitToSight(map, *view.camera, nearest, farthest);
    if (!map.Fit(sun, view.light)) return;
    casters.Add(map.ToMap());
    if (!view.shadow.Begin(map, ShadowMap::PictureSide(sun), casters)) return;
    for (const Batch& batch : view.batches) {
        if (!batch.casters) continue;
        DrawDepth(batch, batch.casters, map.ToMap(), state.placesOnCard);
        ++MeshPainter::counts.shadowCalls;
        MeshPainter::counts.triangles += int(batch.piece.mesh->data->Corners(batch.piece.part) / 3 * batch.casters);
    }
    ShadowPicture::End();
    glDisable(GL_CULL_FACE);
}

}  // namespace

void MeshPainter::Prepare(const std::vector<Camera*>& cameras) {
    WorldState& state = DrawnWorld();
    Collect(state.pieces);
    state.places.clear();
    state.used = 0;
    static const auto& daylight = *new Sun;
    std::vector<const Sun*> suns;
    for (const Camera* camera : cameras) {
        if (state.pieces.all.empty()) break;
        if (state.views.size() <= state.used) state.views.emplace_back();
        View& view = state.views[state.used];
        view.camera = camera;
        const Sun* sun = camera->sun ? camera->sun.Get() : Sun::Current();
        view.light = SceneLight::Of(*camera, sun ? *sun : daylight);
        Arrange(view, state);
        if (view.batches.empty()) continue;
        suns.push_back(sun ? sun : &daylight);
        ++state.used;
    }
    if (state.used == 0) return;
    SendPlaces(state);
    for (size_t i = 0; i < state.used; ++i)
        if (suns[i]->shadows) DrawShadows(state.views[i], *suns[i], state);
    glBindVertexArray(0);
}

void MeshPainter::Draw(const Camera& camera) {
    WorldState& state = DrawnWorld();
    const auto end = state.views.begin() + ptrdiff_t(state.used);
    const auto found = std::find_if(state.views.begin(), end, [&](const View& view) { return view.camera == &camera; });
    if (found == end) return;
    const View& view = *found;
    if (view.light.shadow.w > 0) view.shadow.Bind();
    glBindBuffer(GL_UNIFORM_BUFFER, state.light);
    glBufferData(GL_UNIFORM_BUFFER, sizeof(SceneLight), &view.light, GL_STREAM_DRAW);
    glBindBufferBase(GL_UNIFORM_BUFFER, SceneLight::binding, state.light);
    glEnable(GL_DEPTH_TEST);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (const Batch& batch : view.batches) {
        const WorldPiece& piece = batch.piece;
        const bool solid = piece.queue < WorldPiece::clear;
        glDepthFunc(piece.overAll ? GL_ALWAYS : GL_LEQUAL);
        glDepthMask(solid ? GL_TRUE : GL_FALSE);
        if (batch.fades) {  // only what lies in front is seen through it, and not its own inside
            glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
            DrawDepth(batch, batch.count, view.light.toScreen, state.placesOnCard);
            glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
            ++counts.calls;
        }
        static const ShaderLook* lit = Shaders::Find("Lit");  // others may give their own gloss
        const int parts = Gpu::Mesh | (piece.mesh->data->glossy || piece.look != lit ? Gpu::Gloss : 0) |
                          (view.light.shadow.w > 0 ? Gpu::Shadows : 0) | (view.light.lampHalf.x > 0 ? Gpu::Lamp : 0);
        if (!Gpu::Use(*piece.look, piece.material, parts)) continue;
        Gpu::BindMeshPicture(piece.texture, !(piece.place.window == Vec4{1, 1, 0, 0}));
        ChooseSides(piece);
        (solid && !batch.fades ? glDisable : glEnable)(GL_BLEND);
        piece.mesh->data->Draw(piece.part, state.placesOnCard, batch.first, batch.count);
        ++counts.calls;
        counts.triangles += int(piece.mesh->data->Corners(piece.part) / 3 * batch.count);
    }
    glBindVertexArray(0);
    glDisable(GL_CULL_FACE);
    glBindSampler(Gpu::meshPictureUnit, 0);
    glDepthMask(GL_TRUE);
    glDisable(GL_DEPTH_TEST);
}

void MeshPainter::SumUp(Shown::Sum& sum) {
    WorldPieces& pieces = DrawnWorld().pieces;
    Collect(pieces);
    for (const WorldPiece& piece : pieces.all) {
        sum.Add(piece.mesh->data.get(), piece.part, piece.look, piece.material, piece.texture, piece.layer, piece.queue,
                piece.sortingOrder, piece.castsShadow, piece.turnsToEye, piece.overAll, piece.place);
        if (piece.look->moves) sum.Add(Clock::I().time);
    }
    if (pieces.all.empty()) return;
    const auto add = [&sum](const Sun& sun) {
        sum.Add(sun.Direction());
        VisitFields(sun, [&sum](std::string_view, const auto& value) { sum.Add(value); });
    };
    if (const Sun* sun = Sun::Current()) add(*sun);
    for (const Camera* camera : Camera::InOrder())
        if (camera->sun) add(*camera->sun);
}

}  // namespace engine
