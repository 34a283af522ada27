#include "games/drawline/line/GuideDots.h"

#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/play/props/Solution.h"

using GameFramework::MsgDispatcher;

namespace Proj_Quib {

void GuideDots::OnCreated() {
    MsgDispatcher::AddEventListener(Msg::DrawLineEnd, Bind<&GuideDots::Hide>(this));
    if (const auto* solution = Scenes::FindComponent<Solution>())
        Show(*Owner(), solution->stroke, Color::Hex(0xffffff));
}

void GuideDots::Hide() { Owner()->SetActive(false); }

void GuideDots::OnDestroyed() { MsgDispatcher::RemoveEventListener(Msg::DrawLineEnd, Bind<&GuideDots::Hide>(this)); }

void GuideDots::Show(SceneObject& parent, std::span<const Vec2> stroke, Color color) {
    constexpr float apart = 0.3f;
    float ahead = 0;
    for (size_t i = 1; i < stroke.size(); ++i) {
        const Vec2 from = stroke[i - 1], to = stroke[i];
        const float length = Distance(from, to);
        for (; ahead < length; ahead += apart) {
            SceneObject* dot = SceneObject::Make("Dot", &parent);
            dot->SetLocalPosition({Lerp(from, to, ahead / length), -0.2f});
            dot->SetLocalScale(0.13f);
            auto* seen = dot->Add<MeshRenderer>();
            ReadField("Sphere", seen->mesh);
            seen->color = color;
            seen->castsShadow = false;
        }
        ahead -= length;
    }
}

}  // namespace Proj_Quib
