#pragma once
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"
#include "engine/draw/Material.h"
#include "engine/scene/Component.h"

namespace engine {

struct MeshData;

class Mesh : public Asset {
public:
    Mesh();
    ~Mesh() override;
    std::vector<Vec3> vertices, normals;
    std::vector<Vec2> uv, uv2;
    std::vector<Color> colors;
    std::vector<std::vector<int>> parts{1};  // triangles, one list a material
    /// After changing any of them.
    void Changed();
    void MakeNormals();
    static Mesh* Quad();
    static Mesh* Cube();
    static Mesh* Sphere(int rings = 12);
    std::shared_ptr<MeshData> data;
};
/// "Quad", "Cube" or "Sphere": one for all that name it.
bool ReadField(std::string_view text, Ref<Mesh>& into);

/// Shows a mesh in the world.
class MeshRenderer : public Component {
public:
    Ref<Mesh> mesh;
    std::vector<Ref<Material>> materials;
    int sortingOrder = 0;
    ~MeshRenderer() override;
    /// This renderer's own copy, made at the first call; it goes with the renderer.
    Material* OwnMaterial(size_t place = 0);
    FIELDS(mesh, materials, sortingOrder)

    void OnEnabled() override;
    void OnDisabled() override;
    /// What a part is drawn with: its own copy where there is one.
    Material* MaterialOf(size_t part) const;
    static const std::vector<MeshRenderer*>& All();

private:
    std::vector<Ref<Material>> own;
};

}  // namespace engine
