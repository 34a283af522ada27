#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ClassName.h"
#include "engine/base/Fields.h"
#include "engine/base/FieldText.h"
#include "engine/base/Object.h"
#include "engine/base/OrderedMap.h"

namespace engine {

/// Gives the copy's counterpart of an object, or the object itself where it lies outside what is copied.
using Remap = std::function<Object*(Object*)>;

/// What is known of a class without naming it in code: how to make one, and its fields by name.
struct ClassInfo {
    enum class SetResult : uint8_t { Done, NoSuchField, BadText, WantsObject };

    std::string name;       // "Proj_Tavik.UI.GameUI"
    std::string shortName;  // "GameUI"
    const std::type_info* type = nullptr;
    Object* (*create)() = nullptr;  // null for a class that isn't made by name
    std::vector<std::string> fields;

    /// Sets a field from its text in a template. `WantsObject`: the field refers to an object; use `link`.
    SetResult (*set)(Object& object, std::string_view field, std::string_view text) = nullptr;
    bool (*link)(Object& object, std::string_view field, Object* target) = nullptr;
    void (*copy)(const Object& from, Object& to, const Remap& remap) = nullptr;
    bool (*derivedFrom)(const Object&) = nullptr;

    /// Marks set by the one who registers, such as a base class's name or a data key; see `ClassRegistry::Add`.
    std::vector<std::string> marks;
    bool Marked(std::string_view mark) const;
};

namespace detail {
template <class T>
void DescribeFields(ClassInfo& info);
}

/// Classes made by name. Each game fills it from one function, `RegisterClasses(ClassRegistry&)`. Games share short
/// names, such as "GameStart" and "ConfigMgr": those of the game that runs win.
class ClassRegistry {
public:
    template <class T>
    ClassInfo& Add(std::initializer_list<std::string> marks = {}) {
        ClassInfo info;
        info.name = ClassName<T>();
        info.shortName = ShortClassName<T>();
        info.type = &typeid(T);
        info.marks = marks;
        info.derivedFrom = [](const Object& object) { return dynamic_cast<const T*>(&object) != nullptr; };
        if constexpr (std::is_default_constructible_v<T>) info.create = []() -> Object* { return new T(); };
        detail::DescribeFields<T>(info);
        return Put(std::move(info));
    }

    const ClassInfo* Find(std::string_view fullName) const;
    const ClassInfo* Find(const std::type_info& type) const;
    const ClassInfo* Find(const Object& object) const { return Find(typeid(object)); }
    /// The first class of that short name whose full name begins with `space`; without one, the class of the running
    /// game comes before others.
    const ClassInfo* FindShort(std::string_view shortName, std::string_view space = {}) const;
    /// The namespace of the game that runs; empty in the launcher. "DrombPuzzle" holds "DrombPuzzle.UI.TipUI", too.
    std::string home;
    /// In the order of registering.
    std::vector<const ClassInfo*> AllMarked(std::string_view mark) const;
    const OrderedMap<std::string, ClassInfo>& All() const { return classes; }
    void Clear();

    static ClassRegistry& I();

private:
    ClassInfo& Put(ClassInfo info);
    OrderedMap<std::string, ClassInfo> classes;
    std::unordered_map<std::type_index, std::string> byType;
    std::unordered_map<std::string, std::vector<std::string>> byShortName;  // full names, in the order of registering
};

namespace detail {

template <class V>
struct IsRef : std::false_type {};
template <class U>
struct IsRef<Ref<U>> : std::true_type {
    using Target = U;
};
template <class V>
struct IsRefList : std::false_type {};
template <class U>
struct IsRefList<std::vector<Ref<U>>> : std::true_type {};

template <class V>
inline constexpr bool isLink = []() {
    if constexpr (IsRef<V>::value) return !TextReadable<V>;
    return false;
}();

template <class T>
void DescribeFields(ClassInfo& info) {
    if constexpr (HasFields<T> && std::is_base_of_v<Object, T>) {
        if constexpr (std::is_default_constructible_v<T>) {
            T sample;
            VisitFields(sample, [&](std::string_view name, auto&) { info.fields.emplace_back(name); });
        }
        info.set = [](Object& object, std::string_view field, std::string_view text) {
            auto result = ClassInfo::SetResult::NoSuchField;
            VisitFields(static_cast<T&>(object), [&](std::string_view name, auto& value) {
                using V = std::remove_cvref_t<decltype(value)>;
                if (name != field) return;
                if constexpr (TextReadable<V>)
                    result = ReadField(text, value) ? ClassInfo::SetResult::Done : ClassInfo::SetResult::BadText;
                else
                    result = isLink<V> ? ClassInfo::SetResult::WantsObject : ClassInfo::SetResult::BadText;
            });
            return result;
        };
        info.link = [](Object& object, std::string_view field, Object* target) {
            bool done = false;
            VisitFields(static_cast<T&>(object), [&](std::string_view name, auto& value) {
                using V = std::remove_cvref_t<decltype(value)>;
                if constexpr (isLink<V>) {
                    if (name != field) return;
                    value = V(dynamic_cast<typename IsRef<V>::Target*>(target));
                    done = static_cast<bool>(value) || !target;
                }
            });
            return done;
        };
        info.copy = [](const Object& from, Object& to, const Remap& remap) {
            std::vector<const void*> sources;
            VisitFields(static_cast<const T&>(from),
                        [&](std::string_view, const auto& value) { sources.push_back(&value); });
            size_t next = 0;
            VisitFields(static_cast<T&>(to), [&](std::string_view, auto& value) {
                using V = std::remove_cvref_t<decltype(value)>;
                value = *static_cast<const V*>(sources[next++]);
                if constexpr (isLink<V>) {
                    if (value)
                        value = V(dynamic_cast<typename IsRef<V>::Target*>(remap(dynamic_cast<Object*>(value.Get()))));
                } else if constexpr (IsRefList<V>::value) {
                    using Each = typename V::value_type;
                    for (Each& each : value)
                        if (each)
                            each = Each(
                                dynamic_cast<typename IsRef<Each>::Target*>(remap(dynamic_cast<Object*>(each.Get()))));
                }
            });
        };
    }
}

}  // namespace detail
}  // namespace engine
