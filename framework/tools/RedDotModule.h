#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "framework/core/GameFrameModule.h"

namespace GameFramework::RedDot {

/// What changed, for triggers that want to know; games derive from it.
struct RedDotArgsBase {
    virtual ~RedDotArgsBase() = default;
};

/// Says whether the badges of one type show. Games register theirs:
/// `registry.Add<NewSkinTrigger>({RedDotTrigger("Parking", 3)})`.
class RedDotTriggerBase : public Object {
public:
    virtual bool ShowRedDot(const RedDotArgsBase*) { return false; }
};
std::string RedDotTrigger(const std::string& gameName, int redDotType);

/// A badge for one or several types. It shows when any of them does.
class RedDotItemBase : public Component {
public:
    std::vector<int> redDotTypes;
    FIELDS(redDotTypes)

    void CheckRedDot();
    void SetRedDotState(bool show, bool force = false);
    const std::vector<int>& GetRedDotTypes() const { return redDotTypes; }

protected:
    virtual void SaveRedDotTyoes() {}  // fills `redDotTypes`, where its template doesn't
    virtual void RefreshRedDot(bool show) = 0;

    // Overriders call these.
    void OnCreated() override;
    void OnFirstFrame() override { CheckRedDot(); }
    void OnDestroyed() override;

private:
    bool lastShown = false;
};

/// Asks the running game's triggers and keeps the badges right. The first badge makes it, as a rule long after the
/// other modules were started, so it is ready from the beginning.
class RedDotModule : public GameFrameModule {
public:
    RedDotModule();
    int Priority() const override { return ModulePriority::RedDotModule; }
    void Init(const Args&) override;
    void StartModule() override { FindTriggers(); }
    void Shutdown() override;

    /// What lies behind the type has changed: all its badges are asked anew.
    void NotifyAll(int redDotType, const RedDotArgsBase* args = nullptr);
    void RegisterItem(const std::vector<int>& redDotTypes, RedDotItemBase* item);
    void UnregisterItem(RedDotItemBase* item);
    bool IsRedDotShown(int redDotType, const RedDotArgsBase* args = nullptr) const;
    bool IsAnyRedDotShown(const std::vector<int>& redDotTypes, const RedDotArgsBase* args = nullptr) const;

private:
    void FindTriggers();
    void DropTriggers();

    OrderedMap<int, Ref<RedDotTriggerBase>> triggers;
    OrderedMap<int, std::vector<Ref<RedDotItemBase>>> items;
};

}  // namespace GameFramework::RedDot
