#pragma once
#include <any>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/base/Object.h"
#include "engine/base/Texts.h"

namespace engine {

/// One argument of any type. Numbers, texts and objects convert where asked; everything else (records, lists,
/// callbacks) is kept as it is and comes out as exactly the type that went in; a lambda comes out as a `std::function`.
class Value {
public:
    Value() = default;
    Value(std::nullptr_t) {}
    Value(const char* text) {
        if (text) data = std::string(text);
    }
    Value(std::string_view text) : data(std::string(text)) {}
    template <class T>
        requires(!std::is_same_v<std::remove_cvref_t<T>, Value>)
    Value(T&& value) {
        using Plain = std::remove_cvref_t<T>;
        if constexpr (std::is_enum_v<Plain>)
            data = Enum{static_cast<int64_t>(value), &typeid(Plain), EnumName(value)};
        else if constexpr (std::is_same_v<Plain, bool> || std::is_same_v<Plain, int32_t> ||
                           std::is_same_v<Plain, int64_t> || std::is_same_v<Plain, float> ||
                           std::is_same_v<Plain, double> || std::is_same_v<Plain, std::string>)
            data = std::forward<T>(value);
        else if constexpr (std::is_integral_v<Plain>)
            data = static_cast<int64_t>(value);
        else if constexpr (std::is_pointer_v<Plain> && std::is_convertible_v<Plain, const Object*>)
            data = Ref<Object>(const_cast<Object*>(static_cast<const Object*>(value)));
        else if constexpr (IsRef<Plain>::value)
            data = Ref<Object>(dynamic_cast<Object*>(value.Get()));
        else if constexpr (isLambda<Plain>)
            data = std::any(std::function(std::forward<T>(value)));
        else
            data = std::any(std::forward<T>(value));
    }

    bool IsNull() const {
        return std::holds_alternative<std::monostate>(data) ||
               (std::holds_alternative<Ref<Object>>(data) && !std::get<Ref<Object>>(data));
    }

    /// Whether it holds exactly this type: an int32 is no int64, no float and no enum. For an object: whether it is
    /// a T or of a class derived from it.
    template <class T>
    bool Is() const {
        return Exact<T>().has_value();
    }

    /// The value if it is exactly a T, else `otherwise`. Objects come as `T*`.
    template <class T>
    T Get(T otherwise = T{}) const {
        auto found = Exact<T>();
        return found ? std::move(*found) : std::move(otherwise);
    }

    /// Converts between numbers, enums, bools and texts where that has a meaning, else gives `otherwise`.
    template <class T>
    T As(T otherwise = T{}) const {
        if (auto found = Exact<T>()) return std::move(*found);
        if constexpr (std::is_same_v<T, std::string>)
            return Text();
        else if constexpr (std::is_same_v<T, bool>)
            return Bool(otherwise);
        else if constexpr (std::is_enum_v<T>)
            return static_cast<T>(Int(static_cast<int64_t>(otherwise)));
        else if constexpr (std::is_integral_v<T>) {
            const int64_t number = Int(otherwise);
            if (number < static_cast<int64_t>(std::numeric_limits<T>::min())) return std::numeric_limits<T>::min();
            if (sizeof(T) < 8 && number > static_cast<int64_t>(std::numeric_limits<T>::max()))
                return std::numeric_limits<T>::max();
            return static_cast<T>(number);
        } else if constexpr (std::is_floating_point_v<T>)
            return static_cast<T>(Number(otherwise));
        else
            return otherwise;
    }

    /// As it prints: "" for null, "True", "10", an enum's name, an object's class.
    std::string Text() const;
    int64_t Int(int64_t otherwise = 0) const;
    double Number(double otherwise = 0) const;
    bool Bool(bool otherwise = false) const;

private:
    struct Enum {
        int64_t number;
        const std::type_info* type;
        std::string name;
    };
    template <class T>
    struct IsRef : std::false_type {};
    template <class T>
    struct IsRef<Ref<T>> : std::true_type {};

    template <class T>
    static constexpr bool isLambda = requires(T call) { std::function(call); } && !requires(T call) { call.Alive(); };

    template <class T>
    std::optional<T> Exact() const {
        if constexpr (std::is_enum_v<T>) {
            if (auto* found = std::get_if<Enum>(&data); found && *found->type == typeid(T))
                return static_cast<T>(found->number);
        } else if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, int32_t> || std::is_same_v<T, int64_t> ||
                             std::is_same_v<T, float> || std::is_same_v<T, double> || std::is_same_v<T, std::string>) {
            if (auto* found = std::get_if<T>(&data)) return *found;
        } else if constexpr (IsRef<T>::value || (std::is_pointer_v<T> && std::is_class_v<std::remove_pointer_t<T>>)) {
            if (auto* found = std::get_if<Ref<Object>>(&data)) {
                if constexpr (IsRef<T>::value) {
                    using Target = std::remove_pointer_t<decltype(std::declval<T>().Get())>;
                    if (auto* object = dynamic_cast<Target*>(found->Get())) return T(object);
                } else if (auto* object = dynamic_cast<T>(found->Get())) {
                    return object;
                }
                return std::nullopt;
            }
            if (auto* found = std::any_cast<T>(std::get_if<std::any>(&data))) return *found;
        } else if (auto* found = std::any_cast<T>(std::get_if<std::any>(&data))) {
            return *found;
        }
        return std::nullopt;
    }

    std::variant<std::monostate, bool, int32_t, int64_t, float, double, std::string, Enum, Ref<Object>, std::any> data;
};

/// Arguments of an event, a window or a module.
class Args {
public:
    Args() = default;
    Args(std::initializer_list<Value> values) : values(values) {}
    template <class... A>
    static Args Of(A&&... values) {
        Args args;
        (args.values.emplace_back(std::forward<A>(values)), ...);
        return args;
    }

    size_t Count() const { return values.size(); }
    bool Empty() const { return values.empty(); }
    /// The value at a place; null behind the end.
    const Value& operator[](size_t place) const;
    void Add(Value value) { values.push_back(std::move(value)); }

    /// The first argument that is exactly a T.
    template <class T>
    T First(T otherwise = T{}) const {
        for (const Value& value : values)
            if (value.Is<T>()) return value.Get<T>();
        return otherwise;
    }
    template <class T>
    bool HasA() const {
        return std::any_of(values.begin(), values.end(), [](const Value& value) { return value.Is<T>(); });
    }

    auto begin() const { return values.begin(); }
    auto end() const { return values.end(); }

private:
    std::vector<Value> values;
};

}  // namespace engine
