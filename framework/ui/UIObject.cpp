#include "framework/ui/UIObject.h"

#include "engine/draw/WorldSprite.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"
#include "framework/tools/Utils.h"
#include "framework/ui/PartNames.h"

namespace GameFramework {

// --- binding ---

void UIObject::initSceneObject(SceneObject* object) {
    gameObject = object;
    const auto hook = [this](const char* name, auto call) { Guarded(ShortClassNameOf(*this) + "." + name, call); };
    hook("Normalize", [this] { Normalize(); });
    const PartNames parts(*object);
    for (OutletBase* outlet : Outlets()) {
        SceneObject* part = parts.Find(outlet->Name());
        if (part)
            objectList.Put(std::string(outlet->Name()), part);
        else
            Get(outlet->Name());  // says that it is missing
        if (!outlet->Take(part) && part)
            CLog::Error(object->Path() + ": [" + outlet->Name() + "]上没有" + outlet->Kind());
    }
    object->SetActive(true);
    isInstance = true;
    hook("InitializeComponent", [this] { InitializeComponent(); });
    hook("Initialize", [this] { Initialize(); });
    hook("SetVisible", [this] { SetVisible(m_isVisible); });
    hook("InitializeSkin", [this] { InitializeSkin(); });
    hook("Awake", [this] { Awake(); });
}

void UIObject::Normalize() { gameObject->SetLocalScale(1); }

void UIObject::SetVisible(bool visible) {
    VisibleBefore(visible);
    VisibleImp(visible);
    m_isVisible = visible;
}

void UIObject::VisibleImp(bool visible) {
    if (gameObject) ExtensionMethods::SetVisible(gameObject.Get(), visible);
}

void UIObject::Dispose() {
    gameObject = nullptr;
    objectList.Clear();
    m_isDispose = true;
}

void UIObject::OnDestroyed() {
    m_isDispose = true;
    ReleaseAll(dynamicResHandles);
    ReleaseAll(customResHandles);
}

// --- parts ---

SceneObject* UIObject::Get(std::string_view name) {
    if (const Ref<SceneObject>* known = objectList.Find(name); known && *known) return known->Get();
    SceneObject* found = gameObject ? UIOutlet::Find(*gameObject, name) : nullptr;
    if (!found) {
        CLog::Error("未找到SceneNode对象,请在UIOutlet中设置:" + std::string(name));
        return nullptr;
    }
    objectList.Put(std::string(name), found);
    return found;
}

SceneObject* UIObject::ChildAt(std::string_view path, const SceneObject* parent, const std::string& kind) {
    if (!parent) parent = gameObject.Get();
    SceneObject* found = parent ? parent->Find(path) : nullptr;
    if (!found)
        CLog::Error("父对象[" + (parent ? parent->Name() : "") + "],子路径[" + std::string(path) + "]下未找到[" + kind +
                    "]类型的对象");
    return found;
}

void UIObject::HideAllObject() {
    for (const auto& [name, part] : objectList)
        if (part) ExtensionMethods::SetVisible(part.Get(), false);
}

void UIObject::ShowObject(std::initializer_list<SceneObject*> objects) {
    for (SceneObject* object : objects)
        if (object) ExtensionMethods::SetVisible(object, true);
}

// --- pictures held for this view ---

bool UIObject::MayHold() {
    if (!AppSetting::UseNewRes) CLog::Error("仅支持新资源加载");
    return AppSetting::UseNewRes;
}

void UIObject::Hold(Held& held, const Object* key, Release release) {
    if (Release* old = held.Find(key->Id())) {
        if (*old) (*old)();
        held.Remove(key->Id());
    }
    held.Put(key->Id(), std::move(release));
}

void UIObject::ReleaseAll(Held& held) {
    if (held.Empty()) return;
    const Held released = std::exchange(held, {});
    for (const auto& [key, release] : released)
        if (release) release();
    AssetSource::I().UnloadUnused();
}

void UIObject::SetSprite(Image* image, const std::string& spriteName, const std::string& uiAtlas, bool nativeSize) {
    if (MayHold() && image)
        Hold(dynamicResHandles, image, UIExtension::SetSpriteForNewRes(image, spriteName, uiAtlas, nativeSize));
}

void UIObject::SetSprite(WorldSprite* picture, const std::string& spriteName, const std::string& uiAtlas) {
    if (MayHold() && picture)
        Hold(dynamicResHandles, picture, UIExtension::SetSpriteImageForNewRes(picture, spriteName, uiAtlas));
}

void UIObject::SetSpriteBySingle(Image* image, const std::string& location, bool nativeSize) {
    if (MayHold() && image)
        Hold(dynamicResHandles, image, UIExtension::SetSpriteSingleForNewRes(image, location, nativeSize));
}

void UIObject::SetTextures(RawImage* image, const std::string& location) {
    if (MayHold() && image) Hold(dynamicResHandles, image, UIExtension::SetTexturesForNewRes(image, location));
}

void UIObject::SetCustomResLoadHandler(const Object* key, Release release) {
    if (MayHold() && key) Hold(customResHandles, key, std::move(release));
}

}  // namespace GameFramework
