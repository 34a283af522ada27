#include "games/drawline/race/RaceRules.h"

namespace Proj_Quib::Race {

Ranking RankRacers(float own, int64_t elapsed, const std::vector<double>& hours) {
    std::vector<std::pair<std::string, float>> racers{{"YOU", own}};
    for (size_t i = 0; i < hours.size(); ++i) {
        const double needed = hours[i] * static_cast<double>(TicksAnHour);
        racers.emplace_back("AI" + ToText(i + 1),
                            needed > 0 ? static_cast<float>(static_cast<double>(elapsed) / needed) : 1.f);
    }
    std::stable_sort(racers.begin(), racers.end(), [](const auto& a, const auto& b) { return a.second > b.second; });
    Ranking ranking;
    for (auto& [key, progress] : racers) ranking.Put(key, progress);
    return ranking;
}

std::string TimeLeft(int64_t elapsed, int hours) {
    const int64_t left = std::max<int64_t>(0, int64_t{hours} * 3600 - elapsed / (TicksAnHour / 3600));
    return Format("{0}h {1}m", left / 3600, left % 3600 / 60);
}

}  // namespace Proj_Quib::Race
