#include "engine/app/Engine.h"

#include "engine/anim/BodySprings.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/app/FrameLoop.h"
#include "engine/app/Window.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Controls.h"
#include "engine/canvas/Groups.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Layouts.h"
#include "engine/canvas/Particles.h"
#include "engine/canvas/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Web.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ContactShade.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Ribbon.h"
#include "engine/draw/StillThings.h"
#include "engine/draw/Sun.h"
#include "engine/draw/WorldParticles.h"
#include "engine/draw/WorldSprite.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/paths/PathFollower.h"
#include "engine/physics/Shapes2D.h"
#include "engine/physics/WheelJoint2D.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundListener.h"
#include "engine/tween/Tween.h"
#include "engine/world/BoxCollider.h"

namespace engine {

namespace {
template <class... T>
void AddAll(ClassRegistry& registry) {
    (registry.Add<T>(), ...);
}
}  // namespace

void RegisterEngineClasses(ClassRegistry& registry) {
    AddAll<Canvas, PointerReceiver, Image, RawImage, Text, Particles, Mask, RectClip, AlphaGroup>(registry);
    AddAll<Button, Toggle, ToggleGroup, Slider, ScrollView, InputField, Dropdown>(registry);
    AddAll<RowLayout, GridLayout, LayoutWish, FitContent, KeepAspect>(registry);
    AddAll<Camera, Sun, MeshRenderer, StillThings, ContactShade, Ribbon, WorldSprite, WorldParticles>(registry);
    AddAll<SoundSource, SoundListener, ClipPlayer, ClipStates, BodySprings>(registry);
    AddAll<Body2D, BoxShape2D, CircleShape2D, PolygonShape2D, ChainShape2D, WheelJoint2D>(registry);
    AddAll<BoxCollider, PathGraph, PathFollower, PathTarget>(registry);
    AddAll<CalmScreen>(registry);
}

bool StartEngine(const EngineOptions& options) {
    Log::MarkMainThread();
    RegisterEngineClasses(ClassRegistry::I());
    if (!options.dataFolder.empty() || !options.contentFolder.empty()) {
        const std::string data = options.dataFolder.empty() ? Device::DataFolder() : options.dataFolder;
        Device::SetFolders(data, options.contentFolder.empty() ? Device::ContentFolder() : options.contentFolder);
    }
    Device::ClearQuit();
    Device::SetScreen({static_cast<float>(options.width), static_cast<float>(options.height)}, options.safeArea);
    if (options.window) Window::Open(options.title, options.width, options.height);
    const Vec2 screen = Device::ScreenSize();
    Pointers::SetDragThreshold(
        std::max(10.f, std::min(screen.x, screen.y) / 72));  // as far on each phone: fingers tremble
    if (!Renderer::Start(static_cast<int>(screen.x), static_cast<int>(screen.y), Window::Handle())) {
        Window::Close();
        return false;
    }
    if (options.sound) SoundDevice::Start();
    return true;
}

void StopEngine() {
    Tween::Clear();
    Scenes::Clear();
    FreeDestroyedObjects();
    WebRequest::Shutdown();
    Store::Save();
    Pointers::Clear();
    Input::Clear();
    SoundDevice::Stop();
    Renderer::Stop();
    Window::Close();
}

}  // namespace engine
