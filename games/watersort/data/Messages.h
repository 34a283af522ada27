#pragma once

namespace DrombPuzzle {

/// What the parts of the game tell each other through `MsgDispatcher`; [arguments].
struct Msg {
    // [whether they are there already, else they fly; whether that is seen over a window]
    static constexpr const char* RefreshCoinShow = "RefreshCoinShow";
    static constexpr const char* GotoAddCoin = "GotoAddCoin";  // [SkinUIPageType]

    // red dots; [shown]
    static constexpr const char* RrfreshTaskRedPointShow = "RrfreshTaskRedPointShow";
    static constexpr const char* RrfreshSkinRedPointShow = "RrfreshSkinRedPointShow";

    // tasks
    static constexpr const char* RefreshTaskListShow = "RefreshTaskListShow";
    static constexpr const char* RefreshAchiPointShow = "RefreshAchiPointShow";  // [whether the points fly there first]

    // the board
    static constexpr const char* BoardAtRest = "BoardAtRest";  // something on it has come to rest
    static constexpr const char* BoardSounds = "BoardSounds";  // [whether they go on]

    // modes with a clock or a count
    static constexpr const char* RefreshEndlessTimeCountShow = "RefreshEndlessTimeCountShow";  // [seconds, warns]
    static constexpr const char* RefreshComCupNumShowInEndless = "RefreshComCupNumShowInEndless";
    static constexpr const char* BreakRecord = "BreakRecord";
    static constexpr const char* RefreshComCupNumInChamp = "RefreshComCupNumInChamp";
    static constexpr const char* RefreshChampionTShow = "RefreshChampionTShow";  // each second
};

}  // namespace DrombPuzzle
