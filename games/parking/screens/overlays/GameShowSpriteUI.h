#pragma once
#include "games/parking/screens/overlays/GameEmoji.h"
#include "games/parking/street/BoardOverlay.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// Faces over cars, and the finger that shows a move. Open as long as the game runs. With a true argument it begins
/// with a hint.
class GameShowSpriteUI : public ParkingScreen, public BoardOverlay {
public:
    GameShowSpriteUI() : ParkingScreen(EUINode::UIMain) {}
    void InitializeComponent() override;
    void OpenLater() override;
    void Dispose() override;

    void ShowEmoji(PlayerControl& car) override;
    void ShowEmojiFollow(PlayerControl& car) override;
    void HideEmojiFollow() override;
    void ShowGuide(PlayerControl& car, Vec3 start, Vec3 direction, float seconds,
                   std::function<void()> onStepComplete) override;
    void StopGuide() override;
    void HideFinger() override;

private:
    /// The car's own face, a resting one, or a new one.
    GameEmoji& Place(PlayerControl& car, const std::string& sprite);
    std::function<void()> GiveBack(const PlayerControl& car);
    static bool MayShowFaces();

    Outlet<Image> emoji{this, "emoji"};
    Outlet<SceneObject> guideFingerRect{this, "guideFingerRect"};
    OrderedMap<uint64_t, Ref<GameEmoji>> shown;  // by the car's id
    std::deque<Ref<GameEmoji>> resting;
    Tween finger;
};

}  // namespace Proj_Tavik::UI::MainMenu
