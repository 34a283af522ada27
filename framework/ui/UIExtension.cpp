#include "framework/ui/UIExtension.h"

#include "engine/assets/Assets.h"
#include "engine/canvas/Groups.h"
#include "engine/draw/Camera.h"
#include "engine/draw/WorldSprite.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"
#include "framework/ui/EventListener.h"

namespace GameFramework {

// --- events ---

void UIExtension::AddClick(Button* button, Delegate<> action) {
    if (!button) return;
    button->AddClick([button = Ref(button), action] {
        action();
        if (button) MsgDispatcher::SendMessage(GlobalEventType::GF_UIButtonClick, {button.Get()});
    });
}

namespace {
template <class Listener>
void Set(SceneObject* object, Delegate<PointerEvent&> Listener::*event, Delegate<PointerEvent&> action) {
    if (object) Listener::Get(object)->*event = std::move(action);
}
}  // namespace

void UIExtension::AddClick(SceneObject* object, Delegate<PointerEvent&> action) {
    Set(object, &EventListener::onClick, std::move(action));
}
void UIExtension::AddEnter(SceneObject* object, Delegate<PointerEvent&> action) {
    Set(object, &EventListener::onEnter, std::move(action));
}
void UIExtension::AddExit(SceneObject* object, Delegate<PointerEvent&> action) {
    Set(object, &EventListener::onExit, std::move(action));
}
void UIExtension::AddDown(SceneObject* object, Delegate<PointerEvent&> action) {
    Set(object, &EventListener::onDown, std::move(action));
}
void UIExtension::AddUp(SceneObject* object, Delegate<PointerEvent&> action) {
    Set(object, &EventListener::onUp, std::move(action));
}
void UIExtension::AddDragStart(SceneObject* object, Delegate<PointerEvent&> action) {
    Set(object, &DragEventListener::onBeginDrag, std::move(action));
}
void UIExtension::AddDragEnd(SceneObject* object, Delegate<PointerEvent&> action) {
    Set(object, &DragEventListener::onEndDrag, std::move(action));
}

void UIExtension::AddChange(Toggle* toggle, Delegate<bool, Toggle*> action) {
    if (toggle) toggle->changed.Add([toggle = Ref(toggle), action](bool on) { action(on, toggle.Get()); });
}
void UIExtension::AddChange(Dropdown* dropdown, Delegate<int> action) {
    if (dropdown) dropdown->changed.Add(std::move(action));
}
void UIExtension::AddChange(ScrollView* scroll, Delegate<Vec2> action) {
    if (scroll) scroll->moved.Add(std::move(action));
}
void UIExtension::AddChange(Slider* slider, Delegate<float> action) {
    if (slider) slider->changed.Add(std::move(action));
}
void UIExtension::AddChange(InputField* input, Delegate<const std::string&> action) {
    if (input) input->changed.Add(std::move(action));
}

// --- pictures ---

namespace {

/// The newest request of each target that waits for a picture.
std::unordered_map<uint64_t, int>& Requests() {
    static std::unordered_map<uint64_t, int> requests;
    return requests;
}

/// What a load hands out at once: lets go of what comes, whenever it comes.
struct Handle {
    bool dropped = false;
    Release release;
    void Take(Release loaded) {
        if (dropped)
            loaded();
        else
            release = std::move(loaded);
    }
    void Drop() {
        dropped = true;
        if (auto loaded = std::exchange(release, {})) loaded();
    }
};

/// Calls `arrived(target, loaded)`; the target is null when it is gone, or when a later request has overtaken this one.
template <class T, class Target, class F>
AssetSource::Done<T> Into(Target* target, F arrived, std::shared_ptr<Handle> handle = nullptr) {
    static int counter = 0;
    const int request = ++counter;
    Requests()[target->Id()] = request;
    return [=, target = Ref(target), id = target->Id()](T* loaded, Release release) {
        auto waiting = Requests().find(id);
        const bool newest = waiting != Requests().end() && waiting->second == request;
        if (newest) Requests().erase(waiting);
        arrived(newest ? target.Get() : nullptr, loaded);
        if (handle) handle->Take(std::move(release));
    };
}

void Show(Image* image, Sprite* sprite, bool nativeSize) {
    image->SetSprite(sprite);
    if (nativeSize) image->SetNativeSize();
}
/// Its height is the object's own matter.
void Show(WorldSprite* picture, Sprite* sprite, bool) { picture->sprite = sprite; }

template <class Picture>
void LoadAtlasSprite(Picture* image, const std::string& spriteName, const std::string& uiAtlas, bool nativeSize,
                     std::shared_ptr<Handle> handle = nullptr, const Delegate<>& done = {},
                     AssetSource::When when = AssetSource::When::Soon) {
    if (!image) return;
    const auto arrived = [=](Picture* target, Atlas* atlas) {
        if (!atlas) return CLog::Warning("图集[" + uiAtlas + "]加载失败");
        if (!target) return;
        Show(target, atlas->Find(spriteName), nativeSize);
        done();
    };
    AssetSource::I().Load<Atlas>("UIAtlas/" + uiAtlas + ".spriteatlas", Into<Atlas>(image, arrived, std::move(handle)),
                                 when);
}

/// Starts a load that the package loader keeps until it is let go.
template <class F>
Release Held(const void* target, F start) {
    if (!target) return {};
    if (!AppSetting::UseNewRes) {
        CLog::Error("此接口只支持新资源加载");
        return {};
    }
    const auto handle = std::make_shared<Handle>();
    start(handle);
    return [handle] { handle->Drop(); };
}

}  // namespace

void UIExtension::SetSprite(Image* image, const std::string& spriteName, const std::string& uiAtlas, bool nativeSize,
                            Delegate<> done) {
    LoadAtlasSprite(image, spriteName, uiAtlas, nativeSize, nullptr, done);
}

void UIExtension::SetSpriteNow(Image* image, const std::string& spriteName, const std::string& uiAtlas,
                               bool nativeSize) {
    LoadAtlasSprite(image, spriteName, uiAtlas, nativeSize, nullptr, {}, AssetSource::When::Now);
}

void UIExtension::SetSpriteImage(WorldSprite* picture, const std::string& spriteName, const std::string& uiAtlas) {
    LoadAtlasSprite(picture, spriteName, uiAtlas, false);
}

void UIExtension::SetTexturesSprite(Image* image, const std::string& name, bool nativeSize, Delegate<> done) {
    if (!image) return done();
    const auto arrived = [=](Image* target, Sprite* sprite) {
        if (!sprite) CLog::Error("图片加载失败[" + name + "]");
        if (sprite && target) Show(target, sprite, nativeSize);
        done();
    };
    const bool whole =
        name.find("Textures/") != std::string::npos || name.find('.', name.rfind('/') + 1) != std::string::npos;
    AssetSource::I().Load<Sprite>(whole ? name : "Textures/" + name + ".png", Into<Sprite>(image, arrived));
}

void UIExtension::SetTextures(RawImage* image, const std::string& name, Delegate<> done) {
    if (!image) return done();
    const auto arrived = [=](RawImage* target, Texture* texture) {
        if (target) target->SetTexture(texture);
        done();
    };
    AssetSource::I().Load<Texture>("Textures/" + name + ".png", Into<Texture>(image, arrived));
}

Release UIExtension::SetSpriteForNewRes(Image* image, const std::string& spriteName, const std::string& uiAtlas,
                                        bool nativeSize) {
    return Held(image, [&](const auto& handle) { LoadAtlasSprite(image, spriteName, uiAtlas, nativeSize, handle); });
}

Release UIExtension::SetSpriteImageForNewRes(WorldSprite* picture, const std::string& spriteName,
                                             const std::string& uiAtlas) {
    return Held(picture, [&](const auto& handle) { LoadAtlasSprite(picture, spriteName, uiAtlas, false, handle); });
}

Release UIExtension::SetSpriteSingleForNewRes(Image* image, const std::string& location, bool nativeSize) {
    return Held(image, [&](const auto& handle) {
        const auto arrived = [=](Image* target, Sprite* sprite) {
            if (!sprite) return CLog::Warning("单张Sprite[" + location + "]加载失败");
            if (target) Show(target, sprite, nativeSize);
        };
        AssetSource::I().Load<Sprite>(location, Into<Sprite>(image, arrived, handle));
    });
}

Release UIExtension::SetTexturesForNewRes(RawImage* image, const std::string& location) {
    if (image && !AppSetting::UseNewRes) {
        CLog::Log("旧资源加载不支持");
        return {};
    }
    return Held(image, [&](const auto& handle) {
        const auto arrived = [=](RawImage* target, Texture* texture) {
            if (!texture) return CLog::Warning("texture[" + location + "]加载失败");
            if (target) target->SetTexture(texture);
        };
        AssetSource::I().Load<Texture>(location, Into<Texture>(image, arrived, handle));
    });
}

// --- looks ---

namespace {

/// A built-in material that all share; asked for again while it is missing.
Material* Shared(const char* name) {
    static std::unordered_map<std::string, Ref<Material>> materials;
    Ref<Material>& material = materials[name];
    if (!material) material = BuiltIn::Load<Material>("Materials/" + std::string(name));
    return material.Get();
}

void SetMaterial(Graphic* graphic, const char* name, bool on) {
    if (graphic) graphic->SetMaterial(on ? Shared(name) : nullptr);
}

/// Those that are active, and the button's own in any case: a hidden button is prepared, too.
std::vector<Image*> ImagesOf(Button* button) {
    if (!button) return {};
    std::vector<Image*> images = button->Owner()->GetAllBelow<Image>();
    Image* own = button->Owner()->Get<Image>();
    if (own && !button->Owner()->Active()) images.push_back(own);
    return images;
}

}  // namespace

void UIExtension::SetGray(Image* image, bool on) { SetMaterial(image, "UIGray", on); }

void UIExtension::SetGray(SceneObject* object, bool on) {
    if (!object) return;
    for (Graphic* graphic : object->GetAllBelow<Graphic>()) {
        if (auto* text = dynamic_cast<Text*>(graphic)) text->effects = !on;
        SetMaterial(graphic, "UIGray", on);
    }
}

void UIExtension::SetGray(Button* button, bool on) {
    for (Image* image : ImagesOf(button)) SetGray(image, on);
}

void UIExtension::SetGrayByUIMark(Image* image, bool on) { SetMaterial(image, "UIMarkGray", on); }

void UIExtension::SetGrayByUIMark(SceneObject* object, bool on) {
    if (!object) return;
    for (Graphic* graphic : object->GetAllBelow<Graphic>()) SetMaterial(graphic, "UIMarkGray", on);
}

void UIExtension::SetLight(Image* image, bool on, float brightness) {
    SetMaterial(image, "UILight", on);
    if (Material* light = image && on ? Shared("UILight") : nullptr) light->Set("_Bright", brightness);
}

void UIExtension::SetLight(Button* button, bool on) {
    for (Image* image : ImagesOf(button)) SetLight(image, on);
}

void UIExtension::Setflash(Image* image, bool on) { SetMaterial(image, "UIFlash", on); }

void UIExtension::Setflash(Button* button, bool on) {
    for (Image* image : ImagesOf(button)) Setflash(image, on);
}

void UIExtension::CloseAllLight(Image* image) {
    if (image) image->SetMaterial(nullptr);
}

void UIExtension::SetAlpha(Graphic* graphic, float alpha) {
    if (graphic) graphic->SetAlpha(alpha);
}

void UIExtension::SetDefultFont(Text* text) {
    static Ref<Font> font;
    if (!text || text->font) return;
    if (!font) font = BuiltIn::Load<Font>("Font/SIMHEI");
    if (!font) font = Font::Default();
    text->SetFont(font.Get());
}

void UIExtension::AlphaUnClick(Button* button) {
    if (auto* image = button ? button->Owner()->Get<Image>() : nullptr) image->alphaThreshold = 0.3f;
}

// --- tools ---

std::vector<SceneObject*> UIExtension::GetChildrenTransform(const SceneObject* object) {
    return object ? object->Children() : std::vector<SceneObject*>();
}

std::array<Vec2, 4> UIExtension::GetRect4ScreenPointPoint(const SceneObject* rectangle, const Camera* camera) {
    const Vec2 half = rectangle->Size() / 2;
    std::array<Vec2, 4> corners = {Vec2(-half.x, half.y), -half, half, Vec2(half.x, -half.y)};
    for (Vec2& corner : corners) {
        const Vec2 world = rectangle->ToWorld(Vec3(corner));
        corner = camera->WorldToScreen(Vec3(world));
    }
    return corners;
}

}  // namespace GameFramework
