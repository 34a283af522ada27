#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// Base of the named values that a state machine carries; `Variable<int>` holds one int.
template <class T = void>
class Variable;

template <>
class Variable<void> {
public:
    virtual ~Variable() = default;
    virtual const std::type_info& Type() const = 0;
    virtual engine::Value GetValue() const = 0;
    /// A value of another type is ignored.
    virtual void SetValue(const engine::Value& value) = 0;
    virtual void Reset() = 0;
};

template <class T>
class Variable : public Variable<> {
public:
    Variable() = default;
    explicit Variable(T value) : Value(std::move(value)) {}
    const std::type_info& Type() const override { return typeid(T); }
    engine::Value GetValue() const override { return Value; }
    void SetValue(const engine::Value& value) override {
        if (value.Is<T>()) Value = value.Get<T>();
    }
    void Reset() override { Value = T{}; }

    T Value{};
};

}  // namespace GameFramework
