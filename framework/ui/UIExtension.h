#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Controls.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/input/PointerEvents.h"
#include "framework/core/AssetSource.h"

namespace engine {
class Camera;
class Font;
class WorldSprite;
}

namespace GameFramework {

/// Wires controls and fills pictures. Missing targets are skipped without a word.
///
/// A button has a list of clicks; any other object has one action for each kind of event, and the last one set counts.
class UIExtension {
public:
    // --- events ---

    /// Adds. After the action the event "GF_UIButtonClick" [button] is sent, for whoever wants to know of every click.
    static void AddClick(Button* button, Delegate<> action);
    static void AddClick(SceneObject* object, Delegate<PointerEvent&> action);
    static void AddClick(Component* part, Delegate<PointerEvent&> action) {
        AddClick(OwnerOf(part), std::move(action));
    }
    static void AddEnter(SceneObject* object, Delegate<PointerEvent&> action);
    static void AddExit(SceneObject* object, Delegate<PointerEvent&> action);
    static void AddDown(SceneObject* object, Delegate<PointerEvent&> action);
    static void AddUp(SceneObject* object, Delegate<PointerEvent&> action);
    static void AddDragStart(SceneObject* object, Delegate<PointerEvent&> action);
    static void AddDragEnd(SceneObject* object, Delegate<PointerEvent&> action);

    static void AddChange(Toggle* toggle, Delegate<bool, Toggle*> action);
    static void AddChange(Dropdown* dropdown, Delegate<int> action);
    static void AddChange(ScrollView* scroll, Delegate<Vec2> action);
    static void AddChange(Slider* slider, Delegate<float> action);
    static void AddChange(InputField* input, Delegate<const std::string&> action);

    // --- pictures; they arrive later, and only the last one asked for is shown ---

    /// From the atlas "UIAtlas/<uiAtlas>". A name that the atlas lacks clears the image.
    /// `done` is called once it is shown.
    static void SetSprite(Image* image, const std::string& spriteName, const std::string& uiAtlas,
                          bool nativeSize = false, Delegate<> done = {});
    /// The same at once, where the loader can.
    static void SetSpriteNow(Image* image, const std::string& spriteName, const std::string& uiAtlas,
                             bool nativeSize = false);
    /// For pictures in the world.
    static void SetSpriteImage(WorldSprite* picture, const std::string& spriteName, const std::string& uiAtlas);
    /// "Textures/<name>.png" as a picture of its own. `done` runs also when it couldn't be loaded.
    static void SetTexturesSprite(Image* image, const std::string& name, bool nativeSize = false, Delegate<> done = {});
    static void SetTexturesSpriteForAll(Image* image, const std::string& path, bool nativeSize = false) {
        SetTexturesSprite(image, path, nativeSize);
    }
    static void SetTextures(RawImage* image, const std::string& name, Delegate<> done = {});

    // With the package loader only: what was loaded stays until it is let go.
    static Release SetSpriteForNewRes(Image* image, const std::string& spriteName, const std::string& uiAtlas,
                                      bool nativeSize = false);
    static Release SetSpriteImageForNewRes(WorldSprite* picture, const std::string& spriteName,
                                           const std::string& uiAtlas);
    static Release SetSpriteSingleForNewRes(Image* image, const std::string& location, bool nativeSize = false);
    static Release SetTexturesForNewRes(RawImage* image, const std::string& location);

    // --- looks ---

    /// Grey materials are shared. On an object: all images and texts on its active parts; their outlines and shadows go
    /// while it is grey, and come afterwards whether they were there before or not.
    static void SetGray(Image* image, bool on);
    static void SetGray(SceneObject* object, bool on);
    static void SetGray(Button* button, bool on);
    static void SetGrayByUIMark(Image* image, bool on);
    static void SetGrayByUIMark(SceneObject* object, bool on);
    /// Does nothing; buttons turn grey by themselves while they can't be pressed.
    static void SetGrayButton(Button*, bool) {}
    /// The brightness is that of all lit images.
    static void SetLight(Image* image, bool on, float brightness = 1.5f);
    static void SetLight(Button* button, bool on);
    static void Setflash(Image* image, bool on);
    static void Setflash(Button* button, bool on);
    static void CloseAllLight(Image* image);
    static void SetAlpha(Graphic* graphic, float alpha);
    /// A text without a font gets the app's.
    static void SetDefultFont(Text* text);
    /// Taps go through where the button's picture is nearly clear.
    static void AlphaUnClick(Button* button);

    // --- tools ---
    static std::vector<SceneObject*> GetChildrenTransform(const SceneObject* object);
    /// Top left, bottom left, top right, bottom right, in pixels; seen from the middle, wherever the pivot is.
    static std::array<Vec2, 4> GetRect4ScreenPointPoint(const SceneObject* rectangle, const Camera* camera);
    /// Disposes of a whole list of items and empties it.
    template <class T>
    static void Dispose(std::vector<T*>& items) {
        for (T* item : std::exchange(items, {}))
            if (item) item->Dispose();
    }
    template <class T>
    static void Dispose(std::vector<Ref<T>>& items) {
        for (const Ref<T>& item : std::exchange(items, {}))
            if (item) item->Dispose();
    }

private:
    static SceneObject* OwnerOf(const Component* part) { return part ? part->Owner() : nullptr; }
};

}  // namespace GameFramework
