#pragma once
#include <optional>

namespace GameFramework {

/// The version of a record that was never saved; its first save makes it 0. Like the next one it stands in files.
constexpr int neverSaved = -1;
/// The version of a record that the player has on the server alone, or may have. What he begins anew in its place isn't
/// counted, as it must not seem newer.
constexpr int neverCame = -2;

/// By whose record counts where both sides have one.
enum class LoginKind {
    Usual,      // the newer one
    Forced,     // the account's, however old
    NewPlayer,  // what he brings along, unless he has played on elsewhere since a first login that broke off
    MaybeNew,   // the account's: he brings along only what it lacks
};

enum class Winner { Neither, Device, Server };

/// Whose record goes to the other side. `server`: its version there; none where the account lacks it.
Winner WhoWins(LoginKind login, int device, std::optional<int> server);

}  // namespace GameFramework
