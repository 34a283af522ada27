#include "games/parking/city/Patrol.h"

#include "engine/anim/ClipPlayer.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/resources/LoadHelper.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/data/ConfigMgr.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

using PatrolMachine = Fsm::IFsm<IPatrolCharacter>;

Vec3 PointOf(const PatrolConfig& row) {
    Vec3 point;
    for (size_t i = 0; i < std::min<size_t>(3, row.elements.size()); ++i)
        if (const auto number = ParseDouble(row.elements[i])) (&point.x)[i] = float(*number);
    return point;
}

class PatrolStateRun final : public Fsm::FsmState<IPatrolCharacter> {
public:
    void OnEnter(PatrolMachine* machine) override {
        machine->Owner()->state = IPatrolCharacter::PatrolState::Run;
        machine->Owner()->ExecuteMove();
    }
    void OnUpdate(PatrolMachine* machine, float elapsed, float) override;
};

class PatrolStateIdel final : public Fsm::FsmState<IPatrolCharacter> {
public:
    void OnEnter(PatrolMachine* machine) override {
        IPatrolCharacter& character = *machine->Owner();
        character.state = IPatrolCharacter::PatrolState::Idle;
        character.ExecuteIdel();
        character.ReSetPatrolPos();
        waitTime = character.awaitTime;
    }
    void OnUpdate(PatrolMachine* machine, float elapsed, float) override {
        if (!machine->Owner()->Owner()->Active()) return;
        waitTime -= elapsed;
        if (waitTime <= 0) ChangeState<PatrolStateRun>(machine);
    }

private:
    float waitTime = 0;
};

void PatrolStateRun::OnUpdate(PatrolMachine* machine, float elapsed, float) {
    IPatrolCharacter& character = *machine->Owner();
    SceneObject& body = *character.Owner();
    if (!body.Active()) return;  // the player is in the street
    body.SetPosition(body.Position() + body.Forward() * (character.moveSpeed * elapsed));
    const Vec3 way = character.GetCurPatrolPos() - body.Position();
    if (way.Length() > 1e-3f) body.SetRotation(Slerp(body.Rotation(), Quat::LookRotation(way), character.turnSpeed));
    if (way.Length() <= character.targetDistance) ChangeState<PatrolStateIdel>(machine);
}

}  // namespace

// --- one ---

void IPatrolCharacter::SetPatrolData(std::vector<const PatrolConfig*> rows) {
    if (rows.empty()) return;
    const std::string name = ToText(rows.front()->id);
    std::stable_sort(rows.begin(), rows.end(), [](const auto* a, const auto* b) { return a->patrolId < b->patrolId; });
    patrolConfigs = std::move(rows);
    mPatrolPoints.clear();
    for (const auto* row : patrolConfigs) mPatrolPoints.push_back(PointOf(*row));
    if (mPatrolPoints.size() >= 2) Owner()->SetRotation(Quat::LookRotation(mPatrolPoints[1] - Owner()->Position()));
    auto* machines = GameFrameEntry::GetModule<Fsm::FsmManager>();
    machines->DestroyFsm<IPatrolCharacter>(name);
    mFsm = machines->CreateFsm<IPatrolCharacter>(name, this, {New<PatrolStateIdel>(), New<PatrolStateRun>()});
    mFsm->Start<PatrolStateIdel>();
}

Vec3 IPatrolCharacter::GetCurPatrolPos() const {
    return patrolPointIndex < mPatrolPoints.size() ? mPatrolPoints[patrolPointIndex] : Vec3();
}

void IPatrolCharacter::ReSetPatrolPos() {
    patrolPointIndex = (patrolPointIndex + 1) % mPatrolPoints.size();
    const PatrolConfig& row = *patrolConfigs[patrolPointIndex];
    awaitTime = float(row.awaitTime / 1000), turnSpeed = float(row.turnSpeed), moveSpeed = float(row.moveSpeed),
    targetDistance = float(row.range);
}

void IPatrolCharacter::OnDestroyed() { Fsm::EndMachine(mFsm); }

void PatrolPlayer::Walk(bool on) {
    if (auto* states = Owner()->GetBelow<ClipStates>()) states->SetFlag("walk", on);
}

// --- all ---

void Patrol::OnFirstFrame() {
    MsgDispatcher::AddEventListener(CityMsg::Built, Bind<&Patrol::CreateCharacter>(this));
    CreateCharacter();
}

void Patrol::OnDestroyed() { MsgDispatcher::RemoveEventListener(CityMsg::Built, Bind<&Patrol::CreateCharacter>(this)); }

void Patrol::CreateCharacter() {
    const auto built = BuildAreaControl::I().GetAreaUnLockArea();
    for (const auto& [way, rows] : Tables().patrolData_dic) {
        if (rows.empty() || characters.Has(way) ||
            std::find(built.begin(), built.end(), rows.front()->Area) == built.end())
            continue;
        characters.Put(way, nullptr);
        LoadHelper::LoadModelPrefab(rows.front()->res,
                                    [self = Ref(this), way = way, rows = rows](int, SceneObject* character) {
                                        if (!self) return Destroy(character);
                                        if (!character) {
                                            self->characters.Remove(way);  // tried again with the next area
                                            return;
                                        }
                                        character->SetParent(self->Owner(), Keep::Local);
                                        character->SetLocalPosition(PointOf(*rows.front()));
                                        self->characters.Put(way, character);
                                        constexpr int Car = 1, Person = 2;
                                        if (rows.front()->characterType == Car)
                                            character->GetOrAdd<PatrolCar>()->SetPatrolData(rows);
                                        if (rows.front()->characterType == Person)
                                            character->GetOrAdd<PatrolPlayer>()->SetPatrolData(rows);
                                    });
    }
}

}  // namespace Proj_Tavik
