#include "tools/pack/models/ModelSheet.h"

#include <cstdio>
#include <filesystem>

#include "tools/pack/SvgPainter.h"
#include "tools/pack/models/ModelPacker.h"
#include "tools/pack/models/ModelPicture.h"

namespace fs = std::filesystem;

namespace {

using Works = std::vector<std::shared_ptr<const ModelWork>>;

Works ReadModels(const std::string& content, const std::vector<std::string>& paths) {
    const SvgPainter painter(content + "/style");
    ModelPacker packer(ModelStyle::Read(content + "/style/models.json", [&](std::string_view name) { return painter.Colour(name); }));
    ModelPacker::Recipes recipes;
    std::set<std::string> wanted;
    for (const fs::directory_entry& game : fs::directory_iterator(content)) {
        if (!game.is_directory()) continue;
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(game))
            if (const std::string file = entry.path(); ModelPacker::IsRecipe(file)) {
                const std::string name = ModelPacker::NameOf(fs::relative(file, game).string());
                recipes.emplace(Lower(name), file);
                for (const std::string& path : paths)
                    if (StartsWith(file, path)) wanted.insert(name);
            }
    }
    Works works;
    for (const std::string& name : wanted) try {
            works.push_back(packer.Read(name, recipes));
        } catch (const std::exception& error) {
            std::printf("error: %s\n", error.what());
        }
    return works;
}

}  // namespace

void DrawModelSheet(const std::string& content, const std::string& target, const std::vector<std::string>& paths) {
    const Works models = ReadModels(content, paths);
    if (models.empty()) throw std::runtime_error("there is no model");
    WritePng(target, DrawModels(models, 1500));
}
