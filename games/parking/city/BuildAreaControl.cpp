#include "games/parking/city/BuildAreaControl.h"

#include "engine/scene/Layers.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/city/Area.h"
#include "games/parking/city/AreaView.h"
#include "games/parking/city/ArrowTarget.h"
#include "games/parking/city/DecorateControl.h"
#include "games/parking/city/GlobalRegisterControl.h"
#include "games/parking/city/ModelCameraHelper.h"
#include "games/parking/city/MoneyEffect.h"
#include "games/parking/city/PlayerControl.h"
#include "games/parking/city/ScenceAreaRoot.h"
#include "games/parking/city/UtilitHelper.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/player/Reports.h"

using namespace GameFramework;
using CityPlayer = Proj_Tavik::Player::PlayerControl;

namespace Proj_Tavik {

namespace {
constexpr int FirstBuilding = 10100;
constexpr float Parts = 10000;  // in which the tables count lengths
}  // namespace

// --- coming and going ---

void BuildAreaControl::OnInit() {
    buildAreaMgr = DataManagerPool::GetModel<BuildAreaManager>();
    listeners.Add(CityMsg::RefreshProgress, Bind<&BuildAreaControl::RefreshProgress>(this));
    listeners.Add(CityMsg::Collected, Bind<&BuildAreaControl::Area_AddAddupMoney>(this));
    listeners.Add(CityMsg::Build, Bind<&BuildAreaControl::OnAreaBuild>(this));
    listeners.Add(CityMsg::AddDecorate, Bind<&BuildAreaControl::OnDecorateAdd>(this));
    listeners.Add(CityMsg::OfferChanged, Bind<&BuildAreaControl::SetShowBubble>(this));
    listeners.Add(CityMsg::FocusOut, Bind<&BuildAreaControl::LeadOn>(this));
    listeners.Add(GlobalEventType::GamePause, Bind<&BuildAreaControl::OnGamePause>(this));
    buildAreaMgr->InitLastTime();
    SetShowBubble();
}

void BuildAreaControl::OnDispose() {
    CustomEffectControl::Dispose();
    Drop();
}

void BuildAreaControl::Updata(float, float) {
    if (buildAreaMgr->GetDayNumber() == BuildAreaManager::Today()) return;
    CityPlayer::I().ReportMoney("Day0_Gold_Mag_1_");
    buildAreaMgr->SetDayNumber();
}

void BuildAreaControl::InitDecorateElement() {
    areaObjects.Clear();
    if (const auto& root = ScenceAreaRoot::Instance) {
        for (auto* area : UtilitHelper::GetComponentsByTraversal<Proj_Tavik::Area>(*root->Owner()))
            if (const auto id = ParseInt(Split(area->Owner()->Name(), '_').front())) areaObjects.Put(*id, area);
        for (const auto& board : {root->txt, root->txt2})
            if (auto* text = board ? board->GetBelow<Text>(true) : nullptr)
                text->SetText(LangText("WESKAL_Scene_Expect"));
    }
    if (SceneObject* eye = GlobalRegisterControl::weskelCamera.Get()) {
        sceneCamera = eye->Get<Camera>();
        camera3D = eye->Child(0) ? eye->Child(0)->Get<Camera>() : nullptr;
        const int lit = Layers::Mask({GuideArrowTarget3D::Layer});
        if (sceneCamera) sceneCamera->layers = Layers::All & ~(lit | ModelCameraHelper::LayerMask());
        if (camera3D) camera3D->layers = lit;
    }
    RefreshProgress();
    for (const auto& [id, area] : areaObjects) {
        if (Area(id))
            area->InitData(id);
        else
            Log::Error(Format("配置表没有type: {0}", id));
    }
}

// --- records ---

int BuildAreaControl::GetAddupMoneyNumber(int id) const {
    const BuildAreaItemData* area = Area(id);
    return area ? area->addupMoney : 0;
}

std::vector<int> BuildAreaControl::GetAreaUnLockArea() const {
    std::vector<int> built;
    for (const auto& [id, area] : Areas())
        if (area.IsBuilt()) built.push_back(id);
    return built;
}

bool BuildAreaControl::GetCanBeInShop(const DecorateConfig& row) const {
    const BuildAreaItemData* area = Area(row.type);
    return !area || (!area->Has(row.id) && (row.preDecorateId == 0 || area->Has(row.preDecorateId)));
}

bool BuildAreaControl::WholeDecorate(int id) const {
    const BuildAreaItemData* area = Area(id);
    const auto* things = Tables().area_DecorateDic.Find(id);
    if (!area || !things) return false;
    const auto keys = things->Keys();
    return std::all_of(keys.begin(), keys.end(), [area](int thing) { return area->Has(thing); });
}

// --- what the player has reached, built and bought ---

void BuildAreaControl::RefreshProgress() {
    for (auto& [id, area] : buildAreaMgr->GetAreaDic()) {
        const AreaConfig* row = Tables().dicArea.Find(id);
        if (!row || !areaObjects.Has(id) || area.UnlockState != AreaState::NotUnLock ||
            CityPlayer::I().Progress() < row->unlockLevel)
            continue;
        area.UnlockState = AreaState::ToUnLock;
        Refresh(id);
    }
}

void BuildAreaControl::Refresh(int id) {
    if (const auto* area = areaObjects.Find(id); area && *area) (*area)->Refresh();
}

void BuildAreaControl::OnAreaBuild(const Args& args) {
    const auto* row = args[0].Get<const DecorateConfig*>();
    BuildAreaItemData* area = row ? Area(row->type) : nullptr;
    if (!area || area->UnlockState != AreaState::ToUnLock) return;  // a second tap pays nothing
    if (row->id != FirstBuilding) CityPlayer::I().ConsumeVirtrulCurrency(row->price);
    buildAreaMgr->AddDecorate(row->type, row->id);
    area->UnlockState = AreaState::AreUnlocked;
    AddupOnceMoney(row->type);
    DataManagerPool::SaveSoon();
    Refresh(row->type);
    MsgDispatcher::SendMessage(CityMsg::Built);
    GuideSystem::I().SendStarEvnet(CityMsg::Produced);
    ReportControl::ReportOnceEvent(Format("_Area_Progress_{0}", row->type), true);
    SetShowBubble();
}

void BuildAreaControl::OnDecorateAdd(const Args& args) {
    const auto* row = args[0].Get<const DecorateConfig*>();
    if (!row || !buildAreaMgr->AddDecorate(row->type, row->id)) return;
    DataManagerPool::SaveSoon();
    ReportMediator::ReportDevelopUnlock("WeskelGameLevelMode", ToText(row->id));
    ReportControl::ReportEvent(Format("Day0_Gear_People_{0}", row->id));
    MsgDispatcher::SendMessage(CityMsg::DecorateBought, {row->type, row->id});
    AdMediator::ShowBanner();
    Refresh(row->type);
    if (row->id != DecorateManager::GuideDecoration) return;
    LeadOn();
    DecorateControl::I().RestLastTime();
}

void BuildAreaControl::SetShowBubble() {
    bubbles.clear();
    for (const AreaState state : {AreaState::ToUnLock, AreaState::AreUnlocked}) {
        std::vector<int> ids;
        for (const auto& [id, area] : Areas())
            if (area.UnlockState == state) ids.push_back(id);
        if (!ids.empty()) bubbles.push_back(ids.size() == 1 ? ids.front() : RandomHelper::Random(ids));
    }
}

// --- for the guide ---

/// The island tells, and not what the guide remembers: its record may be lost, or a login may have joined it to the
/// island of another phone.
int BuildAreaControl::NextStep() const {
    const BuildAreaItemData* first = Area(FirstArea);
    const auto knows = [](int id) { return GuideSystem::I().GetGuideState(id) == EGuideState::Over; };
    if (!first || knows(CityStep::Buy) || first->Has(DecorateManager::GuideDecoration)) return 0;
    if (!first->IsBuilt()) return CityStep::Place;
    const bool coinsWait = first->stallProductState == AreaProductState::Idle && first->addupMoney > 0;
    return coinsWait && !knows(CityStep::Collect) ? CityStep::Collect : CityStep::Shop;
}

void BuildAreaControl::LeadOn() { GuideSystem::I().LeadOn(NextStep()); }

bool BuildAreaControl::MayTap(int id) const {
    return id == FirstArea || GuideSystem::I().GetGuideState(CityStep::Buy) == EGuideState::Over;
}

// --- the scene ---

AreaView* BuildAreaControl::GetAreaView(int id) const {
    const auto* area = areaObjects.Find(id);
    return area && *area ? (*area)->areaView.Get() : nullptr;
}

Vec3 BuildAreaControl::GetAreaPos(int id) const {
    const auto* area = areaObjects.Find(id);
    return area && *area ? (*area)->Owner()->Position() : Vec3();
}

Vec3 BuildAreaControl::GetCameraOffect(int id) const {
    const AreaConfig* row = Tables().dicArea.Find(id);
    if (!row || row->xzOffect.size() < 3) return {191.07f, 183.5f, 188.5336f};
    return Vec3(float(row->xzOffect[0]), float(row->xzOffect[1]), float(row->xzOffect[2])) / Parts;
}

float BuildAreaControl::GetGoldCameraSize(int id) const {
    const AreaConfig* row = Tables().dicArea.Find(id);
    return row ? float(row->godViewCameraSize) / Parts : 140;
}

// --- all together ---

int BuildAreaControl::OutPutSpeed() const {
    int sum = 0;
    if (!areaObjects.Empty())
        for (const int id : GetAreaUnLockArea()) sum += GetOutPut(id);
    return sum;
}

int BuildAreaControl::GetCanUnlockArea() const {
    int cheapest = FirstArea, least = INT_MAX;
    for (const auto& [id, object] : areaObjects) {
        const BuildAreaItemData* area = Area(id);
        if (!area || area->UnlockState != AreaState::ToUnLock) continue;
        const DecorateConfig* building = BuildAreaManager::BuildingOf(id);
        if (const int price = building ? building->price : 0; price < least) cheapest = id, least = price;
    }
    return cheapest;
}

float BuildAreaControl::PartOfBuilt(bool waiting) const {
    const int built = WholeUnlockCount();
    int count = 0;
    for (const auto& [id, object] : areaObjects) {
        const BuildAreaItemData* area = Area(id);
        const bool runs = !area || area->stallProductState == AreaProductState::Once;
        count += waiting ? area && !runs && area->IsBuilt() : runs;
    }
    return built == 0 ? 0 : float(count) / float(built) * 100;
}

bool BuildAreaControl::Production_PartProductComplete() const {
    return WholeUnlockCount() > 0 && !areaObjects.Empty() && PartOfBuilt(true) >= float(Setting().BuffProductZ);
}

bool BuildAreaControl::Cooling_PartProductComplete() const {
    return WholeUnlockCount() > 0 && !areaObjects.Empty() && PartOfBuilt(false) >= float(Setting().BuffCDZ);
}

}  // namespace Proj_Tavik
