#include "framework/core/games/IGameStart.h"

#include "framework/core/games/GameStartEntry.h"

namespace GameFramework {

void IGameStart::LoadingUIShow() {
    m_GameStartEntry->Try([this] { m_GameStartEntry->LoadConfig(); });
}
void IGameStart::InitConfigOver() {
    m_GameStartEntry->Try([this] { m_GameStartEntry->ConfigReady(); });
}

}  // namespace GameFramework
