#include "common/game/BoardHold.h"

#include "common/game/LevelMsg.h"
#include "framework/core/messages/MsgDispatcher.h"

namespace CommonGameModule {

BoardHold::~BoardHold() {
    if (--held == 0)
        Guarded("BoardHold", [] { GameFramework::MsgDispatcher::SendMessage(LevelMsg::OnFullScreenUIClose); });
}

}  // namespace CommonGameModule
