#include "games/parking/street/Obstacle.h"

#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/resources/ResLoadHelper.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/SkinRows.h"
#include "games/parking/street/LayConst.h"

using namespace GameFramework;

namespace Proj_Tavik {

void Obstacle::OnCreated() {
    Owner()->SetLayer(LayConst::wallLay());
    Init();
}

void Obstacle::Init() {
    model = Owner()->Child(0);
    clips = model ? model->GetBelow<ClipPlayer>(true) : nullptr;
}

void Obstacle::BeHitTween(bool horizontal, bool positive) {
    if (clips)
        clips->Play(horizontal ? (positive ? "TAVIK_ZAW_right" : "TAVIK_ZAW_left")
                               : (positive ? "TAVIK_ZAW_upper" : "TAVIK_ZAW_lower"));
}

void ObstacleSkinMono::OnEnabled() {
    MsgDispatcher::AddEventListener(Msg::OnChangeEnvSkin, Bind<&ObstacleSkinMono::OnEnvSkinChanged>(this));
}
void ObstacleSkinMono::OnDisabled() {
    MsgDispatcher::RemoveEventListener(Msg::OnChangeEnvSkin, Bind<&ObstacleSkinMono::OnEnvSkinChanged>(this));
}

void ObstacleSkinMono::OnEnvSkinChanged(const Args& args) {
    const auto* skin = args[0].Get<const ISkin*>();
    if (!skin || !target) return;
    if (skin->meshID != currentMeshId) {
        currentMeshId = skin->meshID;
        if (currentMeshId >= 0 && size_t(currentMeshId) < meshList.size())
            target->mesh = meshList[size_t(currentMeshId)];
    }
    wantedSkin = skin->skin_id;
    if (!own) own = target->materials;
    if (const auto* known = materials.Find(wantedSkin); known && *known) {
        target->materials = {*known};
        return;
    }
    target->materials = *own;  // until another has come, if one does
    if (skin->wallMaterialID == 0) return;
    ResLoadHelper::LoadMaterial(Format("Scene/DX_shadow{0}", skin->wallMaterialID),
                                scope.Guard([this, id = wantedSkin](Resources::ResourcesInfo* info) {
                                    auto* material = info ? info->mainObject<Material>() : nullptr;
                                    if (!material) return;
                                    materials.Put(id, material);
                                    if (id == wantedSkin && target) target->materials = {material};
                                }));
}

}  // namespace Proj_Tavik
