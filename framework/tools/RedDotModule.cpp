/*
 * Keeps red-dot badges in step with the triggers that decide about them. Classes carry marks made
 * by `RedDotTrigger`; `FindTriggers` reads these from the class registry and creates the triggers
 * of the running game, one per type. Badges enter themselves under their types when created.
 * `NotifyAll` then asks the triggers and passes the answer to the badges, which refresh only when
 * it differs from the last one.
 */
#include "framework/tools/RedDotModule.h"

#include "engine/base/ClassRegistry.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"

namespace GameFramework::RedDot {

namespace {
constexpr std::string_view markStart = "RedDotTrigger:";

RedDotModule& Module() { return *GameFrameEntry::GetModule<RedDotModule>(); }
}  // namespace

// `RedDotTrigger("Parking", 3)` gives "RedDotTrigger:3:Parking". The number stands before the
// name, so `FindTriggers` can split at the first colon even if the name has one.
std::string RedDotTrigger(const std::string& gameName, int redDotType) {
    return std::string(markStart) + std::to_string(redDotType) + ":" + gameName;
}

void RedDotItemBase::OnCreated() {
    // Has to come first: the badge is registered under the types that are in the list at this
    // moment.
    SaveRedDotTyoes();
    Module().RegisterItem(redDotTypes, this);
}
void RedDotItemBase::OnDestroyed() {
    // Badges may outlive the modules, which must not be made anew at the app's end.
    if (auto* module = GameFrameEntry::HaveModule<RedDotModule>()) module->UnregisterItem(this);
}

// Forced, because `lastShown` starts as false and a first answer of false would otherwise never
// reach `RefreshRedDot`.
void RedDotItemBase::CheckRedDot() { SetRedDotState(Module().IsAnyRedDotShown(redDotTypes), true); }

void RedDotItemBase::SetRedDotState(bool show, bool force) {
    if (!force && show == lastShown) return;
    lastShown = show;
    RefreshRedDot(show);
}

RedDotModule::RedDotModule() {
    m_Initialized = true;  // else its `Shutdown` is passed over
    FindTriggers();
}

// Leaves the module without triggers; `StartModule` looks them up again.
void RedDotModule::Init(const Args&) {
    DropTriggers();
    items.Clear();
    engine::Log::Info("初始化RedDotModule完成");
    InitOver();
}

void RedDotModule::FindTriggers() {
    DropTriggers();
    for (const auto& [name, info] : ClassRegistry::I().All())
        for (std::string_view mark : info.marks) {
            if (!mark.starts_with(markStart)) continue;
            engine::Log::Info(name);
            mark.remove_prefix(markStart.size());
            const size_t colon = mark.find(':');
            if (mark.substr(colon + 1) != AppSetting::MineGameName() || !info.create) continue;
            // A type that can't be read as a number counts as 0.
            const int type = ParseInt(mark.substr(0, colon)).value_or(0);
            auto* trigger = dynamic_cast<RedDotTriggerBase*>(info.create());
            if (!trigger) throw std::logic_error(name + " is no RedDotTriggerBase");
            if (triggers.Has(type)) {
                CLog::Warning(Format(
                    "RedDotModule---注册红点触发器时，检测到有红点类型【{0}】有重复的触发器，程序将使用最新的触发器",
                    type));
                // The later class in the registry's order wins, and the older trigger is destroyed
                // before its entry is overwritten.
                Destroy(*triggers.Find(type));
            }
            triggers.Put(type, trigger);
        }
}

void RedDotModule::Shutdown() {
    DropTriggers();
    items.Clear();
    m_Initialized = false;
}

void RedDotModule::DropTriggers() {
    for (const auto& [type, trigger] : triggers) Destroy(trigger);
    triggers.Clear();
}

void RedDotModule::NotifyAll(int redDotType, const RedDotArgsBase* args) {
    const auto* list = items.Find(redDotType);
    if (!list) return;
    // A badge is asked about all its types, not just the one that changed: with types 1 and 2 it
    // stays lit when 1 goes out while 2 still shows. The triggers of its other types get the same
    // `args`.
    for (const auto& item : std::vector(*list))  // a badge that changes may bring or destroy others
        if (item) item->SetRedDotState(IsAnyRedDotShown(item->redDotTypes, args));
}

void RedDotModule::RegisterItem(const std::vector<int>& redDotTypes, RedDotItemBase* item) {
    for (int type : redDotTypes) items[type].push_back(item);
}

void RedDotModule::UnregisterItem(RedDotItemBase* item) {
    // Goes through every list, not only those of the badge's present types, and clears out empty
    // references on the way.
    for (auto& [type, list] : items) std::erase_if(list, [&](const auto& each) { return each == item || !each; });
}

bool RedDotModule::IsRedDotShown(int redDotType, const RedDotArgsBase* args) const {
    // A type without a trigger doesn't show.
    const auto* trigger = triggers.Find(redDotType);
    return trigger && *trigger && (*trigger)->ShowRedDot(args);
}

bool RedDotModule::IsAnyRedDotShown(const std::vector<int>& redDotTypes, const RedDotArgsBase* args) const {
    return std::any_of(redDotTypes.begin(), redDotTypes.end(), [&](int type) { return IsRedDotShown(type, args); });
}

}  // namespace GameFramework::RedDot
