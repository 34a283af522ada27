#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/WorldParticles.h"
#include "engine/tween/Tween.h"
#include "engine/world/BoxWorld.h"
#include "games/packing/data/ConfigRows.h"
#include "games/packing/data/LevelDataManager.h"
#include "games/packing/fridge/GridEntity.h"
#include "games/packing/fridge/ItemGroupEntity.h"
#include "games/packing/fridge/ItemGroupInfoSO.h"
#include "games/packing/helpers/InputListener.h"

namespace Proj_Sarn {

/// All that a board leaves behind. The next one begins with `{}`.
struct BoardState {
    using Templates = OrderedMap<std::string, Ref<SceneObject>>;

    Ref<GridEntity> curGridEntity;  // the open drawer
    bool isRewardGrid = false;      // it pays coins
    Ref<ItemGroupEntity> selectedGroup, challengeGroup;
    Ref<SceneObject> CurFridgeObj, CurChainObj, curBowknot;
    std::vector<GroupIndex> groupSlots;  // from left to right
    bool IsRecallState = false;          // the finger takes things out
    bool isReportRecall = false, isReduceRecallCount = false;
    bool doorOpened = false;
    bool locksSeen = false;  // the door doesn't cover them any more
    float speed = 0;         // of the belt when nobody holds it
    int LimitChallengeCoin = 0, LimitChallengeTime = 0;
    int curCoinCount = 0;

protected:
    const FridgeConfig* row = nullptr;
    const Templates* made = nullptr;
    bool validated = false;  // it stands
    bool controlMove = false;
    Ref<ItemGroupEntity> pressedGroup, lastTappedGroup;
    Ref<GridEntity> pressedDrawer;
    Ref<ItemEntity> lastItem;
    Ref<SceneObject> ColliderObj;
    int focusGroupIndex = 0, autoSelectIndex = 1;
    int createdDrawers = 0, freeCells = 0;
    std::vector<Ref<SceneObject>> boardObjs, chainObjs, bowknotObjs;
    bool skinsApplied = false;
    std::set<int> usedSkinItems;
};

/// The board: a belt with groups of things below, a fridge or cabinet with drawers above. It turns touches into
/// choices, drops and recalls, builds a level's board and clears it.
class MoveControl : public Component, public BoardState {
public:
    // set in the scene
    Ref<ItemGroupInfoSO> ItemGroupInfosSo, ItemGroupInfosSoB, NewItemGroupInfosSo,
        NewItemGroupInfosSoB;  // B: of cabinets
    Ref<SceneObject> items;    // holds the groups; it slides along x
    Ref<BoxCollider> moveAreaBoxCollider;
    Ref<Camera> main_camera;
    Ref<SceneObject> slats;  // of the belt; they repeat every `slatStep`
    float slatStep = 1;
    Ref<WorldParticles> sparks, mist;
    float ItemSpace = 1.2f;  // between groups
    float SpeedReduceRate = 2, rate = 0.01f;
    FIELDS(ItemGroupInfosSo, ItemGroupInfosSoB, NewItemGroupInfosSo, NewItemGroupInfosSoB, items, moveAreaBoxCollider,
           main_camera, slats, slatStep, sparks, mist, ItemSpace, SpeedReduceRate, rate, isRewardGrid)

    /// Null outside the game's scene.
    static MoveControl* Instance() { return instance.Get(); }
    void OnCreated() override;
    void OnDestroyed() override;
    void OnUpdate() override;

    /// The screens may be on top, or the game runs a scene of its own.
    static bool CannotOperate();

    // --- the belt: Conveyor.cpp ---
    void SetItemsPos();
    /// It slides into view, or out of it.
    void ShowBelt(bool show);
    /// Glides until the chosen group is in the middle.
    void SetItemCenter();
    void SetGroupEntitySelect(ItemGroupEntity* group);
    void SetLastGroupEntitySelect();
    /// All things in the open drawer tremble while they may be taken out.
    void SetItemShake();

    // --- touches: Touches.cpp ---
    void OnTouchBegin(float x, float y);
    void OnTouchMove(float x, float y);
    void OnTouchEnd(float x, float y);
    void OnClick(float, float) {}
    void RemoveListener() { inputListener.ClearListeners(); }
    void SetGridEntitySelect(GridEntity* drawer);
    void SetGridEntityDeselect();
    void SetFieldOfView();
    /// Some bits of joy at a place in the world.
    void Spark(Vec3 world, Color dye, int count);
    void Puff(Vec3 world, int count);

