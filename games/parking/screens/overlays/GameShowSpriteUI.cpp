#include "games/parking/screens/overlays/GameShowSpriteUI.h"

#include "framework/tools/RandomHelper.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/screens/overlays/Masks.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/GuideFinger.h"
#include "games/parking/street/PlayerControl.h"

namespace Proj_Tavik::UI::MainMenu {

void GameShowSpriteUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    open = this;
    Show(emoji, false);
    Show(guideFingerRect, false);
}

void GameShowSpriteUI::OpenLater() {
    ParkingScreen::OpenLater();
    if (GameManager* game = GameManager::Instance(); game && GetArg<bool>(0)) game->Guide().TipsGuide();
}

void GameShowSpriteUI::Dispose() {
    if (open.Get() == this) open = nullptr;
    finger.Stop();
    ParkingScreen::Dispose();
}

// --- faces ---

bool GameShowSpriteUI::MayShowFaces() {
    const auto* mask = UIModule::I().GetUI<MaskViewUI>();
    const GameManager* game = GameManager::Instance();
    return mask && !mask->isShow && game && game->CanInput();
}

GameEmoji& GameShowSpriteUI::Place(PlayerControl& car, const std::string& sprite) {
    Ref<GameEmoji>& face = shown[car.Id()];
    while (!face && !resting.empty()) {
        face = resting.front();
        resting.pop_front();
    }
    if (!face) face = emoji.Object()->Copy(gameObject.Get())->Get<GameEmoji>();
    SceneObject* object = face->Owner();
    const Vec2 place = GameEmoji::PlaceOf(car, *gameObject);
    object->SetActive(true);
    object->SetLocalPosition({place.x, place.y, 0});
    object->SetLocalScale(1);
    UIExtension::SetSpriteNow(object->Get<Image>(), sprite, "GameSceneNew");
    return *face;
}

std::function<void()> GameShowSpriteUI::GiveBack(const PlayerControl& car) {
    return scope.Guard([this, id = car.Id()] {
        const Ref<GameEmoji>* face = shown.Find(id);
        if (!face) return;
        if (*face) {
            (*face)->Owner()->SetActive(false);
            resting.push_back(*face);
        }
        shown.Remove(id);
    });
}

void GameShowSpriteUI::ShowEmoji(PlayerControl& car) {
    if (!gameObject || !emoji || !MayShowFaces()) return;
    Place(car, Format("Face0{0}", RandomHelper::Random(1, 2))).DoScale(GiveBack(car));
}

void GameShowSpriteUI::ShowEmojiFollow(PlayerControl& car) {
    if (!gameObject || !emoji) return;
    Place(car, "emoji_Success2").Follow(car, *gameObject, GiveBack(car));
}

void GameShowSpriteUI::HideEmojiFollow() {
    for (const auto& [car, face] : shown)
        if (face) face->Owner()->SetActive(false);
}

// --- the finger ---

void GameShowSpriteUI::ShowGuide(PlayerControl& car, Vec3 start, Vec3 direction, float seconds,
                                 std::function<void()> onStepComplete) {
    if (!gameObject || !guideFingerRect) return;
    const auto local = [this](Vec3 point) {
        const Vec2 place = Levels().WorldToLocalPos(*gameObject, point);
        return Vec3(place.x, place.y, 0);
    };
    SceneObject* hand = guideFingerRect.Get();
    finger.Stop();
    hand->SetActive(true);
    hand->SetLocalPosition(local(start));
    finger = MoveLocalTo(hand, local(start + direction * car.CarHalfLenth()), seconds)
                 .SetLoops(-1)
                 .SetRest()
                 .OnLoop(std::move(onStepComplete));
}

void GameShowSpriteUI::HideFinger() { Show(guideFingerRect, false); }

void GameShowSpriteUI::StopGuide() {
    finger.Stop();
    HideFinger();
}

}  // namespace Proj_Tavik::UI::MainMenu
