#include "games/colourparking/street/Paint.h"

#include "engine/base/FieldText.h"
#include "engine/draw/MeshRenderer.h"
#include "games/colourparking/data/ConfigMgr.h"

namespace Proj_Pelk {

Color Paint::Of(int colour) {
    const CarColorConfig* row = ConfigMgr::Instance().dicCarColor.Find(colour);
    Color paint;
    if (row) ReadField(row->color, paint);
    return paint;
}

void Paint::Dye(SceneObject& object, int colour, float grey, const SceneObject* except) {
    const Color paint = Of(colour);
    object.Walk([&](SceneObject& each) {
        if (&each == except) return false;
        if (auto* renderer = each.Get<MeshRenderer>()) renderer->color = paint, renderer->grey = grey;
        return true;
    });
}

}  // namespace Proj_Pelk
