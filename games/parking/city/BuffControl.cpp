#include "games/parking/city/BuffControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/data/ConfigMgr.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {
TimeModule& Timers() { return *GameFrameEntry::GetModule<TimeModule>(); }
}  // namespace

// --- one ---

void BuffBase::OnEnter() { MsgDispatcher::SendMessage(CityMsg::BuffStart, {this}); }

void BuffBase::OnExecute() {
    StopTimer();
    serId = Timers().AddEngineTimer(float(std::max(0, GetTimeRemaining())), true, Bind<&BuffBase::OnExit>(this), {},
                                    Bind<&BuffBase::BuffEveryTime>(this));
}

void BuffBase::StopTimer() {
    if (serId != -1) Timers().RemoveEngineTimer(std::exchange(serId, -1));
}

void BuffBase::BuffEveryTime() {
    ++buffData.afterTime;
    MsgDispatcher::SendMessage(CityMsg::BuffExecute, {this});
}

void BuffBase::OnExit() {
    serId = -1;
    MsgDispatcher::SendMessage(CityMsg::BuffEnd, {this});
}

// --- all ---

int BuffManager::KeepTime(BuffType type) {
    switch (type) {
        case BuffType::production: return Setting().GainAdditionBuffKeepTime;
        case BuffType::Cooling: return Setting().CoolingReduceBuffKeepTime;
        case BuffType::AddGold: return Setting().GoldAddBuffKeepTime;
    }
    return 0;
}

std::string BuffManager::Explain(BuffType type) {
    switch (type) {
        case BuffType::production: return LangText("WESKAL_MainUI_Buff1Explain", Setting().BuffProductX);
        case BuffType::Cooling: return LangText("WESKAL_MainUI_Buff2Explain", Setting().BuffCDX);
        case BuffType::AddGold: break;
    }
    return {};
}

BuffBase* BuffManager::GetBuff(BuffType type) const {
    const auto* buff = buffs.Find(int(type));
    return buff ? buff->Get() : nullptr;
}

bool BuffManager::AddBuff(BuffType type, BuffBase* buff) { return buffs.Add(int(type), buff); }

void BuffManager::RemoveBuff(BuffType type) {
    BuffBase* buff = GetBuff(type);
    if (!buff) return;
    buff->StopTimer();
    buffs.Remove(int(type));
    Destroy(buff);
}

void BuffManager::ResetBuffTime(int64_t seconds) {
    for (const auto& [type, buff] : buffs) {
        buff->buffData.afterTime = int(std::min<int64_t>(buff->buffData.afterTime + seconds, buff->buffData.totalTime));
        buff->OnExecute();
    }
}

void BuffManager::Clear() {
    for (const auto& [type, buff] : buffs) {
        buff->StopTimer();
        Destroy(buff);
    }
    buffs.Clear();
}

void BuffManager::AfterLoad() {
    Clear();
    const int64_t away = std::max<int64_t>(0, Now() - std::max<int64_t>(0, data.exitTime));
    for (const BuffData& saved : std::exchange(data.buffDatas, {})) {
        const int64_t after = saved.afterTime + away;
        if (int(saved.buffType) < 0 || saved.buffType > BuffType::AddGold || after >= saved.totalTime) continue;
        auto* buff = New<BuffBase>();
        buff->buffData = {saved.buffType, saved.totalTime, Explain(saved.buffType), int(after)};
        if (!AddBuff(saved.buffType, buff)) {
            Destroy(buff);
            continue;
        }
        buff->OnEnter();
        buff->OnExecute();
    }
}

void BuffManager::BeforeSave() {
    data.buffDatas.clear();
    for (const auto& [type, buff] : buffs) data.buffDatas.push_back(buff->buffData);
    data.exitTime = Now();
}

// --- the controller ---

void BuffControl::OnInit() {
    manager = DataManagerPool::GetModel<BuffManager>();
    listeners.Add(CityMsg::AddBuff, Bind<&BuffControl::OnAddBuff>(this));
    listeners.Add(CityMsg::BuffEnd, Bind<&BuffControl::OnBuffEnd>(this));
    listeners.Add(GlobalEventType::GamePause, Bind<&BuffControl::OnGamePause>(this));
}

BuffBase* BuffControl::GetBuff(BuffType type) const { return manager ? manager->GetBuff(type) : nullptr; }

bool BuffControl::Runs(BuffType type) const {
    const BuffBase* buff = GetBuff(type);
    return buff && buff->GetTimeRemaining() > 0;
}

void BuffControl::OnAddBuff(const Args& args) {
    const auto type = args[0].As<BuffType>();
    const int seconds = BuffManager::KeepTime(type);
    if (BuffBase* running = manager->GetBuff(type)) {
        running->buffData.totalTime += seconds;
        running->OnExecute();
    } else {
        auto* buff = New<BuffBase>();
        buff->buffData = {type, seconds, BuffManager::Explain(type)};
        manager->AddBuff(type, buff);
        buff->OnEnter();
        buff->OnExecute();
    }
    DataManagerPool::SaveSoon();
}

void BuffControl::OnBuffEnd(const Args& args) {
    if (const auto* buff = args[0].Get<BuffBase*>()) manager->RemoveBuff(buff->buffData.buffType);
}

void BuffControl::OnGamePause(const Args& args) {
    if (const int64_t seconds = pause.Take(args); seconds > 0) manager->ResetBuffTime(seconds);
}

}  // namespace Proj_Tavik
