#include "games/colourparking/street/HintGuide.h"

#include "engine/scene/SceneObject.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/GuideUI.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"
#include "games/colourparking/street/WaitCarPerson.h"

using Proj_Pelk::UI::MainMenu::GuideUI;

namespace Proj_Pelk {

HintGuide& HintGuide::Of(GameManager& game) { return *game.Owner()->GetOrAdd<HintGuide>(); }

void HintGuide::StopGuide() {
    retry.Stop();
    if (GuideUI* screen = UIModule::I().GetUI<GuideUI>()) screen->HideFinger();
}

void HintGuide::Show() {
    StopGuide();
    const GameManager* game = GameManager::Instance();
    GuideUI* screen = UIModule::I().GetUI<GuideUI>();
    if (!game || !screen || game->TotalCars() == 0) return;
    if (const PlayerControl* car = FindCar()) {
        const char* text = guideStep == 1                     ? "GameUI.guideTip1"
                           : guideStep == 2 || guideStep == 4 ? "GameUI.guideTip3"
                                                              : "GameUI.guideTip2";
        screen->ShowGuide(car->Owner()->Position(), text, scope.Guard([this] {
            ++guideStep;
            Show();
        }));
    } else {
        screen->HideFinger();
        retry = StartRoutine(TryAgain());
    }
}

Routine HintGuide::TryAgain() {
    co_await Seconds(1);
    Show();
}

/// Those at the front of the line come first: theirs is the car that helps at once.
PlayerControl* HintGuide::FindCar() const {
    const auto* line = WaitCarPensonGenerate::Instance();
    if (!line) return nullptr;
    for (const auto& person : line->WaitingPersons())
        for (const auto& car : GameManager::Instance()->Cars()) {
            const bool fits = car && car->carColorId == person->colorId && car->Idles();
            if (fits && car->CheckWhetherMoveToRoad()) return car.Get();
        }
    return nullptr;
}

}  // namespace Proj_Pelk
