#pragma once
#include "engine/scene/Component.h"

namespace GameFramework {

/// Per-frame and fixed-step callbacks for code that is no module and no component. It is a component on an object that
/// survives scene changes, so other framework code starts its long routines on `Instance()`.
///
/// A removal takes effect at the start of the next frame; a callback added during a pass runs from the next one on.
class UpdateManager : public Component {
public:
    using UpdateHandle = Delegate<>;

    static UpdateManager& Instance();
    /// Null when there is none; never makes one.
    static UpdateManager* TryGet();
    /// Destroys the manager with all callbacks; the next use makes a new one.
    static void Drop();

    /// Each returns an id for `RemoveHandleById`. Ids are never used twice, so an old one can't hit a stranger.
    static int AddHandle(UpdateHandle handle) { return Instance().Add(Pass::Normal, std::move(handle)); }
    /// Runs before the normal ones.
    static int AddForceHandle(UpdateHandle handle) { return Instance().Add(Pass::Force, std::move(handle)); }
    static int AddFixedHandle(UpdateHandle handle) { return Instance().Add(Pass::Fixed, std::move(handle)); }
    static void RemoveHandleById(int id);
    /// Removes one registration of an equal callback, and an equal fixed-step one.
    static void RemoveHandle(const UpdateHandle& handle);
    /// Describes a registration, for people who look for who runs each frame.
    static void AddUpdateData(int id, const std::string& actionName, const std::string& handle);

    /// While set, no callback runs, and removals wait. A scene may bring a manager with it, on an object of that name.
    bool isPause = false;
    FIELDS(isPause)

    void OnUpdate() override;
    void OnFixedStep() override;

private:
    enum class Pass : uint8_t { Force, Normal, Fixed };
    struct Entry {
        int id;
        UpdateHandle handle;
    };
    struct UpdateData {
        std::string actionName, handle;
    };
    int Add(Pass pass, UpdateHandle handle);
    std::vector<Entry>& List(Pass pass) { return lists[static_cast<size_t>(pass)]; }
    void Run(Pass pass);
    void ApplyRemovals();

    std::array<std::vector<Entry>, 3> lists;
    std::vector<int> removeIdList;
    std::vector<UpdateHandle> removeHandleList;
    std::map<int, UpdateData> updateDataDict;

    static inline Ref<UpdateManager> instance;
    static inline int lastIndex = 0;
};

}  // namespace GameFramework
