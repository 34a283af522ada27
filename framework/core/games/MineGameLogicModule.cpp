#include "framework/core/games/MineGameLogicModule.h"

#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

void MineGameLogicModule::Init(const Args&) {
    m_Controls.clear();
    InitOver();
}

void MineGameLogicModule::UpdateModule(float elapseSeconds, float realElapseSeconds) {
    for (size_t i = 0; i < m_Controls.size(); ++i)
        if (m_Controls[i].alive) m_Controls[i].control->Updata(elapseSeconds, realElapseSeconds);
}

void MineGameLogicModule::Shutdown() {
    Guarded("end of the data managers", [] { appHooks.endRecords(); });
    for (const Entry& entry : std::exchange(m_Controls, {}))
        if (entry.alive) Guarded("end of a controller", [&] { entry.control->OnDispose(); });
    m_Initialized = false;
}

void MineGameLogicModule::Register(Ref<Object> object, IControl& control, bool initNow) {
    if (std::any_of(m_Controls.begin(), m_Controls.end(),
                    [&](const Entry& entry) { return entry.control == &control && entry.alive; })) {
        Log::Warning("逻辑控制类[" + ShortClassNameOf(*object) + "]已经被注册");
        return;
    }
    m_Controls.push_back({object, &control});
    if (initNow) control.OnInit();
}

void MineGameLogicModule::StartRecords(bool initAll, std::function<void()> ready) {
    appHooks.startRecords(initAll);
    if (!initAll) return ready();
    appHooks.joinServer(scope.Guard(std::move(ready)));
}

void MineGameLogicModule::InitCtrl(bool initAll) {
    if (!initAll) {
        CLog::Log("框架急速模式启动");
        return;
    }
    // A controller may register others while it starts; they are initialised in the same pass.
    for (size_t i = 0; i < m_Controls.size(); ++i)
        if (m_Controls[i].alive) m_Controls[i].control->OnInit();
}

}  // namespace GameFramework
