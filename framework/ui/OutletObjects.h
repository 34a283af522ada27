#pragma once
#include "framework/tools/CLog.h"
#include "framework/ui/UIOutlet.h"

namespace GameFramework {

/// The outlets of an object that is no window. A missing one is logged, and null.
class OutletObjects {
public:
    explicit OutletObjects(SceneObject* holder) : holder(holder && holder->Get<UIOutlet>() ? holder : nullptr) {
        if (holder) holderName = holder->Name();
        if (holder && !this->holder) CLog::Warning("[" + holderName + "]对象未挂载Outlet组件");
    }

    SceneObject* GetSceneObject(const std::string& name) const {
        SceneObject* found = holder ? UIOutlet::Find(*holder, name) : nullptr;
        if (!found) CLog::Warning("在[" + holderName + "]未找到SceneNode对象,请在UIOutlet中设置:" + name);
        return found;
    }
    template <class T>
    T* GetComponen(const std::string& name) const {
        SceneObject* found = GetSceneObject(name);
        return found ? found->Get<T>() : nullptr;
    }
    void Dispose() {
        holder = nullptr;
        holderName.clear();
    }

private:
    Ref<SceneObject> holder;
    std::string holderName;
};

}  // namespace GameFramework
