#pragma once
#include "games/packing/fridge/DrawerCells.h"
#include "games/packing/fridge/ItemEntity.h"

namespace Proj_Sarn {

/// Catches the finger over one column of an open drawer.
class GridDownUnitCollider : public Component {
public:
    int unitLocalX = 0, unitLocalZ = 0;
    void OnCreated() override;
};

/// A drawer. Closed it stands in the fridge; open it is held out, and things can be packed into its cells.
class GridEntity : public Component {
public:
    // set in the template
    Ref<SceneObject> unitColliderPrefab;  // of a column's `GridDownUnitCollider`
    Ref<SceneObject> downTrans;           // the floor
    Ref<SceneObject> tilePrefab;          // what shows a column
    Ref<SceneObject> tick;                // shown while it is full
    FIELDS(unitColliderPrefab, downTrans, tilePrefab, tick)

    DrawerCells cells;
    float homeX = 0, homeY = 0;                   // where it stands closed
    bool isUnlockChain = true;                    // off while a chain locks it
    bool isLimitChallenge = true;                 // off while a challenge waits for it to be opened
    std::vector<Ref<ItemEntity>> ItemEntityList;  // in the order of packing
    Ref<SceneObject> chainObj;
    int curV = 0;                             // filled cells
    int getCoinCount = 0, hasRewardCoin = 0;  // earned and announced, of a reward drawer
    int DrawerId = 0;                         // from 1, in the order of making

    void Init(int sizeX, int sizeY, int sizeZ, float x, float y, bool chained, bool limitFlag);
    /// Where it is held when open.
    void SetCenter(const std::string& position, const std::string& rotation);
    /// Where a point of it is seen once it is out.
    Vec3 PlaceWhenOpen(Vec3 point) const { return Owner()->Parent()->ToWorld(openPos + Quat::Euler(openRot) * point); }
    void SetDrawerId(int id) { DrawerId = id; }
    int GetRewardCoinCount() const { return getCoinCount; }
    int TotalV() const { return cells.TotalV(); }
    float GetCurV() const { return TotalV() ? static_cast<float>(curV) / static_cast<float>(TotalV()) : 0; }
    bool IsFull() const { return curV == TotalV(); }

    // Packing
    /// Whether the thing found a place over that column. It is there at once; what is seen may begin some seconds
    /// later.
    bool TryPlaceItem(int x, int z, ItemEntity& item, float wait = 0);
    void RecallItem(ItemEntity& item);
    /// The thing, or what lies on it and has to come out before: else that would hang in the air.
    ItemEntity& Uppermost(ItemEntity& item) const;

    // Opening and closing
    void OnSelect();
    void OnDeselect();
    /// Locked by the board's newest chain, after a challenge was given up.
    void SetChain();
    /// A video has opened it.
    void BreakChain();
    /// Back to the pools with all that lies in it.
    void Recycle();

    /// Lights up the tiles, column by column: here things can be packed.
    void GlowFreeCells();

private:
    void BindChain(SceneObject* chain);
    void OnOpenComplete();
    Routine DropChain(Ref<SceneObject> chain);
    void SpawnFloorCells();
    void RecycleFloorCells();

    // looks: GridLooks.cpp
    void LayTiles();
    SceneObject* TileAt(int x, int z) const;
    void FlashTile(int x, int z, Color color, float seconds);
    float LiftAt(Cell corner, const ItemEntity& item) const;
    void ShowLanding(Cell corner, const ItemEntity& item, float wait);
    void ShowFull();
    void ShowTick(bool on);
    void SlideOut();
    void SlideIn();
    void SwayAll(float degrees, float delay);

    Vec3 openPos, openRot;
    std::vector<Ref<SceneObject>> activeFloorCells, tiles;
    Color tileColor;  // when nothing happens
};

}  // namespace Proj_Sarn
