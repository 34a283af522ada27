#pragma once
#include "engine/shapes/Solids.h"
#include "tools/pack/models/RecipeElement.h"

struct ShapeDefaults {
    float fine, round;
};

/// The shape that an element describes, around its own origin. Throws a `ShapeFault`.
Shape MakeRecipeShape(RecipeElement& element, const ShapeDefaults& defaults);

/// What is done to a shape before it is placed.
struct ShapeBend {
    struct Sink {
        float from, to, depth, above;
    };
    std::vector<Sink> sinks;  // between two places along z it goes down, where it is higher than `above`
    Vec2 dome;                // level faces are shaded as if they were domed, which gives them a gradient
    void Apply(Shape& shape) const;
};
ShapeBend ReadBend(RecipeElement& element);

/// Where its copies stand; each is reached by several steps.
std::vector<std::vector<ShapePlace>> ReadCopies(RecipeElement& element, int most);
