#include "games/parking/screens/overlays/FlyGoldUI.h"

#include "engine/canvas/Canvas.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/tools/RandomHelper.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr int MadeAhead = 100, Burst = 20;
constexpr float FlightSeconds = 1, Gap = 0.01f;
constexpr int CoinsSound = 4018;
}  // namespace

void FlyGoldUI::OpenLater() {
    ParkingScreen::OpenLater();
    Show(flyGold_img, false);
    constexpr float DrawnFor = 1080;  // the city's canvas has fewer units
    if (const Canvas* canvas = UIModule::I().Canvas())
        flyGold_img.Object()->SetLocalScale(canvas->reference.x / DrawnFor);
    coins.clear();
    coins.emplace_back(flyGold_img.Object());
    for (int i = 0; i < MadeAhead; ++i) coins.emplace_back(flyGold_img.Object()->Copy(flyGold_img.Object()->Parent()));
    Listen(Msg::FlyGold, Bind<&FlyGoldUI::Fly>(this));
}

/// The first one that rests; one more where all are in the air.
SceneObject* FlyGoldUI::TakeCoin() {
    if (coins.empty()) return flyGold_img.Object()->Copy(flyGold_img.Object()->Parent());
    SceneObject* coin = coins.front().Get();
    coins.pop_front();
    return coin;
}

void FlyGoldUI::Fly(const Args& args) {
    const Vec3 from = args[0].As<Vec3>(), to = args[1].As<Vec3>();
    for (int i = 0; i < Burst; ++i) {
        SceneObject* coin = TakeCoin();
        const auto scatter = [] { return float(RandomHelper::Random(-150, 150)) / 100; };
        coin->SetPosition(from + Vec3(scatter(), scatter(), 0));
        coin->SetActive(true);
        MoveTo(coin, to, FlightSeconds)
            .SetEase(Ease::InOutCubic)
            .SetDelay(float(i) * Gap)
            .SetUnscaled()
            .OnComplete([this, coin] {
                coin->SetActive(false);
                coins.emplace_back(coin);
            });
    }
    UIAudioManager::Instance().Play(AudioCompositeType::Parallel, {CoinsSound});
}

}  // namespace Proj_Tavik::UI::MainMenu
