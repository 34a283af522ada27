#pragma once
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"
#include "engine/tween/Tween.h"

namespace engine {

class SceneObject;

/// Values of a tree of objects over time. In content/ a file "Name.anim.json":
///     {"length": 0.4, "loops": false, "tracks": [
///         {"path": "Cap", "property": "Rotation", "ease": "InOutSine", "keys": [[0, 0], [0.1, 6], [0.4, 0]]}]}
/// A key is the second, then the value. The path leads from the animated object; empty is the object itself.
/// What belongs together may share a file: {"clips": {"Walk": {...}, "Wait": {...}}}.
class AnimationClip : public Asset {
public:
    // clang-format off
    enum class Property : int {
        Position, Size, Scale, Rotation, Alpha, Color, Fill, Active,
        // Of a figure's parts, against how they stand in its template: shifted in units, turned in degrees by the axes
        // of the part above, grown by a factor; three numbers each. These can be blended; a `ClipPlayer` plays them.
        Move, Turn, Grow,
    };
    // clang-format on

    struct Key {
        float at = 0;
        Vec4 value;
    };
    struct Track {
        std::string path;
        Property property = Property::Position;
        Ease ease = Ease::Linear;  // between any two keys
        std::vector<Key> keys;     // in order of time

        bool OfFigure() const { return property >= Property::Move; }
        Vec4 At(float seconds) const;
    };

    float length = 0;
    bool loops = false;
    std::vector<Track> tracks;
    std::vector<Ref<AnimationClip>> others;  // of the same file; they go with this one

    ~AnimationClip() override;
    /// Sets everything, except the parts of figures, to what it is at that second; before the first key and behind the
    /// last their values hold.
    void Apply(SceneObject& root, float seconds) const;

    /// Throws where the text is no clip.
    static AnimationClip* FromJson(std::string_view json);
};
bool ReadField(std::string_view text, Ref<AnimationClip>& into);

}  // namespace engine