    // --- a level's board: BoardSetup.cpp, BoardReset.cpp ---
    /// Builds it, a drawer a frame. What isn't sound in the row is logged and left out.
    Routine Validate(const FridgeConfig* level, SceneObject* fridge, const Templates* templates);
    void DisValidate();
    /// Takes everything off the belt, and stops it. No level needs it.
    void Clear();
    bool Validated() const { return validated; }
    void SetSkinId(const SkinData& one, const SkinData& two, const SkinData& three);
    void SetOnLoadSkin(const OrderedMap<std::string, SkinData>& skins) { savedSkins = skins; }
    /// All is packed: the drawer closes, the belt leaves.
    void SuccessSetGrid();
    void ChangeCameraField();
    /// The clock on its ribbon goes; the one that counts starts once the player has read of it. Null without a ribbon.
    Bowkont* AnnounceChallenge();
    /// A challenge was given up: its drawer is chained, its group tied up.
    void SetGridLimitChain();
    void SetItemGroupBowknot();
    /// A video has been watched for a drawer of that level. Where the level has begun anew meanwhile, its chain breaks
    /// as soon as the player can see it.
    void Unlock(int level, int drawer) { scope.Start(UnlockWhenSeen(level, drawer)); }
    /// They hang before their drawers, where a closed door would be.
    void ShowChains(bool show) {
        locksSeen = show;
        for (const auto& chain : chainObjs)
            if (chain) chain->SetActive(show);
    }
    /// The chain that hangs before a drawer; null when there is none.
    SceneObject* ChainAt(float x, float y) const;

    float view = 0;  // the camera's field of view in play

private:
    static constexpr float GroupSlotWidth = 7.5f, DragSpeedFactor = 0.0015f, BowknotHeight = 3.5f, rightmost = 5;
    static constexpr float rayLength = 1000;
    static constexpr Vec3 hiddenPos{0, 0, -25};

    // Conveyor.cpp
    void MoveBelt(float x);
    void CenterBeltOn(float x);
    void ScrollByDrag();
    void ScrollByInertia();
    void AutoSelectGroup(int slot);
    void MoveEmptyGroupToEnd(ItemGroupEntity& group);
    void JumpBeside(ItemGroupEntity& group, float offsetX);
    void RelayoutGroups();
    std::vector<ItemGroupEntity*> GroupsOnBelt() const;

    // Touches.cpp
    Camera::Ray RayAt(float x, float y) const { return main_camera->ScreenToRay({x, y}); }
    GridEntity* DrawerAt(const Camera::Ray& ray) const;
    ItemGroupEntity* GroupAt(const Camera::Ray& ray) const;
    void ChooseWhatIsDragged(const Camera::Ray& ray);
    void OpenFor(ItemGroupEntity& group, GridEntity& drawer);
    void TryOpenDoor(const Camera::Ray& ray);
    void DoorIsOpen();
    Routine CloseRewardDrawer(Ref<GridEntity> drawer);

    // Placing.cpp
    void DragOverDrawer(const Camera::Ray& ray);
    void DropOnItem(ItemEntity& item, const BoxHit& hit, GridDownUnitCollider* floorCell);
    void DropOnFloorCell(const BoxHit& hit, GridDownUnitCollider* floorCell);
    bool TryPlace(int x, int z);
    void OnItemPlaced();
    void FinishDrawerChallenge();
    void FinishGroupChallenge();
    void RecallItem(ItemEntity* touched);
    void ShowPlaceWarning(int x, int y, int z);
    void EndWarning(Ref<SceneObject> copy);

    // BoardSetup.cpp
    void CreateGrid(const std::string& entry, int index, const Templates& templates, const std::vector<int>& challenge);
    void CreateBoard(const std::string& entry);
    void CreateGroup(const std::string& entry, int index, const Templates& templates,
                     const std::vector<int>& challenge);
    bool HasRoomFor(Cell size, int count);
    std::string ModelPath(int groupId, int defaultItem);
    void DropGroupsIn(float wait);
    void CreateChain(const std::string& entry);
    Routine UnlockWhenSeen(int level, int drawer);
    void CreateBowknot(const std::string& entry);
    Vec3 BeltPlace() const;
    void PlaceBelt();
    void RecycleBoard();
    int CreatedGroups() const { return static_cast<int>(groupSlots.size()); }

    InputListener inputListener;
    int groupMask = 0, moveAreaMask = 0, itemMask = 0, drawerMask = 0, doorMask = 0;
    std::array<BoxHit, 10> dragHits;

    bool touchTaken = false;  // it began on a button or on the testers' console
    float MinX = -13.77f;
    float lastTouchX = 0, lastTouchY = 0, dragDeltaX = 0, dragDeltaY = 0, dragged = 0;
    int speedDir = 1;
    double lastHop = 0;  // when it began
    Vec3 restPos;
    int placeCount = 0;
    Sequence groupSequence;
    Ref<Material> redMat;

    int board = 0;  // counts them: what began on an earlier one ends
    std::array<SkinData, 3> skinSlots;
    OrderedMap<std::string, SkinData> savedSkins;
    static inline Ref<MoveControl> instance;
};

}  // namespace Proj_Sarn
