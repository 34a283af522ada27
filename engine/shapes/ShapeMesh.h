#pragma once
#include "engine/draw/Mesh.h"
#include "engine/shapes/Shape.h"

namespace engine {

/// A mesh of a shape that is made while the app runs. Its triangles are turned to face as their normals do.
Mesh* MakeMesh(Shape shape);

}  // namespace engine
