#include <filesystem>

#include "engine/app/Engine.h"
#include "engine/assets/Assets.h"
#include "engine/assets/BundleFormat.h"
#include "engine/assets/TemplateReader.h"
#include "engine/base/ClassRegistry.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Shaders.h"
#include "engine/scene/SceneObject.h"
#include "tools/look/LookContent.h"

/// Every recipe of the content folder: it can be read, its template opens, its meshes are found, and it is no heavier
/// than a phone can draw by the dozen.
TEST(Kit, EveryModelIsWhole) {
    RegisterEngineClasses(ClassRegistry::I());
    size_t recipes = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("content"))
        recipes += EndsWith(entry.path().string(), ".model.xml");
    const auto models = ReadModels("content", {"content"});
    EXPECT_EQ(models.size(), recipes) << "what is wrong with the others stands above";
    EXPECT_GT(recipes, 100u);

    constexpr size_t mostTriangles = 8000;
    const std::set<std::string> stages{"City/Island",
                                       "City/Shore",
                                       "City/Sea",
                                       "City/TravelIsland",
                                       "City/TravelIslandBlossom",
                                       "City/TravelIslandDesert",
                                       "City/TravelIslandWinter",
                                       "Street/CarPark",
                                       "Fridge/Room",
                                       "Fridge/RoomBlue",
                                       "Fridge/Fridge",
                                       "Fridge/Cabinet",
                                       "Board/Ground"};  // one a scene
    for (const auto& model : models) {
        size_t triangles = 0;
        std::vector<BundleInput> meshes;
        for (size_t i = 0; i < model->pieces.size(); ++i) {
            triangles += model->pieces[i]->part->shape.triangles.size();
            meshes.push_back({Lower(model->pieces[i]->mesh) + ".mesh", AssetKind::Mesh, model->Mesh(i)});
        }
        EXPECT_LE(triangles, stages.count(model->name) ? 2 * mostTriangles : mostTriangles) << model->name;
        Bundle* bundle = Bundle::Open(model->name, WriteBundle(model->name, meshes));
        ASSERT_TRUE(bundle) << model->name;
        for (const std::string& look :
             model->model.looks)  // a game's own ones are held against it where its content is
            if (!look.empty()) Shaders::Add({look, {}, "return Lit(color);", ShaderLook::For::Mesh});
        LogCapture log;
        Template* made = ReadTemplate(model->Tree(""));
        EXPECT_EQ(log.Text(), "") << model->name;
        size_t shown = 0;
        for (const MeshRenderer* renderer : made->root->GetAllBelow<MeshRenderer>(true))
            shown += renderer->mesh && !renderer->mesh->vertices.empty();
        EXPECT_EQ(shown, model->pieces.size()) << model->name;
        DestroyNow(made);
        bundle->Close(true);
    }
}
