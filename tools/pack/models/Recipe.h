#pragma once
#include "tools/pack/models/CornerShade.h"
#include "tools/pack/models/ModelStyle.h"

/// A piece of a model that moves by itself, or the model as a whole.
struct ModelPart {
    std::string name;
    std::string dye;   // the colour that its renderer has at first, where it isn't the model's
    ShapePlace place;  // in the part above; where it stands it turns
    Shape shape;
    bool apart = false;  // takes no shade from the others and gives them none, as it moves away from them
    bool casts = true;   // a shadow
    bool slot = false;   // takes what a template puts into the model
    std::vector<ModelPart> parts;
};

struct Model {
    ModelPart whole;
    std::vector<std::string> looks;  // the materials of its triangles; an empty name is the usual one
    std::string dye;                 // the colour that its renderers have at first
    float view = -25;                // degrees about y from which pictures of it are taken
    float contact = 0;               // how far the soft shade under it fades ...
    Vec2 contactSize;                // ... around this; 0: around the whole model
    ShadeSettings shade;
    std::string key;  // changes with each file that it is made of
};

/// Builds the model that a recipe describes; content/README.md shows how they are written. `find` answers the file of a
/// model that it uses, or nothing. Throws with the file's name and line.
using FindRecipe = std::function<std::string(std::string_view model)>;
Model ReadRecipe(const std::string& file, const ModelStyle& style, const FindRecipe& find);
