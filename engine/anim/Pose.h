#pragma once
#include "engine/anim/AnimationClip.h"

namespace engine {

/// How the parts of a figure stand. What a clip doesn't move goes back to where the template has it.
class Pose {
public:
    /// The next clip begins: for so long its pose mixes with that of now.
    void Begin(float blend);
    void Show(SceneObject& figure, const AnimationClip& clip, float seconds, float delta);

private:
    struct Stand {
        Vec3 move, turn, grow{1, 1, 1};
        friend bool operator==(const Stand&, const Stand&) = default;
    };
    struct Part {
        Ref<SceneObject> object;
        Vec3 position, scale;  // in the template
        Quat rotation;
        Stand now, before, shown;
    };
    const std::vector<int>& PlacesOf(SceneObject& figure, const AnimationClip& clip);

    std::vector<Part> parts;
    std::vector<std::pair<uint64_t, std::vector<int>>> places;  // of a clip's tracks among the parts, by the clip's id
    float blend = 0, since = 0;
};

}  // namespace engine
