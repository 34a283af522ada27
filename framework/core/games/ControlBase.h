#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// A game's logic for one concern (levels, items, ranks), stepped by `MineGameLogicModule`.
class IControl {
public:
    virtual ~IControl() = default;
    virtual void OnInit() = 0;
    virtual void Updata(float elapseSeconds, float realElapseSeconds) { (void)elapseSeconds, (void)realElapseSeconds; }
    virtual void OnDispose() = 0;

    /// The controller's own switch for its per-frame work; nobody else reads it.
    bool ActiveUpdate = false;
};

/// Controllers that somebody asks for while their game ends come without tables and records. They are dropped at the
/// end, before the next game meets them.
struct LateControls {
    static inline bool gameEnds = false;
    static inline std::vector<void (*)()> drops;
    static void Clear() {
        gameEnds = false;
        for (auto drop : std::exchange(drops, {})) drop();
    }
};

/// The one controller of its class: `LevelControl::I()`. Write `class LevelControl : public ControlBase<LevelControl>`;
/// the constructor takes no arguments. `Drop()` at the end of `OnDispose` gives the next game a fresh one.
template <class T>
class ControlBase : public Object, public IControl {
public:
    static T& I() {
        if (!instance) {
            instance = New<T>();
            if (LateControls::gameEnds) LateControls::drops.push_back(&Drop);
        }
        return *instance;
    }
    /// Null when nobody has used it yet.
    static T* TryGet() { return instance.Get(); }
    static void Drop() { DestroyNow(std::exchange(instance, nullptr)); }

    void OnInit() override {}
    void OnDispose() override { Drop(); }

protected:
    static inline Ref<T> instance;
};

}  // namespace GameFramework
