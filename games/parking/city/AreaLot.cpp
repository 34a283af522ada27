#include "games/parking/city/AreaLot.h"

#include "common/street/StreetMood.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/tween/Tween.h"
#include "framework/resources/LoadHelper.h"
#include "framework/ui/Spinner.h"
#include "games/parking/city/BuildAreaManager.h"
#include "games/parking/city/BuildEffects.h"
#include "games/parking/city/CitySound.h"
#include "games/parking/city/PlayerControl.h"
#include "games/parking/data/ConfigMgr.h"

using GameFramework::LoadHelper;

namespace Proj_Tavik {

namespace {

/// Of the city: its street units are ten of the world.
constexpr float Roof = 22, Above = 7;
constexpr int Light = 10, Medium = 30;  // milliseconds
void Shake(int milliseconds) { Player::PlayerControl::I().CallShake(milliseconds); }

/// Between keys, each reached by a sine.
float Keys(float at, std::initializer_list<Vec2> keys) {
    const Vec2* last = keys.begin();
    for (const Vec2& key : keys) {
        if (at < key.x)
            return Lerp(last->y, key.y,
                        key.x > last->x ? EaseAt(Ease::InOutSine, Clamp01((at - last->x) / (key.x - last->x))) : 1);
        last = &key;
    }
    return last->y;
}
float Eased(Ease ease, float at, float from, float seconds) { return EaseAt(ease, Clamp01((at - from) / seconds)); }

/// Calls with the seconds that have passed.
Tween Film(Component& owner, float seconds, std::function<void(float)> step) {
    return Tween::Run([seconds, step = std::move(step)](float part) { step(part * seconds); }, seconds)
        .SetEase(Ease::Linear)
        .SetUnscaled()
        .Under(&owner);
}

/// Wheels and sails go round for ever.
void SetGoing(SceneObject& thing) {
    for (const auto& [part, speed] : {std::pair("Wheel", 18.f), std::pair("Blades", -40.f)})
        if (SceneObject* turning = thing.FindDeep(part)) {
            auto* spinner = turning->GetOrAdd<GameFramework::Spinner>();
            spinner->speed = speed, spinner->rest = 30;
        }
}

/// Low things cast no shadow of their own: it would hardly be seen, and each costs as much as the thing itself.
void CastIfHigh(SceneObject& thing) {
    constexpr float Low = 8;
    for (auto* part : thing.GetAllBelow<MeshRenderer>(true))
        if (part->mesh && part->mesh->Bounds().half.y * 2 * part->Owner()->WorldScale().y < Low)
            part->castsShadow = false;
}

}  // namespace

// --- states ---

void AreaLot::Show(const BuildAreaItemData& area) {
    const bool begins = !shown;
    const AreaState before = shown.value_or(area.UnlockState);
    shown = area.UnlockState;
    if (begins || before == area.UnlockState) {
        if (clouds) clouds->SetActive(area.UnlockState == AreaState::NotUnLock);
        if (site) site->SetActive(area.UnlockState == AreaState::ToUnLock);
    } else if (area.UnlockState == AreaState::ToUnLock) {
        Open();
    } else if (area.IsBuilt()) {
        ClearSite();
    }
    for (const int id : area.DecorateId) {
        if (std::find(asked.begin(), asked.end(), id) != asked.end()) continue;
        asked.push_back(id);
        if (const auto* row = BuildAreaManager::FindDecorateConfig(id))
            Load(*row, id == area.DecorateId.front(), !begins);
    }
}

// --- an area opens: its lock springs, the clouds part, and a site waits ---

void AreaLot::Open() {
    constexpr float CloudsOfTheScreen = 0.9f;  // it is seen when the player comes to the city
    if (site) site->SetActive(false);
    Tween::Call([this] { PartClouds(); }, CloudsOfTheScreen).SetUnscaled().Under(this);
}

void AreaLot::PartClouds() {
    struct Part {
        Ref<SceneObject> object;
        Vec3 at, way;
        float from;
    };
    std::vector<Part> parts;
    const std::pair<const char*, Vec3> ways[] = {{"Top", {0.3f, 3.2f, 0.6f}},
                                                 {"Left", {-3.4f, 0.5f, 0.3f}},
                                                 {"Right", {3.4f, 0.5f, 0.3f}},
                                                 {"Front", {0.5f, 0.2f, -3}},
                                                 {"Back", {-0.4f, 0.7f, 3}}};
    for (const auto& [name, way] : ways)
        if (SceneObject* part = clouds ? clouds->FindDeep(name) : nullptr)
            parts.push_back({part, part->LocalPosition(), way, 0.34f + 0.05f * float(parts.size())});
    const Vec3 middle = Owner()->Position();
    CitySound::Play(CitySound::LockOpens);
    Tween::Call(
        [middle] {
            CityShow::Stars(middle + Vec3(0, Roof, 0), 9), CitySound::Play(CitySound::CloudsOpen), Shake(Light);
        },
        0.34f)
        .SetUnscaled()
        .Under(this);
    Tween::Call([] { CitySound::Play(CitySound::Thud); }, 0.95f).SetUnscaled().Under(this);
    constexpr float Seconds = 1.5f;
    Film(*this, Seconds, [this, parts](float at) {
        const float swell = Keys(at, {{0.2f, 0}, {0.32f, 0.08f}, {0.42f, 0}});
        for (const Part& part : parts) {
            if (!part.object) continue;
            part.object->SetLocalPosition(part.at + part.way * Eased(Ease::InOutCubic, at, part.from, 0.8f));
            part.object->SetLocalScale((1 + swell) * (1 - Eased(Ease::InQuad, at, part.from + 0.3f, 0.5f)));
        }
        if (!site || at < 0.75f) return;
        site->SetActive(true);
        const float wide = Keys(at - 0.75f, {{0, 0.6f}, {0.2f, 1.06f}, {0.34f, 1}});
        site->SetLocalScale({wide, Keys(at - 0.75f, {{0, 0.01f}, {0.2f, 1.3f}, {0.34f, 1}}), wide});
    }).OnComplete([this] {
        if (clouds) clouds->SetActive(false);
    });
}

// --- it is built ---

void AreaLot::ClearSite() {
    if (!site) return;
    CitySound::Play(CitySound::Built);
    const Vec3 middle = Owner()->Position();
    Tween::Call([middle] { CityShow::Dust(middle + Vec3(0, 2, 0), 26); }, 0.1f).SetUnscaled().Under(this);
    Tween::Call(
        [middle] {
            CityShow::Stars(middle + Vec3(0, Roof, 0), 14), CityShow::Paper(middle + Vec3(0, Roof + 2, 0), 40),
                Shake(Medium);
        },
        0.42f)
        .SetUnscaled()
        .Under(this);
    Film(*this, 0.18f, [this](float at) {
        const float left = 1 - Eased(Ease::InBack, at, 0, 0.18f);
        if (site) site->SetLocalScale({left, std::max(0.f, left), left});
    }).OnComplete([this] {
        if (!site) return;
        site->SetActive(false);
        site->SetLocalScale(1);
    });
}

void AreaLot::Load(const DecorateConfig& row, bool isBuilding, bool isNew) {
    ++loading;
    LoadHelper::LoadModelPrefab("Decorate/" + row.res, [self = Ref(this), isBuilding, isNew](int, SceneObject* thing) {
        if (!self) return Destroy(thing);
        if (thing) self->Stand(*thing, isBuilding, isNew);
        self->OnLoaded();
    });
}

void AreaLot::Stand(SceneObject& thing, bool isBuilding, bool isNew) {
    thing.SetParent(isBuilding || isNew || !still ? Owner() : still->Owner(), Keep::Local);
    thing.SetLayer(Owner()->Layer(), true);
    if (!isBuilding) CastIfHigh(thing);
    if (isBuilding) {
        building = &thing;
        SetGoing(thing);
        if (auto* appearance = thing.Get<BuildAppearance>(); appearance && isNew) appearance->Play();
    } else if (isNew) {
        StartRoutine(GrowThing(&thing));
    }
}

/// All that is there at the beginning joins at once; but only what is seen can join.
void AreaLot::OnLoaded() {
    joins = true;
    if (--loading == 0) OnEnabled();
}

void AreaLot::OnEnabled() {
    if (joins && loading == 0 && Enabled()) StartRoutine(Join());
}

/// One place after the other: none of the frames in which the player comes is long.
Routine AreaLot::Join() {
    joins = false;
    for (int frames = Owner()->Place() % 12; frames > 0; --frames) co_await NextFrame();
    Merge();
}

/// What lies below comes last: it is drawn only where it is seen.
void AreaLot::Merge() {
    if (ground) ground->SetLast();
    if (still) still->Merge();
}

Routine AreaLot::GrowThing(Ref<SceneObject> thing) {
    const Vec3 full = thing->LocalScale();
    GameFramework::UIAudioManager::PlayRising(CitySound::Placed, int(asked.size()) % 6);
    Shake(Light);
    Tween growing = Film(*this, 0.34f, [thing, full](float at) {
        if (!thing) return;
        const float wide = Keys(at, {{0, 0}, {0.14f, 1.12f}, {0.24f, 0.94f}, {0.34f, 1}});
        thing->SetLocalScale(
            {full.x * wide, full.y * Keys(at, {{0, 0}, {0.14f, 1.25f}, {0.24f, 0.9f}, {0.34f, 1}}), full.z * wide});
    });
    CityShow::Stars(thing->Position() + Vec3(0, Above, 0), 4);
    co_await growing;
    if (!thing || !still) co_return;
    thing->SetParent(still->Owner(), Keep::Local);
    Merge();
}

void AreaLot::Give() {
    if (!building) return;
    Film(*this, 0.34f, [body = building, full = building->LocalScale()](float at) {
        const float high = Keys(at, {{0, 1}, {0.05f, 0.9f}, {0.16f, 1.07f}, {0.26f, 0.98f}, {0.34f, 1}});
        if (body) body->SetLocalScale({full.x * (2 - high), full.y * high, full.z * (2 - high)});
    });
}

// --- what flies ---

void CityShow::Dust(Vec3 at, int count) {
    if (instance) CommonGameModule::Burst(instance->dust.Get(), at, count);
}
void CityShow::Stars(Vec3 at, int count) {
    if (instance) CommonGameModule::Burst(instance->stars.Get(), at, count);
}
void CityShow::Paper(Vec3 at, int count) {
    if (instance) CommonGameModule::Burst(instance->paper.Get(), at, count);
}

}  // namespace Proj_Tavik
