#pragma once

namespace Proj_Tavik {

/// What the city earns with the boosts that run.
struct GlobalDataManager {
    /// Coins a cycle.
    static int GetOutput(int area);
    /// Seconds of a cycle.
    static int GetProductTime();
    /// What an accepted offer of gold pays. 0 for an unknown area means the fixed part alone.
    static int GoldOffer(int area);
    /// Pays it; the coins fly from the offer to the purse.
    static void GetGoldBuffAdd(int area);
};

}  // namespace Proj_Tavik
