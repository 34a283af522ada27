#include "games/drawline/play/props/Flags.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/play/props/Tags.h"

using GameFramework::MsgDispatcher;

namespace Proj_Quib {

void Flag::OnCreated() {
    // Its colour counts, also under a roof.
    for (MeshRenderer* part : Owner()->GetAllBelow<MeshRenderer>()) part->receivesShadow = false;
    MsgDispatcher::AddEventListener(Msg::GameVictory, Bind<&Flag::OnGameVictory>(this));
    Play();
}

void Flag::OnDestroyed() { MsgDispatcher::RemoveEventListener(Msg::GameVictory, Bind<&Flag::OnGameVictory>(this)); }

void Flag::Play(std::string_view clip) {
    SceneObject* parent = Owner()->Parent();
    SceneObject* pole = parent ? parent->Parent() : nullptr;
    if (auto* player = pole ? pole->Get<ClipPlayer>() : nullptr) player->Play(clip);
}

void FlagRotate::OnGameVictory(const Args& args) {
    if (args[0].As<FalgColor>() == FalgColor::Yellow) Play("Quib_eff_qiziYellow02");
}

void BuleFlagRotate::OnGameVictory(const Args& args) {
    if (args[0].As<FalgColor>() == FalgColor::Blue) Play("Quib_eff_qiziBlue02");
}

void FlagPosition::OnFirstFrame() {
    if (auto* area = Owner()->Get<BoxShape2D>()) {
        area->offset = {Owner()->LocalPosition().x > 0 ? 1.6f : -1.6f, 2};
        area->Changed();
    }
    SceneObject* ban = SceneObject::Make("Ban");
    ban->SetTag(Tags::Ban);
    ban->SetLocalPosition(Owner()->LocalPosition());
    auto* area = ban->Add<BoxShape2D>();
    area->trigger = true;
    area->size = {0.8f, 1.36f};
}

}  // namespace Proj_Quib
