#pragma once

/// What objects of a level mean to each other, as their tags in the scenes say.
namespace Proj_Quib::Tags {

inline constexpr const char* Bomb = "Tag1";
inline constexpr const char* Pushed = "Tag2";  // goes when a pusher touches it
inline constexpr const char* Line = "Tag3";    // the pieces of the drawn line
inline constexpr const char* YellowGoal = "Tag5";
inline constexpr const char* Ban = "Tag6";     // the line keeps away from it
inline constexpr const char* Smooth = "Tag7";  // a car may lie on its roof there
inline constexpr const char* ShellPasses = "Tag8";
inline constexpr const char* BlueGoal = "Tag9";
inline constexpr const char* NpcStop = "Tag10";
inline constexpr const char* Player = "Player";  // a car's body

/// The layer of the drawn line, which strokes don't see; things that they see stand on layer 0.
inline constexpr int LineLayer = 1;
/// Neither drawn lines nor strokes have to do with it: cars, goals, areas.
inline constexpr int FreeLayer = 2;

}  // namespace Proj_Quib::Tags
