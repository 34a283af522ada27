#pragma once
#include "engine/draw/StillThings.h"
#include "engine/draw/WorldParticles.h"
#include "engine/scene/SceneObject.h"
#include "games/parking/city/CityRecords.h"

namespace Proj_Tavik {

struct DecorateConfig;

/// What stands on a place of the island: clouds while it is locked, a building site, or the building with all that was
/// bought for it. What is there at the beginning is just there; later changes are a little show.
class AreaLot : public Component {
public:
    Ref<SceneObject> clouds, site;
    Ref<StillThings> still;  // things that don't move are one mesh
    Ref<SceneObject> ground;
    FIELDS(clouds, site, still, ground)

    void Show(const BuildAreaItemData& area);
    /// The building hands over its coins.
    void Give();

    void OnEnabled() override;

    /// Until the next sign may appear over it.
    static constexpr float OpeningSeconds = 2, BuildingSeconds = 0.66f;

private:
    void Open();
    void PartClouds();
    void ClearSite();
    void Load(const DecorateConfig& row, bool isBuilding, bool isNew);
    void Stand(SceneObject& thing, bool isBuilding, bool isNew);
    Routine GrowThing(Ref<SceneObject> thing);
    void OnLoaded();
    Routine Join();
    void Merge();

    std::optional<AreaState> shown;
    std::vector<int> asked;  // things are loaded once
    int loading = 0;
    bool joins = false;  // things have come that aren't part of the one mesh yet
    Ref<SceneObject> building;
};

/// Dust, stars and paper that fly in the city; one in its scene.
class CityShow : public Component {
public:
    Ref<WorldParticles> dust, stars, paper;
    FIELDS(dust, stars, paper)
    void OnCreated() override { instance = this; }

    static void Dust(Vec3 at, int count);
    static void Stars(Vec3 at, int count);
    static void Paper(Vec3 at, int count);

private:
    static inline Ref<CityShow> instance;
};

}  // namespace Proj_Tavik
