#include "games/drawline/skin/SkinControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/DataManagerPool.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/level/ReportControl.h"

using namespace GameFramework;

namespace Proj_Quib::Skin {

void SkinControl::OnInit() {
    skinManager = DataManagerPool::GetModel<SkinManager>();
    skinADReward = ConfigMgr::Instance().settingConfig.skinUIWatchADReward;
    curSkinCar.Clear();
    DataManagerPool::GetModel<PurseManager>()->Open();
}

int SkinControl::CurMoney() const { return GlobalData::CommonGold; }

void SkinControl::SetCurMoney(int coins) {
    GlobalData::CommonGold = coins;
    MsgDispatcher::SendMessage(Msg::RefreshSkinItem);
    MsgDispatcher::SendMessage(Msg::RefreshSkinUIBtn);
}

const OrderedMap<int, OrderedMap<int, SkinConfig>>& SkinControl::type_id_configMapping() const {
    static const OrderedMap<int, OrderedMap<int, SkinConfig>> none;
    return skinManager ? skinManager->type_id_configMapping : none;
}

bool SkinControl::GetAreUnlocked(int skin) const {
    const auto& owned = Saved().areUnlockedSkin;
    return std::find(owned.begin(), owned.end(), skin) != owned.end();
}

void SkinControl::ChooseSkin(int skin) {
    auto& worn = Saved().choosedSkinList;
    const auto same = std::find_if(worn.begin(), worn.end(),
                                   [skin](int other) { return SkinConfig::TypeOf(other) == SkinConfig::TypeOf(skin); });
    if (same == worn.end())
        worn.push_back(skin);
    else
        *same = skin;
}

void SkinControl::SetDovSkin(int skin) {
    const auto* cars = curSkinCar.Find(CurSkinId());
    if (!cars) return;
    for (const Ref<SceneObject>& car : std::vector(*cars)) DestroyNow(car);
    Saved().CurSkinId = skin;
    ChooseSkin(skin);
    MsgDispatcher::SendMessage(Msg::CarSkinChanged);
}

void SkinControl::Wear(int skin) {
    if (SkinConfig::TypeOf(skin) == 1)
        SetDovSkin(skin);
    else
        ChooseSkin(skin);
}

void SkinControl::Unlock(int skin) {
    if (!GetAreUnlocked(skin)) Saved().areUnlockedSkin.push_back(skin);
}

void SkinControl::BuySkin(int skin) {
    ReportControl& reports = ReportControl::Instance();
    Unlock(skin);
    DovTool::LogDov(Format("skinId:{0}", skin));
    if (const int type = SkinConfig::TypeOf(skin); type == 1 || type == 2) {
        reports.Report_item_get(skin, 1, 1, 2, 1, type - 1);
        Wear(skin);
    }
    AddMoney(-Price);
    reports.Report_item_cost(coinItem, -Price, CurMoney(), 0, 0);
    reports.Report_item_use(coinItem, 3, 0, 0);
    MsgDispatcher::SendMessage(Msg::RefreshSkinItem);
}

}  // namespace Proj_Quib::Skin
