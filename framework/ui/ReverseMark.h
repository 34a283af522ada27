#pragma once
#include "engine/canvas/Image.h"

namespace GameFramework {

/// An image that is drawn only outside the masks above it: a dark cover with a hole.
class ReverseMark : public Image {
public:
    FIELDS_OF(Image)
    bool OutsideMasks() const override { return true; }
};

}  // namespace GameFramework
