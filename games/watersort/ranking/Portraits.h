#pragma once
#include <string>

namespace engine {
class Image;
}

namespace DrombPuzzle {

/// Shows who somebody is: his portrait with its frame around it. Where flags stand for people there are no frames.
void ShowPortrait(engine::Image* face, engine::Image* frame, const std::string& portrait, const std::string& frameName);

// --- the others ---
/// A portrait, or a country's flag where those stand for people.
std::string GetAIRandomHeadName();
/// One that was kept, or another one if it is of the kind that isn't shown now.
std::string KnownPortrait(const std::string& known);
std::string GetAIRandomHeadFrameName();

// --- the player ---
/// The name that he chose, where there is one.
std::string ShownPlayerName();
/// His own entry in lists of players: "portrait;name".
std::string GetPlayerInfo();
bool IsPlayerName(std::string_view info);

}  // namespace DrombPuzzle
