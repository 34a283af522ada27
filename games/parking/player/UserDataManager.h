#pragma once
#include "framework/data/CommonGoldManager.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/data/SaveRecords.h"

namespace Proj_Tavik {

class PurseManager : public GameFramework::CommonGoldManager {};

/// The player: gold, energy, looks in use, and what he has seen. Screens may write the fields of `userData` directly.
class UserDataManager : public GameFramework::RecordManager<UserData> {
public:
    UserData& userData = data;

    // --- gold ---
    int GetGold() const { return data.gold; }
    /// `counted`: the statistics know of it already, as of all that comes as a shared reward.
    void AddGold(int amount, bool counted = false);
    /// False, and nothing changes, when there isn't so much.
    bool SpendGold(int amount, bool counted = false);
    /// When the game begins: by then the login has brought what was won and spent elsewhere.
    void OpenPurse();

    // --- energy for challenges: one point each `everyTime` seconds, up to 5 ---
    static constexpr int FullStrength = 5;
    int everyTime = 60;
    int GetChallengeStrength() const { return data.challengeStrength; }
    void UserChallengeStrength();  // uses one
    void AddChallengeStrength();   // one, for a video; never above 5
    void AddChallengeStrength(int amount, const std::string& reason = "Fortune Wheel");
    int GetStrengthColdTime() const;

    // --- looks ---
    /// Always one that there is.
    int GetUseSkinIDWithSkinType(SkinTP type) const;
    void SetUseSkinIDWithSkinType(SkinTP type, int skinId);
    /// Whether to offer a scenery for a try; `tryOutSkin` is that one then.
    bool CheckWhetherShowTryOutUI();
    int tryOutSkin = 0;

    // --- days and levels ---
    static constexpr int DaysWithGifts = 7;
    /// The day just signed, 1 to 7.
    int SignIn(const std::string& date);
    void AddBossId(int step = 1);
    void AddCollisionLimitInterval();
    int CollisionLimitInterval() const { return data.CollisionLimitInterval; }
    void SetLastActivityID(int id);
    void SetClickedChristmasAct(bool clicked);

    std::vector<AreaData> game_weskel_areaDatas;

    void OnInit() override;
    void OnSave() override;
    void UpdateDataCallBack(const std::string& json) override;

private:
    void MakeNew();
    void TakeGold();
    void CheckSkins();
    void CatchUpStrength();
    void WaitNoLonger();
    void ReadAreas();
    void OnStrengthRefillTick();
    void ReportStrength(int gained, const std::string& reason) const;
    static double Now();
};

}  // namespace Proj_Tavik
