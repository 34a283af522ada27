#include "games/colourparking/skins/SkinControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/toolkit/ItemControl.h"

using namespace GameFramework;

namespace Proj_Pelk {

void SkinControl::OnInit() {
    records = DataManagerPool::GetModel<SkinDataManager>();
    MsgDispatcher::AddEventListener(Msg::LevelPassed, Bind<&SkinControl::FinishNormalLevelUnlockSkins>(this));
    skinItemMallPool = New<ObjectPool::NormalPool>();
    skinItemMallPool->CreateObjectPool("SkinMallItemPool", 50, 10, nullptr);
}

void SkinControl::OnDispose() {
    MsgDispatcher::RemoveEventListener(Msg::LevelPassed, Bind<&SkinControl::FinishNormalLevelUnlockSkins>(this));
    if (auto* pool = skinItemMallPool.Get()) {
        pool->DestroyObjectPool();
        Destroy(pool);
    }
    ControlBase::OnDispose();
}

const ISkin* SkinControl::GetSkinConfig(int64_t skinId) const {
    const ISkin* row = ConfigMgr::Instance().dicSkinMall.Find(static_cast<int>(skinId));
    if (!row) CLog::Error("没有该皮肤配置:" + ToText(skinId));
    return row;
}

int SkinControl::GetUsingSkinIdBySkinType(SkinTP kind) const {
    return kind == SkinTP::Env ? records->EnvSkinId() : kind == SkinTP::Car ? records->CarSkinID() : 0;
}

void SkinControl::UseSkin(const ISkin* skin) {
    if (!skin || !skin->Is(SkinTP::Car) || skin->skin_id == records->CarSkinID()) return;
    records->SetCarSkinID(skin->skin_id);
    MsgDispatcher::SendMessage(Msg::OnChangeCarSkin, {skin->skin_id});
    records->OnSave();
}

void SkinControl::UnlockSkin(const ISkin* skin) {
    if (!skin) return;
    records->GetGameSkinDataWithID(skin->skin_id).get_status = 1;
    records->OnSave();
}

void SkinControl::GetNewSkin(const ISkin* skin) {
    if (skin && skin->Is(SkinTP::Car) && skin->skin_id != records->CarSkinID()) {
        records->SetCarSkinID(skin->skin_id);
        records->OnSave();
    }
    newSkin.reset();
}

void SkinControl::FinishNormalLevelUnlockSkins() {
    const int level = LevelControl::I().GetlevelID();
    for (const auto& [id, row] : ConfigMgr::Instance().dicSkinMall) {
        if (!row.Is(SkinUnlockTP::Level) || row.skin_unlock_condition > level) continue;
        const GameSkinData& saved = records->GetGameSkinDataWithID(id);
        if (saved.get_status != 0) continue;
        newSkin = saved;
        return ItemControl::I().AddItem(row.itemID, id);
    }
    records->OnSave();
}

bool SkinControl::HaveRP() const {
    const int64_t coins = ItemControl::I().GoldCount();
    const int level = LevelControl::I().GetlevelID();
    for (const GameSkinData& saved : records->GameSkinDatas()) {
        const ISkin* row = ConfigMgr::Instance().dicSkinMall.Find(saved.skin_id);  // it may have left the table
        if (!row || saved.get_status != 0) continue;
        if (row->Is(SkinUnlockTP::Coins) && coins >= row->skin_unlock_condition) return true;
        if (row->Is(SkinUnlockTP::Level) && level >= row->skin_unlock_condition) return true;
    }
    return false;
}

void SkinControl::GetSkinItemMall(int index, std::function<void(int, SceneObject*)> callback) {
    skinItemMallPool->Spawn(
        "UI/Items/SkinMallItem",
        scope.Guard([index, callback = std::move(callback)](SceneObject* item) { callback(index, item); }));
}

void SkinControl::RecycleSkinItemMall(SceneObject* item) {
    if (skinItemMallPool) skinItemMallPool->UnSpawn(item);
}

}  // namespace Proj_Pelk
