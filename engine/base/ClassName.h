#pragma once
#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

namespace detail {
template <class T>
constexpr std::string_view RawTypeName() {
    std::string_view text = __PRETTY_FUNCTION__;
    size_t begin = text.find("T = ") + 4;
    return text.substr(begin, text.rfind(']') - begin);
}
std::string DottedName(std::string_view name);
}  // namespace detail

/// "Proj_Tavik.UI.GameUI" for `Proj_Tavik::UI::GameUI`: used in keys, paths and logs, so renaming a class or its
/// namespace changes behaviour.
template <class T>
const std::string& ClassName() {
    static const std::string name = detail::DottedName(detail::RawTypeName<T>());
    return name;
}

/// The part behind the last dot: "GameUI".
template <class T>
const std::string& ShortClassName() {
    static const std::string name = ClassName<T>().substr(ClassName<T>().rfind('.') + 1);
    return name;
}

/// The same for what an object really is.
const std::string& ClassNameOf(const std::type_info& type);
template <class T>
const std::string& ClassNameOf(const T& object) {
    return ClassNameOf(typeid(object));
}
std::string ShortClassNameOf(const std::type_info& type);
template <class T>
std::string ShortClassNameOf(const T& object) {
    return ShortClassNameOf(typeid(object));
}

}  // namespace engine
