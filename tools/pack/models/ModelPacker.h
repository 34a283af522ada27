#pragma once
#include "tools/pack/BundleWriter.h"
#include "tools/pack/models/ModelWork.h"

/// Makes assets of model recipes: "Model/Street/Gate.model.xml" becomes the template "Model/Street/Gate", which holds
/// the tree of its moving parts, and a mesh for each of them: "Mesh/Street/Gate", "Mesh/Street/Gate-Arm". Games that
/// share a recipe share the work.
class ModelPacker {
public:
    explicit ModelPacker(ModelStyle style) : style(std::move(style)) {}

    static bool IsRecipe(std::string_view path) { return EndsWith(Lower(path), ending); }
    /// "Model/Street/Gate.model.xml" -> "Street/Gate"
    static std::string NameOf(std::string_view path);

    using Recipes = std::map<std::string, std::string, std::less<>>;  // files by the names of models in lower case
    /// Throws with the recipe's file and line.
    std::shared_ptr<const ModelWork> Read(const std::string& name, const Recipes& recipes);
    static std::vector<PackAsset> Assets(std::shared_ptr<const ModelWork> work);

    /// The colours of models and those of the style kit.
    const std::string* Colour(std::string_view name) const { return style.Find(name); }

private:
    static constexpr const char* ending = ".model.xml";
    const ModelStyle style;
    std::map<std::string, std::shared_ptr<const ModelWork>> done;  // by what they are made of
};
