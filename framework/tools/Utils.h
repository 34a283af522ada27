#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ClassRegistry.h"
#include "engine/scene/Scenes.h"

namespace GameFramework {

/// Conversions, ids and scene lookups that the framework and the games share. New code may ask the scene object.
struct Utils {
    /// To two decimals, halves to the even one.
    static float Float(const Value& value);
    /// To the nearest whole number, halves to the even one; a text that is no number throws.
    static int Int(const Value& value) { return static_cast<int>(Whole(value, INT32_MIN, INT32_MAX)); }
    static int64_t Long(const Value& value) { return Whole(value, INT64_MIN, INT64_MAX); }
    /// For what a player gathers or a file claims: stops at the ends of the type instead of turning over.
    template <class Int>
    static Int Sum(Int a, std::type_identity_t<Int> b) {
        Int sum = 0;
        if (!__builtin_add_overflow(a, b, &sum)) return sum;
        return b > 0 ? std::numeric_limits<Int>::max() : std::numeric_limits<Int>::min();
    }

    /// Without `max` for whole numbers, with it for floats.
    static int Random(int min, int max);
    static float Random(float min, float max);
    /// A number from `min` up to, but without, `max` that isn't in the list; throws when all are.
    static int RandomId(int min, int max, const std::vector<int>& excluded = {});
    /// What follows the last "_".
    static std::string Uid(std::string_view text);

    static SceneObject* Child(const SceneObject* object, std::string_view path) { return object->Find(path); }
    static SceneObject* Peer(const SceneObject* object, std::string_view name) {
        return object->Parent() ? object->Parent()->Find(name) : nullptr;
    }
    static void ClearChild(SceneObject* object);
    /// Keeps the child's local values, or resets them and takes the parent's layer over.
    static void SetParent(SceneObject* parent, SceneObject* child, bool reset);
    static SceneObject* NewSceneObject(SceneObject* parent, std::string_view name = {});
    /// A copy, reset below the parent.
    static SceneObject* AddChildByGUI(SceneObject* parent, const SceneObject* pattern);
    template <class T>
    static T* FindInParents(const SceneObject* object) {
        return object ? object->GetAbove<T>(true) : nullptr;
    }

    /// Whether the first touch lies on the user interface; the mouse is a touch, too.
    static bool IsClickOnUI();
    /// Does nothing: what is loaded brings its shader along. For loading code that was written to ask for it.
    static void ResetShader(const Object*) {}
    /// Fills "{0}", "{1}" ... and writes the line as the framework's.
    static void LogForMat(std::string_view pattern, const std::vector<std::string>& texts);

private:
    static int64_t Whole(const Value& value, int64_t least, int64_t most);
};

struct ExtensionMethods {
    static void ResetTransformation(SceneObject* object);
    /// By scale: the object stays active, or becomes so.
    static void SetVisible(SceneObject* object, bool visible);
    static bool IsVisible(const SceneObject* object) { return !(object->LocalScale() == Vec3()); }
};

struct GlobalEngineAPI {
    static void Destroy(const Ref<Object>& object, float delay = 0);  // seconds
    template <class T>
    static T* Instantiate(const T* source) {
        if constexpr (std::is_same_v<T, SceneObject>)
            return source->Copy();
        else
            return source->Owner()->Copy()->template Get<T>();
    }
    template <class T>
    static T* Instantiate(const T* source, Vec3 position, Quat rotation) {
        T* copy = Instantiate(source);
        Placement* placement;
        if constexpr (std::is_same_v<T, SceneObject>)
            placement = copy;
        else
            placement = copy->Owner();
        placement->SetPosition(position);
        placement->SetRotation(rotation);
        return copy;
    }
};

struct EngineExtension {
    static void SetLocalPositionX(SceneObject* object, float x);
    static void SetLocalPositionZ(SceneObject* object, float z);
    static void SetLocalScaleX(SceneObject* object, float x);
    static void SetLocalScaleY(SceneObject* object, float y);
    static void SetLayerRecursively(SceneObject* object, int layer) { object->SetLayer(layer, true); }
    template <class T>
    static T* GetOrAddComponent(SceneObject* object) {
        return object->GetOrAdd<T>();
    }
};

struct Helper {
    /// A new object with the component, named like its class.
    template <class T>
    static T* CreateHelper() {
        return SceneObject::Make(ShortClassName<T>())->template Add<T>();
    }
    /// The component on the object named like its class, both made where they are missing; kept when scenes change.
    template <class T>
    static T* FindOrCreate() {
        SceneObject* owner = Scenes::Find(ShortClassName<T>());
        if (!owner) owner = SceneObject::Make(ShortClassName<T>());
        Scenes::KeepAlways(owner);
        return owner->GetOrAdd<T>();
    }
};

}  // namespace GameFramework
