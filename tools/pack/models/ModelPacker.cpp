#include "tools/pack/models/ModelPacker.h"

std::string ModelPacker::NameOf(std::string_view path) {
    constexpr std::string_view folder = "model/";
    if (StartsWith(Lower(path), folder)) path.remove_prefix(folder.size());
    return std::string(path.substr(0, path.size() - std::string_view(ending).size()));
}

std::shared_ptr<const ModelWork> ModelPacker::Read(const std::string& name, const Recipes& recipes) {
    const FindRecipe find = [&](std::string_view model) {
        const auto found = recipes.find(Lower(model));
        return found != recipes.end() ? found->second : "";
    };
    const auto& file = recipes.at(Lower(name));
    Model model = ReadRecipe(file, style, find);
    auto& known = done[name + model.key];
    if (!known) known = std::make_shared<ModelWork>(name, std::move(model));
    return known;
}

std::vector<PackAsset> ModelPacker::Assets(std::shared_ptr<const ModelWork> work) {
    const std::string tree = work->Tree("");
    PackAsset holder{
        "model/" + Lower(work->name) + ".prefab", AssetKind::Template, tree, [tree] { return tree; }, {}, {}};
    std::vector<PackAsset> assets;
    for (size_t i = 0; i < work->pieces.size(); ++i) {
        const std::string& mesh = work->pieces[i]->mesh;
        holder.wants.push_back(mesh);
        assets.push_back(
            {Lower(mesh) + ".mesh", AssetKind::Mesh, work->model.key, [work, i] { return work->Mesh(i); }, {}, {}});
    }
    assets.push_back(std::move(holder));
    return assets;
}
