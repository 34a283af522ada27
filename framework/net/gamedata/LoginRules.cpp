#include "framework/net/gamedata/LoginRules.h"

namespace GameFramework {

Winner WhoWins(LoginKind login, int device, std::optional<int> server) {
    if (!server) return Winner::Device;
    if (login == LoginKind::Forced || login == LoginKind::MaybeNew) return Winner::Server;
    if (device != *server) return device > *server ? Winner::Device : Winner::Server;
    return login == LoginKind::NewPlayer ? Winner::Device : Winner::Neither;
}

}  // namespace GameFramework
