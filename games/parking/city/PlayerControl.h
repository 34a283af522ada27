#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/parking/city/CityRecords.h"
#include "games/parking/player/CityRecord.h"

namespace engine {
class Camera;
}

namespace Proj_Tavik::Player {

/// When the player left, and what he has earned and spent in the city.
class PlayerDataManager : public CityRecord<PlayerData> {
public:
    /// Of the last visit, as it was saved; 0 for a new player.
    int64_t exitTime = 0;

protected:
    void AfterLoad() override { exitTime = data.exitTime; }
    void BeforeSave() override;
};

/// The city's hand in the player's purse.
class PlayerControl : public GameFramework::ControlBase<PlayerControl> {
public:
    int gold() const;
    bool CheckVirtrulCurrency(int amount) const { return gold() >= amount; }
    void AddVirtrulCurrency(int amount);
    /// Callers have asked whether there is so much.
    void ConsumeVirtrulCurrency(int amount);
    /// The normal level that comes next.
    int Progress() const;
    int64_t exitTime() const { return Record().exitTime; }
    /// Since the last save before the game began; below 0 when the clock was set back.
    int64_t SecondsAway() const;

    /// The coins are the player's at once and are saved with all that belongs to it. That they fly to the purse only
    /// shows it: `Shown` counts them as they land. `landed` comes after the last, whatever became of the flight.
    void Receive(const std::array<int, 10>& parts, Vec3 from, Camera* camera, std::function<void()> landed = {});
    int Shown() const { return gold() - inAir; }

    void ReportMoney(const std::string& key) const;
    void CallShake(int milliseconds) const;

private:
    PlayerDataManager& Record() const;
    int inAir = 0;
};

}  // namespace Proj_Tavik::Player
