#pragma once
#include <string>
#include <vector>

// What chance decides about the ranking, by the game's tables.
namespace Proj_Sarn {

struct ComputerPlayer {
    std::string countryFlag, name;
};
/// From many countries, in no order. Nobody's name comes twice in a country while there are others.
std::vector<ComputerPlayer> RandAIInfo(int count);

/// Places that a level brings at this rank, and those that a day costs.
int GetRandomRankUpNum(int rank);
int GetRandomRankDownNum(int rank);

}  // namespace Proj_Sarn
