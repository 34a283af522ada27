#pragma once
#include "engine/draw/Mesh.h"
#include "engine/scene/Component.h"

namespace engine {

class MeshRenderer;

/// Makes one mesh of everything below it that never moves: houses, trees, fences. A whole neighbourhood is then drawn
/// in one call. Only renderers without a material or texture take part; they are switched off.
class StillThings : public Component {
public:
    ~StillThings() override;
    void OnCreated() override;
    /// Once more, after something below it was added, taken away or switched on: it is one mesh again.
    void Merge();

private:
    void TakeApart();
    std::vector<Ref<Mesh>> merged;  // shown by renderers on the same object
    std::vector<Ref<MeshRenderer>> shown, parts;
};

}  // namespace engine
