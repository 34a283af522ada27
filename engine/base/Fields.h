#pragma once
#include <string_view>
#include <type_traits>
#include <utility>

// FIELDS(id, waters, cups) inside a struct names its fields once. Config tables, saves, events, templates and copies
// all go through it:
//     VisitFields(record, [](std::string_view name, auto& value) { ... });
// FIELDS_OF(Base, id, waters) gives the struct's own fields first, then its base's.

#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(__VA_ARGS__))))
#define ENGINE_EXPAND4(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__
#define ENGINE_FOR_EACH(macro, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_EACH(macro, __VA_ARGS__)))
#define ENGINE_EACH(macro, first, ...) macro(first) __VA_OPT__(ENGINE_EACH_AGAIN ENGINE_PARENS(macro, __VA_ARGS__))
#define ENGINE_EACH_AGAIN() ENGINE_EACH
#define ENGINE_VISIT_FIELD(field) visit(std::string_view(#field), self.field);

#define FIELDS(...)                                      \
    template <class Self, class Visitor>                 \
    static void EachField(Self& self, Visitor& visit) {  \
        (void)self, (void)visit;                         \
        ENGINE_FOR_EACH(ENGINE_VISIT_FIELD, __VA_ARGS__) \
    }

#define FIELDS_OF(Base, ...)                                                                                     \
    template <class Self, class Visitor>                                                                         \
    static void EachField(Self& self, Visitor& visit) {                                                          \
        ENGINE_FOR_EACH(ENGINE_VISIT_FIELD, __VA_ARGS__)                                                         \
        Base::EachField(static_cast<std::conditional_t<std::is_const_v<Self>, const Base, Base>&>(self), visit); \
    }

namespace engine {

namespace detail {
struct AnyVisitor {
    template <class V>
    void operator()(std::string_view, V&) const {}
};
}  // namespace detail

template <class T>
concept HasFields = requires(T& object, detail::AnyVisitor& visitor) { T::EachField(object, visitor); };

/// Calls `visit(name, field)` for each named field, in the order of declaration.
template <class T, class Visitor>
void VisitFields(T& object, Visitor&& visit) {
    std::remove_const_t<T>::EachField(object, visit);
}

}  // namespace engine
