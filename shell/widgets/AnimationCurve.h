#pragma once
#include "engine/base/Base.h"

/// A smooth curve through keys. A tangent's weight says how far it reaches towards the next key; a third is the usual.
class AnimationCurve {
public:
    struct Key {
        float time = 0, value = 0;
        float inTangent = 0, outTangent = 0;
        float inWeight = 1.f / 3, outWeight = 1.f / 3;
    };
    std::vector<Key> keys;  // by time

    /// Before the first and behind the last key: that key's value.
    float At(float time) const;
};
/// "time value [in-tangent out-tangent [in-weight out-weight]]", keys apart by ";".
bool ReadField(std::string_view text, AnimationCurve& into);
