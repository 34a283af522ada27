/*
 * Hands each outlet the object of its name, trying the root before the tree below; a failure
 * doesn't end the loop, so one pass reports them all.
 */
#include "engine/scene/Outlet.h"

namespace engine {

bool OutletOwner::BindOutlets(SceneObject& root) {
    bool all = true;
    for (OutletBase* outlet : outlets) {
        SceneObject* found = outlet->Name() == root.Name() ? &root : root.FindDeep(outlet->Name());
        if (outlet->Take(found)) continue;
        all = false;
        Log::Error(root.Path() + (found ? ": \"" : ": nothing is named \"") + outlet->Name() +
                   (found ? "\" has no " + outlet->Kind() : "\" (" + outlet->Kind() + ")"));
    }
    return all;
}

}  // namespace engine
