#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/data/BaseConfig.h"

namespace engine {
class Canvas;
}

namespace GameFramework {

/// Picks the class, the folder of the template and the root of an effect.
enum class EffectType : int { Normal, Fly, Line, Scene };

/// A row of "EffectConfig".
struct EffectData : BaseConfig {
    int id = 0;
    int type = 0;         // an EffectType
    std::string res;      // template, within the folder of its type
    double duration = 0;  // seconds; 0 lives until it is closed. A flying effect lives as long as it flies
    FIELDS(id, type, res, duration)
};

/// An effect that is running, or still loading: loads its template, places it, sorts it above what it belongs to, plays
/// it and ends it.
class BaseEffect : public Object {
public:
    static constexpr int OrderOfCanvas = -1;  // one above the canvas around it
    static constexpr int OrderOfTemplate = -9999;

    BaseEffect(const EffectData& config, Vec3 position, Vec3 rotation, SceneObject* parent, bool autoOrder);

    const int UID;  // from 1 upwards, never twice in a process
    const EffectData Config;
    Ref<SceneObject> gameObject;                  // none until it has loaded
    std::function<void(BaseEffect*)> onComplete;  // when it ends by itself

    /// Until it has loaded, or won't any more.
    virtual Routine Await();
    /// Begins to load. The module calls it once.
    void Start();
    /// Ends it at once, without `onComplete`.
    void Stop() { Dispose(); }
    virtual void Dispose();

    /// The effect takes the order as it is; canvases inside its template add it to their own.
    void SetOrder(const std::string& sortingLayer, int order);
    void SetPosition(Vec3 local);
    void SetWorldPosition(Vec3 world);  // once it has loaded; not remembered
    void SetActive(bool on);
    bool IsDisposed() const { return m_isDispose; }

protected:
    virtual Routine Play();
    /// By itself: with `onComplete`.
    void End();
    bool m_isActive = true;

private:
    void OnLoaded(SceneObject* copy);
    void SetComponent();

    Ref<SceneObject> m_parent;
    Vec3 m_pos, m_rot;
    std::optional<Vec3> m_worldPos;
    Ref<Canvas> m_canvas;  // made for the sorting
    std::string m_sortingLayer;
    int m_sortingOrder = OrderOfCanvas;
    bool m_autoOrder, m_orderPending = false, m_isDispose = false;
};

/// On the UI.
class UIEffect : public BaseEffect {
public:
    using BaseEffect::BaseEffect;
};

/// Flies to a point in the world and ends there.
class FlyEffect : public BaseEffect {
public:
    FlyEffect(const EffectData& config, Vec3 position, Vec3 rotation, Vec3 target, float flyTime, SceneObject* parent,
              bool autoOrder)
        : BaseEffect(config, position, rotation, parent, autoOrder), m_target(target), m_flyTime(flyTime) {}

protected:
    Routine Play() override;

private:
    Vec3 m_target;
    float m_flyTime;
};

/// Spans two points in the world; its template is 256 units tall and points upwards.
class LineEffect : public BaseEffect {
public:
    LineEffect(const EffectData& config, Vec3 position, Vec3 rotation, Vec3 start, Vec3 target, SceneObject* parent,
               bool autoOrder)
        : BaseEffect(config, position, rotation, parent, autoOrder), m_start(start), m_target(target) {}

protected:
    Routine Play() override;

private:
    Vec3 m_start, m_target;
};

}  // namespace GameFramework
