#include "framework/net/gamedata/LoginRules.h"

#include <gtest/gtest.h>

namespace GameFramework {
namespace {

TEST(LoginRules, WhoWins) {
    constexpr Winner Neither = Winner::Neither, Device = Winner::Device, Server = Winner::Server;
    constexpr auto lacks = std::nullopt;
    struct Case {
        const char* shows;
        int device;
        std::optional<int> server;
        Winner usual, forced, newPlayer, maybeNew;
    };
    for (const Case& c : {
             Case{"saved here since", 6, 5, Device, Server, Device, Server},
             Case{"as new on both sides", 5, 5, Neither, Server, Device, Server},
             Case{"played on elsewhere", 5, 6, Server, Server, Server, Server},
             Case{"never saved here", neverSaved, 0, Server, Server, Server, Server},
             Case{"begun anew, as it never came", neverCame, 0, Server, Server, Server, Server},
             Case{"begun anew, but there was none", neverCame, lacks, Device, Device, Device, Device},
             Case{"the account lacks it", 0, lacks, Device, Device, Device, Device},
         }) {
        EXPECT_EQ(WhoWins(LoginKind::Usual, c.device, c.server), c.usual) << c.shows;
        EXPECT_EQ(WhoWins(LoginKind::Forced, c.device, c.server), c.forced) << c.shows;
        EXPECT_EQ(WhoWins(LoginKind::NewPlayer, c.device, c.server), c.newPlayer) << c.shows;
        EXPECT_EQ(WhoWins(LoginKind::MaybeNew, c.device, c.server), c.maybeNew) << c.shows;
    }
}

}  // namespace
}  // namespace GameFramework
