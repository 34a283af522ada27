#include "framework/core/IGameStart.h"

#include "framework/core/GameStartEntry.h"

namespace GameFramework {

void IGameStart::LoadingUIShow() {
    m_GameStartEntry->Try([this] { m_GameStartEntry->LoadConfig(); });
}
void IGameStart::InitConfigOver() {
    m_GameStartEntry->Try([this] { m_GameStartEntry->ConfigReady(); });
}

}  // namespace GameFramework
