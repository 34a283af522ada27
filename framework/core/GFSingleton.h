#pragma once
#include "engine/scene/Scenes.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

/// The one plain object of its class, made on first use: `class TimeScaleManager : public
/// GFSingleton<TimeScaleManager>`. `Dispose` keeps it; a subclass that wants a fresh one afterwards calls `Drop`.
template <class T>
class GFSingleton : public Object {
public:
    static T& I() {
        if (!_instance) _instance = New<T>();
        return *_instance;
    }
    static T* TryGet() { return _instance.Get(); }
    static void Drop() { DestroyNow(std::exchange(_instance, nullptr)); }
    virtual void Dispose() { CLog::ReleaseLog("释放脚本单例[" + ClassName<T>() + "]"); }

protected:
    static inline Ref<T> _instance;
};

/// The one component of its class; it survives scene changes. A second one that a scene brings along is destroyed.
template <class T>
class GFMonoSingleton : public Component {
public:
    /// Found in the loaded scenes, or made on an object of its own.
    static T& I() {
        if (!_instance) _instance = Scenes::FindComponent<T>();
        if (!_instance) {
            SceneObject* object = SceneObject::Make(ShortClassName<T>() + "_AutoCreated");
            _instance = object->template Add<T>();
            Scenes::KeepAlways(object);
        }
        return *_instance;
    }
    static T* Current() { return _instance.Get(); }
    static bool HasInstance() { return static_cast<bool>(_instance); }
    static T* TryGetInstance() { return _instance.Get(); }

    /// Subclasses add their own set-up.
    virtual void InitializeSingleton() { _instance = static_cast<T*>(this); }
    virtual void Dispose() {
        Destroy(Owner());
        CLog::ReleaseLog("释放mono单例[" + ClassName<T>() + "]");
    }

    void OnCreated() override {
        if (_instance && _instance.Get() != this) {
            CLog::ReleaseLog("场景中有多个单例[" + ClassName<T>() + "]，删除后创建的");
            Destroy(Owner());
            return;
        }
        _instance = static_cast<T*>(this);  // may be known already: `I` finds it before it wakes
        Scenes::KeepAlways(Owner());
        InitializeSingleton();
    }

protected:
    static inline Ref<T> _instance;
};

}  // namespace GameFramework
