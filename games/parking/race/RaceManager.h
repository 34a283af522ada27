#pragma once
#include "framework/data/DataManagerBase.h"

namespace Proj_Tavik {

/// One of the five who race, in its saved form.
struct RaceProgressData {
    int player = 0;  // 1: the player
    int countryId = 0;
    std::string aiName;
    int progress = 0;   // percent of the way
    std::string Color;  // of the car
    FIELDS(player, countryId, aiName, progress, Color)
};

struct RaceData {
    int lastTimePopRaceUI = 0;  // the end of the day on which the player was last asked
    int isRacing = 0;
    int raceBeginTime = 0;
    int raceBeginLevel = 0, raceTargetLevel = 0;
    std::vector<RaceProgressData> countryData;  // the others in the order of their speeds, then the player
    int LastLevel = 0;                          // that was reported
    int todayPassLevel = 0;                     // levels won since the player was last asked
    int place = 0;                              // in a race that is over and whose result the player hasn't seen
    FIELDS(lastTimePopRaceUI, isRacing, raceBeginTime, raceBeginLevel, raceTargetLevel, countryData, LastLevel,
           todayPassLevel, place)
};

class RaceManager : public GameFramework::RecordManager<RaceData> {};

}  // namespace Proj_Tavik
