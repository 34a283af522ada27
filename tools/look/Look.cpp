#include "tools/look/Look.h"

#include <cstdio>

#include "common/landscape/Earth.h"
#include "engine/app/Engine.h"
#include "engine/assets/AssetReaders.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/TemplateReader.h"
#include "engine/base/ClassRegistry.h"
#include "engine/base/FieldText.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sun.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "tools/pack/Picture.h"

namespace {

/// The part and what belongs to it, as its template would make it. Answers the number of triangles.
size_t Stand(const ModelWork& work, const ModelPart& part, SceneObject* object) {
    size_t triangles = part.shape.triangles.size();
    object->SetLocalPosition(part.place.at);
    object->SetLocalRotation(part.place.turn);
    for (size_t i = 0; i < work.pieces.size(); ++i) {
        if (work.pieces[i]->part != &part) continue;
        auto* shown = object->Add<MeshRenderer>();
        shown->mesh =
            static_cast<Mesh*>(ReadAsset(AssetKind::Mesh, work.pieces[i]->mesh, SharedBytes(work.Mesh(i)), {}));
        shown->castsShadow = part.casts;
        ReadField(work.DyeOf(part), shown->color);
        for (const std::string& look : work.Materials(part)) shown->materials.push_back(New<Material>(look));
    }
    for (const ModelPart& inner : part.parts) triangles += Stand(work, inner, SceneObject::Make(inner.name, object));
    return triangles;
}

int ColumnsFor(size_t models) { return std::clamp(int(std::ceil(std::sqrt(double(models)))), 1, 8); }

/// Side by side on a picture of that width. Null where there is nothing to draw with.
Camera* StandAll(const std::vector<std::shared_ptr<const ModelWork>>& models, int width) {
    const int columns = ColumnsFor(models.size()), rows = (int(models.size()) + columns - 1) / columns;
    const int height = width * rows / columns;
    if (!Renderer::Start(width, height)) return nullptr;
    auto* sun = SceneObject::Make("Sun")->Add<Sun>();
    sun->shadowMap = 4096;

    auto* eye = SceneObject::Make("Eye")->Add<Camera>();
    const Quat look = Quat::Euler(35, 0, 0);
    eye->orthographicSize = float(rows) / 2;
    eye->background = Color::Hex(0xbfe3ee);
    eye->Owner()->SetLocalRotation(look);
    eye->Owner()->SetPosition(look * Vec3(0, 0, -20));
    eye->farPlane = 60;

    for (size_t i = 0; i < models.size(); ++i) {
        const ModelWork& work = *models[i];
        const int column = int(i) % columns, row = int(i) / columns;
        const auto [low, high] = work.Bounds();
        const Vec3 size = high - low;
        auto* place = SceneObject::Make(work.name);
        auto* object = SceneObject::Make(work.name, place);
        const size_t triangles = Stand(work, work.model.whole, object);
        const float scale = 0.8f / std::max({size.x, size.z * 0.8f, size.y, (size.x + size.z) * 0.72f, 0.01f});
        object->SetLocalPosition(-(low + high) / 2);
        place->SetLocalScale(Vec3::One() * scale);
        const bool flat = size.y < 0.05f * std::max(size.x, size.z);
        place->SetLocalRotation(
            Quat::Euler(0, flat ? 0 : work.model.view, 0));  // faces look out of the picture, marks lie in it
        place->SetPosition(look * Vec3(float(column) - float(columns - 1) / 2, float(rows - 1) / 2 - float(row), 0));
        std::printf("%d/%d %s: %.2f x %.2f x %.2f, %zu triangles\n", row + 1, column + 1, work.name.c_str(), size.x,
                    size.y, size.z, triangles);
    }
    return eye;
}

}  // namespace

bool DrawModels(const std::vector<std::shared_ptr<const ModelWork>>& models, const std::string& target, int width) {
    if (!StandAll(models, width)) return false;
    Renderer::DrawFrame();
    return Renderer::SavePicture(target);
}

/// Drawn on black and on white: how much of the ground shows through tells how solid each point is.
bool DrawPictures(const std::vector<std::shared_ptr<const ModelWork>>& models, const std::string& folder, int size) {
    constexpr int finer = 4;
    const int columns = ColumnsFor(models.size()), cell = size * finer, width = cell * columns;
    Camera* eye = StandAll(models, width);
    if (!eye) return false;
    const auto drawnOn = [eye](Color ground) {
        eye->background = ground;
        Renderer::DrawFrame();
        return Renderer::ReadScreen();
    };
    const std::vector<uint8_t> black = drawnOn(Color(0, 0, 0)), white = drawnOn(Color());
    for (size_t i = 0; i < models.size(); ++i) {
        Picture picture = Picture::Blank(size, size);
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x) {
                float colour[3] = {}, solid = 0;
                for (int part = 0; part < finer * finer; ++part) {
                    const int column = int(i) % columns * cell + x * finer + part % finer,
                              row = int(i) / columns * cell + y * finer + part / finer;
                    const size_t at = (size_t(row) * size_t(width) + size_t(column)) * 4;
                    for (size_t c = 0; c < 3; ++c) colour[c] += black[at + c];
                    solid += 255 - float(white[at + 1]) + float(black[at + 1]);
                }
                uint8_t* to = picture.At(x, y);
                for (size_t c = 0; c < 3; ++c)
                    to[c] = uint8_t(std::min(255.f, solid > 0 ? colour[c] * 255 / solid : 0));
                to[3] = uint8_t(solid / (finer * finer));
            }
        const std::string& name = models[i]->name;
        SpreadColours(picture);
        WritePng(folder + "/" + name.substr(name.rfind('/') + 1) + ".png", picture);
    }
    return true;
}

bool DrawScene(const LookScene& scene, const std::string& target, int width, int height) {
    RegisterEngineClasses(ClassRegistry::I());
    ClassRegistry::I().Add<Earth>();
    ClassRegistry::I().Add<Water>();
    if (!(Renderer::Running() || Renderer::Start(width, height))) return false;
    Renderer::Resize(width, height);
    const Ref<Bundle> meshes = Bundle::Open("look", scene.meshes);
    if (!BuildSceneObjects(scene.xml, target)) return false;
    Renderer::DrawFrame();
    const bool saved = Renderer::SavePicture(target);
    const Renderer::Counts counts = Renderer::LastFrame();
    std::printf("%s: %d draw calls and %d for shadows, %d triangles\n", target.c_str(), counts.meshCalls,
                counts.shadowCalls, counts.triangles);
    for (SceneObject* top : Scenes::Tops()) DestroyNow(top);
    meshes->Close(true);
    return saved;
}
