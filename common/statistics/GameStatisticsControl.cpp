#include "common/statistics/GameStatisticsControl.h"

#include "common/messages/CommonMsgDispatcher.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/UpdateManager.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"

using namespace GameFramework;

namespace CommonGameModule {

GameStatisticsControl& GameStatisticsControl::I() {
    if (!instance) instance = New<GameStatisticsControl>();
    return *instance;
}

void GameStatisticsControl::OnInit(std::function<void()> onInitOver) {
    initOver = std::move(onInitOver);
    if (!manager) manager = DataManagerPool::AddModel(New<GameStatisticsManager>(), true);
    if (updateHandleId < 0) {
        updateHandleId = UpdateManager::AddHandle(Bind<&GameStatisticsControl::Tick>(this));
        GameFrameEntry::disposableActions.Add(Bind<&GameStatisticsControl::Dispose>(this));
    }
    manager->InitStrategy();
}

void GameStatisticsControl::Dispose() {
    UpdateManager::RemoveHandleById(updateHandleId);
    GameFrameEntry::disposableActions.Remove(Bind<&GameStatisticsControl::Dispose>(this));
    CommonMsgDispatcher::Reset();
    DestroyNow(std::exchange(instance, nullptr));
}

void GameStatisticsControl::Tick() {
    if (!manager) return;
    manager->Tick();
    saveTimer += Clock::I().delta;
    if (saveTimer <= 10 || !manager->IsDirty()) return;
    saveTimer = 0;
    manager->OnSave();
}

int64_t GameStatisticsControl::GetEventCount(int id) const { return manager ? manager->Count(id) : 0; }
int64_t GameStatisticsControl::GetEventCount(int id, int sub) const { return manager ? manager->Count(id, sub) : 0; }
void GameStatisticsControl::ResetEventCount(int id) {
    if (manager) manager->Reset(id);
}

// --- what all modules use ---

GameStatisticsManager* GameStatisticsExpansion::Changing() {
    GameStatisticsControl* control = GameStatisticsControl::TryGet();
    if (!control || !control->manager) {
        CLog::Warning("The statistics haven't been started: nothing is counted");
        return nullptr;
    }
    return control->manager.Get();
}

void GameStatisticsExpansion::AddEventCount(int id, int64_t n) {
    if (auto* manager = Changing()) manager->Add(id, n);
}
void GameStatisticsExpansion::AddEventCount(int id, int sub, int64_t n) {
    if (auto* manager = Changing()) manager->Add(id, sub, n);
}
void GameStatisticsExpansion::SetEventCount(int id, int64_t value) {
    if (auto* manager = Changing()) manager->Set(id, value);
}
void GameStatisticsExpansion::SetEventCount(int id, int sub, int64_t value) {
    if (auto* manager = Changing()) manager->Set(id, sub, value);
}
void GameStatisticsExpansion::ResetEventCount(int id) {
    if (auto* manager = Changing()) manager->Reset(id);
}

int64_t GameStatisticsExpansion::EventCount(int id) {
    const auto* control = GameStatisticsControl::TryGet();
    return control ? control->GetEventCount(id) : 0;
}
int64_t GameStatisticsExpansion::EventCount(int id, int sub) {
    const auto* control = GameStatisticsControl::TryGet();
    return control ? control->GetEventCount(id, sub) : 0;
}

int64_t GameStatisticsExpansion::GameValue(int id, const Args& args) {
    if (const auto* control = GameStatisticsControl::TryGet()) {
        const auto function = control->valueFuncs.find(id);
        if (function != control->valueFuncs.end()) return function->second(args);
    }
    if (args.Empty()) return EventCount(id);
    const auto sub = args.Count() == 1 ? ParseInt(args[0].Text()) : std::nullopt;
    if (sub) return *sub != 0 ? EventCount(id, *sub) : EventCount(id);
    CLog::Error("未注册GameValue函数，无法传入参数");
    return 0;
}

const std::string& GameStatisticsExpansion::MessageKey(int id) {
    static auto& keys = *new std::unordered_map<int, std::string>;
    std::string& key = keys[id];
    if (key.empty()) key = ToText(id);
    return key;
}

void GameStatisticsExpansion::RegisteredValueFunc(int id, ValueFunc function) {
    if (function) GameStatisticsControl::I().valueFuncs.emplace(id, std::move(function));
}

bool GameStatisticsExpansion::HasValueFunc(int id) {
    const auto* control = GameStatisticsControl::TryGet();
    return control && control->valueFuncs.contains(id);
}

}  // namespace CommonGameModule
