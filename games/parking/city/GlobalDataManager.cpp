#include "games/parking/city/GlobalDataManager.h"

#include "framework/ui/UIModule.h"
#include "games/parking/city/BuffControl.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/PlayerControl.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/rules/CityOutput.h"

namespace Proj_Tavik {

namespace {
CityOutput Rules() { return {Setting()}; }
}  // namespace

int GlobalDataManager::GetOutput(int area) {
    return Rules().GetOutput(BuildAreaControl::I().GetOutPut(area), BuffControl::I().Runs(BuffType::production));
}

int GlobalDataManager::GetProductTime() { return Rules().GetProductTime(BuffControl::I().Runs(BuffType::Cooling)); }

int GlobalDataManager::GoldOffer(int area) { return Rules().GoldBuff(BuildAreaControl::I().GetOutPut(area)); }

void GlobalDataManager::GetGoldBuffAdd(int area) {
    const int extra = GoldOffer(area);
    if (extra == 0) return;
    const auto parts = CityOutput::Split(extra);
    auto* screen = GameFramework::UIModule::I().GetUI("MainUI");
    SceneObject* offer = screen && screen->gameObject ? screen->Get("btnStimulateVideo3") : nullptr;
    Player::PlayerControl::I().Receive(parts, offer ? offer->Position() : Vec3(),
                                       GameFramework::UIModule::I().UICamera.Get());
}

}  // namespace Proj_Tavik
