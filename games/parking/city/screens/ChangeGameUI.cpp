#include "games/parking/city/screens/ChangeGameUI.h"

#include "framework/tools/CLog.h"
#include "games/parking/city/CitySound.h"
#include "games/parking/city/GlobalRegisterControl.h"
#include "games/parking/flow/LevelControl.h"
#include "sdk/managers/AdsManager.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr double CloseSeconds = 0.667, OpenSeconds = 0.767;
}  // namespace

void ChangeGameUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    Show(DH, false);
}

void ChangeGameUI::OpenLater() {
    ParkingScreen::OpenLater();
    Listen(Msg::GlobalChangeGame, Bind<&ChangeGameUI::OnGlobalChangeGame>(this));
    // A slow phone had still to load this, and a quick player has asked for the city already: nobody heard it.
    if (Levels().GetCurrentGameMode() == Tavik_MineGameModel::WeskelGameModel && !GlobalRegisterControl::InCity())
        changing = scope.Start(Change(GameNameEnum::weskal));
}

void ChangeGameUI::OnGlobalChangeGame(const Args& args) {
    const auto game = args[0].As<GameNameEnum>();
    CLog::Log(Format("GlobalChangeGame:{0}", EnumName(game)));
    if (changing.Running()) return;  // the first wish counts
    changing = scope.Start(Change(game));
}

Routine ChangeGameUI::Change(GameNameEnum game) {
    GlobalRegisterControl::clouds = this;
    Show(DH, true);
    if (DH) DH->Play("qelv_Effect_yun_01");
    CitySound::Play(CitySound::CloudsClose);
    co_await RealSeconds(CloseSeconds);
    const RoutineHandle leading = GlobalRegisterControl::ChangeGame(game);
    co_await Until([&leading] { return !leading.Running(); });
    if (DH) DH->Play("qelv_Effect_yun_02");
    CitySound::Play(CitySound::CloudsOpen);
    co_await RealSeconds(OpenSeconds);
    GlobalRegisterControl::clouds = nullptr;
    Show(DH, false);
    if (Levels().GetlevelID() > Setting().InterstLevel) ZephSDK::AdsManager::Instance().ShowInterst(true);
}

}  // namespace Proj_Tavik::UI::MainMenu
