#pragma once
#include "games/packing/fridge/ItemEntity.h"

namespace Proj_Sarn {

/// The clock and the ribbon of a challenge.
class Bowkont : public Component {
public:
    Ref<SceneObject> bowkontObj, clockObj;
    FIELDS(bowkontObj, clockObj)
};

/// Things of one kind that wait on the belt; the first one is packed next.
class ItemGroupEntity : public Component {
public:
    // set in the template
    int SizeX = 3, SizeY = 3, SizeZ = 3;  // its room on the belt
    Ref<SceneObject> BindItemEntityPrefab;
    Ref<SceneObject> ModelObj;
    Ref<SceneObject> tilePrefab;  // what lies below each thing
    float shakeTime = 0.5f, shakeDertaTime = 0.1f;
    FIELDS(SizeX, SizeY, SizeZ, BindItemEntityPrefab, ModelObj, tilePrefab, shakeTime, shakeDertaTime)

    static constexpr float chosenSize = 1.2f;

    float OffsetX = 0;  // its place on the belt
    std::vector<Ref<ItemEntity>> All_itemEntities;
    int itemCount = 0;             // with those that are packed
    bool isLimitChallenge = true;  // off while a challenge waits for the group to be chosen
    bool isUnlockChain = true;     // off while a ribbon ties it up

    void SetItem(const std::string& path, int count, const std::vector<Vec3>& positions,
                 const std::vector<Vec3>& rotations, const std::string& token, bool limitFlag);
    void SetLocalPosition(bool animate);
    void OnSelect();
    void OnDeselect();
    void OnUpdate() override;
    /// Says no: there is nothing left in it.
    void Shake();
    /// Ties it up with the board's ribbon; a video loosens it.
    void SetBowknot();
    /// Back to the pools with all that it has.
    void Recycle();

private:
    Routine ShakeRoutine();
    Routine DestroyBowknotLater(Ref<SceneObject> bowknot);
    void OnUnlockVideoPlayed(bool success);
    static void PlayRibbon(SceneObject* ribbon);

    Ref<SceneObject> bowknotLockObj, bowknotRoot;
    std::vector<Ref<SceneObject>> tiles;
    RoutineHandle shaking;
    bool chosen = false;
    size_t seen = 0;  // things that waited a frame ago
    float eagerSince = 0;
};

/// A group's place in the row on the belt, from 0.
struct GroupIndex {
    Ref<ItemGroupEntity> entity;
    int index = 0;
};

}  // namespace Proj_Sarn
