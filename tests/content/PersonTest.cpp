#include <filesystem>

#include "engine/anim/ClipPlayer.h"
#include "engine/app/Engine.h"
#include "engine/app/FrameLoop.h"
#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sun.h"
#include "engine/scene/Scenes.h"

namespace {

/// What games share.
struct Content {
    std::vector<Ref<Bundle>> bundles;
    Content() {
        for (const auto& entry : std::filesystem::directory_iterator(Device::ContentFolder() + "Android/common"))
            if (const std::string name = entry.path().filename(); name[0] != '.')
                bundles.push_back(Bundle::Open(entry.path()));
    }
    ~Content() {
        for (const Ref<Bundle>& bundle : bundles) bundle->Close(true);
    }
    template <class T>
    T* Load(std::string_view name) {
        for (const Ref<Bundle>& bundle : bundles)
            if (bundle && bundle->Has(name)) return bundle->Load<T>(name);
        return nullptr;
    }
};

}  // namespace

/// Each row a clip, from left to right its time: to be looked at. Clips find the parts that they move.
TEST(Person, MovesAllItsParts) {
    ASSERT_TRUE(StartEngine({.width = 1200, .height = 2000, .window = false, .sound = false}));
    {
        Content content;
        auto* person = content.Load<Template>("prefabs/person.prefab");
        auto* first = content.Load<AnimationClip>("anim/person.anim");
        ASSERT_TRUE(person && first);
        std::vector<AnimationClip*> clips{first};
        for (const Ref<AnimationClip>& other : first->others) clips.push_back(other.Get());

        SceneObject* eye = SceneObject::Make("camera");
        auto* camera = eye->Add<Camera>();
        camera->orthographicSize = 13.4f;
        camera->background = Color::Hex(0xbfe3a2);
        camera->farPlane = 200;
        eye->SetPosition(Vec3(0, 0, 0) + Quat::Euler(32, 0, 0) * Vec3(0, 0, -60));
        eye->SetEuler({32, 0, 0});
        SceneObject::Make("sun")->Add<Sun>();
        constexpr int columns = 10;
        for (size_t row = 0; row < clips.size(); ++row)
            for (int column = 0; column < columns; ++column) {
                SceneObject* made = person->Make();
                made->SetPosition({float(column) * 1.6f - 7.2f, 0, 21 - float(row) * 2.9f});
                made->SetEuler({0, 155, 0});
                auto* player = made->GetBelow<ClipPlayer>();
                ASSERT_TRUE(player);
                for (const auto& track : clips[row]->tracks)
                    EXPECT_TRUE(track.path.empty() || player->Owner()->Find(track.path)) << track.path;
                player->SetEnabled(false);
                made->GetBelow<ClipStates>()->SetEnabled(false);
                player->Sample(clips[row]->Name(), clips[row]->length * float(column) / columns);
            }
        for (int i = 0; i < 2; ++i) FrameLoop::Step();
        std::filesystem::create_directories("build/shots");
        EXPECT_TRUE(Renderer::SavePicture("build/shots/Person.png"));
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    StopEngine();
}
