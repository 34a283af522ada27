#pragma once

namespace Proj_Quib::GameState {
enum class GameState : int { Ready = 0, Start = 1, Victory = 2, Fail = 3 };
}

namespace Proj_Quib {

/// What the parts of the game tell each other through `MsgDispatcher`; [arguments].
struct Msg {
    // the road of a level
    static constexpr const char* ChangeGameState = "Relax_ChangeGameState";  // [GameState]
    static constexpr const char* AddcurCar = "AddcurCar";                    // the level stands: its cars report
    static constexpr const char* CheckDrawLine = "CheckDrawLine";            // a line that has only begun goes
    static constexpr const char* DrawLineEnd = "DrawLineEnd";                // the line falls, the level moves
    static constexpr const char* GameVictory = "Relax_GameVictory";          // [colour of the car that has arrived]
    static constexpr const char* Skip = "Relax_Skip";                        // the offer after a loss is turned down

    // what lies over the level
    static constexpr const char* DrawLineLength = "DrawLineLength";          // [float]
    static constexpr const char* CountDown = "CountDown";                    // [float seconds, shown]
    static constexpr const char* ShieldSkipBtn = "ShieldSkipBtn";            // won: no help any more
    static constexpr const char* ShieldSkipBtn_Boom = "ShieldSkipBtn_Boom";  // a car has burst: none for now
    static constexpr const char* DisplaySkinUI = "DisplaySkinUI";            // [shown]
    static constexpr const char* HideBgmapSlid = "HideBgmapSlid";            // [shown]
    static constexpr const char* HideDrawXing = "HideDrawXing";
    static constexpr const char* CarIsStuck = "CarIsStuck";            // there is nothing left to do but to begin again
    static constexpr const char* ShowRaceProcess = "ShowRaceProcess";  // [shown]
    static constexpr const char* GameUISpecialLevel = "GameUISpecialLevel";  // [whether it is one]
    static constexpr const char* PlayTipAnim = "PlayTipAnim";  // the garage calls for attention; nobody sends it today
    static constexpr const char* StopTipAnim = "StopTipAnim";

    // the list of levels
    static constexpr const char* ShowLevelLock = "ShowLevelLock";
    static constexpr const char* CloseSelectLevelUI = "CloseSelectLevelUI";

    // looks
    static constexpr const char* CarSkinChanged = "CarSkinChanged";  // the level's old cars are gone
    static constexpr const char* ShowGas = "ShowGas";                // [trail, 0 for none]
    static constexpr const char* RefreshSkinItem = "RefreshSkinItem";
    static constexpr const char* RefreshSkinUIBtn = "RefreshSkinUIBtn";
    static constexpr const char* SkinItemRefresh = "Skin_SkinItemRefresh";
};

}  // namespace Proj_Quib
