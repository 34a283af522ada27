#pragma once

namespace DrombPuzzle {

/// From which screen the settings were opened.
enum class UI_Name : int { HomeUI = 0, MainFun_2UI = 1, HomeMenuUI = 2 };

}  // namespace DrombPuzzle
