#include "engine/assets/Assets.h"

#include "engine/scene/SceneObject.h"

namespace engine {

namespace {
Ref<Bundle> builtIn;
}

void BuiltIn::SetBundle(Bundle* bundle) { builtIn = bundle; }

Asset* BuiltIn::LoadAny(std::string_view path, const std::type_info& type) {
    return builtIn ? builtIn->LoadAny(path, type) : nullptr;
}

void Template::OnDestroyed() { DestroyNow(std::exchange(root, nullptr)); }

SceneObject* Template::Make(SceneObject* parent) { return root ? root->Copy(parent) : nullptr; }

}  // namespace engine
