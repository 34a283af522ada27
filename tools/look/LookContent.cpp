#include "tools/look/LookContent.h"

#include <cstdio>
#include <filesystem>

#include "tools/pack/models/ModelPacker.h"
#include "tools/pack/StyleSheet.h"
#include "tools/pack/SvgPainter.h"

namespace fs = std::filesystem;

namespace {

/// All recipes of the content folder; where games share a name, the common one holds.
class Models {
public:
    explicit Models(const std::string& content)
        : painter(content + "/style"),
          packer(ModelStyle::Read(content + "/style/models.json",
                                  [this](std::string_view name) { return painter.Colour(name); })) {
        for (const bool common : {true, false})
            for (const fs::directory_entry& folder : fs::directory_iterator(content))
                if (folder.is_directory() && (folder.path().filename() == "common") == common) Find(folder.path());
    }

    const std::string* Colour(std::string_view name) const { return packer.Colour(name); }
    std::shared_ptr<const ModelWork> Read(const std::string& name) try {
        return packer.Read(name, recipes);
    } catch (const std::exception& error) {
        std::printf("error: %s\n", error.what());
        return nullptr;
    }

    const SvgPainter painter;
    ModelPacker::Recipes recipes;
    std::map<std::string, std::string> names;  // as they are written, by file

private:
    void Find(const fs::path& folder) {
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder))
            if (const std::string file = entry.path(); ModelPacker::IsRecipe(file)) {
                const std::string name = ModelPacker::NameOf(fs::relative(file, folder).string());
                if (recipes.emplace(Lower(name), file).second) names.emplace(file, name);
            }
    }

    ModelPacker packer;
};

}  // namespace

std::vector<std::shared_ptr<const ModelWork>> ReadModels(const std::string& content,
                                                         const std::vector<std::string>& paths) {
    Models models(content);
    std::vector<std::shared_ptr<const ModelWork>> works;
    for (const auto& [file, name] : models.names)
        if (std::any_of(paths.begin(), paths.end(), [&](const std::string& path) { return StartsWith(file, path); }))
            if (auto work = models.Read(name)) works.push_back(std::move(work));
    return works;
}

LookScene ReadLookScene(const std::string& content, const std::string& file) {
    Models models(content);
    StyleSheet styles([](const std::string&) { return std::nullopt; },
                      [&](std::string_view name) { return models.Colour(name); });
    for (const char* sheet : {"/style/styles.xml", "/common/style.xml"})
        if (fs::exists(content + sheet)) styles.Read(content + sheet);
    std::map<std::string, std::pair<std::shared_ptr<const ModelWork>, size_t>> meshes;
    for (const auto& [path, name] : models.names)
        if (const auto work = models.Read(name)) {
            styles.Add(work->Tree(name));
            for (size_t i = 0; i < work->pieces.size(); ++i) meshes.emplace(work->pieces[i]->mesh, std::pair(work, i));
        }
    const StyleSheet::Result scene = styles.Expand(file, fs::path(file).stem());
    std::vector<BundleInput> inputs;
    for (const std::string& name : std::set<std::string>(scene.assetNames.begin(), scene.assetNames.end()))
        if (const auto mesh = meshes.find(name); mesh != meshes.end())
            inputs.push_back({Lower(name) + ".mesh", AssetKind::Mesh, mesh->second.first->Mesh(mesh->second.second)});
    for (const std::string& name : scene.assetNames)
        for (const char* folder : {"/common/", "/drawline/"})
            if (const std::string picture = content + folder + name + ".svg"; fs::exists(picture)) {
                const Picture drawn = models.painter.Draw(picture).front().picture;
                inputs.push_back({Lower(name) + ".png", AssetKind::Texture,
                                  StoreAtlas({{drawn.width,
                                               drawn.height,
                                               {reinterpret_cast<const char*>(drawn.rgba.data()), drawn.rgba.size()}}},
                                             {})});
            }
    return {scene.xml, WriteBundle("look", inputs)};
}
