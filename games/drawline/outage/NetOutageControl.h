#pragma once
#include <optional>

namespace Proj_Quib::NetOutage {

/// Stops the game while the phone has no network. `LevelControl::IsOpenNetOutage` switches it on; it is off.
struct NetOutageControl {
    static void Init(bool pauseOnOutage);
    /// Goes on with the game when the network is back.
    static void CheckNetOutage();

private:
    static void CheckOutage();
    static void StopWatch();
    static inline std::optional<int> watchHandle;
    static inline bool pauseOnOutage = false, outageShown = false;
};

}  // namespace Proj_Quib::NetOutage
