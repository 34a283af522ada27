#pragma once
#include "engine/scene/Component.h"

namespace Proj_Quib {

/// Still earth, given by its surface from left to right; a wall is two points above each other. It is filled down to
/// `foot`, or up to it where that lies higher: a ceiling. Solid as boxes and triangles, as strokes slide along nothing
/// else.
class Ground : public Component {
public:
    std::vector<Vec2> surface;
    float foot = -15;  // below the lowest edge of the tallest phone
    FIELDS(surface, foot)
    void OnCreated() override;

private:
    void MakeSolid();
    void MakePicture();
};

}  // namespace Proj_Quib
