#pragma once
#include "framework/core/ControlBase.h"
#include "framework/core/DateTime.h"

namespace Proj_Tavik {

/// The game's day: that of the server in a released app, where it is known.
class GameTaskC : public GameFramework::ControlBase<GameTaskC> {
public:
    GameFramework::DateTime GetDateTime() const;
    static bool IsGreaterDay(GameFramework::DateTime a, GameFramework::DateTime b) { return a.Date() > b.Date(); }
    /// Whether the sign-in screen has a reason to come. Counts the day, too.
    bool CheckSignIn();

    // Moments in saved records: always in one form; what can't be read is none.
    static std::string DateText(GameFramework::DateTime time) { return time.Text("yyyy-MM-dd HH:mm:ss"); }
    static std::optional<GameFramework::DateTime> ReadDate(std::string_view text);

private:
    void CheckLoginDay();
};

}  // namespace Proj_Tavik
