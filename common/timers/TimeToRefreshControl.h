#pragma once
#include "engine/scene/Component.h"
#include "framework/core/time/DateTime.h"

namespace CommonGameModule {

using RefreshDelegate = Delegate<int64_t>;
using RefreshDelegateV2 = Delegate<int64_t, const Args&>;
/// Arguments by which handlers are filed: the same object means the same handlers.
using RefreshArgs = std::shared_ptr<const Args>;

/// Tells when a day (or another interval) has run out at a fixed hour. Registrations last until the game is left.
///
///     TimeToRefreshControl::I().AddRefreshHandle(0, record.lastRefresh, Bind<&Shop::OnNewDay>(this), {}, 86400);
///
/// A refresh handler gets the stamp of the hour that has passed, which is the next last refresh; after some days
/// without the game it is called once. A countdown handler gets the milliseconds that are left, once a second.
class TimeToRefreshControl : public Component {
public:
    static TimeToRefreshControl& I();
    /// Null when nobody needs it now.
    static TimeToRefreshControl* TryGet() { return instance.Get(); }

    void AddRefreshHandle(int hour, int64_t lastRefresh, RefreshDelegate refresh, RefreshDelegate countdown,
                          int seconds);
    void RemoveRefreshHandle(int hour, const RefreshDelegate& refresh, const RefreshDelegate& countdown = {});
    void AddRefreshHandleV2(int hour, int64_t lastRefresh, RefreshDelegateV2 refresh, RefreshDelegateV2 countdown,
                            int seconds, RefreshArgs args = {});
    /// With arguments, all handlers filed under them.
    void RemoveRefreshHandleV2(int hour, const RefreshDelegateV2& refresh, const RefreshDelegateV2& countdown = {},
                               const RefreshArgs& args = {});

    /// As of the last tick.
    static inline int64_t nowMs = 0;

    void OnUpdate() override;
    void OnDestroyed() override;
    /// Forgets all registrations.
    static void Clear();

private:
    struct RefreshEntry;
    struct HourGroup;
    void OnExitGame();
    static void Check(RefreshEntry& entry, int hour, GameFramework::DateTime now);

    float tickTimer = 0;
    static inline Ref<TimeToRefreshControl> instance;
};

}  // namespace CommonGameModule
