#pragma once
#include "framework/data/lang/LangModule.h"
#include "framework/ui/UIExtension.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/race/RaceControl.h"

namespace Proj_Tavik {

/// How those who race are shown on all screens of the race.
struct RacerLooks {
    static constexpr const char* FlagAtlas = "Country";

    /// The player's own in the language that is spoken now: the record has that in which the race began.
    static std::string NameOf(const RaceProgressData& racer) {
        return racer.player == 1 ? GameFramework::LangText("TAVIK.PlayerNameKey") : racer.aiName;
    }
    /// A globe for somebody whose country isn't known.
    static std::string FlagOf(int countryId) {
        const CountryConfig* country = countryId == 0 ? nullptr : RaceControl::I().GetCountryConfig(countryId);
        return country ? country->countryFlagName : "yelm_common";
    }
    static void ShowFlag(Image* flag, int countryId) {
        GameFramework::UIExtension::SetSprite(flag, FlagOf(countryId), FlagAtlas);
    }
    static void ShowCar(Image* car, const std::string& color) {
        GameFramework::UIExtension::SetSprite(car, "car-" + color, "Race");
    }
    /// Gold, silver, bronze, and one for all others.
    static void ShowBadge(Image* badge, int place) {
        GameFramework::UIExtension::SetSprite(
            badge, std::string("place-") + Pick(place, {"yellow", "grey", "orange", "blue"}), "Events");
    }
    static void ShowChest(Image* chest, int place, bool open) {
        GameFramework::UIExtension::SetSprite(
            chest, std::string(open ? "chest-open-" : "chest-") + Pick(place, {"purple", "blue", "orange"}), "Prizes");
    }
    static void ShowCup(Image* cup, int place) {
        GameFramework::UIExtension::SetSprite(cup, std::string("cup-") + Pick(place, {"yellow", "grey", "orange"}),
                                              "Prizes");
    }

private:
    /// The last stands for all places behind it, too.
    static const char* Pick(int place, std::initializer_list<const char*> byPlace) {
        return *(byPlace.begin() + std::clamp<ptrdiff_t>(place - 1, 0, std::ssize(byPlace) - 1));
    }
};

}  // namespace Proj_Tavik
