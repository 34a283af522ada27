#pragma once
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/games/ControlBase.h"
#include "framework/core/messages/Listeners.h"
#include "games/parking/city/BuildAreaManager.h"
#include "games/parking/city/PausedSpan.h"

namespace Proj_Tavik {

constexpr int FirstArea = 101;
constexpr int BoughtInCity = 100005;  // a counter of the statistics

class Area;
class AreaView;

/// The places of the island: which can be built, what is built and bought there, and where they are in the scene.
class BuildAreaControl : public GameFramework::ControlBase<BuildAreaControl> {
public:
    // --- records ---
    const OrderedMap<int, BuildAreaItemData>& Areas() const { return buildAreaMgr->GetAreaDic(); }
    BuildAreaItemData* Area(int id) const { return buildAreaMgr ? buildAreaMgr->Area(id) : nullptr; }
    int GetAddupMoneyNumber(int id) const;
    int GetOutPut(int id) const { return buildAreaMgr->GetOutPut(id); }
    void AddupOnceMoney(int id) { buildAreaMgr->AddupOnceMoney(id); }
    void SetLastProductTime(int id, int seconds) { buildAreaMgr->SetLastProductTime(id, seconds); }
    /// Ids of the built ones.
    std::vector<int> GetAreaUnLockArea() const;
    int WholeUnlockCount() const { return int(GetAreaUnLockArea().size()); }
    /// Whether a thing may be offered: it isn't there yet, and that which it follows is.
    bool GetCanBeInShop(const DecorateConfig& row) const;
    /// Nothing is left to buy there.
    bool WholeDecorate(int id) const;
    /// At most one to build and one to embellish.
    const std::vector<int>& GetshowBubbleAreaList() const { return bubbles; }

    // --- for the guide ---
    /// Of its steps, the one that the player needs next; 0 where nothing is left to teach.
    int NextStep() const;
    void LeadOn();
    /// While he is taught, only the first place takes taps: the screen that covers the others may still be loading.
    bool MayTap(int id) const;

    // --- the scene ---
    /// Once it stands: binds its places to their records.
    void InitDecorateElement();
    AreaView* GetAreaView(int id) const;
    Vec3 GetAreaPos(int id) const;
    Vec3 GetCameraOffect(int id) const;
    float GetGoldCameraSize(int id) const;
    Ref<Camera> sceneCamera, camera3D;  // the city's, and that which sees what the guide lights up
    /// Whether the player is there.
    bool IsSeen() const { return sceneCamera && sceneCamera->Owner()->Active(); }

    // --- all together; these count only what stands in the scene ---
    int OutPutSpeed() const;
    /// The cheapest that can be built; the first area where none can.
    int GetCanUnlockArea() const;
    bool Production_PartProductComplete() const;
    bool Cooling_PartProductComplete() const;

    void RefreshProgress();
    void SetShowBubble();

    void OnInit() override;
    void Updata(float elapseSeconds, float realElapseSeconds) override;
    void OnDispose() override;

private:
    void OnAreaBuild(const Args& args);
    void OnDecorateAdd(const Args& args);
    void Area_AddAddupMoney(const Args& args) { buildAreaMgr->ReductAddUpMoney(args[0].As<int>(), args[1].As<int>()); }
    void OnGamePause(const Args& args) { buildAreaMgr->SkipAhead(pause.Take(args)); }
    void Refresh(int id);
    /// Of the built ones in the scene, in percent.
    float PartOfBuilt(bool waiting) const;

    Ref<BuildAreaManager> buildAreaMgr;
    GameFramework::Listeners listeners;
    OrderedMap<int, Ref<Proj_Tavik::Area>> areaObjects;
    std::vector<int> bubbles;
    PausedSpan pause;
};

}  // namespace Proj_Tavik
