#pragma once
#include "framework/ui/OptionalParts.h"
#include "framework/ui/UI.h"
#include "games/parking/data/Messages.h"
#include "games/parking/player/PlayerRecords.h"

namespace Proj_Tavik {

/// Shows in a window how gold comes into the purse: coins fly there, and its number counts up. The gold is the player's
/// already.
struct GoldFlight {
    static constexpr float Seconds = 1;    // until the number stands
    static constexpr float Landed = 1.2f;  // until the last coin lies in the purse

    /// Before it comes.
    static void ShowBefore(const Outlet<Text>& number, int gold) { SetText(number, ToText(User().GetGold() - gold)); }
    static void Start(Object& window, const SceneObject* from, const Outlet<Image>& purse, const Outlet<Text>& number,
                      int gold) {
        if (from && purse) MsgDispatcher::SendMessage(Msg::FlyGold, {from->Position(), purse.Object()->Position()});
        const int now = User().GetGold();
        Tween::Run([&number, now,
                    gold](float part) { SetText(number, ToText(now - gold + int(std::lround(float(gold) * part)))); },
                   Seconds)
            .SetEase(Ease::InQuart)  // most coins arrive late
            .SetUnscaled()
            .Under(&window);
    }
    /// The last thing that happens in a window.
    static void StartAndClose(BaseUI& window, const SceneObject* from, const Outlet<Image>& purse,
                              const Outlet<Text>& number, int gold) {
        Start(window, from, purse, number, gold);
        Tween::Call([&window] { window.CloseSelf(); }, Landed).SetUnscaled().Under(&window);
    }
};

}  // namespace Proj_Tavik
