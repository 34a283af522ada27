#include "games/parking/street/GuideFinger.h"

#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "games/parking/street/BoardOverlay.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/PlayerControl.h"

namespace Proj_Tavik {

void GuideFinger::TipsGuide() {
    StopGuide();
    on = true;
    ShowFinger();
}

void GuideFinger::StopGuide() {
    on = false;
    ++round;
    retry.Stop();
    if (BoardOverlay::open) BoardOverlay::open->StopGuide();
}

void GuideFinger::ShowFinger() {
    const GameManager* game = GameManager::Instance();
    if (!game || game->TotalCars() == 0) return StopGuide();
    if (!BoardOverlay::open) return;
    if (const auto found = search.Find(*game)) {
        BoardOverlay::open->ShowGuide(*found.car, found.car->Owner()->Position(), found.Way(), 1,
                                      scope.Guard([this, shown = round] {
                                          // a new way would begin to move: who isn't there needs none
                                          if (shown == round && Input::Idle() < 30) ShowFinger();
                                      }));
    } else {
        BoardOverlay::open->HideFinger();
        retry.Stop();
        retry = scope.Start(TryAgain());
    }
}

Routine GuideFinger::TryAgain() {
    co_await Seconds(1);
    ShowFinger();
}

}  // namespace Proj_Tavik
