#include "games/parking/screens/level/CollisionLimitUI.h"

#include "engine/canvas/Canvas.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/PlayerControl.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr int MostHits = 3;
constexpr int TwoLeftEffect = 21, OneLeftEffect = 22;
constexpr float RoofHeight = 1, FadeSeconds = 0.5f;
}  // namespace

// --- one car ---

void CollisionLimitItem::SetData(PlayerControl& car, SceneObject& on) {
    player = &car;
    overlay = &on;
    id = car.collisionCarId;
    ShowAllowance(car.collisionCount);
    Img_Limit->SetAmount(float(car.collisionCount) / MostHits);
    Place();
    Listen(Msg::CollisionCountUpdate, Bind<&CollisionLimitItem::OnCollisionCountUpdate>(this));
    Listen(Msg::SetInitState, Bind<&CollisionLimitItem::HideRing>(this));
    scope.Start(Follow());
}

void CollisionLimitItem::Dispose() {
    ShowWarning(0);
    if (player) player->SetNoneCollisionLimit();  // another chance may come without the marks: nobody loses unwarned
    ParkingItem::Dispose();
}

void CollisionLimitItem::ShowAllowance(int left) {
    if (left <= 0) return;
    const char* ring = left >= 3 ? "yelm_zhuandong02" : left == 2 ? "yelm_zhuandong03" : "yelm_zhuandong04";
    UIExtension::SetSprite(Img_Limit.Get(), ring, "BusLevelUI");
    SetText(Txt_Left, ToText(left));
    ShowWarning(left == 2 ? TwoLeftEffect : left == 1 ? OneLeftEffect : 0);
}

void CollisionLimitItem::ShowWarning(int effect) {
    if (warning) EffectModule::I().Close(std::exchange(warning, 0));
    if (effect && player) warning = EffectModule::I().Show(effect, {0, RoofHeight, 0}, player->Owner());
}

void CollisionLimitItem::OnCollisionCountUpdate(const Args& args) {
    if (args[0].As<int>() != id || !player || !gameObject) return;
    ShowAllowance(player->collisionCount);
    Place();
    FillTo(Img_Limit.Object(), float(player->collisionCount) / MostHits, FadeSeconds);
    fade.Stop();
    fade = FadeTo(limitCircle.Object(), 1, FadeSeconds);
}

void CollisionLimitItem::HideRing() {
    fade.Stop();  // a quick finger touches the next car while this one's ring still comes up
    if (limitCircle) limitCircle->SetAlpha(0);
}

Routine CollisionLimitItem::Follow() {
    for (; player && gameObject; co_await NextFrame())
        if (player->EnabledSelf() && player->IsSwipe) Place();
}

void CollisionLimitItem::Place() {
    if (!player || !overlay) return;
    const Vec2 place = Levels().WorldToLocalPos(*overlay, player->Owner()->Position() + Vec3(0, RoofHeight, 0));
    gameObject->SetLocalPosition({place.x, place.y, 0});
}

// --- all of a level ---

void CollisionLimitUI::OpenLater() {
    ParkingScreen::OpenLater();
    Show(itemTemplate, false);
    Show(Tip, false);
    gameObject->Get<Canvas>()->SetOrder(-1);
    GameManager* game = GameManager::Instance();
    if (!game) return;
    std::vector<PlayerControl*> cars;
    for (const auto& each :
         GetArg<bool>(0) ? game->GetCollisionLimitCar() : game->GetNewCollisionLimitCar(Keys().GetHasKeyCar()))
        if (auto* car = each && each->ActiveSelf() ? each->Get<PlayerControl>() : nullptr; car && car->EnabledSelf())
            cars.push_back(car);  // the others are out, or were lifted away
    for (PlayerControl* car : cars) {
        car->SetCollisionLimitCar(RandomHelper::Random(1, MostHits));
        items.emplace_back(NewItem<CollisionLimitItem>(itemTemplate.Get(), Content.Get()))->SetData(*car, *gameObject);
    }
    const bool isNew = Levels().GetlevelID() == Setting().UnlockCollisionLimitLevel;
    if (!isNew || cars.empty()) return;
    // The nearest one: beside those further up stand the level's buttons, which would cover the words.
    const auto away = [](const PlayerControl* car) { return car->Owner()->Position().z; };
    PointAt(**std::ranges::min_element(cars, {}, away));
}

/// Explains the rings in the first level that has them, until the first move.
void CollisionLimitUI::PointAt(PlayerControl& car) {
    if (!Tip) return;
    const Vec3 corner = car.Owner()->Position() - Vec3(car.CarHalfWidth(), car.CarHalfLenth(), 0);
    const Vec2 place = Levels().WorldToLocalPos(*gameObject, corner);
    const float most = (gameObject->Size().x - Tip->Size().x) / 2;  // all of it can be read
    Tip->SetLocalPosition({std::clamp(place.x, -most, most), place.y, 0});
    Tip->SetActive(true);
    Listen(Msg::SetInitState, [this] { Show(Tip, false); });
}

void CollisionLimitUI::CloseBefore() {
    UIExtension::Dispose(items);
    ParkingScreen::CloseBefore();
}

}  // namespace Proj_Tavik::UI::MainMenu
